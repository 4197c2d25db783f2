/*
 * Numbers the fields of the training record and of the messages that start, finish, complete and
 * cancel a training. The start and cancel responses add no fields, while finishing returns the
 * fighter and may include deals.
 */
#include "shared/messages/Training.h"

#include "shared/messages/FighterRecords.h"

namespace tolvex {

DESCRIBE(TrainingDTO) {
    MEMBER(1, Created);
    MEMBER(2, FighterId);
    MEMBER(3, GymItemId);
    MEMBER(4, StorageTrainerId);
    MEMBER(5, StorageTrainingId);
    MEMBER(6, FinishesAt);
    MEMBER(7, TrainingFlag);
    MEMBER(8, Multiplier, Optional);
    MEMBER(9, SKillId, Optional);
    MEMBER(10, InitialSkillPoints, Optional);
    MEMBER(11, InitialSumSkillPoints, Optional);
}

DESCRIBE(StartTrainingRequest, BaseRequest) {
    MEMBER(1, FighterId);
    MEMBER(2, GymItemId, Optional);
    MEMBER(3, TrainingFlag);
    MEMBER(4, StorageTrainerId, Optional);
    MEMBER(5, SkillId);
    MEMBER(6, Multiplier, Optional);
}

DESCRIBE(StartTrainingResponse, BaseResponse) {}

DESCRIBE(FinishTrainingRequest, BaseRequest) {
    MEMBER(1, FighterId);
}

DESCRIBE(FinishTrainingResponse, BaseResponse) {
    MEMBER(1, Fighter);
    MEMBER(2, TempDeals, Optional);
}

DESCRIBE(CompleteTrainingRequest, BaseRequest) {
    MEMBER(1, FighterId);
    MEMBER(2, UseTrainingAd, Optional);
}

// Starts at 2, which gives TempDeals the same number as in FinishTrainingResponse; renumbering it
// to 1 would change the message layout.
DESCRIBE(CompleteTrainingResponse, BaseResponse) {
    MEMBER(2, TempDeals, Optional);
}

DESCRIBE(CancelTrainingRequest, BaseRequest) {
    MEMBER(1, FighterId);
}

DESCRIBE(CancelTrainingResponse, BaseResponse) {}

}
