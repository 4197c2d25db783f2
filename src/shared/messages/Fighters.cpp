/*
 * Binds the fields of the fighter messages to member numbers, so the structs in the header and the
 * numbers here together define each message. A request names BaseRequest as its base and an answer
 * names BaseResponse, and an empty body adds no field to that base. The only logic besides these
 * descriptions is the factory for a removal request, which narrows the fighter id.
 */
#include "shared/messages/Fighters.h"

#include "shared/messages/FighterRecords.h"

namespace tolvex {

DESCRIBE(FighterWeightclassSwitchStatusDTO) {
    MEMBER(1, Id);
    MEMBER(2, Status, Optional);
}

DESCRIBE(FighterSimpleRequest, BaseRequest) {
    MEMBER(1, FighterIds);
}

DESCRIBE(FighterSimpleResponse, BaseResponse) {
    MEMBER(1, Fighters);
}

DESCRIBE(FighterAdditionalRequest, BaseRequest) {
    MEMBER(1, FighterIds);
}

DESCRIBE(FighterAdditionalResponse, BaseResponse) {
    MEMBER(1, Fighters);
}

DESCRIBE(FighterFullRequest, BaseRequest) {
    MEMBER(1, FighterIds);
}

DESCRIBE(FighterFullResponse, BaseResponse) {
    MEMBER(1, Fighters);
}

DESCRIBE(FighterProfileInfoRequest, BaseRequest) {
    MEMBER(1, FighterId);
}

// The numbers skip 6, 7, 10 and 11, so a number doesn't follow from a field's position. Keep the
// existing ones when fields are added or moved.
DESCRIBE(FighterProfileInfoResponse, BaseResponse) {
    MEMBER(1, UserId);
    MEMBER(2, ManagerName);
    MEMBER(3, GymName);
    MEMBER(4, NationalityId);
    MEMBER(5, SkillPoints);
    MEMBER(8, WeightRanking);
    MEMBER(9, WeightRating);
    MEMBER(12, FighterInfo);
    MEMBER(13, Records);
    MEMBER(14, TeamId, Optional);
    MEMBER(15, TeamTag, Optional);
}

DESCRIBE(FighterRemoveRequest, BaseRequest) {
    MEMBER(1, FighterId);
}

// The cast keeps the low 32 bits: 4294967301, which is 2^32 + 5, becomes 5. It has to be written
// out because braces don't accept an implicit narrowing from 64 to 32 bits.
FighterRemoveRequest FighterRemoveRequest::For(std::int64_t fighterId) {
    return {.FighterId = static_cast<std::int32_t>(fighterId)};
}

DESCRIBE(FighterRemoveResponse, BaseResponse) {}

DESCRIBE(SetFightersToPrivateRequest, BaseRequest) {
    MEMBER(1, IsPrivate);
}

DESCRIBE(SetFightersToPrivateResponse, BaseResponse) {}

DESCRIBE(GetSwitchWeightClassStatusRequest, BaseRequest) {}

DESCRIBE(GetSwitchWeightClassStatusResponse, BaseResponse) {
    MEMBER(1, Fighters);
}

DESCRIBE(SwitchWeightClassRequest, BaseRequest) {
    MEMBER(1, FighterId);
    MEMBER(2, Weightclass);
}

DESCRIBE(SwitchWeightClassResponse, BaseResponse) {}

DESCRIBE(UnlockCustomizationItemsRequest, BaseRequest) {
    MEMBER(1, AssetIds);
}

DESCRIBE(UnlockCustomizationItemsResponse, BaseResponse) {}

DESCRIBE(UpdateFighterCustomizationRequest, BaseRequest) {
    MEMBER(1, FighterId);
    MEMBER(2, SkinType);
    MEMBER(3, Gender);
    MEMBER(4, FirstName);
    MEMBER(5, LastName);
    MEMBER(6, Weight);
    MEMBER(7, AssetIds);
    MEMBER(8, Colors);
    MEMBER(9, NationalityId);
    MEMBER(10, CityId);
}

DESCRIBE(UpdateFighterCustomizationResponse, BaseResponse) {}

DESCRIBE(BuyStaminaRequest, BaseRequest) {
    MEMBER(1, FighterId);
}

DESCRIBE(BuyStaminaResponse, BaseResponse) {
    MEMBER(1, PurchaseCount);
}

}
