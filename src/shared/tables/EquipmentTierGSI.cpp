#include "shared/tables/EquipmentTierGSI.h"

#include "base/core/Numbers.h"
#include "shared/tables/CohortOverrideGSI.h"

namespace tolvex {

DESCRIBE(EquipmentTierGRSI) {
    d.Member(0, "Tier", &EquipmentTierGRSI::Tier)
        .Member(1, "TrainingTimeSeconds", &EquipmentTierGRSI::TrainingTimeSeconds)
        .Member(2, "MaxSkillPoints", &EquipmentTierGRSI::MaxSkillPoints)
        .Member(3, "SkillBonus", &EquipmentTierGRSI::SkillBonus)
        .Member(4, "UpgradeTimeSeconds", &EquipmentTierGRSI::UpgradeTimeSeconds)
        .Member(5, "UpgradeCost", &EquipmentTierGRSI::UpgradeCost)
        .Member(6, "Cash", &EquipmentTierGRSI::Cash)
        .Member(7, "FocusPoints", &EquipmentTierGRSI::FocusPoints)
        .Member(8, "RerollTokens", &EquipmentTierGRSI::RerollTokens)
        .Member(9, "CommonDisciplinePoints", &EquipmentTierGRSI::CommonDisciplinePoints)
        .Member(10, "EpicDisciplinePoints", &EquipmentTierGRSI::EpicDisciplinePoints)
        .Member(11, "LegendaryDisciplinePoints", &EquipmentTierGRSI::LegendaryDisciplinePoints);
}
GRID(EquipmentTierGSI);

void EquipmentTierGRSI::Override(const CohortOverrideGRSI& change) {
    if (change.Property == "UpgradeTimeSeconds") UpgradeTimeSeconds = change.TruncatedValue();
    if (change.Property == "UpgradeCost") UpgradeCost = change.TruncatedValue();
}

std::int32_t EquipmentTierGRSI::GetUpgradeCost(TimeSpan timeRemaining) const {
    if (timeRemaining.Ticks <= 0 || UpgradeTimeSeconds < 1) return 0;
    const double cost = timeRemaining.TotalSeconds() / UpgradeTimeSeconds * UpgradeCost;
    return Numbers::Saturate<std::int32_t>(std::ceil(static_cast<float>(cost)));
}

}
