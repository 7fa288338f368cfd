#include "songlist/FreePlayTabHeaderController.h"

#include "core/DisplayUtils.h"
#include "state/LevelController.h"

void FreePlayTabHeaderController::LoadListTabHeader() {
  const SongData& catalogue = *LevelController::ins->songData;
  tabHeaders.clear();
  AddListTab(*tabAllPrefab, "ALL", ListSongController::ALL_SONGS);
  if (!catalogue.listNewSongsID.empty()) AddListTab(*tabNewPrefab, "NEW", ListSongController::NEWS_SONGS);
  if (!catalogue.GetFavoriteSongs().empty()) AddListTab(*tabFavoritePrefab, "Favorite", ListSongController::FAVOURITE_SONGS);
  for (const WeekInfo& info : GetListWeekInfo())
    AddTab(*tabHeaderPrefab, info.weekName, info.iconOP, [week = info.week](auto& list) {
      list.LoadListSongWeek(week);
    }).week = info.week;
  if (gSearchBox) gSearchBox->SetParent(&Object());
  DisableAllTab();
  tabHeaders.front()->setActive(true);
}

void FreePlayTabHeaderController::AddListTab(const FreePlayTabHeader& kind, const std::string& name, int list) {
  AddTab(kind, name, nullptr, [list](ListSongController& songs) { songs.loadListSong(list, true); });
}

FreePlayTabHeader& FreePlayTabHeaderController::AddTab(const FreePlayTabHeader& kind, const std::string& name,
                                                       const Ref<Sprite>& icon,
                                                       std::function<void(ListSongController&)> load) {
  SceneObject& object = Instantiate(kind.Object(), &Object());
  object.Show();
  auto& tab = object.Need<FreePlayTabHeader>();
  if (tab.text) tab.text->text = name;
  tab.SetIcon(icon);
  object.Need<Button>().onClick.added.Add(this, [this, &tab, load = std::move(load)] {
    tab.setActive(true);
    if (auto* view = Object().GetAbove<ScrollView>()) DisplayUtils::ScrollTo(*view, tab.Object());
    load(*listSongController);
  });
  tabHeaders.emplace_back(&tab);
  return tab;
}

std::vector<WeekInfo> FreePlayTabHeaderController::GetListWeekInfo() const {
  std::vector<WeekInfo> weeks;
  const LevelController& session = *LevelController::ins;
  for (int week = 0; week <= session.GetMaxWeekLocal(); ++week)
    if (const Songs songs = session.GetWeekSong(week); !songs.empty()) {
      const Song& first = *songs.front();
      weeks.push_back({first.week, first.weekId, first.singer, {}, first.opCharacterIcon});
    }
  return weeks;
}

void FreePlayTabHeaderController::Describe(Type<FreePlayTabHeaderController>& type) {
  type.Field("tabAllPrefab", &FreePlayTabHeaderController::tabAllPrefab)
      .Field("tabNewPrefab", &FreePlayTabHeaderController::tabNewPrefab)
      .Field("tabFavoritePrefab", &FreePlayTabHeaderController::tabFavoritePrefab)
      .Field("tabHeaderPrefab", &FreePlayTabHeaderController::tabHeaderPrefab)
      .Field("gSearchBox", &FreePlayTabHeaderController::gSearchBox)
      .Field("listSongController", &FreePlayTabHeaderController::listSongController);
}
REGISTER_TYPE(FreePlayTabHeaderController);

void FreePlayTabHeader::SetIcon(const Ref<Sprite>& sprite) {
  if (!icon) return;
  if (sprite) icon->sprite = sprite;
  DisplayUtils::FitHeightToSprite(*icon);
}

void FreePlayTabHeader::Describe(Type<FreePlayTabHeader>& type) {
  type.Base<TabHeader>().Field("icon", &FreePlayTabHeader::icon);
}
REGISTER_TYPE(FreePlayTabHeader);
