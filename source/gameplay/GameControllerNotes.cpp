// What the chart, or a song of the player's own, wants to be sung becomes notes.
#include <algorithm>
#include <cmath>

#include "audio/MusicController.h"
#include "gameplay/GameController.h"
#include "stage/MapData.h"
#include "state/LevelController.h"
#include "tuning/GameConstants.h"
#include "ui/SettingController.h"

static constexpr float DEPTH_BEFORE_VIDEO = -2;
static constexpr float SHORT_NOTE_ONLY_SIZE = 0.5f;

// --- from the chart --------------------------------------------------------------------------------------------------

void GameController::GenerateNote() {
  if (generatedNoteCount >= musicController->levelData->numNote || !musicController->CanGenerateNextNote()) return;
  ChartGroup* group = musicController->getNextNotes(false, PlayElapsedTime());
  if (!group) return;
  std::vector<BoxBase*> created;
  for (ChartEntry& entry : *group) GenerateEntry(entry, created);
  if (created.size() > 2) PairNotes(created);
}

void GameController::GenerateEntry(ChartEntry& entry, std::vector<BoxBase*>& created) {
  NewNote note = {.startTime = entry.startTime,
                  .length = entry.length,
                  .sizeY = std::max(entry.length * boxSpeed, GameConstants::BASE_BOX_SIZE),
                  .num = entry.num,
                  .noteId = entry.noteId,
                  .midi = entry.midi,
                  .speed = entry.speed,
                  .tag = entry.noteTag};
  std::erase(note.tag, '"');
  if (entry.bpm > 0) musicController->ChangeBPM(entry.bpm);
  bool mustHitSection = entry.mustHitSection;
  if (!MayBeMade(note, mustHitSection)) return;
  ChooseSide(note, mustHitSection);
  if (note.isPlayers && !OwnTemplate(note) && IsInsideLastNote(note)) {
    ++generatedNoteCount;  // of the chart's notes it is one nevertheless
    return;
  }

  if (note.isPlayers) TrimLastNote(note);
  BoxBase& box = CreateBox(note);
  created.push_back(&box);
  if (note.isPlayers) {
    Lane& lane = lanes[note.Lane()];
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

// The stage may turn notes into others, or let something else happen in their place.
bool GameController::MayBeMade(NewNote& note, bool& mustHitSection) {
  const NoteMappingData* mapping = mapData->noteMappingData.get();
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

// Whose note it is, and whether it is seen: while the player is busy, the opponent's notes would only confuse.
void GameController::ChooseSide(NewNote& note, bool mustHitSection) {
  note.isPlayers = (mustHitSection != LevelController::ins->isSwapCharacter) != isDataSwap;
  if (note.isPlayers) {
    lastPlayerNoteEnd = note.startTime + note.length;
    return;
  }
  const bool isPlayerBusy = note.startTime - lastPlayerNoteEnd <= GameConstants::MIN_TIME_SHOW_OPPONENT_NOTE;
  const bool isHiddenByTutorial = songID == Song::TutorialId && GameConstants::SHOW_OPPONENT_NOTES_IN_TUTORIAL != 1;
  note.isShown = isTwoBoppelMode || (!isPlayerBusy && SettingController::isDisplayOpNote && !isHiddenByTutorial);
}

bool GameController::IsInsideLastNote(const NewNote& note) const {
  const Lane& lane = lanes[note.Lane()];
  return note.startTime - lane.lastNoteStart <= GameConstants::MIN_TIME_BETWEEN_LANE_NOTES ||
         note.startTime + note.length < lane.lastNoteStart + lane.lastNoteLength;
}

// A long note ends where the next long one of its lane begins.
void GameController::TrimLastNote(const NewNote& note) {
  const Lane& lane = lanes[note.Lane()];
  if (!lane.lastBox || note.startTime >= lane.lastNoteStart + lane.lastNoteLength) return;
  if (!lane.lastBox->IsLongNote() || !BoxBase::IsLongNote(note.sizeY)) return;
  const float size = (note.startTime - lane.lastBox->noteStartTime) * boxSpeed;
  lane.lastBox->SetScaleBoxForLongNote(std::max(size, GameConstants::BASE_BOX_SIZE));
}

// One finger takes two neighbours of a chord: lanes 0 and 1, or 3 and 2.
void GameController::PairNotes(const std::vector<BoxBase*>& created) {
  for (BoxBase* outer : created) {
    if (outer->isOpponent || outer->relationshipBox || (outer->lane != 0 && outer->lane != 3)) continue;
    const int inner = outer->lane == 0 ? 1 : 2;
    const auto partner = std::ranges::find(created, inner, &BoxBase::lane);
    if (partner == created.end()) continue;
    outer->relationshipBox = *partner;
    (*partner)->relationshipBox = outer;
  }
}

// --- from a song of the player's own ---------------------------------------------------------------------------------

void GameController::CustomGenerateNote() {
  if (!musicController->CanGenerateNextNote()) return;
  const CustomSongData& song = *LevelController::ins->customSongData;
  const float from = customSong.scanTime, to = PlayElapsedTime();
  if (to <= from) return;  // after a revival: those notes have been made
  customSong.scanTime = to;
  const auto beats = std::ranges::count_if(song.beats, [to](const auto& beat) { return beat.time < to; });
  const bool isFirstSide = beats / GameConstants::CUSTOM_SONG_BEATS_PER_SIDE % 2 == 0;
  for (const CustomSongData::Onset& onset : song.onsets) {
    if (onset.time < from || onset.time >= to) continue;
    NewNote note = {.startTime = onset.time,
                    .length = onset.length,
                    .sizeY = GameConstants::BASE_BOX_SIZE,
                    .num = 1,
                    .noteId = customSong.LaneOf(onset.strength, isFirstSide ? 4 : 8)};
    ChooseSide(note, isFirstSide);
    CreateBox(note);
  }
}

// Louder is further to the right.
int GameController::CustomSong::LaneOf(float strength, int count) {
  leastStrength = std::min(leastStrength, strength);
  const float most = std::max(mostStrength, strength);
  const bool isNarrow = most - leastStrength < 4;
  const float top = isNarrow ? leastStrength + 1 : most;
  if (mostStrength < strength || isNarrow) mostStrength = top;
  return std::abs(static_cast<int>(strength * 100 / (top - leastStrength))) % count;
}

// --- boxes -----------------------------------------------------------------------------------------------------------

BoxBase& GameController::CreateBox(const NewNote& note) {
  BoxBase& box = GetBoxObject(note);
  const NoteMappingData* mapping = mapData->noteMappingData.get();
  const NoteMappingTemplate* look = mapping ? mapping->FindNoteTemplate(note.noteId, note.tag, note.isPlayers) : nullptr;
  const float size = look && look->isShortNoteOnly ? SHORT_NOTE_ONLY_SIZE : note.sizeY;

  box.boxID = ++generatedNoteCount;
  box.num = note.num;
  box.speed = note.speed;
  box.midiLengthNote = note.length > 0 ? note.length : static_cast<float>(musicController->levelData->minLength);
  box.noteStartTime = note.startTime;
  box.noteId = box.animIndex = note.noteId;
  box.midi = note.midi;
  box.noteTag = note.tag;
  box.lane = note.Lane();
  box.isOpponent = !note.isPlayers;
  box.isShowNote = note.isShown;
  const bool isUpper = isTwoBoppelMode && note.isPlayers != LevelController::ins->isSelectPlayer1;
  box.board = boards.at(isUpper ? 1 : 0);

  SceneObject& object = box.Object();
  object.SetParent(box.board->boxsContainer.get(), SceneObject::Keep::LOCAL_PLACE);
  box.initBox(size);
  object.position = {box.board->LaneX(box.lane), 0, mapData->videoPlayer ? DEPTH_BEFORE_VIDEO : 0};
  Place(box);

  box.previousBox = lastCreatedBox;
  if (lastCreatedBox) lastCreatedBox->nextBox = box;
  lastCreatedBox = box;
  return box;
}

const SceneObject* GameController::OwnTemplate(const NewNote& note) const {
  if (note.tag.empty() || !mapData->noteMappingData) return nullptr;
  return mapData->noteMappingData->GetNoteTemplate(note.noteId, note.tag, note.isPlayers, BoxBase::IsLongNote(note.sizeY));
}

// One that has been used before, if there is one.
BoxBase& GameController::GetBoxObject(const NewNote& note) {
  const SceneObject* own = OwnTemplate(note);
  const bool isLong = BoxBase::IsLongNote(note.sizeY);
  SceneObjectPool& pool = own ? specialBoxPoolHash[own] : isLong ? boxSquareLongPool : boxSquarePool;
  if (SceneObject* used = pool.GetItem()) return used->Need<BoxBase>();
  const SceneObject& original = own ? *own : isLong ? *boxSquareLongTemplate : *boxSquareTemplate;
  SceneObject& object = Instantiate(original, boards.front()->boxsContainer.get());
  pool.Add(object);
  BoxBase& box = object.Need<BoxBase>();
  box.setInfo(*this, pool);
  return box;
}

std::vector<BoxBase*> GameController::BoxesOnTheirWay() const {
  std::vector<BoxBase*> boxes;
  const auto add = [&boxes](const SceneObjectPool& pool) {
    for (const Ref<SceneObject>& object : pool.listInUse)
      if (object) boxes.push_back(&object->Need<BoxBase>());
  };
  add(boxSquarePool);
  for (const auto& [original, pool] : specialBoxPoolHash) add(pool);
  add(boxSquareLongPool);
  return boxes;
}
