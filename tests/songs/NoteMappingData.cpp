#include "songs/NoteMappingData.h"

#include <gtest/gtest.h>

#include "TestGame.h"

namespace {

class NoteMappingDataTest : public TestGame {};

TEST_F(NoteMappingDataTest, FirstMatchIsUsedAndRuntimeEntriesComeFirst) {
  NoteMappingData data, added;
  data.list = {{.id = 1, .mappingId = 10, .tag = "x", .noteType = 2}, {.id = -2, .mappingId = 20, .tag = "x"}};
  const auto mapped = [&](int id, const char* tag, bool isPlayer) {
    const NoteMappingItem* item = data.FindMappingItem(id, tag, isPlayer);
    return item ? item->mappingId : 0;
  };
  EXPECT_EQ(mapped(1, "x", true), 10);
  EXPECT_EQ(mapped(1, "x", false), 20);
  EXPECT_EQ(mapped(1, "", true), 0);
  added.list = {{.id = 1, .mappingId = 30, .tag = "x", .noteType = 1}, {.id = 5, .mappingId = 40}};
  data.Merge(added);
  data.Merge(added);
  EXPECT_EQ(data.listRuntime.size(), 2u);
  EXPECT_EQ(mapped(1, "x", false), 30);
}

TEST_F(NoteMappingDataTest, LongNotesUseLongTemplateUnlessShortNoteOnly) {
  WriteContent("resources/notes/bell.json", "{}");
  WriteContent("resources/notes/bell-long.json", "{}");
  WriteContent("resources/Map.asset.json", R"({"NoteMappingData": {"listNoteTemplate": [
      {"id": 1, "template": "notes/bell", "templateLong": "notes/bell-long"},
      {"id": -2, "template": "notes/bell", "templateLong": "notes/bell-long", "isShortNoteOnly": true}]}})");
  const NoteMappingData& data = *game->resources.Load<NoteMappingData>("Map");
  const auto name = [&](int id, bool isLong) { return data.GetNoteTemplate(id, "", true, isLong)->name; };
  EXPECT_EQ(name(1, false) + " " + name(1, true) + " " + name(2, true), "bell bell-long bell");
}

}  // namespace
