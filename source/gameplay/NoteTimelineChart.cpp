// Creates the notes of a song, either from its chart or, if the player has added the song, from notes that were detected in
// the music.
#include <algorithm>
#include <cmath>

#include "audio/MusicController.h"
#include "gameplay/Board.h"
#include "gameplay/BoxBase.h"
#include "gameplay/NoteTimeline.h"
#include "stage/EventHandler.h"
#include "stage/MapData.h"
#include "state/LevelController.h"
#include "tuning/GameConstants.h"
#include "ui/SettingController.h"

static constexpr float DEPTH_BEFORE_VIDEO = -2;
static constexpr float SHORT_NOTE_ONLY_SIZE = 0.5f;

static MusicController& Music() { return *MusicController::ins; }
static MapData& Stage() { return *MapData::ins; }

// --- from the chart --------------------------------------------------------------------------------------------------

void NoteTimeline::SpawnDueNotes() {
  if (boards.empty()) return;
  LevelController::ins->customSongData ? GenerateFromCustomSong() : GenerateFromChart();
}

void NoteTimeline::GenerateFromChart() {
  if (generatedNoteCount >= Music().levelData->numNote || !Music().CanGenerateNextNote()) return;
  ChartGroup* group = Music().getNextNotes(false, SpawnTime());
  if (!group) return;
  std::vector<BoxBase*> created;
  for (ChartEntry& entry : *group) GenerateEntry(entry, created);
  if (created.size() > 2) PairNotes(created);
}

void NoteTimeline::GenerateEntry(ChartEntry& entry, std::vector<BoxBase*>& created) {
  NewNote note = {.startTime = entry.startTime,
                  .length = entry.length,
                  .sizeY = NoteLength::FromSeconds(entry.length, boxSpeed),
                  .num = entry.num,
                  .noteId = entry.noteId,
                  .midi = entry.midi,
                  .speed = entry.speed,
                  .tag = entry.noteTag};
  std::erase(note.tag, '"');
  if (entry.bpm > 0) Music().ChangeBPM(entry.bpm);
  bool mustHitSection = entry.mustHitSection;
  if (!MayBeCreated(note, mustHitSection)) return;
  ChooseSide(note, mustHitSection);
  const bool isSungByPerson = note.isPlayers || isTwoBoppelMode;
  if (isSungByPerson && !OwnTemplate(note) && IsOutOfReach(note)) {
    ++generatedNoteCount;  // skipped notes count too, because the chart's numNote includes them
    return;
  }

  if (isSungByPerson) TrimLastNote(note);
  BoxBase& box = CreateBox(note);
  created.push_back(&box);
  if (isSungByPerson) {
    Board::Lane& lane = note.board->lanes[static_cast<size_t>(note.Lane())];
    lane.lastNoteStart = note.startTime;
    lane.lastNoteLength = note.length;
    lane.lastBox = box;
  }
  if (!testGroupNoteStatus || entry.notes.size() != 1) return;
  for (int i = 0; i < 2; ++i) {
    note.noteId = (note.noteId + 1) & 3;
    created.push_back(&CreateBox(note));
    --generatedNoteCount;
  }
}

// Lets the stage change a note before it is created. Returns false if the note must not be created, because the stage drops
// it or replaces it with an event.
bool NoteTimeline::MayBeCreated(NewNote& note, bool& mustHitSection) const {
  const NoteMappingData* mapping = Stage().noteMappingData.get();
  if (const NoteMappingItem* item = mapping ? mapping->FindMappingItem(note.noteId, note.tag, mustHitSection) : nullptr) {
    if (item->mappingNoteType == -1) return false;
    note.tag = item->mappingTag;
    if (item->mappingNoteType == 1 || item->mappingNoteType == 2) mustHitSection = item->mappingNoteType == 2;
    if (item->mappingId != NoteMappingData::ID_FOR_ALL_NOTE) note.noteId = item->mappingId;
  }
  Zarbo::EventHandler* events = Zarbo::EventHandler::ins.get();
  const bool isTaken = events && events->HandleEvent(NoteEventType::GENERATE_NOTE, {note.noteId, note.tag, mustHitSection});
  return note.noteId >= 0 && !isTaken;
}

