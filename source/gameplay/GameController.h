#pragma once

#include <memory>
#include <string>
#include <vector>

#include "travel/SceneController.h"

class Board;
class BoxBase;
class Character;
class GameUI;
class HealthBar;
class HitEffects;
class HitLines;
class MapData;
class MusicController;
class NoteTimeline;
class PlayResult;
class SongExit;
class StageCamera;
class StageShows;
class Tally;
struct Touch;
enum class HitRating;

// The one that runs a song: it sets up the stage, judges fingers, and brings the song to its end. Everything in a song
// stands where the song time puts it, and nothing is a sum of frame times. So no pause, slow frame, seek, revival or change
// of speed can part a note from its sound.
//
// Most of what sets a way to play apart is data: its scene, and its row in PlayMode. What is left is code of the mode's own
// controller, which replaces some of the hooks below, and listens to what happens: onGameState, onTouchBox and
// tally->onTally.
//
//   GameController.cpp         the life of a play: start, count-in, pause, each frame
//   GameControllerSetUp.cpp    step after step, until the song may begin
//   GameControllerJudging.cpp  fingers and notes, hits and misses
//   GameControllerEnding.cpp   won, lost, revived
class GameController : public SceneController {
 public:
  enum class GameState {
    PREPARING,  // also the count-in
    PLAYING,
    PAUSE,
    GAME_OVER,      // health ran out
    PRE_GAME_OVER,  // the song has ended, or the player is leaving it
    PAUSE_TUTORIAL  // the song waits for the player, who may touch notes
  };

  static inline Ref<GameController> THIS;  // nothing outside a game scene

  // What a song is made of. It stands on the same object, and the bars below it; the scene may bring other kinds of each.
  Ref<MusicController> musicController;  // the song clock
  Ref<NoteTimeline> timeline;            // the notes, and the boards that they run on
  Ref<HitLines> lines;
  Ref<HitEffects> effects;
  Ref<Tally> tally;
  Ref<StageCamera> stageCamera;
  Ref<StageShows> stageShows;
  Ref<SongExit> songExit;
  Ref<GameUI> gameUI;
  Ref<HealthBar> healthBar;
  Ref<MapData> mapData;  // the stage: the song's, unless the scene has one

  GameState gameState = GameState::PREPARING;
  bool isReadyToPlay = false;  // the stage stands, and shows nothing before or after the song
  bool isGameStarted = false;
  float gameSpeed = 1;

  Event<GameState> onGameState;                     // after each change, when all is as the new state says
  Event<BoxBase*> onTouchBox, onMissOrWrongTapBox;  // a miss has no note to tell of

  // --- Hooks: what a mode may do in its own way -------------------------------------------------------------------------

  virtual void PrepareMode() {}                                // all stands, and nothing has opened yet
  virtual void HandleTouch();                                  // once a frame, while notes may be touched
  virtual void HandleTouchSuccessNote(BoxBase& box);           // the first touch of a note
  virtual void HandleMissNote(BoxBase& box);                   // a note that a person should have sung has passed
  virtual void MissPressButton(int lane, const Board& board);  // a finger has hit nothing
  virtual void Revival(bool half);                             // with half of the health
  virtual void ShowResult();                                   // the song is won

  // --- The life of a play ----------------------------------------------------------------------------------------------

  void startGame(int kind);  // 1: for the first time, 0: after a revival. Does nothing before all is ready
  void PauseGame();
  void ResumeGame();
  void PauseTutorial();
  void ResumeTutorial();
  void SkipTime(float seconds);       // forwards, from the present song time on
  bool changeGameSpeed(float scale);  // of everything, the music as well; false: nothing to do
  void OnLoadMusicError();            // or anything else without which there is no song: the player may only go home
  bool isPlaying() const { return gameState == GameState::PLAYING; }
  float GetCurrentTimePlay() const;  // the song time

  void EndSong();
  void PreGameOver();  // health ran out
  void gameOver();
  void ReloadScene() override;  // the current song of the session, at once

  // --- Hits and misses -------------------------------------------------------------------------------------------------

  HitRating RateBoxHit(const BoxBase& box) const;
  HitRating PlayBoxTouchedEffectText(const BoxBase& box);
  void PlayBoxTouchedEffectTextByState(HitRating rating, const std::string& offset = "");
  int GetScoreTouchedBonus(HitRating rating) const;
  void AddScore(int points);
  void TruePressButton(bool isOpponent);
  void MissNote(int lane, int damage);
  void OnBoxTriggerPrefectLine(BoxBase& box);  // it is on the hit line, or past it

  PlayResult& GetPlayResult() const { return *currentPlayResult; }
  void UpdatePlayResult();  // as the song goes so far
  void SubmitPlayResult();

  void OnWake() override;
  void OnStart() override;
  void OnUpdate() override;
  void OnPause(bool paused) override;
  void OnDestroy() override;
  static void Describe(Type<GameController>& type);

 protected:
  std::shared_ptr<PlayResult> currentPlayResult;

 private:
  // GameController.cpp
  void ChangeState(GameState state);
  void ResetGameState();
  void ReadyToPlay();
  Routine WaitForMusic();
  void BeginCountIn(bool isPause);
  Routine CountInRoutine(bool isPause);
  Routine ComeBackRoutine();
  void HandleDevelopmentKeys();
  void PlaceLaneKeys() const;
  void ShowChordButtons() const;
  static void UseLuckyStarBoost();

  RunningRoutine countIn;
  bool isPausedByBackground = false;
  bool isHeldByTutorial = false;  // once the present pause is over

  // GameControllerSetUp.cpp
  void Begin(const SongPtr& song);
  Routine SetUpRoutine(SongPtr song);
  Routine SetUpStage(SongPtr song);
  void SetUpClock(const SongPtr& song);
  Routine SetUpSingers(SongPtr song);
  void SetUpBars();
  void SetUpCamera();
  void SetUpSpeed();
  void PutUpMap(const Song& song);
  Routine LoadSinger(Ref<Character> MapData::* place, std::string chosen, const char* usual);
  void LoadCustomHealthBar();
  void LoadCustomTimeBar();
  void Open();
  void FollowWindow();

  Ref<MapData> sourceMap;  // on another stage than the song's own: where its singers come from

  // GameControllerJudging.cpp
  static bool IsOnButton(const Touch& touch);
  void FingerComesDown(glm::vec2 point, std::vector<Ref<BoxBase>>& held);
  void TouchNote(BoxBase& box, std::vector<Ref<BoxBase>>& held) const;
  void FingerRests(glm::vec2 point, std::vector<Ref<BoxBase>>& held);
  bool TouchLuckyItem(glm::vec2 point);

  std::vector<Ref<BoxBase>> heldBoxes;  // by fingers, in the latest frame

  // GameControllerEnding.cpp
  void HandInScore();
  void EndAnimationEnd();
  void ShowReviveOrGameOver();
  void ContinueAfterRevival();
};

template <>
inline constexpr EnumName<GameController::GameState> ENUM_NAMES<GameController::GameState>[] = {
    {GameController::GameState::PREPARING, "PREPARING"},
    {GameController::GameState::PLAYING, "PLAYING"},
    {GameController::GameState::PAUSE, "PAUSE"},
    {GameController::GameState::GAME_OVER, "GAME_OVER"},
    {GameController::GameState::PRE_GAME_OVER, "PRE_GAME_OVER"},
    {GameController::GameState::PAUSE_TUTORIAL, "PAUSE_TUTORIAL"}};
