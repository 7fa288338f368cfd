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

// Hides the banner advertisement, which would lie between the lanes of the two players.
static void HideBanner() {
  AdsManager::hideBannerView(true);
  if (BannerArea::ins) BannerArea::ins->Hide();
}

void TwoBoppelGameController::PrepareMode() {
  // The song's own stage may drop notes or make them special, but in a duel they are ordinary notes: the match counts them.
  mapData->noteMappingData = nullptr;
  BeginMatch();
  PlaceSingers();
  if (Zarbo::EventHandler::ins) Zarbo::EventHandler::ins->ReplaceTaggedNotes();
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

// Starts the match. The score for a note depends on how many notes a player has. If the players have swapped sides, their
// numbers of notes are swapped too.
void TwoBoppelGameController::BeginMatch() {
  startSpeed = timeline->boxSpeed;
  const SongNoteCounts notes =
      musicController->GetSongDetail(Session().isSwapCharacter != musicController->currentSong->isDataSwap, startSpeed);
  const bool isBelow = Session().isSelectPlayer1;
  duelMatch.emplace(Player(isBelow, notes.MyNoteUnits, notes.MyNoteCount, mapData->myPlayer),
                    Player(!isBelow, notes.OpNoteUnits, notes.OpNoteCount, mapData->opPlayer));
  UpdateDuelHealthBar();
}

void TwoBoppelGameController::UpdateDuelHealthBar() {
  dynamic_cast<TwoBoppelHealthBar&>(*healthBar).UpdateBar(duelMatch->GetBalance());
}

// Places each singer at the end of the screen where its player sits. The stage is built for a first player at the bottom,
// and is turned over if the first player sits at the top.
void TwoBoppelGameController::PlaceSingers() {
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
    singer->isSwapCharacter = (scale.x < 0) != isTurnedOver;  // a mirrored singer swaps its left and right poses
    const float height = singer->GetHeight() * scale.y, room = std::abs(singer->Object().position.y);
    if (height > room) scale *= room / height;  // a taller singer would cover the other player's face and score
  }
}

// --- hits and misses -------------------------------------------------------------------------------------------------
// The match counts the hits of both players. The tally counts only the first player's, and becomes the record of the play.

// A long note counts as several notes, as in TotalNotes. Its size on the screen can't be used for that, because the song may
// have changed the speed of the notes since the match began.
void TwoBoppelGameController::HandleTouchSuccessNote(BoxBase& box) {
  DuelPlayerStats& player = box.isOpponent ? duelMatch->SecondPlayer : duelMatch->FirstPlayer;
  const HitRating rating = RateBoxHit(box);
  player.AddHit(NoteLength::CountAsShortNotes(NoteLength::FromSeconds(box.length, startSpeed)), rating);
  if (!box.isOpponent) tally->Hit(rating);
  const glm::vec3 place = {box.Object().WorldPosition().x, box.board->LineY(), 0};
  effects->addTouchEffect(box, place, box.lane, box.touchEffTemplate.get());
  UpdateDuelHealthBar();
}

// Mutes the voices, unless a player is holding a long note: both singers' voices are on one track, and muting it would also
// silence the long note. A missed note earns no points, but doesn't cost any.
void TwoBoppelGameController::HandleMissNote(BoxBase& box) {
  if (!box.isOpponent) tally->Miss();
  const bool isHeld = std::ranges::any_of(timeline->ActiveBoxes(), &BoxBase::canTouchLong);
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
  // Hides the singers on the stage, because the result cards show pictures of them.
  for (const Ref<Character>& singer : mapData->AllCharacters()) singer->Object().Hide();
  GameController::ShowResult();
  twoBoppelGameResult->Show(*duelMatch);
}

void TwoBoppelGameController::Describe(Type<TwoBoppelGameController>& type) {
  type.Base<GameController>()
      .Field("twoBoppelGameResult", &TwoBoppelGameController::twoBoppelGameResult)
      .Action("OnReplayButtonClicked", &TwoBoppelGameController::OnReplayButtonClicked);
}
REGISTER_TYPE(TwoBoppelGameController);
