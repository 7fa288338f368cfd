#include "stage/DataEventHandler.h"

#include "audio/MusicController.h"
#include "engine/Engine.h"
#include "engine/files/Resources.h"
#include "songs/ChartObject.h"

namespace {

constexpr size_t FIRST = 0;  // for Json's operator[], where a plain 0 could also be a null pointer

Json ReadFile(const std::string& name) {
  const auto text = engine->resources.ReadText(name);
  if (!text) throw ChartError("there is no event file \"" + name + "\"");
  return Json::Parse(*text);
}

float ReadSeconds(const Json& milliseconds) { return milliseconds.AsFloat() / 1000; }

// Joins an event's name and its two values with dashes: "Screen Shake", "0.2,0.01" and "" become "Screen Shake-0.2,0.01-".
std::string JoinTag(const Json& name, const Json& data1, const Json& data2) {
  return name.AsText() + "-" + data1.AsText() + "-" + data2.AsText();
}

std::string PlainTag(const Json& name) {
  std::string tag = name.Write();
  std::erase(tag, '"');
  return tag;
}

// Reads an event file in the old format, which contains notes and events in one list. Creates an event for each entry, even
// if it is a note.
void ReadSections(const Json& file, bool joinsTags, std::vector<NoteEventData>& events) {
  events.clear();
  for (const Json& json : ChartObject::ReadList(ChartObject(file)["song"]["notes"])) {
    const ChartObject section(json);
    for (const Json& note : section.List("sectionNotes")) {
      ChartObject::ReadList(note);
      const std::string tag = joinsTags ? JoinTag(note[2], note[3], note[4]) : PlainTag(note[2]);
      events.push_back({{note[1].AsInt(), tag, section.Flag("mustHitSection")}, ReadSeconds(note[FIRST])});
    }
  }
}

void ReadMoments(const Json& file, std::vector<NoteEventData>& events) {
  events.clear();
  for (const Json& moment : ChartObject::ReadList(ChartObject(file)["song"]["events"])) {
    ChartObject::ReadList(moment);
    for (const Json& event : ChartObject::ReadList(moment[1])) {
      ChartObject::ReadList(event);
      events.push_back({{-1, JoinTag(event[FIRST], event[1], event[2]), true}, ReadSeconds(moment[FIRST])});
    }
  }
}

}  // namespace

void DataEventHandler::PrepareListNoteEvents() {
  if (!asset.empty()) ReadSections(ReadFile(asset), isConvertEventV1ToV2, listNoteEventsData);
  if (!eventJsonV2.empty()) ReadMoments(ReadFile(eventJsonV2), listNoteEventsDataV2);
}

void DataEventHandler::OnUpdate() {
  if (MusicController::ins && Zarbo::EventHandler::ins && !listNoteEvents.empty())
    FireDueEvents(MusicController::ins->GetCurrentTimePlay());
}

void DataEventHandler::FireDueEvents(float songTime) {
  for (auto* events : {&listNoteEventsData, &listNoteEventsDataV2}) {
    for (NoteEventData& data : *events) {
      if (data.isFired || data.time >= songTime) continue;
      data.isFired = true;
      Zarbo::EventHandler::ins->HandleEvent(NoteEventType::DATA_MUSIC_TRIGGER, data.event);
    }
  }
}

void DataEventHandler::SkipEventToTime(float songTime) {
  for (auto* events : {&listNoteEventsData, &listNoteEventsDataV2})
    for (NoteEventData& data : *events) data.isFired = data.isFired || data.time < songTime;
}

void DataEventHandler::Describe(Type<DataEventHandler>& type) {
  type.Field("asset", &DataEventHandler::asset)
      .Field("eventJsonV2", &DataEventHandler::eventJsonV2)
      .Field("isConvertEventV1ToV2", &DataEventHandler::isConvertEventV1ToV2)
      .Field("listNoteEvents", &DataEventHandler::listNoteEvents)
      .Field("isShakePostion", &DataEventHandler::isShakePostion)
      .Field("isShakeRotation", &DataEventHandler::isShakeRotation)
      .Field("isShakeScale", &DataEventHandler::isShakeScale);
}
REGISTER_TYPE(DataEventHandler);
