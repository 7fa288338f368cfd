#pragma once

#include "select/CharacterSelect.h"
#include "songs/Song.h"

// The selection screen for stages. Stages take long to load, so a tap on a cell only shows an icon and a text. Another
// button then loads the stage itself.
class MapSelect : public CharacterSelect {
 public:
  Ref<SceneObject> previewContainer;  // shown until the stage is loaded; contains iconChar and textInfo
  Ref<Image> iconChar;
  Ref<Text> textInfo;
  Ref<SceneObject> buttonPreview;

  void PreviewMap();
  void OnCellClick(CharacterSelectCell& cell) override;

  static void Describe(Type<MapSelect>& type);

 protected:
  Routine OnCellClickCor(Ref<CharacterSelectCell> cell) override;

 private:
  Routine _LoadMap(Ref<CharacterSelectCell> cell);
  void SetUpStage();

  RunningRoutine loadMapRoutine;
  bool isMapRequested = false;  // true once PreviewMap has been called for the selected stage
};

// Adds the cells to the selection screen for stages. The first cell is "Default Map", with which each song keeps its own
// stage. Then comes a cell for each song whose stage can be used in other songs. If the player closes the screen before all
// cells exist, the missing cells are added when it opens again.
class MapSelectListLoad : public Component {
 public:
  Ref<CharacterSelect> BGSelect;
  Ref<SceneObject> prefab;                     // template of a cell; its first text is the label
  std::vector<Ref<SceneObject>> furtherCells;  // templates of cells for stages that belong to no song; these cells come last

  void OnEnable() override;
  static void Describe(Type<MapSelectListLoad>& type);

 private:
  Routine LoadListCor();
  void AddMapCell(const Song& song);

  bool isStarted = false;
  Songs waiting;  // songs that still need a cell, in reverse order
};
