#pragma once

#include "stage/EventHandler.h"

// An event from a song's event file.
struct NoteEventData {
  Zarbo::NoteEvent event;
  float time = 0;  // seconds into the song
  bool isFired = false;
};

// Raises a song's events when they are due. Events without a matching listener have no effect.
class DataEventHandler : public Component {
 public:
  static inline Ref<DataEventHandler> ins;

  std::string asset;                     // event file in the old format: events and notes mixed, in sections
  bool isConvertEventV1ToV2 = false;     // true: the events in `asset` get tags as in the new format, "name-value-value"
  std::string eventJsonV2;               // event file in the new format: a list of times and events
  Zarbo::NoteEventItems listNoteEvents;  // the stage's listeners; if there are none, no event is raised
  // Whether the command Screen_Shake shakes the position, the rotation and the scale of the stage and the camera
  bool isShakePostion = true, isShakeRotation = false, isShakeScale = false;

  std::vector<NoteEventData> listNoteEventsData, listNoteEventsDataV2;

  void PrepareListNoteEvents();
  void FireDueEvents(float songTime);    // raises all events that are due before this time
  void SkipEventToTime(float songTime);  // cancels all events before this time

  void OnWake() override { ins = this; }
  void OnStart() override { PrepareListNoteEvents(); }
  void OnUpdate() override;
  static void Describe(Type<DataEventHandler>& type);
};
