#include "select/CharacterSelect.h"

#include <gmock/gmock.h>

#include "TestSession.h"
#include "engine/files/Preferences.h"
#include "engine/platform/Fakes.h"
#include "select/CharacterResourceCollectionController.h"
#include "select/MapSelect.h"
#include "select/WeaponSelect.h"

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Pair;

namespace {

// Tests the panels on which players choose singers and stages, with only the elements that they need.
class CharacterSelectTest : public SessionTest {
 protected:
  CharacterSelectTest() {
    WriteContent("resources/AlphaLoadingCanvas.json", R"({"AlphaLoading": {}})");
    WriteContent("resources/AndroidAdsData.asset.json", R"({"AdsData": {"primary_reward_video_id": "reward"}})");
    WriteContent("resources/Toast.json", R"({"Toast": {}, "Text": {}})");
    for (const char* model : {"chars/usual", "chars/free", "chars/paid", "maps/default-map", "maps/a", "maps/c"})
      WriteContent(fmt::format("resources/{}.json", model), "{}");
    WriteContent("templates/cell.json", Cell("?", R"(, "sprite": "missing")"));
    Build(R"({"AdsManager": {}, "Canvas": {}, "ToastHolder": {}})");
    Ads().mode = FakeAds::Mode::COLLECT;
    Frames(3);
  }

  static std::string Cell(const std::string& id, const std::string& more) {
    return fmt::format(
        R"({{"name": "{0}", "size": [100, 100], "CharacterSelectCell": {{"characterModel": "{0}", "image": "Face", "gLock": "Lock",
            "gSelect": "Chosen", "gInUse": "InUse" {1}}}, "children": [{{"name": "Face", "Image": {{}}}}, {{"name": "Lock"}},
            {{"name": "Chosen"}}, {{"name": "InUse"}}, {{"name": "Label", "Text": {{}}}}]}})",
        id, more);
  }

  template <class Picker = CharacterSelect>
  Picker& BuildPicker(const std::string& cells, const std::string& more = "", const std::string& cellsComponent = "") {
    return Build(fmt::format(R"({{"Canvas": {{}}, "children": [{{"name": "Picker", "active": false, "{0}": {{
        "listSpriteDefault": ["usual", "free"], "tParentIcon": "Row/Cells", "tCharacterShow": "Show", "scrollRect": "Row",
        "gButtonUse": "Use", "gButtonUnlockAds": "Unlock", "gButtonUnlockCoin": "Coin" {2}}}, "children": [
        {{"name": "Row", "ScrollView": {{"content": "Cells", "horizontal": true}},
          "children": [{{"name": "Cells" {3}, "children": [{1}]}}]}},
        {{"name": "Show"}}, {{"name": "Use"}}, {{"name": "Coin"}}, {{"name": "Poster", "Image": {{}}, "Text": {{}}}}, {{"name": "Look"}}, {{"name": "Icon", "Image": {{}}}},
        {{"name": "Unlock", "children": [{{"name": "Price", "Text": {{}}}}, {{"name": "InUse"}}]}}]}}]}})",
                             TypeName<Picker>(), cells, more, cellsComponent))
        .Child("Picker")
        ->template Need<Picker>();
  }

  static void Tap(CharacterSelect& picker, const std::string& id) {
    picker.tParentIcon->Child(id)->Need<CharacterSelectCell>().OnClick();
  }
  static std::string Previews(const CharacterSelect& picker) {
    std::string names;
    for (const auto& shown : picker.tCharacterShow->Children()) names += shown->name + " ";
    return names;
  }
  // Returns the cells, like "usual*+ free paid#": * in use, + selected, # locked.
  static std::string Marks(const CharacterSelect& picker) {
    std::string marks;
    for (const auto& child : picker.tParentIcon->Children()) {
      const auto& cell = child->Need<CharacterSelectCell>();
      marks += cell.characterModel + (cell.isInUse ? "*" : "") + (cell.isSelect ? "+" : "") + (cell.isLock ? "#" : "") + " ";
    }
    return marks;
  }
  FakeAds& Ads() { return dynamic_cast<FakeAds&>(*game->platform.ads); }
  std::vector<std::string> Reports() {
    std::vector<std::string> reports;
    for (const auto& [event, values] : dynamic_cast<FakeAnalytics&>(*game->platform.analytics).sent)
      if (event == "design" && values.at("id").starts_with("Game:")) reports.push_back(values.at("id"));
    return reports;
  }

  const std::string THREE = Cell("usual", "") + "," + Cell("free", "") + "," + Cell("paid", "");
};

