#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"
#include "select/CharacterSelectCell.h"
#include "ui/TabController.h"

class Character;

// A screen on which players choose one of several things: a singer, a partner, an opponent, how the notes look. A tap on a
// cell shows the thing itself, moving to the beat. Then it can be used, or must be unlocked first, which uses it as well.
// What is chosen and unlocked is saved under keys that begin with `selectId`; the next song reads them.
class CharacterSelect : public Component {
 public:
  std::string selectId;
  std::string prefabFolder = "chars";  // where the templates of what is shown are found by id
  bool isResetPosition = true;         // false: they stand where their templates stand
  bool isLoadAsync = true;
  float customScale = 1;
  std::vector<std::string> listSpriteDefault;  // ids that are free; the first is what everybody has
  Ref<SceneObject> tParentIcon;                // holds the cells
  Ref<SceneObject> tCharacterShow;             // holds what is shown
  Ref<SceneObject> gButtonUse;
  Ref<SceneObject> gButtonUnlockAds;   // its first text says what it costs; its children "InUse" and "Event" are signs
  Ref<SceneObject> gButtonUnlockCoin;  // may be missing, as the next three
  Ref<Text> tCoinNumber, tName, tDescription;
  Ref<ScrollView> scrollRect;
  Ref<TabHeader> tabCharacter;
  std::vector<Ref<SceneObject>> listDisable;  // hidden meanwhile
  Ref<Button> nextButton;
  Ref<CharacterSelectCell> selectedCell;
  Callbacks onCharacterChange;

  void Open();
  void Open(std::function<void()> onNext);  // with a button that leads on
  void Close();
  void OnPreviewUse();
  void OnPreviewUnlockWithAds();
  void OnUnlockWithCoin() {}  // there are no coins
  void Reset();               // back to what everybody has
  void OnSelectLastCell();    // shows the selected one again, and uses it
  void UpdateState();
  void UpdateStateCell(CharacterSelectCell& cell);
  virtual void OnCellClick(CharacterSelectCell& cell);

  void OnEnable() override;
  void OnStart() override;
  static void Describe(Type<CharacterSelect>& type);

 protected:
  // What its choices are saved and reported as, each but the first with the id behind it.
  struct Names {
    std::string inUse, unlocked, onChosen, onUnlocked;
  };
  virtual Names GetNames() const;
  virtual Routine OnCellClickCor(Ref<CharacterSelectCell> cell);
  virtual void InitCells();

  Routine ShowModel(std::string name);  // `preview` is nothing when there is none of this name
  void AddPreviewBeat(SceneObject& object);
  void ShowCompanion(const CharacterSelectCell& cell);
  void Select(CharacterSelectCell& cell);

  Ref<SceneObject> preview;

 private:
  void UseCell(CharacterSelectCell& cell);
  void ShowButtons();
  Routine SingPhrase(Ref<Character> singer);
  void OnNextClick();

  bool isInitialized = false;
  std::function<void()> onNext;
  RunningRoutine previewRoutine;
};
