/*
 * Gives each gladiator record, request and response its description: a number for every member,
 * its name, and whether it may be left out. The numbers are written by hand and don't depend on
 * the order of the struct fields, so a member keeps its number when lines are added or moved.
 * Requests and responses also name their base type, even where they add no members of their own.
 */
#include "shared/messages/Gladiator.h"

#include "shared/messages/Disciplines.h"
#include "shared/messages/FighterRecords.h"

namespace tolvex {

DESCRIBE(GladiatorDTO) {
    MEMBER(1, Fighter);
    MEMBER(2, Fights);
    MEMBER(3, Wins);
    MEMBER(4, Rank);
    MEMBER(5, Score);
}

// Rank, Season and CreatedAt may be left out, but their fields are plain integers that start at 0.
// A reader therefore can't tell a missing season from season 0.
DESCRIBE(GladiatorHistoryDTO) {
    MEMBER(1, Name);
    MEMBER(2, Rank, Optional);
    MEMBER(3, Wins);
    MEMBER(4, Loss);
    MEMBER(5, Draw);
    MEMBER(6, Season, Optional);
    MEMBER(7, CreatedAt, Optional);
}

DESCRIBE(GetGladiatorStatusRequest, BaseRequest) {}

DESCRIBE(GetGladiatorStatusResponse, BaseResponse) {
    MEMBER(1, Gladiators, Optional);
    MEMBER(2, IsRegistered, Optional);
    MEMBER(3, GladiatorStoreItems, Optional);
    MEMBER(4, StoreCycleEnd, Optional);
}

DESCRIBE(RegisterForGladiatorEventRequest, BaseRequest) {}

DESCRIBE(RegisterForGladiatorEventResponse, BaseResponse) {}

DESCRIBE(UnregisterForGladiatorEventRequest, BaseRequest) {}

DESCRIBE(UnregisterForGladiatorEventResponse, BaseResponse) {}

// The numbers start at 2 and skip 8, so Skills is 7 and Age is 9. Closing the gap would renumber
// Age and the members after it, and a peer that still uses the present numbers would misread them.
DESCRIBE(RecruitGladiatorRequest, BaseRequest) {
    MEMBER(2, CityId);
    MEMBER(3, FirstName);
    MEMBER(4, LastName);
    MEMBER(5, CustomisationAssetIds);
    MEMBER(6, CustomAssetColors);
    MEMBER(7, Skills);
    MEMBER(9, Age);
    MEMBER(10, EthnicityId);
    MEMBER(11, Gender);
    MEMBER(12, Height);
    MEMBER(13, NationalityId);
    MEMBER(14, SkinType);
    MEMBER(15, Weight);
    MEMBER(16, FightStyle, Optional);
}

DESCRIBE(RecruitGladiatorResponse, BaseResponse) {
    MEMBER(1, FighterId);
}

DESCRIBE(TrainGladiatorRequest, BaseRequest) {
    MEMBER(1, FighterId);
    MEMBER(2, Points);
    MEMBER(3, Skill);
}

DESCRIBE(TrainGladiatorResponse, BaseResponse) {}

DESCRIBE(AssignGladiatorTalentRequest, BaseRequest) {
    MEMBER(1, FighterId);
    MEMBER(2, Rarity);
    MEMBER(3, TalentId);
}

DESCRIBE(AssignGladiatorTalentResponse, BaseResponse) {}

DESCRIBE(AssignGladiatorDisciplineRequest, BaseRequest) {
    MEMBER(1, FighterId);
    MEMBER(2, Slot);
    MEMBER(3, DisciplineId);
    MEMBER(4, Rarity);
}

DESCRIBE(AssignGladiatorDisciplineResponse, BaseResponse) {
    MEMBER(1, Discipline);
}

DESCRIBE(GetGladiatorDisciplineRequest, BaseRequest) {
    MEMBER(1, DisciplineId);
}

DESCRIBE(GetGladiatorDisciplineResponse, BaseResponse) {
    MEMBER(1, Discipline);
}

DESCRIBE(BoostGladiatorDisciplineRequest, BaseRequest) {
    MEMBER(1, DisciplineStatId);
}

DESCRIBE(BoostGladiatorDisciplineResponse, BaseResponse) {}

DESCRIBE(RerollGladiatorDisciplineRequest, BaseRequest) {
    MEMBER(1, DisciplineStatId);
}

// Stats may be left out, so a caller has to cope with an empty result before it shows the new
// values or sends the confirm request.
DESCRIBE(RerollGladiatorDisciplineResponse, BaseResponse) {
    MEMBER(1, Stats, Optional);
}

DESCRIBE(ConfirmGladiatorDisciplineRerollRequest, BaseRequest) {
    MEMBER(1, DisciplineStatId);
}

DESCRIBE(ConfirmGladiatorDisciplineRerollResponse, BaseResponse) {}

DESCRIBE(BuyGladiatorStoreItemRequest, BaseRequest) {
    MEMBER(1, ItemId);
}

DESCRIBE(BuyGladiatorStoreItemResponse, BaseResponse) {}

DESCRIBE(ClaimGladiatorRewardRequest, BaseRequest) {}

DESCRIBE(ClaimGladiatorRewardResponse, BaseResponse) {}

DESCRIBE(GetGladiatorHistoryRequest, BaseRequest) {}

DESCRIBE(GetGladiatorHistoryResponse, BaseResponse) {
    MEMBER(1, GladiatorHistory, Optional);
}

}
