#include "modes/bottomup/SardineTin.h"

#include <algorithm>
#include <array>

#include "gameplay/BoxBase.h"
#include "gameplay/NoteTimeline.h"

REGISTER_TYPE(SardineTin);

void SardineTin::OnLateUpdate() {
  std::array<bool, 4> isSnoring{};
  for (const BoxBase* box : NoteTimeline::ins->ActiveBoxes())
    if (DrawBubble(*box)) isSnoring.at(static_cast<size_t>(box->lane)) = true;
  for (size_t lane = 0; lane < sardines.size(); ++lane) sardines[lane]->sprite = isSnoring.at(lane) ? snoring : asleep;
}

// Until a note begins to rise, draws it as a bubble that grows on the sardine's mouth. Returns true while the sardine must
// be shown snoring.
bool SardineTin::DrawBubble(const BoxBase& box) const {
  constexpr float SECONDS = 0.5f, CLOSING = 0.4f, LEAST = 0.001f;
  const float way = box.Object().WorldPosition().y - lips->WorldPosition().y;
  const float grown = std::clamp(1 + way / (SECONDS * NoteTimeline::ins->boxSpeed), LEAST, 1.0f);
  const float size = grown * box.UsualSize();
  box.Object().scale = {size, size, 1};
  box.icon->Object().position.y = std::max(-way, 0.0f) / size;
  for (const Ref<SpriteRenderer>& body : {box.line, box.lineEnd, box.lineClone, box.lineCloneEnd})
    if (body) body->mask = MaskMode::INSIDE;
  return box.isShowNote && grown > LEAST && way < (box.IsLongNote() ? box.sizeY : CLOSING);
}

void SardineTin::Describe(Type<SardineTin>& type) {
  type.Field("sardines", &SardineTin::sardines)
      .Field("asleep", &SardineTin::asleep)
      .Field("snoring", &SardineTin::snoring)
      .Field("lips", &SardineTin::lips);
}
