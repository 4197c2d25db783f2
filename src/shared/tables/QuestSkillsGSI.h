/*
 * Defines quests about a skill, in a table with 16-bit keys.
 */
#pragma once

#include "shared/data/GridKinds.h"
#include "shared/enums/QuestActionWithSkills.h"
#include "shared/tables/IDayQuest.h"

namespace tolvex {

struct QuestSkillsGRSI : IDayQuest {
    DESCRIBED(QuestSkillsGRSI)

    QuestActionWithSkills Action{};
    std::int16_t SkillId = 0; // to train or acquire

    // The cast keeps the number, so an action needs the same number in both enums.
    QuestAction GetActionCode() const override { return static_cast<QuestAction>(Action); }
};

class QuestSkillsGSI : public DynamicGSI<StorageKeyType::QuestSkills, std::int16_t, QuestSkillsGRSI> {};

}
