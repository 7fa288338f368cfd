#pragma once

#include <algorithm>

#include "core/ChoiceKeys.h"
#include "state/stores/PreferenceStore.h"

// Reads which characters, stage and notes the player has chosen, and saves the latest unlocked week.
class CharacterChoiceStore : public PreferenceStore {
 public:
  static constexpr const char* DEFAULT_MAP = "default-map";
  static constexpr const char* DEFAULT_BF = "default-bf";
  static constexpr const char* DEFAULT_OP = "default-op";
  static constexpr const char* DEFAULT_GF = "default-gf";
  static constexpr const char* DEFAULT_NOTE = "default-note";

  static bool IsChosen(const std::string& id, const char* usual) { return !id.empty() && id != usual; }

  std::string MapInUseCharacter() const { return Get<std::string>(ChoiceKeys::InUse("MAP-"), DEFAULT_MAP); }
  std::string NoteInUseCharacter() const { return Get<std::string>(ChoiceKeys::InUse("NOTE-"), DEFAULT_NOTE); }
  std::string InUseCharacter() const { return Get<std::string>(ChoiceKeys::InUse(""), DEFAULT_BF); }
  std::string OpInUseCharacter() const { return Get<std::string>(ChoiceKeys::InUse("OP-"), DEFAULT_OP); }
  std::string GfInUseCharacter() const { return Get<std::string>(ChoiceKeys::InUse("GF-"), DEFAULT_GF); }
  void ClearMapInUseCharacter() { Delete(ChoiceKeys::InUse("MAP-")); }
  void ClearOpInUseCharacter() { Delete(ChoiceKeys::InUse("OP-")); }

  int CurrentWeekUnlock() const { return std::max(Get(CurrentWeekUnlockKey(), 0), 0); }
  void SetCurrentWeekUnlock(int week) { Set(CurrentWeekUnlockKey(), week); }
  int NoteUpCurrentWeekUnlock() const { return std::max(Get(NoteUpCurrentWeekUnlockKey(), 0), 0); }
  void SetNoteUpCurrentWeekUnlock(int week) { Set(NoteUpCurrentWeekUnlockKey(), week); }

 private:
  static std::string CurrentWeekUnlockKey();
  static std::string NoteUpCurrentWeekUnlockKey();
};
