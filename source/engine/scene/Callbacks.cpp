#include "engine/scene/Callbacks.h"

#include "engine/scene/SceneObject.h"

void Call::Run(const Argument* given) const {
  if (!isOn || !action || !target) return;
  const Argument* chosen = argument ? argument.get() : given;
  if (const auto* component = dynamic_cast<const Component*>(target.get()))
    TryCall(*component, [&] { action->Call(*target, chosen); });
  else
    action->Call(*target, chosen);
}

Call FindCall(SceneObject& object, const std::string& action, const Json& argument, Reader& reader) {
  const size_t dot = action.find('.');
  Referable* target = &object;
  const TypeInfo* type = &TypeInfo::Of<SceneObject>();
  if (dot != action.npos) {
    type = nullptr;
    for (const auto& component : object.Components())
      if (!type && component->Info().Is(action.substr(0, dot))) {
        target = component.get();
        type = &component->Info();
      }
    if (!type) return reader.ReportError("\"" + object.name + "\" has no " + action.substr(0, dot)), Call();
  }
  const auto candidates = type->FindActions(action.substr(dot == action.npos ? 0 : dot + 1));
  if (candidates.empty()) return reader.ReportError("there is no action \"" + action + "\""), Call();
  const ActionInfo* chosen = candidates.front();
  for (const ActionInfo* candidate : candidates)
    if (candidate->Accepts(argument)) {
      chosen = candidate;
      break;
    }
  const bool hasArgument = chosen->TakesArgument() && !argument.IsNull();
  return {target, chosen, hasArgument ? chosen->ReadArgument(argument, reader) : nullptr};
}

void Callbacks::Raise(const Argument* given) {
  const std::vector<Call> calls = stored;  // a copy, because a call may change the list
  for (const Call& call : calls) call.Run(given);
  added.Raise();
}

void Value<Callbacks>::Read(const Json& json, Callbacks& value, Reader& reader) {
  if (!json.IsList()) return reader.ReportExpected("a list of [\"path\", \"Component.Action\"]", json);
  value.stored.clear();
  for (const Json& entry : json.Items()) {
    if (!entry[size_t{0}].IsText() || !entry[1].IsText()) {
      reader.ReportExpected("[\"path\", \"Component.Action\", argument]", entry);
      continue;
    }
    auto* object = reader.Find<SceneObject>(entry[size_t{0}].AsText());
    if (object) value.stored.push_back(FindCall(*object, entry[1].AsText(), entry[2], reader));
  }
}

void Value<Callbacks>::RemapReferences(Callbacks& value, const Copies& copies) {
  for (Call& call : value.stored) {
    Value<Ref<Referable>>::RemapReferences(call.target, copies);
    if (call.argument) call.argument = call.argument->Copy(copies);
  }
}
