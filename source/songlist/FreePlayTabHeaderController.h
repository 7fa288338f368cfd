#pragma once

#include "songlist/ListSongController.h"
#include "ui/TabController.h"

class FreePlayTabHeader : public TabHeader {
 public:
  Ref<Image> icon;
  int week = -1;  // the story week whose songs the tab lists; -1: none

  void SetIcon(const Ref<Sprite>& sprite);  // null: the icon stays as it is

  static void Describe(Type<FreePlayTabHeader>& type);
};

// The tabs above a list of songs: all songs, new songs, favourites, and one tab for each story week. Built once, when the
// screen opens.
class FreePlayTabHeaderController : public TabController {
 public:
  Ref<FreePlayTabHeader> tabAllPrefab, tabNewPrefab, tabFavoritePrefab, tabHeaderPrefab;
  Ref<SceneObject> gSearchBox;  // is placed after the last tab
  Ref<ListSongController> listSongController;

  void LoadListTabHeader();
  std::vector<WeekInfo> GetListWeekInfo() const;

  void OnStart() override { LoadListTabHeader(); }
  static void Describe(Type<FreePlayTabHeaderController>& type);

 private:
  FreePlayTabHeader& AddTab(const FreePlayTabHeader& kind, const std::string& name, const Ref<Sprite>& icon,
                            std::function<void(ListSongController&)> load);
  void AddListTab(const FreePlayTabHeader& kind, const std::string& name, int list);
};
