#include "modes/duel/TwoBoppelGameController.h"

#include <algorithm>
#include <cmath>

#include "ads/AdsManager.h"
#include "ads/BannerArea.h"
#include "audio/MusicController.h"
#include "gameplay/Board.h"
#include "gameplay/BoxBase.h"
#include "gameplay/HitEffects.h"
#include "gameplay/HitLines.h"
#include "gameplay/NoteTimeline.h"
#include "gameplay/Tally.h"
#include "modes/duel/TwoBoppelGameResult.h"
#include "modes/duel/TwoBoppelHealthBar.h"
#include "stage/Character.h"
#include "stage/EventHandler.h"
#include "stage/MapData.h"
#include "state/LevelController.h"

static const LevelController& Session() { return *LevelController::ins; }

// Nobody wants one between the two boards.
static void HideBanner() {
  AdsManager::hideBannerView(true);
  if (BannerArea::ins) BannerArea::ins->Hide();
}

void TwoBoppelGameController::PrepareMode() {
  BeginMatch();
  TakeSeats();
  if (Zarbo::EventHandler::ins) Zarbo::EventHandler::ins->ActWithoutNotes();
  HideBanner();
  onGameState.Add(this, [](GameState state) {
    if (state == GameState::PREPARING || state == GameState::PLAYING) HideBanner();
  });
}

// --- the match -------------------------------------------------------------------------------------------------------

static DuelPlayerStats Player(bool isBelow, int units, int notes, const Ref<Character>& singer) {
  const std::string number = isBelow ? "1" : "2";
  return {"Player " + number, "P" + number, units, notes, singer ? singer->icon : nullptr};
}

// The sides are those of the notes, whatever has been swapped.
void TwoBoppelGameController::BeginMatch() {
  const SongNoteCounts notes = musicController->GetSongDetail(
      Session().isSwapCharacter != musicController->currentSong->isDataSwap, timeline->boxSpeed);
  const bool isBelow = Session().isSelectPlayer1;
  duelMatch.emplace(Player(isBelow, notes.MyNoteUnits, notes.MyNoteCount, mapData->myPlayer),
                    Player(!isBelow, notes.OpNoteUnits, notes.OpNoteCount, mapData->opPlayer));
  UpdateDuelHealthBar();
}

void TwoBoppelGameController::UpdateDuelHealthBar() {
  dynamic_cast<TwoBoppelHealthBar&>(*healthBar).UpdateBar(duelMatch->GetBalance());
}

// Each singer stands before whoever sings for it. The raft is drawn with the song's own character below.
void TwoBoppelGameController::TakeSeats() {
  const Ref<Character>&mine = mapData->myPlayer, &theirs = mapData->opPlayer;
  if (Session().isSwapCharacter && mine && theirs) {
    SceneObject* seat = mine->Object().Parent();
    mine->Object().SetParent(theirs->Object().Parent(), SceneObject::Keep::LOCAL_PLACE);
    theirs->Object().SetParent(seat, SceneObject::Keep::LOCAL_PLACE);
  }
  const bool isTurnedOver = !Session().isSelectPlayer1;
  if (isTurnedOver) mapData->Object().rotation.x = 180;
  for (const Ref<Character>& singer : {mine, theirs}) {
    if (!singer) continue;
    glm::vec3& scale = singer->Object().scale;
    singer->isSwapCharacter = (scale.x < 0) != isTurnedOver;  // seen in a mirror
    const float height = singer->GetHeight() * scale.y, room = std::abs(singer->Object().position.y);
    if (height > room) scale *= room / height;  // beyond the middle are the other player's face and score
  }
}

// --- hits and misses -------------------------------------------------------------------------------------------------
// The match counts for both. The tally, and with it the record of the play, tells how the first player sings.

void TwoBoppelGameController::HandleTouchSuccessNote(BoxBase& box) {
  DuelPlayerStats& player = box.isOpponent ? duelMatch->SecondPlayer : duelMatch->FirstPlayer;
  const HitRating rating = RateBoxHit(box);
  player.AddHit(NoteLength::Units(box.sizeY), rating);  // as the match has counted them before the song
  if (!box.isOpponent) tally->Hit(rating);
  const glm::vec3 place = {box.Object().WorldPosition().x, box.board->LineY(), 0};
  effects->addTouchEffect(box, place, box.lane, box.touchEffTemplate.get());
  UpdateDuelHealthBar();
}

// It costs nothing: whoever lets notes go falls behind by itself. One track has both voices, and stays while a note is held.
void TwoBoppelGameController::HandleMissNote(BoxBase& box) {
  if (!box.isOpponent) tally->Miss();
  const bool isHeld = std::ranges::any_of(timeline->BoxesOnTheirWay(), &BoxBase::canTouchLong);
  if (!isHeld) musicController->musicPlayer->SetVolume(true, 0);
  if (const Ref<Character>& singer = box.isOpponent ? mapData->opPlayer : mapData->myPlayer) singer->MissNote(box.lane);
}

void TwoBoppelGameController::MissPressButton(int lane, const Board& board) {
  lines->PlayTouchAnim(lane, board);
  const bool isFirst = (&board == timeline->boards.front().get()) == Session().isSelectPlayer1;
  (isFirst ? duelMatch->FirstPlayer : duelMatch->SecondPlayer).AddMiss();
  if (isFirst) tally->Miss();
  UpdateDuelHealthBar();
}

// --- the end ---------------------------------------------------------------------------------------------------------

void TwoBoppelGameController::ShowResult() {
  duelMatch->DecideResult();
  for (const Ref<Character>& singer : mapData->AllCharacters()) singer->Object().Hide();  // the cards show them
  GameController::ShowResult();
  twoBoppelGameResult->Show(*duelMatch);
}

void TwoBoppelGameController::Describe(Type<TwoBoppelGameController>& type) {
  type.Base<GameController>()
      .Field("twoBoppelGameResult", &TwoBoppelGameController::twoBoppelGameResult)
      .Action("OnReplayButtonClicked", &TwoBoppelGameController::OnReplayButtonClicked);
}
REGISTER_TYPE(TwoBoppelGameController);
