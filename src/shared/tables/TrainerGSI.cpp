#include "shared/tables/TrainerGSI.h"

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

}
