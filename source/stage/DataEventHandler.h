#pragma once

#include "stage/EventHandler.h"

// Something that a song's event file wants to happen at a moment of the song.
struct NoteEventData {
  Zarbo::NoteEvent event;  // what listeners match
  float time = 0;          // seconds of the song
  bool isFired = false;
};

// Lets the events of a song happen when their time has come. Which of them have an effect is up to the listeners.
class DataEventHandler : public Component {
 public:
  static inline Ref<DataEventHandler> ins;

  std::string asset;                  // the older form: events and notes mixed, section by section
  bool isConvertEventV1ToV2 = false;  // their tags are built as in the newer form
  std::string eventJsonV2;            // the newer form: a list of moments
  Zarbo::NoteEventItems listNoteEvents;
  bool isShakePostion = true, isShakeRotation = false, isShakeScale = false;  // what a shaking screen does

  std::vector<NoteEventData> listNoteEventsData, listNoteEventsDataV2;

  void PrepareListNoteEvents();
  void FireDueEvents(float songTime);    // those strictly before it
  void SkipEventToTime(float songTime);  // they will not happen any more

  void OnWake() override { ins = this; }
  void OnStart() override { PrepareListNoteEvents(); }
  void OnUpdate() override;
  static void Describe(Type<DataEventHandler>& type);
};
