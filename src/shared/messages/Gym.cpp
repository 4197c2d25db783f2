#include "shared/messages/Gym.h"

#include "shared/messages/FighterRecords.h"
#include "shared/messages/Training.h"

namespace tolvex {

DESCRIBE(GymItemDTO) {
    d.Member(1, "Changed", &GymItemDTO::Changed)
        .Member(2, "Generated", &GymItemDTO::Generated)
        .Member(3, "Frozen", &GymItemDTO::Frozen)
        .Member(4, "Current", &GymItemDTO::Current, Optional)
        .Member(5, "Id", &GymItemDTO::Id)
        .Member(6, "PositionX", &GymItemDTO::PositionX, Optional)
        .Member(7, "PositionY", &GymItemDTO::PositionY, Optional)
        .Member(8, "Rotation", &GymItemDTO::Rotation, Optional)
        .Member(9, "StorageItemId", &GymItemDTO::StorageItemId)
        .Member(10, "HasEntranceConnection", &GymItemDTO::HasEntranceConnection)
        .Member(11, "ReadyDate", &GymItemDTO::ReadyDate, Optional)
        .Member(12, "UnCollectedPrestige", &GymItemDTO::UnCollectedPrestige, Optional);
}

DESCRIBE(PutGymItemDTO) {
    d.Member(1, "GymItemId", &PutGymItemDTO::GymItemId)
        .Member(2, "PositionX", &PutGymItemDTO::PositionX)
        .Member(3, "PositionY", &PutGymItemDTO::PositionY)
        .Member(4, "Rotation", &PutGymItemDTO::Rotation)
        .Member(5, "HasEntranceConnection", &PutGymItemDTO::HasEntranceConnection);
}

DESCRIBE(GymTrainerDTO) {
    d.Member(1, "Created", &GymTrainerDTO::Created)
        .Member(2, "StorageTrainerId", &GymTrainerDTO::StorageTrainerId, Optional);
}

DESCRIBE(GetGymsRequest) {
    d.Base<BaseRequest>();
}

DESCRIBE(GetGymsResponse) {
    d.Base<BaseResponse>().Member(1, "GymTypes", &GetGymsResponse::GymTypes);
}

DESCRIBE(GetUserGymInfoRequest) {
    d.Base<BaseRequest>();
}

DESCRIBE(GetUserGymInfoResponse) {
    d.Base<BaseResponse>().Member(1, "StorageGymTypeId", &GetUserGymInfoResponse::StorageGymTypeId, Optional);
}

DESCRIBE(GymInfoRequest) {
    d.Base<BaseRequest>().Member(1, "UserId", &GymInfoRequest::UserId);
}

DESCRIBE(GymInfoResponse) {
    d.Base<BaseResponse>()
        .Member(1, "StorageGymTypeId", &GymInfoResponse::StorageGymTypeId, Optional)
        .Member(2, "Fighters", &GymInfoResponse::Fighters)
        .Member(3, "GymItems", &GymInfoResponse::GymItems)
        .Member(4, "GymTrainers", &GymInfoResponse::GymTrainers)
        .Member(5, "Trainings", &GymInfoResponse::Trainings)
        .Member(6, "RestingFighters", &GymInfoResponse::RestingFighters)
        .Member(7, "TotalBeltsByTournamentTier", &GymInfoResponse::TotalBeltsByTournamentTier);
}

DESCRIBE(BuyGymRequest) {
    d.Base<BaseRequest>().Member(1, "StorageGymTypeId", &BuyGymRequest::StorageGymTypeId);
}

DESCRIBE(BuyGymResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(ChangeGymRequest) {
    d.Base<BaseRequest>().Member(1, "StorageGymTypeId", &ChangeGymRequest::StorageGymTypeId);
}

DESCRIBE(ChangeGymResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(GetGymItemsRequest) {
    d.Base<BaseRequest>();
}

DESCRIBE(GetGymItemsResponse) {
    d.Base<BaseResponse>().Member(1, "GymItems", &GetGymItemsResponse::GymItems);
}

DESCRIBE(BuyGymItemRequest) {
    d.Base<BaseRequest>().Member(1, "StorageGymItemId", &BuyGymItemRequest::StorageGymItemId);
}

DESCRIBE(BuyGymItemResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(PutGymItemRequest) {
    d.Base<BaseRequest>().Member(1, "Items", &PutGymItemRequest::Items, Optional);
}

DESCRIBE(PutGymItemResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(UnPutGymItemRequest) {
    d.Base<BaseRequest>()
        .Member(1, "GymItemIds", &UnPutGymItemRequest::GymItemIds)
        .Member(2, "CancelOngoingTrainings", &UnPutGymItemRequest::CancelOngoingTrainings, Optional);
}

DESCRIBE(UnPutGymItemResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(SellGymItemRequest) {
    d.Base<BaseRequest>().Member(1, "GymItemId", &SellGymItemRequest::GymItemId);
}

DESCRIBE(SellGymItemResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(UpgradeGymItemRequest) {
    d.Base<BaseRequest>().Member(1, "GymItemId", &UpgradeGymItemRequest::GymItemId);
}

DESCRIBE(UpgradeGymItemResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(FinishUpgradeGymItemRequest) {
    d.Base<BaseRequest>().Member(1, "GymItemId", &FinishUpgradeGymItemRequest::GymItemId);
}

DESCRIBE(FinishUpgradeGymItemResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(GymItemGenerateRequest) {
    d.Base<BaseRequest>()
        .Member(1, "GymItemId", &GymItemGenerateRequest::GymItemId)
        .Member(2, "GymItemsCollected", &GymItemGenerateRequest::GymItemsCollected, Optional);
}

DESCRIBE(GymItemGenerateResponse) {
    d.Base<BaseResponse>()
        .Member(1, "GymItemsCollected", &GymItemGenerateResponse::GymItemsCollected, Optional)
        .Member(2, "GymItemsFailedCollection", &GymItemGenerateResponse::GymItemsFailedCollection, Optional);
}

DESCRIBE(HireGymTrainerRequest) {
    d.Base<BaseRequest>().Member(1, "StorageTrainerId", &HireGymTrainerRequest::StorageTrainerId);
}

DESCRIBE(HireGymTrainerResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(RemoveGymTrainerRequest) {
    d.Base<BaseRequest>().Member(1, "StorageTrainerId", &RemoveGymTrainerRequest::StorageTrainerId);
}

DESCRIBE(RemoveGymTrainerResponse) {
    d.Base<BaseResponse>();
}

}
