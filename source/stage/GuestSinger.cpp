#include "stage/GuestSinger.h"

#include <utility>

#include "audio/MusicController.h"
#include "stage/Character.h"

REGISTER_TYPE(GuestSinger);

static constexpr float JUMP_SECONDS = 0.5f;  // if the song jumps further than this, the notes in between are skipped

void GuestSinger::OnStart() {
  if (order != 0) Object().Need<Character>().SetSortingOrder(order);
}

void GuestSinger::OnUpdate() {
  if (!MusicController::ins) return;
  const float now = MusicController::ins->GetCurrentTimePlay();
  const float before = std::exchange(lastTime, now);
  if (now - before > JUMP_SECONDS) return;
  for (const glm::vec2 note : notes)
    if (note.x > before && note.x <= now) Object().Need<Character>().Sing(static_cast<int>(note.y));
}

void GuestSinger::Describe(Type<GuestSinger>& type) {
  type.Field("notes", &GuestSinger::notes).Field("order", &GuestSinger::order);
}
