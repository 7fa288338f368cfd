#include "songs/LevelChart.h"

#include <algorithm>
#include <cmath>

#include "core/DownloadedFiles.h"
#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/files/Resources.h"
#include "tuning/GameConstants.h"

namespace {

std::optional<std::string> StageChart(const std::vector<std::string>& stageCharts, Difficulty difficulty) {
  const auto place = static_cast<size_t>(difficulty);
  if (place >= stageCharts.size() || stageCharts[place].empty()) return std::nullopt;
  auto chart = engine->resources.ReadText(stageCharts[place]);
  if (!chart) Log::Error("the stage's chart \"{}\" doesn't exist", stageCharts[place]);
  return chart;
}

std::optional<std::string> DownloadedChart(const std::string& fileName) {
  const std::string file = "/" + fileName + ".json";
  return DownloadedFiles::Exists(file) ? std::optional(DownloadedFiles::Read(file)) : std::nullopt;
}

constexpr float LONGEST_NOTE = 600;  // seconds

int StarNotes(float factor, int numNote) { return Json(std::floor(factor * static_cast<float>(numNote))).AsInt(); }

std::vector<ChartNote> ReadSubNotes(const Json::List& list) {
  std::vector<ChartNote> notes;
  notes.reserve(list.size());
  for (const Json& json : list) {
    const ChartObject note(json);
    notes.emplace_back(note.Int("note_id"), note.Float("vol"), note.Float("start_time"), note.Float("length"),
                       note.Int("offset_time"), note.Float("sub_size_y"));
  }
  return notes;
}

ChartEntry ReadEntry(const Json& json, float speed) {
  const ChartObject note(json);
  const Json &tag = note["note_tag"], &bpm = note["bpm"];
  ChartEntry entry;
  entry.num = note.Int("num");
  entry.noteId = note.Int("note_id");
  entry.mustHitSection = note.Flag("mustHitSection");
  if (!tag.IsNull()) entry.noteTag = tag.Write();
  entry.length = note.Float("length");
  if (!(entry.length < LONGEST_NOTE)) entry.length = 0;  // longer notes only occur in damaged files
  entry.sizeY = note.Float("size_y");
  entry.startTime = note.Float("start_time");
  entry.speed = speed;
  entry.notes = ReadSubNotes(note.List("notes"));
  for (ChartNote& subNote : entry.notes) subNote.offsetTime = 0;  // only the notes in extraNotes have an offset
  entry.extraNotes = ReadSubNotes(note.List("extra_notes"));
  if (!bpm.IsNull()) entry.bpm = bpm.AsInt();
  entry.midi = note.Int("midi");
  return entry;
}

ChartSegment ReadSegment(const Json& json) {
  const ChartObject file(json);
  ChartSegment segment;
  segment.startTime = file.Int("start_time");
  segment.endTime = file.Int("end_time");
  segment.speed = file.Float("speed");
  segment.offsetTime = file.Int("offset_time");
  segment.segmentName = file["segment_name"];
  for (const Json& group : file.List("notes")) {
    ChartGroup& entries = segment.notes.emplace_back();
    const auto add = [&](const Json& note) { entries.push_back(ReadEntry(note, segment.speed)); };
    for (const auto& [name, note] : group.All()) add(note);  // in some charts, a group is an object, not a list
    if (!group.IsObject()) std::ranges::for_each(ChartObject::ReadList(group), add);
  }
  return segment;
}

}  // namespace

LevelChart::~LevelChart() = default;

void LevelChart::Load(const std::string& id, const std::string& fileName, const std::vector<std::string>& stageCharts,
                      Difficulty difficulty, const std::string& folder) {
  Log::Info("Load file name {}", fileName);
  if (!TryReadPlayable("the stage's chart of " + fileName, StageChart(stageCharts, difficulty)) &&
      !TryReadPlayable("the downloaded chart " + fileName, DownloadedChart(fileName)) &&
      !TryRead("the chart " + fileName, engine->resources.ReadText(folder + fileName)))
    throw ChartError("there is no chart \"" + fileName + "\" that can be read");
  songId = id;
}

bool LevelChart::TryReadPlayable(const std::string& source, const std::optional<std::string>& text) {
  if (!TryRead(source, text)) return false;
  if (HasPlayersNotes()) return true;
  Log::Error("{} has no notes for the player", source);
  return false;
}

bool LevelChart::HasPlayersNotes() const {
  for (const ChartSegment& segment : segments)
    for (const ChartGroup& group : segment.notes)
      for (const ChartEntry& entry : group)
        if (entry.mustHitSection) return true;
  return false;
}

bool LevelChart::TryRead(const std::string& source, const std::optional<std::string>& text) {
  if (!text) return false;
  try {
    const Json json = Json::Parse(*text);
    const ChartObject root(json);
    ReadHeader(root);
    ReadNotes(root);
    return true;
  } catch (const std::runtime_error& error) {
    Log::Error("{} can't be read: {}", source, error.what());
    return false;
  }
}

void LevelChart::ReadHeader(const ChartObject& root) {
  minLength = root.Int("min_length");
  maxLength = root.Int("max_length");
  songName = root["songName"].AsText();
  singer = root["singer"].AsText();
  numNote = root.Int("num_note");
  bpm = root.Int("bpm");
  speedOffset = root.Float("speed_offset");
  const bool hasScores = !root["score_star_1"].IsNull();
  scoreStar1 = hasScores ? root.Int("score_star_1") : GameConstants::DEFAULT_SCORE_STAR_1;
  scoreStar2 = hasScores ? root.Int("score_star_2") : GameConstants::DEFAULT_SCORE_STAR_2;
  scoreStar3 = hasScores ? root.Int("score_star_3") : GameConstants::DEFAULT_SCORE_STAR_3;
  starNotes1 = StarNotes(GameConstants::STAR_NOTES_FACTOR_1, numNote);
  starNotes2 = StarNotes(GameConstants::STAR_NOTES_FACTOR_2, numNote);
  starNotes3 = StarNotes(GameConstants::STAR_NOTES_FACTOR_3, numNote);
}

void LevelChart::ReadNotes(const ChartObject& root) {
  segments.clear();
  for (const Json& segment : root.List("track_1")) segments.push_back(ReadSegment(segment));
  notesEnd = 0;
  for (const ChartSegment& segment : segments)
    for (const ChartGroup& group : segment.notes)
      for (const ChartEntry& entry : group) notesEnd = std::max(notesEnd, entry.startTime + entry.length);
}
