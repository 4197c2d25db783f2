#include "shared/messages/Training.h"

#include "shared/messages/FighterRecords.h"

namespace tolvex {

DESCRIBE(TrainingDTO) {
    d.Member(1, "Created", &TrainingDTO::Created)
        .Member(2, "FighterId", &TrainingDTO::FighterId)
        .Member(3, "GymItemId", &TrainingDTO::GymItemId)
        .Member(4, "StorageTrainerId", &TrainingDTO::StorageTrainerId)
        .Member(5, "StorageTrainingId", &TrainingDTO::StorageTrainingId)
        .Member(6, "FinishesAt", &TrainingDTO::FinishesAt)
        .Member(7, "TrainingFlag", &TrainingDTO::TrainingFlag)
        .Member(8, "Multiplier", &TrainingDTO::Multiplier, Optional)
        .Member(9, "SKillId", &TrainingDTO::SKillId, Optional)
        .Member(10, "InitialSkillPoints", &TrainingDTO::InitialSkillPoints, Optional)
        .Member(11, "InitialSumSkillPoints", &TrainingDTO::InitialSumSkillPoints, Optional);
}

DESCRIBE(StartTrainingRequest) {
    d.Base<BaseRequest>()
        .Member(1, "FighterId", &StartTrainingRequest::FighterId)
        .Member(2, "GymItemId", &StartTrainingRequest::GymItemId, Optional)
        .Member(3, "TrainingFlag", &StartTrainingRequest::TrainingFlag)
        .Member(4, "StorageTrainerId", &StartTrainingRequest::StorageTrainerId, Optional)
        .Member(5, "SkillId", &StartTrainingRequest::SkillId)
        .Member(6, "Multiplier", &StartTrainingRequest::Multiplier, Optional);
}

DESCRIBE(StartTrainingResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(FinishTrainingRequest) {
    d.Base<BaseRequest>().Member(1, "FighterId", &FinishTrainingRequest::FighterId);
}

DESCRIBE(FinishTrainingResponse) {
    d.Base<BaseResponse>()
        .Member(1, "Fighter", &FinishTrainingResponse::Fighter)
        .Member(2, "TempDeals", &FinishTrainingResponse::TempDeals, Optional);
}

DESCRIBE(CompleteTrainingRequest) {
    d.Base<BaseRequest>()
        .Member(1, "FighterId", &CompleteTrainingRequest::FighterId)
        .Member(2, "UseTrainingAd", &CompleteTrainingRequest::UseTrainingAd, Optional);
}

DESCRIBE(CompleteTrainingResponse) {
    d.Base<BaseResponse>().Member(2, "TempDeals", &CompleteTrainingResponse::TempDeals, Optional);
}

DESCRIBE(CancelTrainingRequest) {
    d.Base<BaseRequest>().Member(1, "FighterId", &CancelTrainingRequest::FighterId);
}

DESCRIBE(CancelTrainingResponse) {
    d.Base<BaseResponse>();
}

}
