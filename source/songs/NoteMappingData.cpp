#include "songs/NoteMappingData.h"

namespace {

template <class Line>
const Line* FindLine(const std::vector<Line>& lines, int noteId, const std::string& noteTag, bool isPlayer) {
  for (const Line& line : lines) {
    const bool fitsId = line.id == NoteMappingData::ID_FOR_ALL_NOTE || line.id == noteId;
    const bool fitsSide = line.noteType == 0 || line.noteType == (isPlayer ? 2 : 1);
    if (fitsId && fitsSide && line.tag == noteTag) return &line;
  }
  return nullptr;
}

}  // namespace

const NoteMappingItem* NoteMappingData::FindMappingItem(int noteId, const std::string& noteTag, bool isPlayer) const {
  const NoteMappingItem* found = FindLine(listRuntime, noteId, noteTag, isPlayer);
  return found ? found : FindLine(list, noteId, noteTag, isPlayer);
}

const NoteMappingTemplate* NoteMappingData::FindNoteTemplate(int noteId, const std::string& noteTag, bool isPlayer) const {
  return FindLine(listNoteTemplate, noteId, noteTag, isPlayer);
}

SceneObject* NoteMappingData::GetNoteTemplate(int noteId, const std::string& noteTag, bool isPlayer, bool isLong) const {
  const NoteMappingTemplate* line = FindNoteTemplate(noteId, noteTag, isPlayer);
  if (!line) return nullptr;
  return (isLong && !line->isShortNoteOnly ? line->longNote : line->shortNote).get();
}

void NoteMappingData::Merge(const NoteMappingData& source) {
  for (const NoteMappingItem& added : source.list)
    std::erase_if(listRuntime, [&](const NoteMappingItem& item) {
      return item.id == added.id && item.tag == added.tag && item.noteType == added.noteType;
    });
  listRuntime.insert(listRuntime.end(), source.list.begin(), source.list.end());
}

void NoteMappingItem::Describe(Type<NoteMappingItem>& type) {
  type.Field("id", &NoteMappingItem::id)
      .Field("mappingId", &NoteMappingItem::mappingId)
      .Field("tag", &NoteMappingItem::tag)
      .Field("mappingTag", &NoteMappingItem::mappingTag)
      .Field("noteType", &NoteMappingItem::noteType)
      .Field("mappingNoteType", &NoteMappingItem::mappingNoteType);
}

// In data files the template of a short note is just called "template".
void NoteMappingTemplate::Describe(Type<NoteMappingTemplate>& type) {
  type.Field("id", &NoteMappingTemplate::id)
      .Field("tag", &NoteMappingTemplate::tag)
      .Field("template", &NoteMappingTemplate::shortNote)
      .Field("templateLong", &NoteMappingTemplate::longNote)
      .Field("isShortNoteOnly", &NoteMappingTemplate::isShortNoteOnly)
      .Field("noteType", &NoteMappingTemplate::noteType);
}

void NoteMappingData::Describe(Type<NoteMappingData>& type) {
  type.Field("list", &NoteMappingData::list).Field("listNoteTemplate", &NoteMappingData::listNoteTemplate);
}
REGISTER_TYPE(NoteMappingData);
