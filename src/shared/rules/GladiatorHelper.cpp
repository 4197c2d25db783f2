/*
 * Provides the upgrade values, skill limits and schedule of the gladiator mode. Times are passed
 * in and out as integer seconds and converted to DateTime only to query the event table. The
 * season start and the store cycle both rest on the event row found by Seasons, and yield 0 when
 * there is none. GetSeasonStart also decides which serum rewards are outdated.
 */
#include "shared/rules/GladiatorHelper.h"

#include "base/core/CustomDate.h"
#include "base/core/Seconds.h"
#include "shared/data/Storage.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/rules/FighterSkillHelper.h"
#include "shared/tables/GameEventGSI.h"
#include "shared/tables/GladiatorUpgradeGSI.h"
#include "shared/tables/SkillGSI.h"

#include <algorithm>

namespace tolvex {

namespace {

RowPointer<GladiatorUpgradeGRSI> Find(GladiatorUpgradeType type, std::int32_t id) {
    // Type and id are matched together; callers turn a missing row into no cost or 0 points.
    return Storage::GetGrid<GladiatorUpgradeGSI>()->First(
        [=](const GladiatorUpgradeGRSI& row) { return row.UpgradeType == type && row.UpgradeId == id; });
}

RowPointer<GameEventGRSI> Seasons() {
    return Storage::GetGrid<GameEventGSI>()->First(&GameEventGRSI::Type, GameEventType::Gladiator);
}

// A time of the season in seconds; the settings contain minutes.
std::int32_t Offset(ConfigTypes key) {
    return minute * ConfigHelper::GetInt(key);
}

}

ItemIdCounts GladiatorHelper::GetUpgradeCost(GladiatorUpgradeType type, std::int32_t id) {
    const auto row = Find(type, id);
    return row ? ItemIdCounts{{CurrencyType::GladiatorSerum, row->Cost}} : ItemIdCounts();
}

std::int32_t GladiatorHelper::GetUpgradePoints(GladiatorUpgradeType type, std::int32_t id) {
    const auto row = Find(type, id);
    return row ? row->Value : 0;
}

std::int32_t GladiatorHelper::GetSkillCap(std::uint8_t skill) {
    const auto stats = SkillGSIExt::BaseSkills(*Storage::GetGrid<SkillGSI>());
    const std::uint8_t level = FighterSkillHelper::GetMaxLevel();
    // Both limits are taken at the highest fighter level, whatever the level of an actual fighter.
    return std::ranges::count(stats, skill) > 0 ? FighterSkillHelper::GetBaseStatCap(level)
                                                : FighterSkillHelper::GetFightSkillCap(level);
}

std::int32_t GladiatorHelper::GetNextFightsReset(std::int32_t now) {
    constexpr std::int32_t evening = 22 * hour + 10;
    const std::int32_t reset = evening + Offset(ConfigTypes::gladiator_fight_reset_time_offset);
    // The remainder is negative before today's reset, so a day is added and the remainder taken
    // again. With no offset, 21:00:00 is 3610 seconds before 22:00:10; that becomes 82790 seconds
    // since the last reset, and the result is today's 22:00:10. Exactly at a reset, the result is
    // one day later.
    const std::int32_t sinceLast = ((now - reset) % day + day) % day;
    return now + day - sinceLast;
}

std::int32_t GladiatorHelper::GetSeasonStart(std::int32_t now) {
    const auto row = Seasons();
    if (!row) return 0;
    const DateTime date = CustomDate::ToDateTime(now);
    // Between seasons this is the start of the coming one, so WithoutOldSerum then already drops
    // serum from the season that ended.
    return CustomDate::ToCustomDate(row->IsOngoing(date) ? row->GetMostRecentInstance(date)
                                                         : row->GetNextInstance(date));
}

ItemIdCounts GladiatorHelper::WithoutSerum(ItemIdCounts rewards) {
    std::erase_if(rewards, [](const ItemIdCount& item) { return item.CurrencyType() == CurrencyType::GladiatorSerum; });
    return rewards;
}

ItemIdCounts GladiatorHelper::WithoutOldSerum(ItemIdCounts rewards, std::int32_t won, std::int32_t now) {
    // Only serum expires; the other rewards stay regardless of when they were won.
    return won < GetSeasonStart(now) ? WithoutSerum(std::move(rewards)) : rewards;
}

std::int32_t GladiatorHelper::GetStoreCycleEnd(std::int32_t now) {
    const auto row = Seasons();
    const std::int32_t offset = Offset(ConfigTypes::gladiator_store_reset_time_offset);
    // The store changes later than the season by the offset, so the lookup uses a time shifted
    // back by it and the result is shifted forward again. With an offset of 2 hours, one hour
    // after a season starts the lookup still sees the time before it, and the cycle ends one hour
    // from now.
    return row ? CustomDate::ToCustomDate(row->GetNextInstance(CustomDate::ToDateTime(now - offset))) + offset : 0;
}

}
