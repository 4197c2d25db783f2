#pragma once

#include "shared/data/GridStorageItem.h"
#include "shared/data/ItemIdCount.h"
#include "shared/enums/QuestAction.h"
#include "shared/enums/QuestType.h"

namespace tolvex {

// The common columns of all quest tables. Columns that a table doesn't have keep the defaults from here.
struct IDayQuest : GridRowStorageItem {
    std::string LocKey;
    std::int32_t ActionCount = 0;               // how often the action is required
    std::vector<std::int16_t> NavigationValues; // item, skill or quest ids, depending on the quest
    std::vector<std::int16_t> QuestIds;         // the previous quests, or the quests of a chapter
    ItemIdCounts Reward;
    QuestType Type{};
    std::string Category; // for daily quests and the newcomer event
    std::string Series;   // for quests of the newcomer event
    std::int32_t Tier = 0;
    std::vector<std::int32_t> Unlocks;
    std::vector<std::int32_t> RewardCustomizationItems;
    std::int32_t ActionValue = 0; // the X in the action's name
    std::vector<std::int32_t> DialoguesIds;
    std::int32_t AssetId = 0;
    bool StartFromZero = false;     // counts only progress since the start of the quest
    std::vector<std::int32_t> OTPs; // offers of the manager's story; the first one belongs to the chapter
    bool Enabled = true;

    virtual ~IDayQuest() = default;

    std::string Name() const { return Localise(LocKey, "Name"); }
    std::string Description() const { return Localise(LocKey, "Description"); }

    // The action's number, even if it belongs to another enumeration.
    virtual QuestAction GetActionCode() const = 0;
    virtual ItemIdCounts GetScaledRewards(int maxGymTier, const Cohorts& cohorts) const;
};

using IQuest = IDayQuest;

}