// Decides who sings the note and whether it is visible. The opponent's notes are hidden while the player has notes to hit,
// because they would confuse the player.
void NoteTimeline::ChooseSide(NewNote& note, bool mustHitSection) {
  const LevelController& session = *LevelController::ins;
  note.isPlayers = (mustHitSection != session.isSwapCharacter) != Music().currentSong->isDataSwap;
  const bool isUpper = isTwoBoppelMode && note.isPlayers != session.isSelectPlayer1;
  note.board = boards.at(isUpper ? 1 : 0).get();
  if (note.isPlayers) {
    lastPlayerNoteEnd = note.startTime + note.length;
    return;
  }
  const bool isPlayerBusy = note.startTime - lastPlayerNoteEnd <= GameConstants::MIN_TIME_SHOW_OPPONENT_NOTE;
  const bool isHiddenByTutorial = Music().currentSong->id == Song::TutorialId && !showsOpponentInTutorial;
  note.isShown = isTwoBoppelMode || (!isPlayerBusy && SettingController::isDisplayOpNote && !isHiddenByTutorial);
}

// True if the player can't hit this note, because the finger that has to play it is still busy with another note. Each lane
// has its own finger, but with isForOneFinger all lanes share one.
bool NoteTimeline::IsOutOfReach(const NewNote& note) const {
  const auto& lanes = note.board->lanes;
  if (!isForOneFinger) return lanes[static_cast<size_t>(note.Lane())].IsInsideLastNote(note.startTime, note.length);
  return std::ranges::any_of(lanes, [&](const Board::Lane& lane) { return lane.IsBusyAt(note.startTime); });
}

// Shortens the previous long note in the lane if the new long note begins before the previous one ends.
void NoteTimeline::TrimLastNote(const NewNote& note) const {
  const Board::Lane& lane = note.board->lanes[static_cast<size_t>(note.Lane())];
  if (!lane.lastBox || note.startTime >= lane.lastNoteStart + lane.lastNoteLength) return;
  if (!lane.lastBox->IsLongNote() || !BoxBase::IsLongNote(note.sizeY)) return;
  const float size = (note.startTime - lane.lastBox->noteStartTime) * boxSpeed;
  lane.lastBox->SetScaleBoxForLongNote(std::max(size, GameConstants::BASE_BOX_SIZE));
}

// Pairs neighbouring notes of a chord (lanes 0 and 1, or 3 and 2), so that one finger can hit both. The player's notes are
// never paired with the opponent's.
void NoteTimeline::PairNotes(const std::vector<BoxBase*>& created) {
  for (BoxBase* outer : created) {
    if (!outer->IsPlayedByPerson() || outer->relationshipBox || (outer->lane != 0 && outer->lane != 3)) continue;
    const int inner = outer->lane == 0 ? 1 : 2;
    const auto partner = std::ranges::find_if(
        created, [&](const BoxBase* box) { return box->lane == inner && box->isOpponent == outer->isOpponent; });
    if (partner == created.end()) continue;
    outer->relationshipBox = *partner;
    (*partner)->relationshipBox = outer;
  }
}

// --- from a song of the player's own ---------------------------------------------------------------------------------

void NoteTimeline::GenerateFromCustomSong() {
  if (!Music().CanGenerateNextNote()) return;
  const CustomSongData& song = *LevelController::ins->customSongData;
  const float from = customScanTime, to = SpawnTime();
  if (to <= from) return;  // after a revival: these notes have already been created
  customScanTime = to;
  const auto beats = std::ranges::count_if(song.beats, [to](const auto& beat) { return beat.time < to; });
  const bool isFirstSide = beats / GameConstants::CUSTOM_SONG_BEATS_PER_SIDE % 2 == 0;
  for (const CustomSongData::Onset& onset : song.onsets) {
    if (onset.time < from || onset.time >= to) continue;
    NewNote note = {.startTime = onset.time,
                    .length = onset.length,
                    .sizeY = GameConstants::BASE_BOX_SIZE,
                    .num = 1,
                    .noteId = onset.lane};
    ChooseSide(note, isFirstSide);
    CreateBox(note);
  }
}

