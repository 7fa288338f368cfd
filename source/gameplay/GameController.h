#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "core/SceneObjectPool.h"
#include "gameplay/Board.h"
#include "gameplay/BoxBase.h"
#include "gameplay/NoteTimeline.h"
#include "gameplay/Tally.h"
#include "songs/SongData.h"
#include "stage/EventHandler.h"
#include "state/PlayResult.h"
#include "travel/SceneController.h"

class Character;
class GameUI;
class HealthBar;
class ImageAnimate;
class MapData;
class MusicController;
class StageCamera;
class StageShows;
class TextScoreBonusEffect;
struct Touch;

// The one that runs a song: it sets up the stage, judges fingers, and brings the song to its end. Everything in a song
// stands where the song time puts it, and nothing is a sum of frame times. So no pause, slow frame, seek, revival or change
// of speed can part a note from its sound.
//
// Most of what sets a way to play apart is data: its scene, and its row in PlayMode. A scene may have one board, two, or
// none; it may bring its own stage and its own song clock. What is left is code of the mode's own controller, which replaces
// some of the hooks below, and listens to what happens: onGameState, onTouchBox and tally.onTally.
//
//   GameController.cpp            the life of a play: start, count-in, pause, each frame
//   GameControllerSetUp.cpp       step after step, until the song may begin
//   GameControllerTapArea.cpp     the hit lines
//   GameControllerJudging.cpp     fingers and notes
//   GameControllerScoring.cpp     what hits and misses do
//   GameControllerEnding.cpp      won, lost, revived, left
//   GameControllerStage.cpp       what the chart tells the stage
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
  static inline bool notDie = false;       // for developers

  // --- The scene says --------------------------------------------------------------------------------------------------

  Ref<MusicController> musicController;  // the song clock
  Ref<GameUI> gameUI;
  Ref<HealthBar> healthBar;
  Ref<SceneObject> gGameOver;

  Ref<StageCamera> stageCamera;  // its background holds the song's stage ...
  Ref<MapData> mapData;          // ... or the scene has its own
  Ref<StageShows> stageShows;

  std::vector<Ref<Board>> boards;  // in a duel the lower player's first
  Ref<SceneObject> boxSquareTemplate, boxSquareLongTemplate;
  Ref<SceneObject> gDefaultTapArea, gDefaultTapArea2;  // the second is the upper line, if that looks different
  bool isTapAreaFixed = false;                         // it is those, whatever the player's notes or the stage have
  bool ignoresNoteSkin = false;                        // and notes are as on the stage, whatever the player has chosen
  std::vector<int> tapAreaOrders;                      // of the two layers of its pictures; empty: its own
  bool isTwoBoppelMode = false;                        // a duel: people sing both sides, each on a board of their own
  bool opNoteSameWithPlayer = false;                   // the opponent's notes look like the player's

  Ref<SceneObject> worldGame;  // holds the words for hits
  Ref<SceneObject> touchEffectTemplate;
  Ref<TextScoreBonusEffect> textScoreBonusEffect;  // both for stages without their own

  // --- The play --------------------------------------------------------------------------------------------------------

  GameState gameState = GameState::PREPARING;
  Tally tally;
  NoteTimeline timeline{*this};
  std::string songID;
  bool isReadyToPlay = false;  // the stage stands, and shows nothing before or after the song
  bool isGameStarted = false;
  bool isDataSwap = false;  // the chart has the two sides the other way round
  bool canTouchedNote = true;
  float undyingUntil = 0;  // no health is lost before this song time
  float gameSpeed = 1;

  Event<GameState> onGameState;                     // after each change, when all is as the new state says
  Event<BoxBase*> onTouchBox, onMissOrWrongTapBox;  // a miss has no note to tell of

  // The hit lines: the lower one and the upper one, with the buttons of their lanes. A scene without boards has none.
  Ref<SceneObject> tTapArea, tTapArea2;
  std::vector<Ref<ImageAnimate>> listTouchEffect, listNoteTargetEffect;
  float linePositionY = 0, topLinePositionY = 0;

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
  bool IsUnDying() const { return GetCurrentTimePlay() < undyingUntil; }

  // --- Fingers and notes. Points are world points ----------------------------------------------------------------------

  Board& BoardAt(glm::vec2 point) const;  // a duel has one in each half of the screen
  std::vector<BoxBase*> getBoxTouched(glm::vec2 point, bool holding) const;
  void HoldBoxAtLine(BoxBase& box);
  void ReleaseBox(BoxBase& box);
  HitRating RateBoxHit(const BoxBase& box) const;
  bool IsPressLine(float y) const { return isTwoBoppelMode || y <= 0; }
  bool IsBoxPassTouchArea(const BoxBase& box) const;
  bool IsBoxTouchLine(const BoxBase& box) const;
  bool IsBoxOverLine(const BoxBase& box, float distance) const;
  bool isTriggerPerfect(BoxBase& box);

  // --- What hits and misses do -----------------------------------------------------------------------------------------

  int GetScoreTouchedBonus(HitRating rating) const;
  void AddScore(int points);
  void updateScore(int newScore) { tally.SetScore(newScore); }
  HitRating PlayBoxTouchedEffectText(const BoxBase& box);
  void PlayBoxTouchedEffectTextByState(HitRating rating, const std::string& offset = "");
  void TruePressButton(bool isOpponent);
  void MissNote(int lane, int damage);
  void DecreaseHP(float amount);
  void PlayTouchAnim(int lane, const Board& board);
  void StartLoopTouchAnim(int lane, const Board& board);
  void StopLoopTouchAnime(int lane, const Board& board);
  void addTouchEffect(const BoxBase& box, glm::vec3 position, int colorId, const SceneObject* effectTemplate);

  // --- Won, lost, left -------------------------------------------------------------------------------------------------

  void EndSong();
  void PreGameOver();  // health ran out
  void gameOver();
  void OnBtnNextClick();
  void OnBtnClearWeekClick();
  void NextLevel();
  void PreviousLevel();
  void ReplayLevel();
  void StartLoadNextLevel();
  void AllowActiveScene();
  void GoToHome();
  void ReloadScene() override;  // the current song of the session, at once

  const std::shared_ptr<PlayResult>& GetPlayResult() const { return currentPlayResult; }
  void UpdatePlayResult();  // as the song goes so far
  void SubmitPlayResult();

  // --- What the chart tells the stage ----------------------------------------------------------------------------------

  void HandleEvent(Zarbo::NoteEventItem& item);
  void ChangeTapArea(const SceneObject& newTapArea);

  void OnWake() override;
  void OnStart() override;
  void OnUpdate() override;
  void OnPause(bool paused) override;
  void OnDestroy() override;
  static void Describe(Type<GameController>& type);

  void InitPerfectArea();

 private:
  // GameController.cpp
  void ChangeState(GameState state);
  void ResetGameState();
  void ReadyToPlay();
  void BeginCountIn(bool isPause);
  Routine CountInRoutine(bool isPause);
  void HandleDevelopmentKeys();
  void PlaceLaneKeys();
  void ShowChordButtons() const;

  RunningRoutine countIn;
  bool isPausedByBackground = false;
  bool isHeldByTutorial = false;  // once the present pause is over

  // GameControllerSetUp.cpp
  void Begin(const SongPtr& song);
  Routine SetUpRoutine(SongPtr song);
  Routine SetUpStage(SongPtr song);
  void SetUpClock(const SongPtr& song);
  Routine SetUpSingers(SongPtr song);
  Routine SetUpLines();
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

  // GameControllerTapArea.cpp
  void UseNotes(Ref<SceneObject> lower, Ref<SceneObject> upper, Ref<SceneObject> shortNote, Ref<SceneObject> longNote);
  SceneObject& TakeTapArea(SceneObject& original);
  void SetTapArea(Ref<SceneObject>& area, std::vector<Ref<ImageAnimate>>& buttons, SceneObject& newArea,
                  glm::vec3 worldPosition);
  void OrderTapAreas();
  void RescaleLinePositions(float oldSize, float newSize);  // of the camera
  bool HasTwoLines() const;

  // GameControllerJudging.cpp
  bool IsTouchOnBox(glm::vec2 point, const BoxBase& box, bool holding) const;
  bool IsTouchOnBoxWide(glm::vec2 point, const BoxBase& box) const;
  bool IsOnButton(const Touch& touch) const;
  void FingerComesDown(glm::vec2 point, std::vector<Ref<BoxBase>>& held);
  void FingerRests(glm::vec2 point, std::vector<Ref<BoxBase>>& held);
  bool IsLateFingerOfPair(glm::vec2 point);
  bool TouchLuckyItem(glm::vec2 point);
  bool HasBoxMissPress(const Board& board) const;
  void OnBoxTriggerPrefectLine(BoxBase& box);

  std::vector<Ref<BoxBase>> heldBoxes;  // by fingers, in the latest frame

  // GameControllerScoring.cpp
  enum class Press { TAP, HOLD, RELEASE };
  void MoveButtons(int lane, const Board& board, Press press);
  TextScoreBonusEffect& GetTextScoreEffect();
  void UseLuckyStarBoost();
  Routine TakeBack(SceneObjectPool& pool, Ref<SceneObject> object, float delay);

  std::map<std::string, SceneObjectPool> touchEffectPoolHash;  // by TouchEffect::id
  SceneObjectPool textTouchEffPool;

  // GameControllerEnding.cpp
  void EndAnimationEnd();
  void ShowReviveOrGameOver();
  void ContinueAfterRevival();
  Routine ReloadWithAdRoutine();
  void NextLevelCorFinish();
  Routine GoToHomeCor();
  static std::string ProgressionName();

  std::shared_ptr<PlayResult> currentPlayResult;
  std::shared_ptr<SceneLoad> nextSceneLoad;

  // GameControllerStage.cpp
  void Obey(TriggerType command, const std::string& one, const std::string& two);
  void ChangeScrollSpeed(float factor, float seconds);
  void ShowLyric(const std::string& place, const std::string& words);
  void PlayAnimationOf(const std::string& who, const std::string& animation);
  void ChangeCharacter(const std::string& who, const std::string& newName);
};

template <>
inline constexpr auto ENUM_NAMES<GameController::GameState> =
    std::to_array<EnumName<GameController::GameState>>({{GameController::GameState::PREPARING, "PREPARING"},
                                                        {GameController::GameState::PLAYING, "PLAYING"},
                                                        {GameController::GameState::PAUSE, "PAUSE"},
                                                        {GameController::GameState::GAME_OVER, "GAME_OVER"},
                                                        {GameController::GameState::PRE_GAME_OVER, "PRE_GAME_OVER"},
                                                        {GameController::GameState::PAUSE_TUTORIAL, "PAUSE_TUTORIAL"}});
