#include "select/MapSelect.h"

#include "core/DisplayUtils.h"
#include "stage/AllModLoader.h"
#include "stage/Character.h"
#include "stage/MapData.h"
#include "state/LevelController.h"
#include "state/stores/CharacterChoiceStore.h"

REGISTER_TYPE(MapSelect);
REGISTER_TYPE(MapSelectListLoad);

void MapSelect::Describe(Type<MapSelect>& type) {
  type.Base<CharacterSelect>()
      .Field("previewContainer", &MapSelect::previewContainer)
      .Field("iconChar", &MapSelect::iconChar)
      .Field("textInfo", &MapSelect::textInfo)
      .Field("buttonPreview", &MapSelect::buttonPreview)
      .Action("PreviewMap", &MapSelect::PreviewMap);
}

void MapSelect::OnCellClick(CharacterSelectCell& cell) {
  loadMapRoutine.Stop();
  isMapRequested = false;
  CharacterSelect::OnCellClick(cell);
}

Routine MapSelect::OnCellClickCor(Ref<CharacterSelectCell> cell) {
  Select(*cell);
  if (cell->characterModel == CharacterChoiceStore::DEFAULT_MAP) {
    PreviewMap();
    co_return;
  }
  previewContainer->Show();
  DisplayUtils::ShowIcon(*iconChar, cell->image->sprite);
  textInfo->text = cell->Object().GetBelow<Text>(SceneObject::Search::ALL)->text;
  buttonPreview->Show();
}

void MapSelect::PreviewMap() {
  if (selectedCell && !std::exchange(isMapRequested, true)) loadMapRoutine = Run(_LoadMap(selectedCell));
}

Routine MapSelect::_LoadMap(Ref<CharacterSelectCell> cell) {
  co_await ShowModel(prefabFolder + "/" + cell->characterModel);
  if (!preview) co_return;
  previewContainer->Hide();
  buttonPreview->Hide();
  SetUpStage();
}

// Prepares a stage for the preview: hides its singers, stops changes of its scenery, and makes everything else move on the
// beat.
void MapSelect::SetUpStage() {
  const auto* stage = preview->Get<MapData>();
  if (!stage) return;
  for (const Ref<Character>& singer : {stage->myPlayer, stage->girlFriendPlayer, stage->opPlayer})
    if (singer) singer->Object().Hide();
  if (stage->allModLoader) stage->allModLoader->DestroyNow();
  for (const Ref<SceneObject>& object : stage->listTick)
    if (object) AddPreviewBeat(*object);
}

// --- the cells -------------------------------------------------------------------------------------------------------

void MapSelectListLoad::Describe(Type<MapSelectListLoad>& type) {
  type.Field("BGSelect", &MapSelectListLoad::BGSelect)
      .Field("prefab", &MapSelectListLoad::prefab)
      .Field("furtherCells", &MapSelectListLoad::furtherCells);
}

void MapSelectListLoad::OnEnable() {
  if (!isStarted || !waiting.empty()) Run(LoadListCor());
}

Routine MapSelectListLoad::LoadListCor() {
  if (!std::exchange(isStarted, true)) {
    Song usual;
    usual.id = CharacterChoiceStore::DEFAULT_MAP;
    usual.singer = "Default Map";
    AddMapCell(usual);
    waiting.assign(LevelController::ins->listSong.rbegin(), LevelController::ins->listSong.rend());
  }
  while (!waiting.empty()) {
    co_await FixedStep();
    const SongPtr song = waiting.back();
    waiting.pop_back();
    if (song->isSelectBackground && song->isIncludeInBuild) AddMapCell(*song);
  }
  for (const Ref<SceneObject>& cell : std::exchange(furtherCells, {}))
    BGSelect->UpdateStateCell(Instantiate(*cell, &Object()).Need<CharacterSelectCell>());
  BGSelect->OnSelectLastCell();
}

void MapSelectListLoad::AddMapCell(const Song& song) {
  SceneObject& object = Instantiate(*prefab, &Object());
  object.name = song.id;
  auto& cell = object.Need<CharacterSelectCell>();
  object.GetBelow<Text>(SceneObject::Search::ALL)->text = song.singer + "\n-----------\n" + song.songName;
  cell.characterModel = song.id;
  cell.BGSelect = BGSelect;
  BGSelect->UpdateStateCell(cell);
  DisplayUtils::ShowIcon(*cell.image, song.opCharacterIcon);
}
