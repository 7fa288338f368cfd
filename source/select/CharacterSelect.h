#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"
#include "select/CharacterSelectCell.h"
#include "ui/TabController.h"

class Character;

// A selection screen ("picker") for singers, partners, opponents or note skins. A tap on an item shows a preview, which
// moves on the beat, and a button to use the item in songs. A newly unlocked item is used at once. The item in use and the
// unlocked items are saved, under keys that contain `selectId`.
class CharacterSelect : public Component {
 public:
  std::string selectId;
  std::string prefabFolder = "chars";  // folder of the preview templates, each named after its item's id
  bool isResetPosition = true;         // true: ignores the position that is set in a preview's template
  bool isLoadAsync = true;
  float customScale = 1;
  std::vector<std::string> listSpriteDefault;  // ids of the items that are unlocked from the start; the first is the default
  Ref<SceneObject> tParentIcon;                // parent of the cells
  Ref<SceneObject> tCharacterShow;             // parent of the preview
  Ref<SceneObject> gButtonUse;
  Ref<SceneObject> gButtonUnlockAds;           // unlocks the item after an advertisement, or opens the event that gives it
  Ref<SceneObject> gButtonUnlockCoin;          // may be null
  Ref<Text> tCoinNumber, tName, tDescription;  // may be null
  Ref<ScrollView> scrollRect;
  Ref<TabHeader> tabCharacter;
  std::vector<Ref<SceneObject>> listDisable;  // objects that are hidden while this screen is open
  Ref<Button> nextButton;
  Ref<CharacterSelectCell> selectedCell;
  Callbacks onCharacterChange;

  void Open();
  void Open(std::function<void()> onNext);  // opens the screen with an additional button, which calls `onNext`
  void Close();
  void OnPreviewUse();
  void OnPreviewUnlockWithAds();
  void OnUnlockWithCoin() {}  // does nothing, because the game has no coins
  void Reset();               // switches back to the default item
  void OnSelectLastCell();    // shows a preview of the selected item, and uses the item in songs if it is unlocked
  void UpdateState();
  void UpdateStateCell(CharacterSelectCell& cell);
  virtual void OnCellClick(CharacterSelectCell& cell);

  void OnEnable() override;
  void OnStart() override;
  static void Describe(Type<CharacterSelect>& type);

 protected:
  // `inUse` and `unlocked` are keys under which choices are saved. `onChosen` and `onUnlocked` are names of analytics
  // events. An item's id is appended to all of them except `inUse`.
  struct Names {
    std::string inUse, unlocked, onChosen, onUnlocked;
  };
  virtual Names GetNames() const;
  virtual Routine OnCellClickCor(Ref<CharacterSelectCell> cell);
  virtual void InitCells();

  Routine ShowModel(std::string name);  // creates `preview` from a template; leaves it null if the template doesn't exist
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
