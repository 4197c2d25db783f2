/*
 * Describes the gym messages and the records they carry, with a fixed number for each member.
 * Optional marks members that may be left out, and it is set separately from the C++ type: some of
 * these fields are std::optional or Nullable, while others are plain values that keep their
 * default when nothing arrives.
 */
#include "shared/messages/Gym.h"

#include "shared/messages/FighterRecords.h"
#include "shared/messages/Training.h"

namespace tolvex {

DESCRIBE(GymItemDTO) {
    MEMBER(1, Changed);
    MEMBER(2, Generated);
    MEMBER(3, Frozen);
    // Current and UnCollectedPrestige are plain integers, so a missing value looks like 0. The
    // position, Rotation and ReadyDate are std::optional and stay recognisable as missing.
    MEMBER(4, Current, Optional);
    MEMBER(5, Id);
    MEMBER(6, PositionX, Optional);
    MEMBER(7, PositionY, Optional);
    MEMBER(8, Rotation, Optional);
    MEMBER(9, StorageItemId);
    MEMBER(10, HasEntranceConnection);
    MEMBER(11, ReadyDate, Optional);
    MEMBER(12, UnCollectedPrestige, Optional);
}

DESCRIBE(PutGymItemDTO) {
    MEMBER(1, GymItemId);
    MEMBER(2, PositionX);
    MEMBER(3, PositionY);
    MEMBER(4, Rotation);
    MEMBER(5, HasEntranceConnection);
}

DESCRIBE(GymTrainerDTO) {
    MEMBER(1, Created);
    MEMBER(2, StorageTrainerId, Optional);
}

DESCRIBE(GetGymsRequest, BaseRequest) {}

DESCRIBE(GetGymsResponse, BaseResponse) {
    MEMBER(1, GymTypes);
}

DESCRIBE(GetUserGymInfoRequest, BaseRequest) {}

DESCRIBE(GetUserGymInfoResponse, BaseResponse) {
    MEMBER(1, StorageGymTypeId, Optional);
}

DESCRIBE(GymInfoRequest, BaseRequest) {
    MEMBER(1, UserId);
}

DESCRIBE(GymInfoResponse, BaseResponse) {
    // This member may be left out, but its field is a plain uint8_t. A result of 0 can thus mean
    // that no gym type was sent, whereas GetUserGymInfoResponse keeps that case apart with an
    // empty optional.
    MEMBER(1, StorageGymTypeId, Optional);
    MEMBER(2, Fighters);
    MEMBER(3, GymItems);
    MEMBER(4, GymTrainers);
    MEMBER(5, Trainings);
    MEMBER(6, RestingFighters);
    MEMBER(7, TotalBeltsByTournamentTier);
}

DESCRIBE(BuyGymRequest, BaseRequest) {
    MEMBER(1, StorageGymTypeId);
}

DESCRIBE(BuyGymResponse, BaseResponse) {}

DESCRIBE(ChangeGymRequest, BaseRequest) {
    MEMBER(1, StorageGymTypeId);
}

DESCRIBE(ChangeGymResponse, BaseResponse) {}

DESCRIBE(GetGymItemsRequest, BaseRequest) {}

DESCRIBE(GetGymItemsResponse, BaseResponse) {
    MEMBER(1, GymItems);
}

DESCRIBE(BuyGymItemRequest, BaseRequest) {
    MEMBER(1, StorageGymItemId);
}

DESCRIBE(BuyGymItemResponse, BaseResponse) {}

DESCRIBE(PutGymItemRequest, BaseRequest) {
    MEMBER(1, Items, Optional);
}

DESCRIBE(PutGymItemResponse, BaseResponse) {}

DESCRIBE(UnPutGymItemRequest, BaseRequest) {
    MEMBER(1, GymItemIds);
    MEMBER(2, CancelOngoingTrainings, Optional);
}

DESCRIBE(UnPutGymItemResponse, BaseResponse) {}

DESCRIBE(SellGymItemRequest, BaseRequest) {
    MEMBER(1, GymItemId);
}

DESCRIBE(SellGymItemResponse, BaseResponse) {}

DESCRIBE(UpgradeGymItemRequest, BaseRequest) {
    MEMBER(1, GymItemId);
}

DESCRIBE(UpgradeGymItemResponse, BaseResponse) {}

DESCRIBE(FinishUpgradeGymItemRequest, BaseRequest) {
    MEMBER(1, GymItemId);
}

DESCRIBE(FinishUpgradeGymItemResponse, BaseResponse) {}

DESCRIBE(GymItemGenerateRequest, BaseRequest) {
    // GymItemId is not Optional, so it is part of the message even when GymItemsCollected carries
    // the ids; it then holds its default of -1.
    MEMBER(1, GymItemId);
    MEMBER(2, GymItemsCollected, Optional);
}

DESCRIBE(GymItemGenerateResponse, BaseResponse) {
    // Either list may be left out, so a caller should check both before reading them: one for the
    // items collected, one for those that failed.
    MEMBER(1, GymItemsCollected, Optional);
    MEMBER(2, GymItemsFailedCollection, Optional);
}

DESCRIBE(HireGymTrainerRequest, BaseRequest) {
    MEMBER(1, StorageTrainerId);
}

DESCRIBE(HireGymTrainerResponse, BaseResponse) {}

DESCRIBE(RemoveGymTrainerRequest, BaseRequest) {
    MEMBER(1, StorageTrainerId);
}

DESCRIBE(RemoveGymTrainerResponse, BaseResponse) {}

}
