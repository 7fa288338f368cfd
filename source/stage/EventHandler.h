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

// What the game controller does for a listener to the music.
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

// What a stage does when something happens to a note or in the music. Its data says to which it listens.
namespace Zarbo {

// The note that something happens to.
struct NoteEvent {
  int noteID = 0;
  std::string noteTag;
  bool mustHitSection = false;
};

class NoteEventItem {
 public:
  NoteEventItem() = default;
  NoteEventItem(int noteID, std::string noteTag, std::string eventName, std::string eventData1, std::string eventData2,
                bool mustHitSection, NoteEventType eventType);

  // To what it listens
  NoteEventType eventType = NoteEventType::GENERATE_NOTE;
  int noteID = 0;  // EventHandler::ID_FOR_ALL_NOTE: to all
  std::string noteTag;
  bool mustHitSection = false;

  // What it does
  float delayTime = 0;  // seconds
  Callbacks onTrigger;
  bool ignoreGenerateNote = false;  // the note is not made at all
  TriggerType triggerType = TriggerType::None;
  std::string mappingEventData1, mappingEventData2;

  std::string eventName, eventData1, eventData2;  // as the chart says it

  bool Matches(NoteEventType type, const NoteEvent& event) const;

  static void Describe(Type<NoteEventItem>& type);
};

using NoteEventItems = std::vector<std::shared_ptr<NoteEventItem>>;

class EventHandler : public Component {
 public:
  static constexpr int ID_FOR_ALL_NOTE = -2;

  static inline Ref<EventHandler> ins;

  NoteEventItems noteEvents;        // the first that fits acts
  Event<NoteEventItem&> onCommand;  // a listener to the music has a wish

  void AppendNoteEventListener(const NoteEventItems& listeners);
  std::shared_ptr<NoteEventItem> GetEvent(NoteEventType type, const NoteEvent& event) const;

  // True: the listener takes care of it, and whoever asks need not.
  bool HandleEvent(NoteEventType type, const NoteEvent& event);
  void HandleEvent(NoteEventItem& listener) { onCommand.Raise(listener); }
  // Where notes are not touched one by one: what would listen for a touched or missed note of somebody acts when that note
  // is due, and takes its place.
  void ActWithoutNotes();
  void SampleEvent();  // for trying out a listener

  void OnWake() override { ins = this; }
  static void Describe(Type<EventHandler>& type);
};

}  // namespace Zarbo
