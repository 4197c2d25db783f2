#pragma once

#include "shared/data/GridKinds.h"
#include "shared/tables/IDayQuest.h"

namespace tolvex {

struct QuestGRSI : IDayQuest {
    DESCRIBED(QuestGRSI)

    QuestAction Action{};
    bool ForceNavigate = false; // part of the tutorial

    void Override(const CohortOverrideGRSI& change);

    QuestAction GetActionCode() const override { return Action; }
    // The rewards of daily quests also depend on the player's highest gym tier.
    ItemIdCounts GetScaledRewards(int maxGymTier, const Cohorts& cohorts) const override;
};

class QuestGSI : public DynamicGSI<StorageKeyType::Quests, std::int16_t, QuestGRSI> {};

namespace QuestGSIExt {

std::vector<RowPointer<QuestGRSI>> WithAction(const QuestGSI& quests, QuestAction action);
// The last tutorial quest. Throws when the quests don't form a single chain, or one of more than 200.
RowPointer<QuestGRSI> GetFinalOnboardingQuest(const QuestGSI& quests);

}

}
