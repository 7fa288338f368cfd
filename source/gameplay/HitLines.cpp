#include "gameplay/HitLines.h"

#include <algorithm>

#include "audio/MusicController.h"
#include "engine/Engine.h"
#include "engine/files/Resources.h"
#include "engine/motion/Tween.h"
#include "engine/platform/PlatformServices.h"
#include "gameplay/Board.h"
#include "gameplay/NoteTimeline.h"
#include "gameplay/TapAreaController.h"
#include "stage/MapData.h"
#include "stage/NoteThemeData.h"
#include "state/stores/LocalRepositories.h"
#include "ui/ImageAnimate.h"

REGISTER_TYPE(HitLines);

static NoteTimeline& Notes() { return *NoteTimeline::ins; }

static const NoteThemeData* ThemeOf(const SceneObject* found, const std::string& id) {
  const NoteThemeData* theme = found ? found->Get<NoteThemeData>() : nullptr;
  if (!theme) Log::Error("the chosen notes notes/{} don't exist, so the stage's own notes are used", id);
  return theme;
}

// Sets up the hit lines, and the templates from which notes are created. If the player has chosen a design for the notes,
// that design replaces the stage's.
Routine HitLines::SetUp(Ref<MapData> stage) {
  for (const Ref<SceneObject>& ofStage : {stage->tapArea, stage->perfectArea})
    if (ofStage && ofStage->IsInScene()) ofStage->Hide();
  if (Notes().boards.empty()) co_return;
  const NoteThemeData* theme = nullptr;
  const std::string skin = LocalRepositories::Instance().GetCharacterChoiceStore().NoteInUseCharacter();
  if (!ignoresNoteSkin && CharacterChoiceStore::IsChosen(skin, CharacterChoiceStore::DEFAULT_NOTE)) {
    const SceneObject* found = co_await LoadLater<SceneObject>("notes/" + skin);
    theme = ThemeOf(found, skin);
  }
  const Ref<SceneObject> shortNote = theme ? theme->shortNote : stage->shortNote;
  const Ref<SceneObject> longNote = theme ? theme->longNote : stage->longNote;
  if (!theme && !isTapAreaFixed) {
    UseNotes(stage->tapArea, stage->perfectArea, shortNote, longNote);
    co_return;
  }
  const Ref<SceneObject> line = isTapAreaFixed ? nullptr : theme->tapArea;
  UseNotes(line, line, shortNote, longNote);
}

static bool HasTwoLines() {
  return std::ranges::any_of(Notes().boards, [](const Ref<Board>& board) { return board->isNoteDownToUp; });
}

// Gives each board its hit line: rising notes get the upper line, falling notes the lower one.
void HitLines::InitPerfectArea() {
  for (const Ref<Board>& board : Notes().boards) board->perfectArea = board->isNoteDownToUp ? tTapArea2 : tTapArea;
}

// Sets the templates of the notes and the hit lines. A missing template is replaced by the scene's default. If only the
// upper line is missing, it becomes a copy of the lower one.
void HitLines::UseNotes(Ref<SceneObject> lower, Ref<SceneObject> upper, Ref<SceneObject> shortNote,
                        Ref<SceneObject> longNote) {
  if (shortNote) Notes().boxSquareTemplate = shortNote;
  if (longNote) Notes().boxSquareLongTemplate = longNote;
  if (!upper) upper = lower ? lower : gDefaultTapArea2;
  if (!lower) lower = gDefaultTapArea;
  if (!upper) upper = lower;
  SetTapArea(tTapArea, listTouchEffect, TakeTapArea(*lower), {0, linePositionY, 0});
  if (HasTwoLines()) SetTapArea(tTapArea2, listNoteTargetEffect, TakeTapArea(*upper), {0, topLinePositionY, 0});
  PrepareNewLines();
}

// Called when hit lines have been set up or replaced. Also labels them with the lane keys, except on phones, which have
// none.
void HitLines::PrepareNewLines() {
  InitPerfectArea();
  OrderTapAreas();
  if (engine->isMobile) return;
  if (keys) Instantiate(*keys, tTapArea.get());
  if (upperKeys && tTapArea2) Instantiate(*upperKeys, tTapArea2.get());
}

// Applies the drawing orders that the scene sets for the lines (tapAreaOrders), and turns the upper line of a duel towards
// its player.
void HitLines::OrderTapAreas() {
  if (Notes().isTwoBoppelMode && tTapArea2) tTapArea2->rotation.z = 180;
  if (tapAreaOrders.empty()) return;
  for (const Ref<SceneObject>& area : {tTapArea, Notes().isTwoBoppelMode ? tTapArea2 : nullptr}) {
    auto* layers = area ? area->Get<TapAreaController>() : nullptr;
    if (!layers) continue;
    layers->ChangeLayer1(tapAreaOrders.at(0));
    layers->ChangeLayer2(tapAreaOrders.at(1));
  }
}

// Returns the object to use as a hit line. Copies `original` if it is a template, or if the lower hit line already uses it.
// Otherwise uses `original` itself.
SceneObject& HitLines::TakeTapArea(SceneObject& original) {
  if (!original.IsInScene() || tTapArea == &original) return Instantiate(original, &Object());
  original.SetParent(&Object());
  original.scale = glm::vec3(1);
  return original;
}

