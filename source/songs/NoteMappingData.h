#pragma once

#include <string>
#include <vector>

#include "engine/files/Resources.h"
#include "engine/scene/SceneObject.h"

// Makes other notes of some of a chart's notes. `noteType` says whose notes: 0 everybody's, 1 the opponent's, 2 the
// player's.
struct NoteMappingItem {
  int id = 0;
  int mappingId = 0;  // ID_FOR_ALL_NOTE: it stays
  std::string tag;
  std::string mappingTag;
  int noteType = 0;
  int mappingNoteType = 0;  // -1: there is no such note; 1: it is the opponent's; 2: the player's; else it stays

  static void Describe(Type<NoteMappingItem>& type);
};

// What such notes look like.
struct NoteMappingTemplate {
  int id = 0;
  std::string tag;
  Ref<SceneObject> shortNote;
  Ref<SceneObject> longNote;
  bool isShortNoteOnly = false;
  int noteType = 0;

  static void Describe(Type<NoteMappingTemplate>& type);
};

// How a stage changes the notes of its song. The first line that fits a note counts.
class NoteMappingData : public DataAsset {
 public:
  static constexpr int ID_FOR_ALL_NOTE = -2;  // as an id: whatever the note's is

  std::vector<NoteMappingItem> list;
  std::vector<NoteMappingItem> listRuntime;  // added while the song runs, and asked first
  std::vector<NoteMappingTemplate> listNoteTemplate;

  const NoteMappingItem* FindMappingItem(int noteId, const std::string& noteTag, bool isPlayer) const;
  const NoteMappingTemplate* FindNoteTemplate(int noteId, const std::string& noteTag, bool isPlayer) const;
  SceneObject* GetNoteTemplate(int noteId, const std::string& noteTag, bool isPlayer, bool isLong) const;
  void Merge(const NoteMappingData& source);  // adds its list to listRuntime, in place of lines for the same notes

  static void Describe(Type<NoteMappingData>& type);
};
