#pragma once

#include "engine/base/Enum.h"

// Features that remote values can switch on and off. The table below contains their names and remote keys.
enum class FeatureToggle {
  DEFAULT,
  NOTE_UP_MODE,
  TWO_BOPPEL_MODE,
  CHALLENGE_MODE,
  SKIPBALL_MODE,
  SHOOTING_GAME_MODE,
  CHARACTER_TEST_MODE,
  LUCKY_STAR_BOOST_ITEM
};

template <>
inline constexpr EnumName<FeatureToggle> ENUM_NAMES<FeatureToggle>[] = {
    {FeatureToggle::DEFAULT, "DEFAULT", "ODEFAULT"},
    {FeatureToggle::NOTE_UP_MODE, "NOTE_UP_MODE", "ONOTEUP"},
    {FeatureToggle::TWO_BOPPEL_MODE, "TWO_BOPPEL_MODE", "OTWOBP"},
    {FeatureToggle::CHALLENGE_MODE, "CHALLENGE_MODE", "OCHALLEGE"},
    {FeatureToggle::SKIPBALL_MODE, "SKIPBALL_MODE", "OSKIPBALL"},
    {FeatureToggle::SHOOTING_GAME_MODE, "SHOOTING_GAME_MODE", "OSHOOTINGG"},
    {FeatureToggle::CHARACTER_TEST_MODE, "CHARACTER_TEST_MODE", "OCHARTEST"},
    {FeatureToggle::LUCKY_STAR_BOOST_ITEM, "LUCKY_STAR_BOOST_ITEM", "OLSBT"}};
