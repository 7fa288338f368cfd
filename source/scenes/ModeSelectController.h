#pragma once

#include "scenes/SelectMode.h"
#include "scenes/WeekSelect.h"
#include "travel/SceneController.h"

// Where a player chooses how to play. A closed mode never gets here: its lock answers for it.
class ModeSelectController : public SceneController {
 public:
  Ref<SelectMode> selectMode;
  Ref<WeekSelect> weekSelect;
  Ref<SceneObject> gCharacterButton;

  // The story
  void OnClickStoryMode() { OpenStory(GameMode::StoryMode); }
  void OnClickStoryModeNoteUp() { OpenStory(GameMode::StoryModeNoteUp); }
  void OnClickStartStoryMode();
  void OnClickTryWeekWithAds();  // a closed week, for an advertisement

  void OpenList(std::string scene);  // the songs of a mode, with the difficulty that is chosen here

  // The same, for the modes that have been there from the beginning
  void OnClickFreePlay() { OpenList(SCENE_LEVEL_SELECT); }
  void OnClickFreePlayTwoBoppel() { OpenList(SCENE_LEVEL_SELECT_TWO_BOPPEL); }
  void OnClickFreePlayShottingGame() { OpenList(SCENE_LEVEL_SELECT_SHOTTING_GAME); }
  void OnClickFreePlaySkipball() { OpenList(SCENE_LEVEL_SELECT_SKIPBALL); }
  void OnClickCharacterTestMode() { OpenList(SCENE_LEVEL_SELECT_CHARACTER_TEST); }

  void OnClickHome() { LoadScene(SCENE_HOME); }
  void OnChallengeMenuClicked() { LoadScene(SCENE_CHALLENGE); }
  void OnClickEvent(std::string sceneName) { LoadScene(sceneName); }

  void OnWake() override;
  void OnStart() override;
  static void Describe(Type<ModeSelectController>& type);

 private:
  void OpenStory(GameMode mode);
  void BeginStory();
  void StartTryWeek();
  void StartWeek(bool isTryWeek);
};
