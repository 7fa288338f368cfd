#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/scene/Callbacks.h"
#include "engine/scene/Component.h"

enum class NoteEventType { GENERATE_NOTE, TOUCHED_NOTE, DATA_MUSIC_TRIGGER, MISS_NOTE };

template <>
inline constexpr EnumName<NoteEventType> ENUM_NAMES<NoteEventType>[] = {
    {NoteEventType::GENERATE_NOTE, "GENERATE_NOTE"},
    {NoteEventType::TOUCHED_NOTE, "TOUCHED_NOTE"},
    {NoteEventType::DATA_MUSIC_TRIGGER, "DATA_MUSIC_TRIGGER"},
    {NoteEventType::MISS_NOTE, "MISS_NOTE"}};

// Commands that change the stage during a song. ChartCommands carries them out.
enum class TriggerType { None, Add_Camera_Zoom, Play_Animation, Change_Character, Lyric, Screen_Shake, Change_Scroll_Speed };

template <>
inline constexpr EnumName<TriggerType> ENUM_NAMES<TriggerType>[] = {
    {TriggerType::None, "None"},
    {TriggerType::Add_Camera_Zoom, "Add_Camera_Zoom"},
    {TriggerType::Play_Animation, "Play_Animation"},
    {TriggerType::Change_Character, "Change_Character"},
    {TriggerType::Lyric, "Lyric"},
    {TriggerType::Screen_Shake, "Screen_Shake"},
    {TriggerType::Change_Scroll_Speed, "Change_Scroll_Speed"}};

// How a stage reacts to notes and to other events of a song. The listeners are set in the stage's data.
namespace Zarbo {

// The data of an event: usually a note. If the event is a command in the chart, noteTag contains its name and values.
struct NoteEvent {
  int noteID = 0;
  std::string noteTag;
  bool mustHitSection = false;
};

// A listener: the events that it reacts to, and its reaction.
class NoteEventItem {
 public:
  NoteEventItem() = default;
  NoteEventItem(int noteID, std::string noteTag, std::string eventName, std::string eventData1, std::string eventData2,
                bool mustHitSection, NoteEventType eventType);

  // The events that the listener reacts to
  NoteEventType eventType = NoteEventType::GENERATE_NOTE;
  int noteID = 0;  // lane of the note, or EventHandler::ID_FOR_ALL_NOTE
  std::string noteTag;
  bool mustHitSection = false;

  // The listener's reaction
  float delayTime = 0;  // seconds from the event to the reaction
  Callbacks onTrigger;
  bool ignoreGenerateNote = false;  // true: the note is not created
  TriggerType triggerType = TriggerType::None;
  std::string mappingEventData1, mappingEventData2;

  std::string eventName, eventData1, eventData2;  // the command as written in the chart

  bool Matches(NoteEventType type, const NoteEvent& event) const;
  // True if the listener handles hits or misses in place of the game.
  bool IsAboutTouch() const { return eventType == NoteEventType::TOUCHED_NOTE || eventType == NoteEventType::MISS_NOTE; }

  static void Describe(Type<NoteEventItem>& type);
};

using NoteEventItems = std::vector<std::shared_ptr<NoteEventItem>>;

class EventHandler : public Component {
 public:
  static constexpr int ID_FOR_ALL_NOTE = -2;

  static inline Ref<EventHandler> ins;

  NoteEventItems noteEvents;        // listeners; only the first that matches an event reacts
  Event<NoteEventItem&> onCommand;  // raised when a command in the song is due; ChartCommands carries it out

  void AppendNoteEventListener(const NoteEventItems& listeners);
  std::shared_ptr<NoteEventItem> GetEvent(NoteEventType type, const NoteEvent& event) const;

  // Lets the first matching listener react. Returns true if the caller must not handle the event itself.
  bool HandleEvent(NoteEventType type, const NoteEvent& event);
  void HandleEvent(NoteEventItem& listener) { onCommand.Raise(listener); }
  // For modes that can't use special notes (notes with a tag), such as duels. If such a note has a listener for hits or
  // misses, the note is no longer created, and the listener reacts when the note would have appeared.
  void ReplaceTaggedNotes();
  void SampleEvent();  // only logs a line, for testing a listener

  void OnWake() override { ins = this; }
  static void Describe(Type<EventHandler>& type);
};

}  // namespace Zarbo
