/*
 * Turns the server's discipline records into cards with stats, and answers questions about them by
 * joining their ids, rarity and level with the static tables. A card copies its rarity into each
 * stat, because a stat's range of values depends on it. Table rows are looked up on each call and
 * not kept. A missing row gives a neutral result, such as an empty text or cost, and not an error.
 */
#include "client/player/UserDiscipline.h"

#include "base/core/CustomDate.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "shared/data/Storage.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/tables/DisciplineCostsGSI.h"
#include "shared/tables/DisciplineEffectGSI.h"
#include "shared/tables/DisciplineGSI.h"
#include "shared/tables/DisciplineRarityGSI.h"
#include "shared/tables/DisciplineStatGSI.h"
#include "texts/Common.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

const char* RarityColor(DisciplineRarity rarity) {
    switch (rarity) {
    case DisciplineRarity::Epic:
        return "epic";
    case DisciplineRarity::Legendary:
        return "legendary";
    default:
        return "common";
    }
}

DisciplineStat::DisciplineStat(const DisciplineStatDTO& record, DisciplineRarity cardRarity, std::int32_t requiredLevel)
    : Id(record.Id),
      DisciplineStatId(record.DisciplineStatId),
      Value(record.Value),
      RequiredLevelToUnlock(requiredLevel),
      cardRarity(cardRarity) {}

RowPointer<DisciplineStatGRSI> DisciplineStat::grsi() const {
    return Storage::GetGrid<DisciplineStatGSI>()->Get(DisciplineStatId);
}

// Without a row the maximum is 0, so IsMaxedOut() then holds for any value that isn't negative.
double DisciplineStat::MaxValue() const {
    const auto row = grsi();
    return row ? row->Max(cardRarity) : 0;
}

// One boost adds a fixed share of the range between the rarity's minimum and maximum, whatever the
// current value is. With a range of 10 to 30 and a modifier of 0.1 the step is 2: 15 becomes 17,
// and 29 stops at 30.
double DisciplineStat::BoostedValue() const {
    const auto row = grsi();
    if (!row) return Value;
    const double step =
        (MaxValue() - row->Min(cardRarity)) * ConfigHelper::Get(ConfigTypes::discipline_stat_boost_modifier);
    // The outer max keeps a value that is already above the maximum, so a boost never lowers it:
    // 32 stays 32 with a maximum of 30.
    return std::max(Value, std::min(MaxValue(), Value + step));
}

std::string DisciplineStat::GetStatNameString(bool shortVersion) const {
    const auto row = grsi();
    if (!row) return {};
    return shortVersion ? row->ShortName() : row->LongName();
}

std::string DisciplineStat::GetStatValueString(std::optional<double> overrideValue) const {
    const std::string number = GlobalizationServiceFormatter::TruncatedToString(overrideValue.value_or(Value), 2);
    const auto row = grsi();
    const bool isAbsolute = row && row->EffectType == FightEngineEffectType::Absolute;
    // A stat without a row is shown as a percentage.
    return isAbsolute ? Game_Common::UnitIncrease(number) : Game_Common::PercentIncrease(number);
}

std::string DisciplineStat::GetStatSummaryString() const {
    return Game_Common::twoItems(GetStatNameString(false), GetStatValueString());
}

void UserDiscipline::Update(const DisciplineDTO& record) {
    Id = record.Id;
    DisciplineId = record.DisciplineId;
    Rarity = static_cast<DisciplineRarity>(record.Rarity);
    Level = record.Level;
    IsStoreCard = record.Store;
    Temporary = record.Temporary;
    MassRecycleLocked = record.Locked;
    DeleteId = record.DeleteId;
    DormantUntil.reset();
    if (record.DormantUntil) DormantUntil = CustomDate::ToDateTime(*record.DormantUntil);
    DormantSeconds = record.TotalDormant;
    // A record without stats leaves the present ones in place, though all the fields above have
    // been overwritten by then.
    if (record.Stats.IsMissing()) return;
    DisciplineStats.clear();
    for (const auto& stat : record.Stats) {
        // The level comes from the position in the record: three stats get the levels 1, 2 and 3.
        // The server's order therefore decides which level unlocks which stat, and the map has to
        // be cleared first for the count to start at 1.
        const auto level = static_cast<std::int32_t>(DisciplineStats.size() + 1);
        DisciplineStats.emplace(level, DisciplineStat(*stat, Rarity, level));
    }
}

std::int32_t UserDiscipline::MaxLevel() const {
    const auto row = Storage::GetGrid<DisciplineRarityGSI>()->Get(static_cast<std::uint8_t>(Rarity));
    // Without a row the card's own level is the limit, so the card counts as fully upgraded.
    return row ? static_cast<std::int32_t>(row->MaxLevel) : Level;
}

std::int32_t UserDiscipline::EffectLevel() const {
    return Storage::GetGrid<DisciplineEffectGSI>()->FirstLevelOf(DisciplineId);
}

std::string UserDiscipline::GetDisciplineTypeName() const {
    const auto row = Storage::GetGrid<DisciplineGSI>()->Get(DisciplineId);
    return row ? row->Name() : "";
}

std::string UserDiscipline::GetDisciplineTypeDescription(std::optional<std::int32_t> level) const {
    const auto row = Storage::GetGrid<DisciplineGSI>()->Get(DisciplineId);
    return row ? row->Description(level.value_or(Level)) : "";
}

std::string UserDiscipline::RarityName() const {
    const auto row = Storage::GetGrid<DisciplineRarityGSI>()->Get(static_cast<std::uint8_t>(Rarity));
    return row ? row->Name() : "";
}

// The pointer leads into DisciplineStats, so it is invalid after an Update() that brings stats.
const DisciplineStat* UserDiscipline::FindStat(std::int64_t statId) const {
    const auto found =
        std::ranges::find_if(DisciplineStats, [&](const auto& stat) { return stat.second.Id == statId; });
    return found == DisciplineStats.end() ? nullptr : &found->second;
}

// Compares the types of the stats, not their ids or values, and goes from the lowest level up. If
// this card has the types 4, 7 and 9 and the other has 4 and 9, the result is the stat of type 7.
// Types that only the other card has go unnoticed.
const DisciplineStat* UserDiscipline::GetFirstNonMatchingStat(const UserDiscipline& other) const {
    for (const auto& [level, stat] : DisciplineStats)
        if (std::ranges::none_of(other.DisciplineStats, [&](const auto& entry) {
                return entry.second.DisciplineStatId == stat.DisciplineStatId;
            }))
            return &stat;
    return nullptr;
}

ItemIdCounts UserDiscipline::UpgradeCost() const {
    const auto row = Storage::GetGrid<DisciplineCostsGSI>()->Of(Rarity, Level);
    return row ? row->UpgradeCost : ItemIdCounts();
}

ItemIdCounts UserDiscipline::RerollCost() const {
    const auto row = Storage::GetGrid<DisciplineCostsGSI>()->Of(Rarity, Level);
    return row ? row->RerollCost : ItemIdCounts();
}

ItemIdCounts UserDiscipline::RecycleReward() const {
    const auto row = Storage::GetGrid<DisciplineCostsGSI>()->Of(Rarity, Level);
    return row ? row->RecycleRewards : ItemIdCounts();
}

bool UserDiscipline::IsDormant() const {
    // A card without a date isn't dormant, and dormancy is over at the very moment of the date.
    return DormantUntil && *DormantUntil > CustomDate::ServerNow();
}

double UserDiscipline::GetRemainingDormantSeconds() const {
    return IsDormant() ? (*DormantUntil - CustomDate::ServerNow()).TotalSeconds() : 0;
}

}
