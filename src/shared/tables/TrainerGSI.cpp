/*
 * Describes the trainers and works out what they cost, refund and can teach. The row itself
 * resolves its nationality and accepts cohort overrides, while the TrainerGRSIExt functions
 * compute from a row without changing it.
 */
#include "shared/tables/TrainerGSI.h"

#include "shared/tables/CohortOverrideGSI.h"
#include "shared/tables/NationalityGSI.h"

namespace tolvex {

DESCRIBE(TrainerGRSI) {
    MEMBER(0, LocKey);
    MEMBER(1, NationalityId);
    MEMBER(2, IsCoach);
    MEMBER(3, TrainingTypeIds);
    MEMBER(4, TrainingSkillIdPoint);
    MEMBER(5, Price);
    MEMBER(6, TrainingFee);
    MEMBER(7, Popularity);
    MEMBER(8, TrainingPoints);
    MEMBER(9, Tier);
    MEMBER(10, Age);
    MEMBER(11, Enabled);
    MEMBER(12, BackgroundId);
}
GRID(TrainerGSI);

void TrainerGRSI::Override(const CohortOverrideGRSI& change) {
    // Enabled is the one property that cohorts can change; others are ignored.
    if (change.Property == "Enabled") Enabled = change.Read<bool>();
}

RowPointer<NationalityGRSI> TrainerGRSI::NationalityGRSI() const {
    return GetGrid<NationalityGSI>()->Get(NationalityId);
}

std::int32_t TrainerGRSIExt::GetTotalSkillPoint(const TrainerGRSI& trainer) {
    std::int32_t total = 0;
    for (const auto& [skill, points] : trainer.TrainingSkillIdPoint)
        total += points;
    return total;
}

ItemIdCounts TrainerGRSIExt::GetPrice(const TrainerGRSI& trainer, const PerkLevels& perkLevels) {
    // The modifier is a fraction: 0.25 leaves a factor of 0.75 for the price.
    const float discount = ManagerPerksHelper::GetPerkLevelModifier(perkLevels, ManagerPerks::perk_renowned_influencer);
    return ItemIdCountArrayExt::MultiplyBy(trainer.Price, 1 - discount, CurrencyType::Cash);
}

ItemIdCounts TrainerGRSIExt::GetRefund(const TrainerGRSI& trainer) {
    // The refund is a tenth of the listed Price, not of the discounted price that GetPrice
    // returns.
    constexpr float share = 0.1F;
    return ItemIdCountArrayExt::MultiplyBy(trainer.Price, share);
}

}
