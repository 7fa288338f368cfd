// The hit lines with the buttons of their lanes, and the templates of the notes that come to them.
#include <algorithm>

#include "audio/MusicController.h"
#include "engine/files/Resources.h"
#include "gameplay/GameController.h"
#include "gameplay/TapAreaController.h"
#include "stage/MapData.h"
#include "stage/NoteThemeData.h"
#include "state/stores/LocalRepositories.h"
#include "ui/ImageAnimate.h"

static const NoteThemeData* ThemeIn(const SceneObject* found) {
  const NoteThemeData* theme = found ? found->Get<NoteThemeData>() : nullptr;
  if (!theme)
    Log::Error("The chosen notes are not among those in notes/. Look at their id on the screen where they are chosen.");
  return theme;
}

// The player's choice comes before what the stage has.
Routine GameController::SetUpLines() {
  if (boards.empty()) co_return;
  const NoteThemeData* theme = nullptr;
  const std::string skin = LocalRepositories::Instance().GetCharacterChoiceStore().NoteInUseCharacter();
  if (!ignoresNoteSkin && CharacterChoiceStore::IsChosen(skin, CharacterChoiceStore::DEFAULT_NOTE)) {
    const SceneObject* found = co_await LoadLater<SceneObject>("notes/" + skin);
    theme = ThemeIn(found);
  }
  const Ref<SceneObject> shortNote = theme ? theme->shortNote : mapData->shortNote;
  const Ref<SceneObject> longNote = theme ? theme->longNote : mapData->longNote;
  if (!theme && !isTapAreaFixed) {
    UseNotes(mapData->tapArea, mapData->perfectArea, shortNote, longNote);
    co_return;
  }
  for (const Ref<SceneObject>& ofStage : {mapData->tapArea, mapData->perfectArea})
    if (ofStage && ofStage->IsInScene()) ofStage->Hide();
  const Ref<SceneObject> line = isTapAreaFixed ? nullptr : theme->tapArea;
  UseNotes(line, line, shortNote, longNote);
}

bool GameController::HasTwoLines() const {
  return std::ranges::any_of(boards, [](const Ref<Board>& board) { return board->isNoteDownToUp; });
}

// Notes rise to the upper line, and fall to the lower one.
void GameController::InitPerfectArea() {
  for (const Ref<Board>& board : boards) board->perfectArea = board->isNoteDownToUp ? tTapArea2 : tTapArea;
}

// What is missing is as everywhere.
void GameController::UseNotes(Ref<SceneObject> lower, Ref<SceneObject> upper, Ref<SceneObject> shortNote,
                              Ref<SceneObject> longNote) {
  if (shortNote) boxSquareTemplate = shortNote;
  if (longNote) boxSquareLongTemplate = longNote;
  if (!upper) upper = lower ? lower : gDefaultTapArea2;
  if (!lower) lower = gDefaultTapArea;
  if (!upper) upper = lower;
  SetTapArea(tTapArea, listTouchEffect, TakeTapArea(*lower), {0, linePositionY, 0});
  if (HasTwoLines()) SetTapArea(tTapArea2, listNoteTargetEffect, TakeTapArea(*upper), {0, topLinePositionY, 0});
  InitPerfectArea();
  OrderTapAreas();
}

// In front of the notes, or behind them. The upper one of a duel faces whoever sits there.
void GameController::OrderTapAreas() {
  if (isTwoBoppelMode && tTapArea2) tTapArea2->rotation.z = 180;
  if (tapAreaOrders.empty()) return;
  for (const Ref<SceneObject>& area : {tTapArea, isTwoBoppelMode ? tTapArea2 : nullptr}) {
    auto* layers = area ? area->Get<TapAreaController>() : nullptr;
    if (!layers) continue;
    layers->ChangeLayer1(tapAreaOrders.at(0));
    layers->ChangeLayer2(tapAreaOrders.at(1));
  }
}

// A tap area that stands on the stage comes over itself, but it can't be both lines.
SceneObject& GameController::TakeTapArea(SceneObject& original) {
  if (!original.IsInScene() || tTapArea == &original) return Instantiate(original, &Object());
  original.SetParent(&Object());
  original.scale = glm::vec3(1);
  return original;
}

// In place of the one before, and as visible; the first is shown when the song begins. It moves on the beat.
void GameController::SetTapArea(Ref<SceneObject>& area, std::vector<Ref<ImageAnimate>>& buttons, SceneObject& newArea,
                                glm::vec3 worldPosition) {
  newArea.SetActive(area && area->IsActiveSelf());
  newArea.SetWorldPosition(worldPosition);
  if (area) {
    std::erase(musicController->listTick, area);
    area->Destroy();
  }
  area = newArea;
  buttons.clear();
  for (ImageAnimate* button : newArea.AllBelow<ImageAnimate>(SceneObject::Search::ALL)) buttons.emplace_back(button);
  musicController->listTick.push_back(area);
}

void GameController::ChangeTapArea(const SceneObject& newTapArea) {
  if (isTapAreaFixed) return;
  const auto change = [&](Ref<SceneObject>& area, std::vector<Ref<ImageAnimate>>& buttons) {
    SetTapArea(area, buttons, Instantiate(newTapArea, area->Parent()), area->WorldPosition());
  };
  change(tTapArea, listTouchEffect);
  if (tTapArea2) change(tTapArea2, listNoteTargetEffect);
  InitPerfectArea();
  OrderTapAreas();
}

// The lines keep their places on the screen when the camera sees more or less.
void GameController::RescaleLinePositions(float oldSize, float newSize) {
  const float ratio = newSize / oldSize;
  for (const Ref<Board>& board : boards) board->Rescale(ratio);
  if (tTapArea) tTapArea->position = {0, linePositionY * ratio, 0};
  if (tTapArea2) tTapArea2->position = {0, topLinePositionY * ratio, 0};
}
