#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// Rules and tables as they were when the migrations that use them were released. Never change them: an old world must
// always migrate to the same result.
namespace tolvex::server::FormerRules {

inline constexpr std::int64_t Prestige = 1002;
inline constexpr std::int64_t LowestDivision = 10;
inline constexpr std::int64_t ChampionshipEvent = 1;
inline constexpr std::int64_t Year2000 = 63'082'281'600; // in seconds since the year 1
inline constexpr std::array FightSkills{1, 2, 3, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16, 17};
inline constexpr std::array BaseSkills{4, 5, 6};
// The first game plan of a fighter without a style and of each style: the points of all tactics.
inline constexpr std::array FirstPlans{"02321230200122021103200102", "05431040000070000105100100",
                                       "06430070000070000103000100", "00010460300000057100000104",
                                       "00500810300002082101000100", "00424420000204000100400104",
                                       "00025500200302000105000106"};

std::int64_t FighterLevelOf(std::int64_t points);
std::int64_t WeightClassOf(float kilograms);

// The leaderboard of a weight class, and the band in which it keeps an entry with these points.
std::int64_t BoardOfClass(std::int64_t weightClass);
std::int64_t BandOf(std::int64_t points);

// The stored numbers of these names.
std::optional<std::int64_t> QuestStatusOf(std::string_view name);
std::optional<std::int64_t> QuestActionOf(std::string_view name);

// How long players can collect the rewards of an event after its end, in seconds.
std::int64_t TimeToCollect(std::int64_t event);

std::string DigestOf(std::string_view login);
std::int64_t KindOf(std::string_view login);
std::string StartOf(std::string_view login);

}
