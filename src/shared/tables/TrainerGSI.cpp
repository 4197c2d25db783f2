#include "shared/tables/TrainerGSI.h"

#include "shared/tables/CohortOverrideGSI.h"
#include "shared/tables/NationalityGSI.h"

namespace tolvex {

DESCRIBE(TrainerGRSI) {
    d.Member(0, "LocKey", &TrainerGRSI::LocKey)
        .Member(1, "NationalityId", &TrainerGRSI::NationalityId)
        .Member(2, "IsCoach", &TrainerGRSI::IsCoach)
        .Member(3, "TrainingTypeIds", &TrainerGRSI::TrainingTypeIds)
        .Member(4, "TrainingSkillIdPoint", &TrainerGRSI::TrainingSkillIdPoint)
        .Member(5, "Price", &TrainerGRSI::Price)
        .Member(6, "TrainingFee", &TrainerGRSI::TrainingFee)
        .Member(7, "Popularity", &TrainerGRSI::Popularity)
        .Member(8, "TrainingPoints", &TrainerGRSI::TrainingPoints)
        .Member(9, "Tier", &TrainerGRSI::Tier)
        .Member(10, "Age", &TrainerGRSI::Age)
        .Member(11, "Enabled", &TrainerGRSI::Enabled)
        .Member(12, "BackgroundId", &TrainerGRSI::BackgroundId);
}
GRID(TrainerGSI);

void TrainerGRSI::Override(const CohortOverrideGRSI& change) {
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
    const float discount = ManagerPerksHelper::GetPerkLevelModifier(perkLevels, ManagerPerks::perk_renowned_influencer);
    return ItemIdCountArrayExt::MultiplyBy(trainer.Price, 1 - discount, CurrencyType::Cash);
}

ItemIdCounts TrainerGRSIExt::GetRefund(const TrainerGRSI& trainer) {
    constexpr float share = 0.1F;
    return ItemIdCountArrayExt::MultiplyBy(trainer.Price, share);
}

}
