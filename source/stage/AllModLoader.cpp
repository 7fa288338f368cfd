#include "stage/AllModLoader.h"

#include <algorithm>

#include "audio/MusicController.h"
#include "engine/files/Resources.h"
#include "engine/ui/Canvas.h"
#include "stage/Character.h"
#include "stage/MapData.h"
#include "state/LevelController.h"
#include "ui/AlphaLoading.h"

REGISTER_TYPE(AllModLoader);

static constexpr float FADE_SECONDS = 0.1f;
static constexpr int ORDER_IN_FRONT_OF_STAGE = 0;

const TimingMap* AllModLoader::GetNextMap() const {
  const auto next = static_cast<size_t>(currentMapIndex) + 1;
  return next < listMapId.size() ? &listMapId[next] : nullptr;
}

// --- loading ---------------------------------------------------------------------------------------------------------

void AllModLoader::OnStart() {
  AlphaLoading::Instance()->StartLoading(FADE_SECONDS);
  Run(PreloadMaps(true));
}

// Loads the next stages. A stage that can't be loaded is left out, and the stage before it stays visible longer.
Routine AllModLoader::PreloadMaps(bool showLoading) {
  isLoadMapDone = false;
  const auto first = static_cast<size_t>(currentMapIndex), wanted = static_cast<size_t>(std::max(mapPoolSize, 2));
  for (size_t i = first; i < std::min(first + wanted, listMapId.size());) {
    const std::string name = "maps/" + listMapId[i].mapId;
    if (!listMapId[i].map) {
      if (showLoading)
        AlphaLoading::Instance()->ShowCustomLoadingText(fmt::format("Loading map {} - progress 0", listMapId[i].mapId));
      const SceneObject* found = co_await LoadLater<SceneObject>(name);
      if (!found || !found->Get<MapData>()) {
        Log::Error("{}: the stage {} can't be loaded, so it is left out", Path(), name);
        listMapId.erase(listMapId.begin() + static_cast<std::ptrdiff_t>(i));
        continue;
      }
      listMapId[i].map = Instantiate(*found);
      listMapId[i].map->Hide();
    }
    ++i;
  }
  isLoadMapDone = true;
  if (showLoading) AlphaLoading::Instance()->EndLoading(FADE_SECONDS);
}

// Closes the loading overlay, which would otherwise stay open in the next scene.
void AllModLoader::OnDestroy() {
  if (!isLoadMapDone || isChangingMap) AlphaLoading::Close(FADE_SECONDS);
}

// --- changing --------------------------------------------------------------------------------------------------------

void AllModLoader::OnUpdate() {
  const TimingMap* next = GetNextMap();
  if (!song || !next || isChangingMap || !isLoadMapDone || !MusicController::ins->isSongRunning) return;
  if (MusicController::ins->GetCurrentTimePlay() > next->time) Run(ChangeToNextMap());
}

// Hides the stage behind an overlay while the scenery changes. The notes remain visible and can still be hit.
static void CoverStage() {
  AlphaLoading& overlay = *AlphaLoading::Instance();
  overlay.StartLoading(FADE_SECONDS);
  overlay.ShowCustomLoadingText("");
  if (auto* canvas = overlay.Object().Get<Canvas>()) canvas->order = ORDER_IN_FRONT_OF_STAGE;
  if (overlay.bg) overlay.bg->takesTouches = false;
}

Routine AllModLoader::ChangeToNextMap() {
  isChangingMap = true;
  CoverStage();
  co_await Seconds(FADE_SECONDS);
  const Ref<SceneObject> before = GetCurrentMap().map;
  song->RemoveTick(*MusicController::ins);
  ++currentMapIndex;
  if (LevelController::ins->isSwapCharacter) GetCurrentMap().map->Need<MapData>().SwapCharacter();
  SetCurrentMap(*song);
  before->Destroy();
  song->AddTick(*MusicController::ins);
  Run(PreloadMaps(false));
  AlphaLoading::Instance()->EndLoading(FADE_SECONDS);
  isChangingMap = false;
}

// Keeps a singer that the player has chosen: moves `singing` to the place of `newcomer`, the new stage's own singer, and
// destroys `newcomer`. Does nothing and returns false if the player hasn't chosen `singing`, or if there is no newcomer.
static bool KeepChosenSinger(const Ref<Character>& singing, const Ref<Character>& newcomer) {
  if (!singing || !singing->isChosen || !newcomer) return false;
  MapData::SwapCharacter(*singing, *newcomer, true);
  newcomer->Object().Destroy();
  return true;
}

// Makes the new stage's singer the current one. If the new stage has no singer, moves the current singer to that stage.
static void TakeSinger(Ref<Character>& singing, const Ref<Character>& newcomer, SceneObject& newMap) {
  if (KeepChosenSinger(singing, newcomer)) return;
  if (newcomer)
    singing = newcomer;
  else if (singing)
    singing->Object().SetParent(&newMap);
}

void AllModLoader::SetCurrentMap(MapData& ofSong) {
  song = ofSong;
  if (listMapId.empty() || !GetCurrentMap().map) return;
  Log::Info("All mod load map {}", GetCurrentMap().mapId);
  SceneObject& map = *GetCurrentMap().map;
  map.Show();
  map.SetParent(&song->Object(), SceneObject::Keep::LOCAL_PLACE);  // makes the new stage move with the song's own stage

  const MapData& shown = map.Need<MapData>();
  TakeSinger(song->myPlayer, shown.myPlayer, map);
  TakeSinger(song->opPlayer, shown.opPlayer, map);
  if (!KeepChosenSinger(song->girlFriendPlayer, shown.girlFriendPlayer)) song->girlFriendPlayer = shown.girlFriendPlayer;
  if (shown.textScoreBonusEffect) song->textScoreBonusEffect = shown.textScoreBonusEffect;
  song->tapEffect = shown.tapEffect;
  song->animCustomGameOver = shown.animCustomGameOver;
}

void TimingMap::Describe(Type<TimingMap>& type) {
  type.Field("time", &TimingMap::time).Field("mapId", &TimingMap::mapId).Field("map", &TimingMap::map);
}

void AllModLoader::Describe(Type<AllModLoader>& type) {
  type.Field("listMapId", &AllModLoader::listMapId).Field("mapPoolSize", &AllModLoader::mapPoolSize);
}
