#pragma once

#include "scenes/SelectMode.h"
#include "scenes/WeekSelect.h"
#include "travel/SceneController.h"

// The screen on which players choose a mode. ModeLocker handles the buttons of locked modes.
class ModeSelectController : public SceneController {
 public:
  Ref<SelectMode> selectMode;
  Ref<WeekSelect> weekSelect;
  Ref<SceneObject> gCharacterButton;

  // Buttons for the story. OnClickStoryMode and OnClickStoryModeNoteUp open the list of the story's weeks.
  void OnClickStoryMode() { OpenStory(GameMode::StoryMode); }
  void OnClickStoryModeNoteUp() { OpenStory(GameMode::StoryModeNoteUp); }
  void OnClickStartStoryMode();
  void OnClickTryWeekWithAds();  // plays a locked week after the player has watched an advertisement

  void OpenList(std::string scene);  // opens a mode's song list with the difficulty that selectMode shows

  // Buttons that each open the song list of one mode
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
