#pragma once

#include "base/core/DateTime.h"
#include "shared/data/GridStorageItem.h"
#include "shared/data/ItemIdCount.h"
#include "shared/enums/DisciplineRarity.h"
#include "shared/messages/Disciplines.h"

#include <map>
#include <memory>
#include <optional>
#include <string>

namespace tolvex {

struct DisciplineStatGRSI;

// The colour of a card's rarity, by its name in the palette.
const char* RarityColor(DisciplineRarity rarity);

// One improvement that a card gives.
class DisciplineStat {
public:
    DisciplineStat(const DisciplineStatDTO& record, DisciplineRarity cardRarity, std::int32_t requiredLevel);

    std::int64_t Id = 0;
    std::int32_t DisciplineStatId = 0; // what it improves
    double Value = 0;
    std::int32_t RequiredLevelToUnlock = 0; // level of the card

    // Null when the table has no such row.
    RowPointer<DisciplineStatGRSI> grsi() const;
    double MaxValue() const;
    bool IsMaxedOut() const { return Value >= MaxValue(); }
    // The value after one boost.
    double BoostedValue() const;
    std::string GetStatNameString(bool shortVersion) const;
    std::string GetStatValueString(std::optional<double> overrideValue = {}) const;
    std::string GetStatSummaryString() const;

private:
    DisciplineRarity cardRarity;
};

// A discipline card: one that the player owns, an offer of the store, or a possible replacement for another card.
class UserDiscipline {
public:
    explicit UserDiscipline(const DisciplineDTO& record) { Update(record); }
    void Update(const DisciplineDTO& record);

    std::int64_t Id = 0;
    std::int32_t DisciplineId = 0;
    DisciplineRarity Rarity{};
    std::int32_t Level = 0;
    std::map<std::int32_t, DisciplineStat> DisciplineStats; // by the level that unlocks each
    bool IsStoreCard = false;
    bool Temporary = false;
    bool MassRecycleLocked = false;
    std::optional<std::int64_t> DeleteId;  // the card that it would replace
    std::optional<std::int64_t> FighterID; // the fighter who wears it; see DisciplinesController

    bool IsUserOwned() const { return !Temporary; }
    bool IsRerollingDiscipline() const { return Temporary && !IsStoreCard; }
    bool IsEquipped() const { return FighterID.has_value(); }

    std::int32_t MaxLevel() const;
    bool IsMaxedLevel() const { return Level >= MaxLevel(); }
    // The card's level from which the effect of its discipline works.
    std::int32_t EffectLevel() const;
    std::string GetDisciplineTypeName() const;
    // For the card's own level, or for another one.
    std::string GetDisciplineTypeDescription(std::optional<std::int32_t> level = {}) const;
    std::string RarityName() const;
    const DisciplineStat* FindStat(std::int64_t statId) const;
    // The first stat of a type that the other card doesn't have; null if there is none.
    const DisciplineStat* GetFirstNonMatchingStat(const UserDiscipline& other) const;

    // Empty when it isn't possible.
    ItemIdCounts UpgradeCost() const;
    ItemIdCounts RerollCost() const;
    ItemIdCounts RecycleReward() const;

    // A card that was taken off a fighter is dormant for a while, and no fighter can wear it.
    std::optional<DateTime> DormantUntil;
    std::int32_t DormantSeconds = 0; // the whole dormant time
    bool IsDormant() const;
    double GetRemainingDormantSeconds() const;
};

using DisciplinePointer = std::shared_ptr<UserDiscipline>;

}
