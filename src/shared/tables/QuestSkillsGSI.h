#pragma once

#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"
#include "shared/enums/QuestActionWithSkills.h"
#include "shared/enums/QuestType.h"

namespace tolvex {

struct QuestSkillsGRSI : GridRowStorageItem {
    DESCRIBED(QuestSkillsGRSI)

    std::string LocKey;
    std::string Category;
    QuestActionWithSkills Action{};
    std::int32_t ActionCount = 0;
    ItemIdCounts Reward;
    std::int16_t SkillId = 0;
    std::vector<std::int16_t> QuestIds;
    QuestType Type{};
    std::vector<std::int16_t> NavigationValues;
    std::string Series;

    std::string Name() const { return Localise(LocKey, "Name"); }
    std::string Description() const { return Localise(LocKey, "Description"); }
};

class QuestSkillsGSI : public DynamicGSI<StorageKeyType::QuestSkills, std::int16_t, QuestSkillsGRSI> {};

}
