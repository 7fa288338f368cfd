#pragma once

#include "select/CharacterSelect.h"
#include "songs/Song.h"

// The picker of stages. A stage is large, so a tap on a cell shows a poster first, and the stage itself when it is asked
// for.
class MapSelect : public CharacterSelect {
 public:
  Ref<SceneObject> previewContainer;  // the poster, with the next two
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
  bool isMapAskedFor = false;  // since the latest tap on a cell
};

// Fills it: a cell for the songs' own stages, then one for each song whose stage may be chosen for others. One cell a step,
// and where it was left when the screen is closed and opened again.
class MapSelectListLoad : public Component {
 public:
  Ref<CharacterSelect> BGSelect;
  Ref<SceneObject> prefab;                     // of a cell; its first text is the label
  std::vector<Ref<SceneObject>> furtherCells;  // of stages without a song; they come last

  void OnEnable() override;
  static void Describe(Type<MapSelectListLoad>& type);

 private:
  Routine LoadListCor();
  void AddMapCell(const Song& song);

  bool isStarted = false;
  Songs waiting;  // the next one last
};
