#include "engine/ui/RowList.h"

#include <gmock/gmock.h>

#include "TestGame.h"
#include "engine/touch/Input.h"
#include "engine/ui/Find.h"
#include "engine/ui/Text.h"
#include "engine/ui/TextField.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// Fills the list with rows of height 100; every tenth one is a notice of height 40. Each shows its number.
struct NumberedRows : Component, RowSource {
  Ref<SceneObject> row, notice;
  int count = 5000;
  std::vector<std::string> clicked;

  static bool IsNotice(int index) { return index % 10 == 9; }
  int GetNumberOfCells(const RowList&) const override { return count; }
  float GetCellViewSize(const RowList&, int index) const override { return IsNotice(index) ? 40 : 100; }
  void GetCellView(RowList& list, int index) override {
    list.TakeRow(IsNotice(index) ? *notice : *row).Need<Text>().text = std::to_string(index);
  }
  static void Describe(Type<NumberedRows>& type) {
    type.Field("row", &NumberedRows::row).Field("notice", &NumberedRows::notice);
  }
};
REGISTER_TYPE(NumberedRows);

struct RowClickLog : Component {
  void Add() { engine->world.Find<NumberedRows>()->clicked.push_back(Object().Need<Text>().text); }
  static void Describe(Type<RowClickLog>& type) { type.Action("Add", &RowClickLog::Add); }
};
REGISTER_TYPE(RowClickLog);

// A list of 200 × 300 in the middle of a screen of 640 × 1138.
class RowListTest : public TestGame {
 protected:
  RowListTest() {
    RestartInWindow(640, 1138);
    SceneObject& canvas =
        Build(R"({"name": "Canvas", "Canvas": {}, "NumberedRows": {"row": "Row", "notice": "Notice"}, "children": [
        {"name": "Row", "active": false, "anchor": "stretch-top", "size": [0, 10], "Image": {}, "Text": {},
         "RowClickLog": {}, "Button": {"onClick": [[".", "RowClickLog.Add"]]}},
        {"name": "Notice", "active": false, "anchor": "stretch-top", "size": [0, 10], "Text": {}},
        {"name": "List", "size": [200, 300], "RowList": {"content": "Rows"}, "children": [
            {"name": "Rows", "anchor": "stretch-top", "size": [0, 0]}]}]})");
    source = canvas.Get<NumberedRows>();
    list = canvas.Child("List")->Get<RowList>();
    list->source = source.get();
    list->Reload();
    Frames(2);
  }
  std::vector<std::string> Seen() const {
    std::vector<std::pair<float, std::string>> rows;
    for (const Text* text : list->content->AllBelow<Text>())
      if (const float y = VisibleMiddle(text->Object()).y; y < 769 && y > 369) rows.emplace_back(-y, text->text);
    std::ranges::sort(rows);
    std::vector<std::string> texts;
    for (auto& [y, text] : rows) texts.push_back(text);
    return texts;
  }

  Ref<NumberedRows> source;
  Ref<RowList> list;
};

constexpr glm::vec2 MIDDLE(320, 569);

TEST_F(RowListTest, JumpToPutsTheRowAtTheTopUnlessTheListEnds) {
  struct {
    int count, jump, first, last;
  } cases[] = {
      {5000, 0, 0, 2}, {5000, 7, 7, 10}, {5000, 4321, 4321, 4323}, {5000, 4999, 4996, 4999}, {5000, 9999, 4996, 4999},
      {2, 1, 0, 1},    {0, 0, 0, -1}};
  for (const auto& [count, jump, first, last] : cases) {
    source->count = count;
    list->Reload();
    list->JumpTo(jump);
    EXPECT_EQ(list->FirstVisible(), first) << count << " " << jump;
    EXPECT_EQ(list->LastVisible(), last) << count << " " << jump;
    Frames(2);
    EXPECT_EQ(Seen().size(), static_cast<size_t>(last - first + 1)) << count << " " << jump;
  }
}

TEST_F(RowListTest, ScrollingListReusesAFewRowObjects) {
  list->JumpTo(2000);
  game->input.Press(1, MIDDLE);
  for (int i = 1; i <= 5; ++i) Frames(1), game->input.Move(1, MIDDLE + glm::vec2(0, 50 * i));
  Frames(1);
  game->input.Lift(1);
  for (int i = 0; i < 60; ++i) {
    Frames(1);
    const std::vector<std::string> seen = Seen();
    ASSERT_GE(seen.size(), 3u);
    for (size_t row = 1; row < seen.size(); ++row) ASSERT_EQ(std::stoi(seen[row]), std::stoi(seen[row - 1]) + 1);
  }
  EXPECT_GT(list->FirstVisible(), 2008);
  EXPECT_LE(list->content->Children().size(), 7u);
}

TEST_F(RowListTest, MouseWheelScrollsOnlyToTheEnds) {
  game->input.Wheel(MIDDLE, {0, -1});
  Frames(60);
  EXPECT_EQ(list->FirstVisible(), 1);
  game->input.Wheel(MIDDLE, {0, 20});
  Frames(60);
  EXPECT_FLOAT_EQ(list->Position().y, 1);
}

TEST_F(RowListTest, FingerDoesNotClickARowThatAppearedUnderIt) {
  game->input.Press(1, MIDDLE);
  Frames(1);
  list->JumpTo(100);
  Frames(1);
  game->input.Lift(1);
  Frames(2);
  EXPECT_TRUE(source->clicked.empty());
  game->input.Press(1, MIDDLE);
  game->input.Lift(1);
  Frames(2);
  EXPECT_THAT(source->clicked, ElementsAre("101"));
}

TEST_F(RowListTest, TextFieldTakesLettersUntilATouchElsewhere) {
  SceneObject& canvas = Build(R"({"name": "Field", "Canvas": {"order": 200}, "children": [{"name": "Search", "Image": {},
      "TextField": {"label": "Label", "longest": 4}, "children": [{"name": "Label", "Text": {}}]}]})");
  TextField& field = canvas.Child("Search")->Need<TextField>();
  game->input.laneKeys["D"] = {10, 10};
  game->input.Type("early");
  Frames(1);
  // A finger that slips off the text field before it is lifted doesn't select the field.
  for (const auto& [slip, expected] : {std::pair(300, false), {30, true}}) {
    game->input.Press(1, MIDDLE), game->input.Move(1, MIDDLE + glm::vec2(slip, 0));
    Frames(1);
    EXPECT_EQ(game->input.IsOnTextField(), expected) << slip;
    game->input.Lift(1);
    Frames(2);
    EXPECT_EQ(game->input.FocusedTextField(), expected ? &field : nullptr) << slip;
  }
  game->input.PressKey("D"), game->input.Type("dạ\bạchạt");
  Frames(1);
  EXPECT_EQ(field.text, "dạch");
  EXPECT_TRUE(game->input.Touches().empty());
  game->input.Press(1, {10, 10}), game->input.Lift(1);
  Frames(2);
  game->input.Type("\b");
  Frames(1);
  EXPECT_EQ(field.text, "dạch");

  field.Set("<b>x");
  Frames(1);
  EXPECT_THAT(canvas.Child("Search/Label")->Need<Text>().Plain(), HasSubstr("b>x")) << "typed tags are shown as they are";
}

}  // namespace