// Replaces a hit line. If the old line is hidden or doesn't exist yet, the new line is hidden too, because lines appear when
// the song begins. The new line also replaces the old one in listTick, whose objects move on the beat.
void HitLines::SetTapArea(Ref<SceneObject>& area, std::vector<Ref<ImageAnimate>>& buttons, SceneObject& newArea,
                          glm::vec3 worldPosition) {
  std::vector<Ref<SceneObject>>& ticked = MusicController::ins->listTick;
  newArea.SetActive(area && area->IsActiveSelf());
  newArea.SetWorldPosition(worldPosition);
  if (area) {
    std::erase(ticked, area);
    area->Destroy();
  }
  area = newArea;
  buttons.clear();
  for (ImageAnimate* button : newArea.AllBelow<ImageAnimate>(SceneObject::Search::ALL)) buttons.emplace_back(button);
  ticked.push_back(area);
}

void HitLines::ChangeTapArea(const SceneObject& newTapArea) {
  if (isTapAreaFixed) return;
  const auto change = [&](Ref<SceneObject>& area, std::vector<Ref<ImageAnimate>>& buttons) {
    CompleteTweens(*area);  // the line may still be sliding in
    SetTapArea(area, buttons, Instantiate(newTapArea, area->Parent()), area->WorldPosition());
  };
  change(tTapArea, listTouchEffect);
  if (tTapArea2) change(tTapArea2, listNoteTargetEffect);
  PrepareNewLines();
}

void HitLines::CompensateZoom(float oldSize, float newSize) {
  const float ratio = newSize / oldSize;
  for (const Ref<Board>& board : Notes().boards) board->CompensateZoom(ratio);
  for (const Ref<SceneObject>& area : {tTapArea, tTapArea2})
    if (area) CompleteTweens(*area);
  if (tTapArea) tTapArea->position = {0, linePositionY * ratio, 0};
  if (tTapArea2) tTapArea2->position = {0, topLinePositionY * ratio, 0};
}

// --- showing and hiding ----------------------------------------------------------------------------------------------

void HitLines::Hide() {
  for (const Ref<SceneObject>& area : {tTapArea, tTapArea2})
    if (area) area->Hide();
}

// Shows the hidden lines again. Each bounces back to its place from beyond the nearer edge of the screen.
void HitLines::BringBack() {
  for (const Ref<SceneObject>& area : {tTapArea, tTapArea2}) {
    if (!area || area->IsActiveSelf()) continue;
    CompleteTweens(*area);
    const float home = area->position.y;
    area->position.y = home < 0 ? -10 : 10;
    area->Show();
    TweenY(*area, home, 0.5f).SetEase(Ease::IN_OUT_BOUNCE);
  }
}

// --- buttons ---------------------------------------------------------------------------------------------------------

// A tap plays the whole animation of a button. A held button shows a single frame of it, because more than three flashes a
// second can harm photosensitive players.
void HitLines::MoveButtons(int lane, const Board& board, Press press) {
  constexpr float DEPTH = 0.18f, PRESS_SECONDS = 0.1f;
  constexpr int FLASH = 0, GLOW = 1;
  const auto move = [&](const std::vector<Ref<ImageAnimate>>& buttons, float depth) {
    if (lane < 0 || lane >= std::ssize(buttons)) return;
    ImageAnimate& button = *buttons[static_cast<size_t>(lane)];
    SceneObject& object = button.Object();
    KillTweens(object);
    button.Stop();
    if (press == Press::RELEASE) {
      TweenY(object, 0, PRESS_SECONDS);
      return;
    }
    button.isLoop = false;
    if (press == Press::TAP) button.Play();
    button.UpdateSprite(press == Press::TAP ? FLASH : GLOW);  // shows the press in the same frame as the touch
    Tween down = TweenY(object, depth, PRESS_SECONDS);
    if (press == Press::TAP) down.OnEnd(&object, [&object] { TweenY(object, 0, PRESS_SECONDS); });
  };
  if (!Notes().isTwoBoppelMode || !board.isNoteDownToUp) move(listTouchEffect, -DEPTH);
  // A pressed button of the upper line moves up. In a duel the upper line is rotated by 180 degrees, so up is negative.
  if (board.isNoteDownToUp) move(listNoteTargetEffect, Notes().isTwoBoppelMode ? -DEPTH : DEPTH);
}

void HitLines::PlayTouchAnim(int lane, const Board& board) { MoveButtons(lane, board, Press::TAP); }
void HitLines::StartLoopTouchAnim(int lane, const Board& board) { MoveButtons(lane, board, Press::HOLD); }
void HitLines::StopLoopTouchAnime(int lane, const Board& board) {
  MoveButtons(lane, board, Press::RELEASE);
  engine->platform.haptics->Stop();
}

void HitLines::Describe(Type<HitLines>& type) {
  type.Field("gDefaultTapArea", &HitLines::gDefaultTapArea)
      .Field("gDefaultTapArea2", &HitLines::gDefaultTapArea2)
      .Field("isTapAreaFixed", &HitLines::isTapAreaFixed)
      .Field("ignoresNoteSkin", &HitLines::ignoresNoteSkin)
      .Field("tapAreaOrders", &HitLines::tapAreaOrders)
      .Field("keys", &HitLines::keys)
      .Field("upperKeys", &HitLines::upperKeys);
}
