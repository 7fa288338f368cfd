#pragma once

#include <string>
#include <vector>

#include "engine/files/Resources.h"
#include "engine/scene/SceneObject.h"

// A rule that changes some notes of a chart. It selects them by id, tag and side (`noteType`: 0: both, 1: opponent,
// 2: player).
struct NoteMappingItem {
  int id = 0;
  int mappingId = 0;  // the id that the selected notes get; ID_FOR_ALL_NOTE: they keep their own
  std::string tag;
  std::string mappingTag;
  int noteType = 0;
  int mappingNoteType = 0;  // new side of the selected notes: 1: opponent; 2: player; -1: drops them; else: no change

  static void Describe(Type<NoteMappingItem>& type);
};

// The templates for notes with a certain id, tag and side.
struct NoteMappingTemplate {
  int id = 0;
  std::string tag;
  Ref<SceneObject> shortNote;
  Ref<SceneObject> longNote;
  bool isShortNoteOnly = false;
  int noteType = 0;

  static void Describe(Type<NoteMappingTemplate>& type);
};

// How a stage changes the notes of its song. If several entries match a note, the first one is used.
class NoteMappingData : public DataAsset {
 public:
  static constexpr int ID_FOR_ALL_NOTE = -2;  // an entry with this `id` matches every note

  std::vector<NoteMappingItem> list;
  std::vector<NoteMappingItem> listRuntime;  // entries that are added during the song; searched before `list`
  std::vector<NoteMappingTemplate> listNoteTemplate;

  const NoteMappingItem* FindMappingItem(int noteId, const std::string& noteTag, bool isPlayer) const;
  const NoteMappingTemplate* FindNoteTemplate(int noteId, const std::string& noteTag, bool isPlayer) const;
  SceneObject* GetNoteTemplate(int noteId, const std::string& noteTag, bool isPlayer, bool isLong) const;
  void Merge(const NoteMappingData& source);  // adds source.list to listRuntime, and replaces entries for the same notes

  static void Describe(Type<NoteMappingData>& type);
};