bool NoteTimeline::AreAllNotesOver() const {
  constexpr float TIME_FOR_LATE_HIT = 0.2f;  // seconds after the end of the last note
  const auto& own = LevelController::ins->customSongData;
  const float end = !own ? Music().levelData->notesEnd : own->onsets.empty() ? 0 : own->onsets.back().time;
  return end > 0 && Music().GetCurrentTimePlay() > end + GetNoteDelay() + TIME_FOR_LATE_HIT;
}

// --- boxes -----------------------------------------------------------------------------------------------------------

BoxBase& NoteTimeline::CreateBox(NewNote note) {
  const NoteMappingData* mapping = Stage().noteMappingData.get();
  const NoteMappingTemplate* look = mapping ? mapping->FindNoteTemplate(note.noteId, note.tag, note.isPlayers) : nullptr;
  if (look && look->isShortNoteOnly) note.sizeY = SHORT_NOTE_ONLY_SIZE;
  BoxBase& box = GetBoxObject(note);
  if (BoxBase::IsLongNote(note.sizeY) && !box.lineObj) {
    Log::Error("the template {} can't be used for long notes, because its BoxBase has no lineObj", box.Object().name);
    note.sizeY = SHORT_NOTE_ONLY_SIZE;
  }

  box.boxID = ++generatedNoteCount;
  box.num = note.num;
  box.speed = note.speed;
  box.midiLengthNote = note.length > 0 ? note.length : static_cast<float>(Music().levelData->minLength);
  box.noteStartTime = note.startTime;
  box.length = note.length;
  box.noteId = box.animIndex = note.noteId;
  box.midi = note.midi;
  box.noteTag = note.tag;
  box.lane = note.Lane();
  box.isOpponent = !note.isPlayers;
  box.isShowNote = note.isShown;
  box.board = note.board;

  SceneObject& object = box.Object();
  object.SetParent(box.board->boxsContainer.get(), SceneObject::Keep::LOCAL_PLACE);
  box.initBox(note.sizeY);
  object.position = {box.board->LaneX(box.lane), 0, Stage().videoPlayer ? DEPTH_BEFORE_VIDEO : 0};
  Place(box);

  box.previousBox = lastCreatedBox;
  if (lastCreatedBox) lastCreatedBox->nextBox = box;
  lastCreatedBox = box;
  return box;
}

const SceneObject* NoteTimeline::OwnTemplate(const NewNote& note) const {
  if (note.tag.empty() || !Stage().noteMappingData) return nullptr;
  return Stage().noteMappingData->GetNoteTemplate(note.noteId, note.tag, note.isPlayers, BoxBase::IsLongNote(note.sizeY));
}

// Reuses a box from the pool if one is free.
BoxBase& NoteTimeline::GetBoxObject(const NewNote& note) {
  const SceneObject* own = OwnTemplate(note);
  const bool isLong = BoxBase::IsLongNote(note.sizeY);
  SceneObjectPool& pool = own ? specialBoxPoolHash[own] : isLong ? boxSquareLongPool : boxSquarePool;
  if (SceneObject* used = pool.GetItem()) return used->Need<BoxBase>();
  const SceneObject& original = own ? *own : isLong ? *boxSquareLongTemplate : *boxSquareTemplate;
  SceneObject& object = Instantiate(original, note.board->boxsContainer.get());
  object.Show();  // a copy of a hidden template is hidden too
  pool.Add(object);
  BoxBase& box = object.Need<BoxBase>();
  box.setInfo(pool);
  return box;
}
