/*
 * Registers the members of the recruiting messages under fixed numbers, which sender and receiver
 * must agree on. The requests and responses also name their base, while RecruitableFighterDTO has
 * none and travels inside the two refresh responses. The numbers follow the order of declaration
 * in the header.
 */
#include "shared/messages/Recruiting.h"

namespace tolvex {

DESCRIBE(RecruitableFighterDTO) {
    MEMBER(1, Id);
    MEMBER(2, UserId);
    MEMBER(3, StartingSkillPoints);
    MEMBER(4, Age);
    MEMBER(5, CityId);
    MEMBER(6, EthnicityId);
    MEMBER(7, FirstName);
    MEMBER(8, LastName);
    MEMBER(9, Gender);
    MEMBER(10, Height);
    MEMBER(11, NationalityId);
    MEMBER(12, SkinType);
    MEMBER(13, Weight);
    MEMBER(14, CustomisationAssetIds);
    MEMBER(15, CustomAssetColors);
}

DESCRIBE(RefreshRecruitsRequest, BaseRequest) {}

DESCRIBE(RefreshRecruitsResponse, BaseResponse) {
    MEMBER(1, Fighters);
}

DESCRIBE(ForceRefreshRecruitsRequest, BaseRequest) {
    MEMBER(1, WatchedAd);
    MEMBER(2, SpentCredits);
}

DESCRIBE(ForceRefreshRecruitsResponse, BaseResponse) {
    MEMBER(1, Fighters);
}

// Numbers 1 to 7 match those of AddNewCustomRecruitRequest. From 8 on they part: 8 is
// FighterBackgroundId here and StartingSkillPoints there, so neither description can stand in for
// the other.
DESCRIBE(RecruitFighterRequest, BaseRequest) {
    MEMBER(1, Id);
    MEMBER(2, CityId);
    MEMBER(3, FirstName);
    MEMBER(4, LastName);
    MEMBER(5, CustomisationAssetIds);
    MEMBER(6, CustomAssetColors);
    MEMBER(7, Skills);
    MEMBER(8, FighterBackgroundId, Optional);
}

DESCRIBE(RecruitFighterResponse, BaseResponse) {
    MEMBER(1, FighterId);
}

DESCRIBE(AddNewCustomRecruitRequest, BaseRequest) {
    MEMBER(1, Id);
    MEMBER(2, CityId);
    MEMBER(3, FirstName);
    MEMBER(4, LastName);
    MEMBER(5, CustomisationAssetIds);
    MEMBER(6, CustomAssetColors);
    MEMBER(7, Skills);
    MEMBER(8, StartingSkillPoints);
    MEMBER(9, Age);
    MEMBER(10, EthnicityId);
    MEMBER(11, Gender);
    MEMBER(12, Height);
    MEMBER(13, NationalityId);
    MEMBER(14, SkinType);
    MEMBER(15, Weight);
    MEMBER(16, FightStyle, Optional);
}

DESCRIBE(AddNewCustomRecruitResponse, BaseResponse) {
    MEMBER(1, FighterId);
}

// Numbered unlike the two requests above: FirstName is 4 here but 3 in them, and LastName comes
// after Height as 6. Lines copied from those requests would bring the wrong numbers.
DESCRIBE(ClaimBonusFighterRequest, BaseRequest) {
    MEMBER(1, Age);
    MEMBER(2, CityId);
    MEMBER(3, EthnicityId);
    MEMBER(4, FirstName);
    MEMBER(5, Height);
    MEMBER(6, LastName);
    MEMBER(7, NatonalityId);
    MEMBER(8, Weight);
    MEMBER(9, Gender);
    MEMBER(10, SkinType);
    MEMBER(11, AssetIds, Optional);
    MEMBER(12, AssetColors);
    MEMBER(13, Skills);
    MEMBER(14, FighterBackgroundId, Optional);
}

DESCRIBE(ClaimBonusFighterResponse, BaseResponse) {
    MEMBER(1, FighterId);
}

}
