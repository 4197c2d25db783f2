#pragma once

#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"
#include "shared/enums/QuestAction.h"
#include "shared/enums/QuestType.h"

namespace tolvex {

struct QuestGRSI : GridRowStorageItem {
    DESCRIBED(QuestGRSI)

    std::string LocKey;
    QuestAction Action{};
    std::int32_t ActionCount = 0;               // how often
    std::vector<std::int16_t> NavigationValues; // for the screen that it leads to
    std::vector<std::int16_t> QuestIds;         // those before it
    ItemIdCounts Reward;
    QuestType Type{};
    std::string Category;
    bool ForceNavigate = false; // belongs to the first steps of a new player
    std::string Series;
    std::int32_t Tier = 0;
    std::vector<std::int32_t> Unlocks;
    std::vector<std::int32_t> RewardCustomizationItems;
    std::int32_t ActionValue = 0; // the X in the action's name
    std::vector<std::int32_t> DialoguesIds;
    std::int32_t AssetId = 0;
    bool StartFromZero = false;     // counts from when the quest begins
    std::vector<std::int32_t> OTPs; // offers of the manager's story
    bool Enabled = false;

    std::string Name() const { return Localise(LocKey, "Name"); }
    std::string Description() const { return Localise(LocKey, "Description"); }
};

class QuestGSI : public DynamicGSI<StorageKeyType::Quests, std::int16_t, QuestGRSI> {};

}
