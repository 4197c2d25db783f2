#pragma once

#include "shared/data/GridStorageItem.h"
#include "shared/data/ItemIdCount.h"
#include "shared/enums/QuestAction.h"
#include "shared/enums/QuestType.h"

namespace tolvex {

// What every quest tells, whichever table it stands in. What a table has no column for keeps its value from here.
struct IDayQuest : GridRowStorageItem {
    std::string LocKey;
    std::int32_t ActionCount = 0;               // how often to do it
    std::vector<std::int16_t> NavigationValues; // for the screen that it leads to
    std::vector<std::int16_t> QuestIds;         // the quests before it
    ItemIdCounts Reward;
    QuestType Type{};
    std::string Category; // of daily quests
    std::string Series;   // likewise
    std::int32_t Tier = 0;
    std::vector<std::int32_t> Unlocks;
    std::vector<std::int32_t> RewardCustomizationItems;
    std::int32_t ActionValue = 0; // the X in the action's name
    std::vector<std::int32_t> DialoguesIds;
    std::int32_t AssetId = 0;
    bool StartFromZero = false;     // counts from when the quest begins
    std::vector<std::int32_t> OTPs; // offers of the manager's story; the first belongs to the chapter
    bool Enabled = true;

    virtual ~IDayQuest() = default;

    std::string Name() const { return Localise(LocKey, "Name"); }
    std::string Description() const { return Localise(LocKey, "Description"); }

    // The action's number, also where it belongs to another enumeration.
    virtual QuestAction GetActionCode() const = 0;
    virtual ItemIdCounts GetScaledRewards(int maxGymTier, const Cohorts& cohorts) const;
};

using IQuest = IDayQuest;

}