TEST_F(CharacterSelectTest, ButtonsDependOnSelectedCell) {
  auto& picker = BuildPicker(THREE + "," + Cell("won", R"(, "eventId": "Fair")") + "," + Cell("dear", R"(, "coin": 5)") +
                             "," + Cell("dear-and-won", R"(, "coin": 5, "eventId": "Fair")"));
  for (const char* model : {"won", "dear", "dear-and-won"})
    WriteContent(fmt::format("resources/chars/{}.json", model), "{}");
  picker.Open();
  Frames(3);
  const std::pair<const char*, const char*> CASES[] = {{"usual", ""},     {"free", "Use "},  {"paid", "FREE film "},
                                                       {"won", "EVENT "}, {"dear", "Coin "}, {"dear-and-won", ""}};
  for (const auto& [id, expected] : CASES) {
    Tap(picker, id);
    Frames(3);
    std::string offered;
    for (const char* button : {"Use", "Coin"})
      if (picker.Object().Child(button)->IsActive()) offered += std::string(button) + " ";
    const SceneObject& unlock = *picker.gButtonUnlockAds;
    if (unlock.IsActive()) offered += unlock.Child("Price")->Need<Text>().text + " ";
    if (unlock.Child("InUse")->IsActive()) offered += "film ";
    EXPECT_EQ(offered, expected) << id;
  }
}

TEST_F(CharacterSelectTest, ChoicesAreSavedUnderTheirKeys) {
  struct Case {
    CharacterSelect& picker;
    const char *inUse, *unlocked, *report;
  };
  WriteContent("resources/carried/usual.json", R"({"WeaponProperty": {}})");
  WriteContent("resources/carried/paid.json", R"({"WeaponProperty": {}})");
  WriteContent("resources/chars/default-bf.json", R"({"children": [{"PlayerProperty": {}}]})");
  for (const Case& c :
       {Case{BuildPicker(THREE), "InUseCharacter", "UnlockCharacterpaid", "Game:CharacterUnlock:paid"},
        Case{BuildPicker(THREE, R"(, "selectId": "GF-")"), "GF-InUseCharacter", "GF-UnlockCharacterpaid",
             "Game:GF-CharacterUnlock:paid"},
        Case{BuildPicker<WeaponSelect>(THREE), "InUseWeapon", "UnlockWeaponpaid", "Game:WeaponUnlock:paid"}}) {
    c.picker.Open();
    Frames(3);
    EXPECT_EQ(game->preferences.GetText(c.inUse), "usual");
    Tap(c.picker, "paid");
    Frames(3);
    c.picker.OnPreviewUnlockWithAds();
    Frames(3);
    EXPECT_EQ(game->preferences.GetText(c.inUse), "paid") << "an unlocked item must be used at once";
    EXPECT_EQ(game->preferences.GetInt(c.unlocked), 1);
    EXPECT_EQ(Reports().back(), c.report);
  }
  EXPECT_EQ(Reports().size(), 3);
}

TEST_F(CharacterSelectTest, CellWithoutNameShowsItsId) {
  WriteContent("resources/chars/paper-lantern.json", "{}");
  auto& picker =
      BuildPicker(Cell("free", R"(, "characterName": "Gull")") + "," + Cell("paper-lantern", ""), R"(, "tName": "Poster")");
  picker.Open();
  Frames(3);
  for (const auto& [id, name] : {std::pair{"free", "Gull"}, {"paper-lantern", "paper lantern"}}) {
    Tap(picker, id);
    Frames(3);
    EXPECT_EQ(picker.tName->text, name);
  }
}

TEST_F(CharacterSelectTest, AdUnlocksItemThatWasSelectedWhenButtonWasPressed) {
  auto& picker = BuildPicker(THREE);
  picker.Open();
  Frames(3);
  Tap(picker, "paid");
  Frames(3);
  Tap(picker, "usual");  // "usual" is still loading, so the next line unlocks "paid"
  picker.OnPreviewUnlockWithAds();
  Frames(3);
  EXPECT_EQ(Marks(picker), "usual+ free paid* ");
  picker.OnPreviewUse();
  EXPECT_EQ(Marks(picker), "usual*+ free paid ");
}

TEST_F(CharacterSelectTest, SkippedOrFailedAdUnlocksNothing) {
  auto& picker = BuildPicker(THREE);
  picker.Open();
  Frames(3);
  Tap(picker, "paid");
  Frames(3);
  for (const auto mode : {FakeAds::Mode::SKIP, FakeAds::Mode::FAIL}) {
    Ads().mode = mode;
    picker.OnPreviewUnlockWithAds();
    Frames(3);
    EXPECT_EQ(Marks(picker), "usual* free paid+# ");
  }
  EXPECT_THAT(Reports(), ElementsAre());
}

