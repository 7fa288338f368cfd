#include "achievements/SongFilter.h"

#include <algorithm>

#include "state/LevelController.h"
#include "state/stores/LocalRepositories.h"
#include "tuning/GameConstants.h"

static LevelController& Session() { return *LevelController::ins; }

// Searches the current mode's song list, and then the whole catalogue, because some modes' lists don't contain the songs of
// the story.
template <class Value>
static SongPtr FindSong(Value Song::* field, const Value& wanted) {
  for (const Songs* songs : {&Session().listSong, &Session().orderedSongs})
    if (const auto song = std::ranges::find(*songs, wanted, [&](const SongPtr& one) { return (*one).*field; });
        song != songs->end())
      return *song;
  return nullptr;
}

// --- a song ----------------------------------------------------------------------------------------------------------

std::string TargetSongFilter::ApplyKeywords(std::string text) const {
  const SongPtr song = GetTargetSong();
  text = ReplaceKeyword(std::move(text), "~singer~", song ? song->singer : "");
  return ReplaceKeyword(std::move(text), "~week~", song ? std::to_string(song->week) : "");
}

std::optional<Ref<Sprite>> TargetSongFilter::Icon() const {
  const SongPtr song = GetTargetSong();
  return song ? song->opCharacterIcon : Ref<Sprite>();
}

SongPtr SongFilter::GetTargetSong() const {
  if (targetSpecificSong) {
    SongPtr song = FindSong(&Song::id, songId);
    if (!song) Log::Error("an achievement refers to the song \"{}\", which doesn't exist", songId);
    return song;
  }
  const Songs& songs = Session().listSong;
  if (songs.empty()) return nullptr;
  if (songIndex >= 0 && songIndex < std::ssize(songs)) return songs[static_cast<size_t>(songIndex)];
  Log::Error("Song filter has index is out of range{}", songIndex);
  return songs.back();
}

bool SongFilter::Passes(const PlayResult& play) const {
  if (targetSpecificSong) return play.SongId == songId;
  const SongPtr song = GetTargetSong();
  return song && play.SongId == song->id;
}

std::string SongFilter::Description(const std::string&) const { return ApplyKeywords("Play ~songName~ song"); }

std::string SongFilter::ApplyKeywords(std::string text) const {
  const SongPtr song = GetTargetSong();
  return TargetSongFilter::ApplyKeywords(ReplaceKeyword(std::move(text), "~songName~", song ? song->songName : ""));
}

bool SongFilter::Validate(const Reader& reader) {
  if (!songId.empty() && !targetSpecificSong) reader.ReportError("songId is only used if targetSpecificSong is true");
  return true;
}

// --- a week ----------------------------------------------------------------------------------------------------------

// Returns `week`, or the story's last week if `week` is higher.
int WeekFilter::Week() const {
  const Songs& songs = Session().orderedSongs;
  return songs.empty() ? week : std::min({week, songs.back()->week, GameConstants::MAX_WEEK_IN_GAME});
}

SongPtr WeekFilter::GetTargetSong() const {
  return useWeekId ? FindSong(&Song::weekId, weekId) : FindSong(&Song::week, Week());
}

bool WeekFilter::Passes(const PlayResult& play) const { return useWeekId ? play.WeekId == weekId : play.Week == Week(); }

std::string WeekFilter::Description(const std::string&) const {
  if (useWeekId) return "Play at " + weekId + " week";
  return "Play at " + CommonExtensions::ToOrdinal(week) + " week";
}

bool WeekFilter::Validate(const Reader& reader) {
  if (!weekId.empty() && !useWeekId) reader.ReportError("weekId is only used if useWeekId is true");
  return true;
}

// --- a whole week of the story ---------------------------------------------------------------------------------------

std::shared_ptr<StoryModeWeekFilter> StoryModeWeekFilter::Cleared(int week) {
  auto filter = std::make_shared<StoryModeWeekFilter>();
  filter->weekFilter = std::make_shared<WeekFilter>();
  filter->weekFilter->week = week;
  filter->missFilter = MissFilter::UnlimitMissFilter();
  return filter;
}

// Returns whether `sung` contains all songs of this week of the story. The tutorial may be missing, because achievements
// ignore its result.
static bool HasWholeWeek(const AchievementStore::Songs& sung, int week) {
  return std::ranges::all_of(Session().GetWeekSong(week), [&](const SongPtr& song) {
    return song->id == Song::TutorialId || std::ranges::find(sung, song->id) != sung.end();
  });
}

// Updates the saved list of songs that the player has sung in this week of the story, and passes when the week is complete.
// All achievements without a limit for misses share one list. An achievement with such a limit has a list of its own, which
// only contains songs that were sung within the limit.
bool StoryModeWeekFilter::Match(const IAchievementCondition& condition, const std::string& achievementId) {
  const PlayResult* play = FindPlayResult(condition);
  if (!play || play->GetGameMode() != PlayResultGameMode::StoryMode || play->IsTryWeek) return false;
  if (!weekFilter->Passes(*play)) return false;
  AchievementStore& store = LocalRepositories::Instance().GetAchievementStore();
  const std::string owner = missFilter->IsUnlimited() ? "" : achievementId;
  if (!missFilter->Passes(*play)) {
    store.RemoveMissedStoryModeSong(play->Week, play->SongId, owner);
    return false;
  }
  const auto sung = store.SaveNoMissedStoryModeSong(play->Week, play->SongId, owner);
  return play->IsClearWeek && HasWholeWeek(sung, play->Week);
}

std::string StoryModeWeekFilter::Description(const std::string& achievementId) const {
  return weekFilter->Description(achievementId) + " and unlock it in the Story Mode";
}

bool StoryModeWeekFilter::Validate(const Reader& reader) {
  if (!weekFilter || !missFilter) reader.ReportError("it needs a weekFilter and a missFilter");
  return weekFilter && missFilter;
}

// --- data ------------------------------------------------------------------------------------------------------------

void SongFilter::Describe(Type<SongFilter>& type) {
  type.Field("targetSpecificSong", &SongFilter::targetSpecificSong)
      .Field("songIndex", &SongFilter::songIndex)
      .Field("songId", &SongFilter::songId);
}
void WeekFilter::Describe(Type<WeekFilter>& type) {
  type.Field("week", &WeekFilter::week).Field("weekId", &WeekFilter::weekId).Field("useWeekId", &WeekFilter::useWeekId);
}
void StoryModeWeekFilter::Describe(Type<StoryModeWeekFilter>& type) {
  type.Field("weekFilter", &StoryModeWeekFilter::weekFilter).Field("missFilter", &StoryModeWeekFilter::missFilter);
}

REGISTER_TYPE(SongFilter);
REGISTER_TYPE(WeekFilter);
REGISTER_TYPE(StoryModeWeekFilter);
