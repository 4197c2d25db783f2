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

// One thing that a card makes better.
class DisciplineStat {
public:
    DisciplineStat(const DisciplineStatDTO& record, DisciplineRarity cardRarity, std::int32_t requiredLevel);

    std::int64_t Id = 0;
    std::int32_t DisciplineStatId = 0; // what it makes better
    double Value = 0;
    std::int32_t RequiredLevelToUnlock = 0; // of the card

    // Null when the table has no such row.
    RowPointer<DisciplineStatGRSI> grsi() const;
    double MaxValue() const;
    bool IsMaxedOut() const { return Value >= MaxValue(); }
    // What one boost makes of it.
    double BoostedValue() const;
    std::string GetStatNameString(bool shortVersion) const;
    std::string GetStatValueString(std::optional<double> overrideValue = {}) const;
    std::string GetStatSummaryString(bool shortVersion) const;

private:
    DisciplineRarity cardRarity;
};

// A discipline card: the player's own, one that the store offers him, or one that he may have in place of another.
class UserDiscipline {
public:
    explicit UserDiscipline(const DisciplineDTO& record) { Update(record); }
    void Update(const DisciplineDTO& record);

    std::int64_t Id = 0;
    std::int32_t DisciplineId = 0;
    DisciplineRarity Rarity{};
    std::int32_t Level = 0;
    std::map<std::int32_t, DisciplineStat> DisciplineStats; // by the level that opens each
    bool IsStoreCard = false;
    bool Temporary = false;
    bool MassRecycleLocked = false;
    std::optional<std::int64_t> DeleteId;  // the card that it would replace
    std::optional<std::int64_t> FighterID; // who wears it; see DisciplinesController

    bool IsUserOwned() const { return !Temporary; }
    bool IsRerollingDiscipline() const { return Temporary && !IsStoreCard; }
    bool IsEquipped() const { return FighterID.has_value(); }

    std::int32_t MaxLevel() const;
    bool IsMaxedLevel() const { return Level >= MaxLevel(); }
    // From which level on it does what its discipline says.
    std::int32_t EffectLevel() const;
    std::string GetDisciplineTypeName() const;
    // Of its own level, or of another.
    std::string GetDisciplineTypeDescription(std::optional<std::int32_t> level = {}) const;
    std::string RarityName() const;
    const DisciplineStat* FindStat(std::int64_t statId) const;
    // What is new about it; null when all its stats are of types that the other has.
    const DisciplineStat* GetFirstNonMatchingStat(const UserDiscipline& other) const;

    // Nothing where it cannot be done.
    ItemIdCounts UpgradeCost() const;
    ItemIdCounts RerollCost() const;
    ItemIdCounts RecycleReward() const;

    // After it was taken off a fighter it sleeps for a while, and nobody can wear it.
    std::optional<DateTime> DormantUntil;
    std::int32_t DormantSeconds = 0; // all of that while
    bool IsDormant() const;
    double GetRemainingDormantSeconds() const;
};

using DisciplinePointer = std::shared_ptr<UserDiscipline>;

}