TEST_F(CharacterSelectTest, PreviewShowsItemThatWasTappedLast) {
  auto& picker = BuildPicker(THREE);
  picker.Open();
  picker.Close();  // before anything has loaded
  Frames(3);
  EXPECT_EQ(Previews(picker), "");
  picker.Open();
  Frames(3);
  EXPECT_EQ(Previews(picker), "usual ");
  Tap(picker, "free");
  Tap(picker, "paid");
  Frames(3);
  EXPECT_EQ(Previews(picker), "paid ");
  EXPECT_EQ(Marks(picker), "usual* free paid+# ");
}

TEST_F(CharacterSelectTest, MissingPreviewTemplateKeepsSelection) {
  auto& picker = BuildPicker(THREE + "," + Cell("nobody", ""));
  picker.Open();
  Frames(3);
  Tap(picker, "nobody");
  Frames(3);
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("Character selection khong ton tai trong Resources/chars.")));
  EXPECT_EQ(Marks(picker), "usual*+ free paid# nobody# ");
}

TEST_F(CharacterSelectTest, CellsCanBeBuiltFromCollection) {
  WriteContent("resources/usual.asset.json", R"({"CharacterResource": {"id": "usual"}})");
  WriteContent("resources/paid.asset.json", R"({"CharacterResource": {"id": "paid"}})");
  WriteContent("resources/all.asset.json", R"({"CharacterResourceCollection": {"characterResources": ["usual", "paid"]}})");
  auto& picker = BuildPicker<CharacterResourceCollectionController>(
      Cell("from-the-scene", ""), R"(, "characterResourcePrefab": "templates/cell", "collection": "all")");
  picker.Open();
  Frames(3);
  EXPECT_EQ(Marks(picker), "usual*+ paid# ");
  EXPECT_EQ(Previews(picker), "usual ");
}

// --- stages ----------------------------------------------------------------------------------------------------------

class MapSelectTest : public CharacterSelectTest {
 protected:
  MapSelectTest() {
    Session().listSong.at(1)->isSelectBackground = false;
    Session().listSong.at(3)->isIncludeInBuild = false;
    Session().listSong.resize(4);
    picker =
        BuildPicker<MapSelect>("", R"(, "selectId": "MAP-", "prefabFolder": "maps", "listSpriteDefault": ["default-map"],
        "previewContainer": "Poster", "iconChar": "Icon", "textInfo": "Poster", "buttonPreview": "Look")",
                               R"(, "MapSelectListLoad": {"BGSelect": "../..", "prefab": "templates/cell",
                                      "furtherCells": ["templates/cell"]})");
  }

  Ref<MapSelect> picker;
};

TEST_F(MapSelectTest, StageListIsCompletedAfterReopening) {
  for (int frame = 0; frame < 20; ++frame) {
    picker->Open();
    Frames(1);
    picker->Close();
  }
  picker->Open();
  Frames(3);
  EXPECT_EQ(Marks(*picker), "default-map*+ a# c# ?# ");
  EXPECT_EQ(Previews(*picker), "default-map ");
  EXPECT_EQ(picker->tParentIcon->Child("default-map/Label")->Need<Text>().text, "Default Map\n-----------\n");
}

TEST_F(MapSelectTest, StageInUseIsShownWithItsIconFirst) {
  game->preferences.SetText("MAP-InUseCharacter", "?");
  picker->Open();
  Frames(20);
  EXPECT_TRUE(picker->previewContainer->IsActive() && picker->iconChar->Object().IsActive());
}

TEST_F(MapSelectTest, LockedStageTappedWhileListLoadsIsNotUsed) {
  picker->Open();
  Frames(3);
  Tap(*picker, "a");
  Frames(20);
  EXPECT_EQ(Marks(*picker), "default-map* a+# c# ?# ");
}

TEST_F(MapSelectTest, StageIsLoadedOnlyForItsPreview) {
  picker->Open();
  Frames(20);
  Tap(*picker, "c");
  Frames(5);
  EXPECT_EQ(Previews(*picker), "");
  EXPECT_TRUE(picker->previewContainer->IsActive());
  picker->PreviewMap();
  picker->PreviewMap();
  Frames(5);
  EXPECT_EQ(Previews(*picker), "c ");
  EXPECT_FALSE(picker->previewContainer->IsActive() || picker->buttonPreview->IsActive());
}

}  // namespace
