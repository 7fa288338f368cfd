#include "stage/EventHandler.h"

#include <algorithm>

#include "core/DelayedCall.h"

namespace Zarbo {

NoteEventItem::NoteEventItem(int noteID, std::string noteTag, std::string eventName, std::string eventData1,
                             std::string eventData2, bool mustHitSection, NoteEventType eventType)
    : eventType(eventType),
      noteID(noteID),
      noteTag(std::move(noteTag)),
      mustHitSection(mustHitSection),
      mappingEventData1(eventData1),
      mappingEventData2(eventData2),
      eventName(std::move(eventName)),
      eventData1(std::move(eventData1)),
      eventData2(std::move(eventData2)) {
  std::string trigger = this->eventName;
  std::ranges::replace(trigger, ' ', '_');
  triggerType = EnumFromName<TriggerType>(trigger).value_or(TriggerType::None);
}

bool NoteEventItem::Matches(NoteEventType type, const NoteEvent& event) const {
  return eventType == type && (noteID == EventHandler::ID_FOR_ALL_NOTE || noteID == event.noteID) &&
         noteTag == event.noteTag && mustHitSection == event.mustHitSection;
}

void EventHandler::AppendNoteEventListener(const NoteEventItems& listeners) {
  noteEvents.insert(noteEvents.end(), listeners.begin(), listeners.end());
}

std::shared_ptr<NoteEventItem> EventHandler::GetEvent(NoteEventType type, const NoteEvent& event) const {
  const auto found = std::ranges::find_if(noteEvents, [&](const auto& item) { return item->Matches(type, event); });
  return found == noteEvents.end() ? nullptr : *found;
}

bool EventHandler::HandleEvent(NoteEventType type, const NoteEvent& event) {
  const std::shared_ptr<NoteEventItem> listener = GetEvent(type, event);
  if (!listener) return false;
  const bool isMusic = type == NoteEventType::DATA_MUSIC_TRIGGER;
  const auto act = [this, listener, isMusic] { isMusic ? HandleEvent(*listener) : listener->onTrigger.Raise(); };
  if (listener->delayTime > 0)
    Run(DelayedCall::Create(listener->delayTime, act));
  else
    act();
  return type != NoteEventType::GENERATE_NOTE || listener->ignoreGenerateNote;
}

// Changes copies of the listeners, because the stage uses the original listeners again for the next song.
void EventHandler::ReplaceTaggedNotes() {
  for (std::shared_ptr<NoteEventItem>& listener : noteEvents) {
    if (!listener->IsAboutTouch() || listener->noteTag.empty()) continue;
    listener = std::make_shared<NoteEventItem>(*listener);
    listener->eventType = NoteEventType::GENERATE_NOTE;
    listener->ignoreGenerateNote = true;
  }
}

void EventHandler::SampleEvent() { Log::Info("Trigger Sample Event"); }

void NoteEventItem::Describe(Type<NoteEventItem>& type) {
  type.Field("eventType", &NoteEventItem::eventType)
      .Field("noteID", &NoteEventItem::noteID)
      .Field("noteTag", &NoteEventItem::noteTag)
      .Field("mustHitSection", &NoteEventItem::mustHitSection)
      .Field("delayTime", &NoteEventItem::delayTime)
      .Field("onTrigger", &NoteEventItem::onTrigger)
      .Field("ignoreGenerateNote", &NoteEventItem::ignoreGenerateNote)
      .Field("triggerType", &NoteEventItem::triggerType)
      .Field("mappingEventData1", &NoteEventItem::mappingEventData1)
      .Field("mappingEventData2", &NoteEventItem::mappingEventData2)
      .Field("eventName", &NoteEventItem::eventName)
      .Field("eventData1", &NoteEventItem::eventData1)
      .Field("eventData2", &NoteEventItem::eventData2);
}

void EventHandler::Describe(Type<EventHandler>& type) {
  type.Field("noteEvents", &EventHandler::noteEvents).Action("SampleEvent", &EventHandler::SampleEvent);
}
REGISTER_TYPE(EventHandler);

}  // namespace Zarbo
