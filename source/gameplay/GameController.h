#pragma once

#include <array>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "core/SceneObjectPool.h"
#include "gameplay/Board.h"
#include "gameplay/BoxBase.h"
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
struct ChartEntry;

// The one that runs a song: it sets up the stage, sends the notes on their way, judges fingers, keeps score and health, and
// brings the song to its end. Each mode has a controller of its own, which replaces single operations of this one.
//
// Everything in a song stands where the song time puts it, and nothing is a sum of frame times. So no pause, slow frame,
// seek, revival or change of speed can part a note from its sound.
//
//   GameController.cpp            the life of a play: start, count-in, pause
//   GameControllerSetUp.cpp       the stage, its singers and bars
//   GameControllerTapArea.cpp     the hit lines
//   GameControllerNotes.cpp       the chart becomes notes
//   GameControllerTimeline.cpp    each frame: notes move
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

  // How far from the hit line a first touch may be, at the normal speed of notes
  static constexpr float PERFECT_RANGE = 0.5f, GOOD_RANGE = 0.75f, COOL_RANGE = 0.9f;
  static constexpr int SCORE_TOUCHED_PERFECT = 3, SCORE_TOUCHED_GOOD = 2, SCORE_TOUCHED_COOL = 1;

  static inline Ref<GameController> THIS;  // nothing outside a game scene
  static inline bool notDie = false;       // for developers

  // The scene says
  Ref<SceneObject> worldGame;      // holds the words for hits
  std::vector<Ref<Board>> boards;  // in a duel the lower player's first
  Ref<SceneObject> boxSquareTemplate, boxSquareLongTemplate;
  Ref<SceneObject> touchEffectTemplate;
  Ref<TextScoreBonusEffect> textScoreBonusEffect;  // both for stages without their own
  Ref<StageCamera> stageCamera;
  Ref<StageShows> stageShows;
  Ref<MusicController> musicController;
  Ref<SceneObject> gDefaultTapArea;
  Ref<HealthBar> healthBar;
  Ref<SceneObject> gGameOver;
  Ref<GameUI> gameUI;
  Ref<MapData> mapData;          // the stage; a scene whose camera has no background brings its own
  bool isTwoBoppelMode = false;  // a duel: people sing both sides

  // The play
  GameState gameState = GameState::PREPARING;
  std::string songID;
  bool isReadyToPlay = false;  // the stage stands, and shows nothing before or after the song
  bool isGameStarted = false;
  bool isDataSwap = false;  // the chart has the two sides the other way round
  int score = 0, combo = 0;
  int missCount = 0, perfectCount = 0, goodCount = 0, coolCount = 0, badCount = 0;
  int playerNoteCount = 0;  // of the player's notes, those that have left
  float undyingUntil = 0;   // no health is lost before this song time
  bool canTouchedNote = true;
  bool opNoteSameWithPlayer = false;  // in their looks

  // Notes: world units and seconds
  SceneObjectPool boxSquarePool, boxSquareLongPool;
  std::map<const SceneObject*, SceneObjectPool> specialBoxPoolHash;  // by template
  float baseBoxSpeed = 0;
  float boxSpeed = 0;
  float distanceMoving = 0;  // from where notes set out to the hit line
  float timeMoving = 1;      // that long they need for it
  int generatedNoteCount = 0;
  std::vector<Ref<BoxBase>> heldBoxes;  // by fingers, in the latest frame
  bool testGroupNoteStatus = false;     // for developers: chords everywhere
  float gameSpeed = 1;

  // The lines
  Ref<SceneObject> tTapArea, tTapArea2;  // the lower one and the upper one, with the buttons of the lanes
  std::vector<Ref<ImageAnimate>> listTouchEffect, listNoteTargetEffect;  // those buttons
  float linePositionY = 0, topLinePositionY = 0;

  // What flies up at a hit
  std::map<std::string, SceneObjectPool> touchEffectPoolHash;  // by TouchEffect::id
  SceneObjectPool textTouchEffPool;

  // Whoever wants to know, such as the tutorial. A miss has no note to tell of.
  using BoxEventHandler = Event<BoxBase*>;
  BoxEventHandler onTouchBox, onMissOrWrongTapBox;

  // --- The life of a play ----------------------------------------------------------------------------------------------

  virtual void initGame(const SongPtr& song);
  virtual void ReadyToPlay();
  virtual void startGame(int kind);  // 1: for the first time, 0: after a revival. Does nothing before all is ready
  virtual void PauseGame();
  virtual void ResumeGame();
  virtual void ResetGameState();
  virtual void OnLoadMusicError();  // or anything else without which there is no song: the player may only go home
  void PauseTutorial();
  void ResumeTutorial();
  void replay();
  bool isPlaying() const { return gameState == GameState::PLAYING; }
  bool isPreparing() const { return gameState == GameState::PREPARING; }
  bool IsUnDying() const { return GetCurrentTimePlay() < undyingUntil; }
  virtual float GetCurrentTimePlay() const;  // the song time
  virtual bool IsOpNoteSameWithPlayer() const { return opNoteSameWithPlayer; }
  void DebugSwapCharacter();
  void ToggleTestGroupNoteStatus() { testGroupNoteStatus = !testGroupNoteStatus; }

  // --- Set-up ----------------------------------------------------------------------------------------------------------

  virtual void LoadSpeedSettings();
  virtual Routine LoadLevelRoutine(SongPtr song);
  virtual Routine LoadMyPlayer(Ref<MapData> sourceMap);
  virtual Routine LoadOPPlayer(Ref<MapData> sourceMap);
  virtual Routine LoadGFPlayer(Ref<MapData> sourceMap);
  virtual Routine LoadTapArea();
  virtual void SetupTapAreaLayers() {}
  virtual void ClearMapAnimations() {}
  virtual void LoadCustomHealthBar(MapData& map);
  virtual void LoadCustomTimeBar();
  virtual void LoadCustomCharacterHealthBar(Character* myCharacter, Character* opCharacter);
  void InitPerfectArea();

  // --- Notes appear and move -------------------------------------------------------------------------------------------

  std::vector<BoxBase*> BoxesOnTheirWay() const;  // short ones, those of the stage's own kinds, long ones
  void MoveBoxes();
  void RealignBoxesToTime();  // after a change of speed
  void ResetBoxPools(bool destroy);
  void ComputeDistanceMoving();
  void resetSpeed();
  void ChangeSpeed(float speed);
  bool changeGameSpeed(float scale);  // of everything, the music as well; false: nothing to do
  float GetSpeedRate() const { return boxSpeed / baseBoxSpeed; }
  float GetCappedSpeedRate() const;
  static float TimeOnLine(const BoxBase& box);                                 // the song time at which its head is there
  float PlayElapsedTime() const { return GetCurrentTimePlay() + timeMoving; }  // the notes of this song time set out now
  virtual void SkipTime(float seconds);                                        // forwards, from the present song time on
  static void DebugSkipTimeStatic(float seconds) { THIS->SkipTime(seconds); }

  // --- Fingers and notes. Points are world points ----------------------------------------------------------------------

  virtual void HandleTouch();
  const Board& BoardAt(glm::vec2 point) const;  // a duel has one in each half of the screen
  std::vector<BoxBase*> getBoxTouched(glm::vec2 point, bool holding) const;
  bool IsTouchOnBox(glm::vec2 point, const BoxBase& box, bool holding) const;
  bool IsTouchOnBoxWide(glm::vec2 point, const BoxBase& box) const;
  void TouchBoxAtLine(BoxBase& box, glm::vec2 point);
  void HoldBoxAtLine(BoxBase& box);
  void ReleaseBox(BoxBase& box);
  void HandleLuckyItemTouch(glm::vec2 point, const std::vector<Ref<BoxBase>>& touched);
  virtual void OnTouchedBox(BoxBase& box) { onTouchBox.Raise(&box); }
  HitRating RateBoxHit(const BoxBase& box) const;
  bool IsPressLine(float y) const { return isTwoBoppelMode || y <= 0; }
  bool IsBoxPassTouchArea(const BoxBase& box) const;
  bool IsBoxTouchLine(const BoxBase& box) const;
  bool IsBoxOverLine(const BoxBase& box, float distance) const;
  bool isTriggerPerfect(BoxBase& box);
  void OnBoxTriggerPrefectLine(BoxBase& box);
  int GetLanePress(float x) const { return boards.front()->LaneAt(x); }

  // --- What hits and misses do -----------------------------------------------------------------------------------------

  int GetScoreTouchedBonus(HitRating rating) const;
  void AddScore(int points);
  virtual void updateScore(int newScore);
  virtual HitRating PlayBoxTouchedEffectText(BoxBase& box);
  void PlayBoxTouchedEffectTextByState(HitRating rating);
  virtual TextScoreBonusEffect& GetTextScoreEffect();
  virtual void TruePressButton(bool isOpponent);
  virtual void HandleTouchSuccessNote(BoxBase& box);
  virtual void MissNote(int lane, int damage);
  virtual void HandleMissNote(BoxBase&) {}
  virtual void MissPressButton(int lane, const Board& board);
  void DecreaseHP(float amount);
  virtual void UseLuckyStarBoost();
  void PlayTouchAnim(int lane, const Board& board);
  void StartLoopTouchAnim(int lane, const Board& board);
  void StopLoopTouchAnime(int lane, const Board& board);
  void addTouchEffect(const BoxBase& box, glm::vec3 position, int colorId, const SceneObject* effectTemplate);
  void countBoxPass(bool isPlayers) { playerNoteCount += isPlayers ? 1 : 0; }

  // --- Won, lost, revived, left ----------------------------------------------------------------------------------------

  void EndSong();
  virtual void EndAnimationEnd();
  virtual void ShowResult();
  virtual void PreGameOver();  // health ran out
  void ShowReviveOrGameOver();
  void gameOver();
  virtual void Revival(bool half);
  void OnBtnNextClick();
  void OnBtnClearWeekClick();
  virtual void NextLevel();
  void PreviousLevel();
  void ReplayLevel();
  virtual void StartLoadNextLevel();
  void AllowActiveScene();
  void NextLevelCorFinish();
  virtual void GoToHome();
  virtual Routine GoToHomeCor();
  void ReloadScene() override;  // the current song of the session, at once

  virtual std::shared_ptr<PlayResult> CreatePlayResult(const Song& song, Difficulty difficulty) const;
  virtual const std::shared_ptr<PlayResult>& GetPlayResult() const { return currentPlayResult; }
  virtual void SetPlayResult(std::shared_ptr<PlayResult> result) { currentPlayResult = std::move(result); }
  void UpdatePlayResult();
  void SubmitPlayResult();
  virtual void PushFinishedGameActivity();
  void PushGameOverActivity();
  float GetAccuracy() const;        // percent, two decimals
  float GetPerfectPercent() const;  // the same
  int GetTopPercent() const;        // among the best so many of a hundred players
  virtual void ReportProgressionStart();
  virtual void ReportProgressionComplete();
  virtual void ReportProgressionFail();

  // --- What the chart tells the stage ----------------------------------------------------------------------------------

  virtual void HandleEvent(Zarbo::NoteEventItem& item);
  void ChangeTapArea(const SceneObject& newTapArea);
  virtual void RescaleLinePositions(float oldSize, float newSize);

  void OnWake() override;
  void OnStart() override;
  void OnUpdate() override;
  void OnPause(bool paused) override;
  void OnDestroy() override;
  static void Describe(Type<GameController>& type);

 protected:
  bool HasTwoLines() const;

  std::shared_ptr<PlayResult> currentPlayResult;

 private:
  // GameController.cpp
  void BeginCountIn(bool isPause);
  Routine CountInRoutine(bool isPause);

  RunningRoutine countIn;
  bool isPausedByBackground = false;
  bool isHeldByTutorial = false;  // once the present pause is over

  // GameControllerSetUp.cpp
  Routine SetUpRoutine(SongPtr song);
  Ref<MapData> LoadMap(const Song& song);
  void Open();
  Routine LoadSinger(Ref<Character> MapData::* place, std::string chosen, const char* usual, Ref<MapData> sourceMap);
  void FitCamera();
  void FollowWindow();

  // GameControllerTapArea.cpp
  void UseNotes(Ref<SceneObject> lower, Ref<SceneObject> upper, Ref<SceneObject> shortNote, Ref<SceneObject> longNote);
  SceneObject& TakeTapArea(SceneObject& original);
  void SetTapArea(Ref<SceneObject>& area, std::vector<Ref<ImageAnimate>>& buttons, SceneObject& newArea,
                  glm::vec3 worldPosition);

  // GameControllerNotes.cpp
  struct NewNote {
    float startTime = 0, length = 0;  // seconds
    float sizeY = 0;
    int num = 0, noteId = 0, midi = 0;
    float speed = 0;
    std::string tag;
    bool isPlayers = false, isShown = true;

    int Lane() const { return noteId & 3; }
  };
  static constexpr float NEVER = -10;  // seconds of any song
  struct Lane {
    float lastNoteStart = NEVER, lastNoteLength = NEVER;  // of the player's notes
    Ref<BoxBase> lastBox;
    float freeFingerUntil = NEVER;  // see IsLateFingerOfPair
  };
  struct CustomSong {
    float scanTime = 0;                         // what was heard before it has its notes
    float leastStrength = 0, mostStrength = 0;  // so far

    int LaneOf(float strength, int count);
  };

  void GenerateNote();
  void CustomGenerateNote();
  void GenerateEntry(ChartEntry& entry, std::vector<BoxBase*>& created);
  bool MayBeMade(NewNote& note, bool& mustHitSection);
  void ChooseSide(NewNote& note, bool mustHitSection);
  void TrimLastNote(const NewNote& note);
  static void PairNotes(const std::vector<BoxBase*>& created);
  const SceneObject* OwnTemplate(const NewNote& note) const;
  bool IsInsideLastNote(const NewNote& note) const;
  BoxBase& CreateBox(const NewNote& note);
  BoxBase& GetBoxObject(const NewNote& note);

  std::array<Lane, 4> lanes;
  Ref<BoxBase> lastCreatedBox;
  float lastPlayerNoteEnd = NEVER;
  CustomSong customSong;

  // GameControllerTimeline.cpp
  void HandleDevelopmentKeys();
  void Place(BoxBase& box);
  void CheckAndUpdateTapAreaButtonGroup();

  // GameControllerJudging.cpp
  void PlaceLaneKeys();
  void FingerComesDown(glm::vec2 point, std::vector<Ref<BoxBase>>& held);
  void FingerRests(glm::vec2 point, std::vector<Ref<BoxBase>>& held);
  bool IsLateFingerOfPair(glm::vec2 point);
  bool HasBoxMissPress(const Board& board) const;

  // GameControllerScoring.cpp
  void CountHit(HitRating rating);
  enum class Press { TAP, HOLD, RELEASE };
  void MoveButtons(int lane, const Board& board, Press press);
  Routine TakeBack(SceneObjectPool& pool, Ref<SceneObject> object, float delay);

  // GameControllerEnding.cpp
  void ContinueAfterRevival();
  Routine ReloadWithAdRoutine();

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
