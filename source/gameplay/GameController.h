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

// Runs a song: sets up the stage, judges touches, and ends the song. Notes are placed by the song time, never by adding up
// frame times, so no pause, slow frame, seek, revival or change of speed can put them out of sync with the music.
//
// Game modes differ mostly in data: their scene and their row in PlayMode. A mode that needs code derives its own controller
// from this class, overrides some of the hooks below, and listens to onGameState, onTouchBox and tally->onTally.
//
//   GameController.cpp         start, count-in, pause, each frame
//   GameControllerSetUp.cpp    everything before the song can start
//   GameControllerJudging.cpp  touches and notes, hits and misses
//   GameControllerEnding.cpp   won, lost, revived
class GameController : public SceneController {
 public:
  enum class GameState {
    PREPARING,  // set-up and count-in
    PLAYING,
    PAUSE,
    GAME_OVER,      // health ran out
    PRE_GAME_OVER,  // the song has ended, or the player is leaving it
    PAUSE_TUTORIAL  // the song waits for the player, as in the tutorial; notes can still be touched
  };

  static inline Ref<GameController> THIS;  // null outside a game scene

  // The parts of a running song. Most are components of the same scene object as this controller. A scene can replace a part
  // with a derived class.
  Ref<MusicController> musicController;  // the song clock
  Ref<NoteTimeline> timeline;            // the notes, and the boards they run on
  Ref<HitLines> lines;
  Ref<HitEffects> effects;
  Ref<Tally> tally;
  Ref<StageCamera> stageCamera;
  Ref<StageShows> stageShows;
  Ref<SongExit> songExit;
  Ref<GameUI> gameUI;
  Ref<HealthBar> healthBar;
  Ref<MapData> mapData;  // the stage that is shown; CreateMap creates it, unless the scene has one

  GameState gameState = GameState::PREPARING;
  bool isReadyToPlay = false;  // the stage is set up, and no intro or ending animation is playing
  bool isGameStarted = false;
  float gameSpeed = 1;

  Event<GameState> onGameState;                     // raised after the state has changed
  Event<BoxBase*> onTouchBox, onMissOrWrongTapBox;  // onMissOrWrongTapBox always passes null

  // --- Hooks for the controllers of game modes --------------------------------------------------------------------------

  virtual void PrepareMode() {}                       // called when everything is set up, before the loading screen closes
  virtual void HandleTouch();                         // called once a frame while notes can be touched
  virtual void HandleTouchSuccessNote(BoxBase& box);  // called when a player or the opponent hits a note
  virtual void HandleMissNote(BoxBase& box);          // called when a player lets a note pass
  virtual void MissPressButton(int lane, const Board& board);  // called when a tap hits no note
  virtual void Revival(bool half);                             // continues a lost song; half: with only half of the health
  virtual void ShowResult();                                   // called when the song is won

  // --- Start, pause, end -----------------------------------------------------------------------------------------------

  void startGame(int kind);  // kind: 1 for the first start, 0 after a revival. Does nothing until stage and music are ready
  void PauseGame();
  void ResumeGame();
  void PauseTutorial();
  void ResumeTutorial();
  void SkipTime(float seconds);       // jumps forward by this many seconds
  bool changeGameSpeed(float scale);  // sets the speed of the game and its music; returns false if nothing has changed
  void OnLoadMusicError();            // shows an error, with a button that leads home
  bool isPlaying() const { return gameState == GameState::PLAYING; }
  float GetCurrentTimePlay() const;  // the song time, in seconds

  void EndSong();
  void PreGameOver();  // called when the health has run out
  void gameOver();
  void ReloadScene() override;  // loads the game scene again, with the session's current song

  // --- Hits and misses -------------------------------------------------------------------------------------------------

  HitRating RateBoxHit(const BoxBase& box) const;
  HitRating PlayBoxTouchedEffectText(const BoxBase& box);
  void PlayBoxTouchedEffectTextByState(HitRating rating, const std::string& offset = "");
  int GetScoreTouchedBonus(HitRating rating) const;
  void AddScore(int points);
  void TruePressButton(bool isOpponent);
  void MissNote(int lane, int damage);
  void OnBoxTriggerPrefectLine(BoxBase& box);  // called in each frame after a note reaches the hit line; acts once per note

  PlayResult& GetPlayResult() const { return *currentPlayResult; }
  void UpdatePlayResult();  // writes the results so far into GetPlayResult()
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
  // Defined in GameController.cpp
  void ChangeState(GameState state);
  void ResetGameState();
  void ReadyToPlay();
  Routine WaitForMusic();
  void BeginCountIn(bool isPause);
  Routine CountInRoutine(bool isPause);
  Routine ReturnFromBackgroundRoutine();
  void HandleDevelopmentKeys();
  void PlaceLaneKeys() const;
  void ShowChordButtons() const;
  static void UseLuckyStarBoost();

  RunningRoutine countIn;
  bool isPausedByBackground = false;
  bool isHeldByTutorial = false;  // true: the tutorial paused the song before the player did, so ResumeGame keeps it paused

  // Defined in GameControllerSetUp.cpp
  void Begin(const SongPtr& song);
  Routine SetUpRoutine(SongPtr song);
  Routine SetUpStage(SongPtr song);
  void SetUpClock(const SongPtr& song);
  Routine SetUpSingers(SongPtr song);
  void SetUpBars();
  void SetUpCamera();
  void SetUpSpeed();
  void CreateMap(const Song& song);
  Routine LoadSinger(Ref<Character> MapData::* place, std::string chosen, const char* defaultId);
  void LoadCustomHealthBar();
  void LoadCustomTimeBar();
  void Open();
  void FollowWindow();

  Ref<MapData> sourceMap;  // the song's own stage, if another one is shown; the song's singers are copied from it

  // Defined in GameControllerJudging.cpp
  static bool IsOnButton(const Touch& touch);
  void OnFingerDown(glm::vec2 point, std::vector<Ref<BoxBase>>& held);
  void TouchNote(BoxBase& box, std::vector<Ref<BoxBase>>& held) const;
  void OnFingerHeld(glm::vec2 point, std::vector<Ref<BoxBase>>& held);
  bool TouchLuckyItem(glm::vec2 point);

  std::vector<Ref<BoxBase>> heldBoxes;  // notes that fingers held in the latest frame

  // Defined in GameControllerEnding.cpp
  void AddScoreToSession();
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
