#include "engine/base/Event.h"

AnyEvent::Receiver::~Receiver() = default;

void AnyEvent::Put(std::unique_ptr<Receiver> receiver) { receivers.push_back(std::move(receiver)); }

void AnyEvent::Remove(const Referable* owner, Operation operation) {
  for (size_t i = receivers.size(); i-- > 0;) {
    if (receivers[i]->owner != owner || receivers[i]->operation != operation) continue;
    receivers[i]->owner = nullptr;
    if (raising == 0) receivers.erase(receivers.begin() + static_cast<ptrdiff_t>(i));
    return;
  }
}

void AnyEvent::Clear() {
  for (const auto& receiver : receivers) receiver->owner = nullptr;
}

AnyEvent::Raising::~Raising() {
  if (--event.raising == 0) std::erase_if(event.receivers, [](const auto& receiver) { return !receiver->owner; });
}
