#include "shared/messages/Recruiting.h"

namespace tolvex {

DESCRIBE(RecruitableFighterDTO) {
    d.Member(1, "Id", &RecruitableFighterDTO::Id)
        .Member(2, "UserId", &RecruitableFighterDTO::UserId)
        .Member(3, "StartingSkillPoints", &RecruitableFighterDTO::StartingSkillPoints)
        .Member(4, "Age", &RecruitableFighterDTO::Age)
        .Member(5, "CityId", &RecruitableFighterDTO::CityId)
        .Member(6, "EthnicityId", &RecruitableFighterDTO::EthnicityId)
        .Member(7, "FirstName", &RecruitableFighterDTO::FirstName)
        .Member(8, "LastName", &RecruitableFighterDTO::LastName)
        .Member(9, "Gender", &RecruitableFighterDTO::Gender)
        .Member(10, "Height", &RecruitableFighterDTO::Height)
        .Member(11, "NationalityId", &RecruitableFighterDTO::NationalityId)
        .Member(12, "SkinType", &RecruitableFighterDTO::SkinType)
        .Member(13, "Weight", &RecruitableFighterDTO::Weight)
        .Member(14, "CustomisationAssetIds", &RecruitableFighterDTO::CustomisationAssetIds)
        .Member(15, "CustomAssetColors", &RecruitableFighterDTO::CustomAssetColors);
}

DESCRIBE(RefreshRecruitsRequest) {
    d.Base<BaseRequest>();
}

DESCRIBE(RefreshRecruitsResponse) {
    d.Base<BaseResponse>().Member(1, "Fighters", &RefreshRecruitsResponse::Fighters);
}

DESCRIBE(ForceRefreshRecruitsRequest) {
    d.Base<BaseRequest>()
        .Member(1, "WatchedAd", &ForceRefreshRecruitsRequest::WatchedAd)
        .Member(2, "SpentCredits", &ForceRefreshRecruitsRequest::SpentCredits);
}

DESCRIBE(ForceRefreshRecruitsResponse) {
    d.Base<BaseResponse>().Member(1, "Fighters", &ForceRefreshRecruitsResponse::Fighters);
}

DESCRIBE(RecruitFighterRequest) {
    d.Base<BaseRequest>()
        .Member(1, "Id", &RecruitFighterRequest::Id)
        .Member(2, "CityId", &RecruitFighterRequest::CityId)
        .Member(3, "FirstName", &RecruitFighterRequest::FirstName)
        .Member(4, "LastName", &RecruitFighterRequest::LastName)
        .Member(5, "CustomisationAssetIds", &RecruitFighterRequest::CustomisationAssetIds)
        .Member(6, "CustomAssetColors", &RecruitFighterRequest::CustomAssetColors)
        .Member(7, "Skills", &RecruitFighterRequest::Skills)
        .Member(8, "FighterBackgroundId", &RecruitFighterRequest::FighterBackgroundId, Optional);
}

DESCRIBE(RecruitFighterResponse) {
    d.Base<BaseResponse>().Member(1, "FighterId", &RecruitFighterResponse::FighterId);
}

DESCRIBE(AddNewCustomRecruitRequest) {
    d.Base<BaseRequest>()
        .Member(1, "Id", &AddNewCustomRecruitRequest::Id)
        .Member(2, "CityId", &AddNewCustomRecruitRequest::CityId)
        .Member(3, "FirstName", &AddNewCustomRecruitRequest::FirstName)
        .Member(4, "LastName", &AddNewCustomRecruitRequest::LastName)
        .Member(5, "CustomisationAssetIds", &AddNewCustomRecruitRequest::CustomisationAssetIds)
        .Member(6, "CustomAssetColors", &AddNewCustomRecruitRequest::CustomAssetColors)
        .Member(7, "Skills", &AddNewCustomRecruitRequest::Skills)
        .Member(8, "StartingSkillPoints", &AddNewCustomRecruitRequest::StartingSkillPoints)
        .Member(9, "Age", &AddNewCustomRecruitRequest::Age)
        .Member(10, "EthnicityId", &AddNewCustomRecruitRequest::EthnicityId)
        .Member(11, "Gender", &AddNewCustomRecruitRequest::Gender)
        .Member(12, "Height", &AddNewCustomRecruitRequest::Height)
        .Member(13, "NationalityId", &AddNewCustomRecruitRequest::NationalityId)
        .Member(14, "SkinType", &AddNewCustomRecruitRequest::SkinType)
        .Member(15, "Weight", &AddNewCustomRecruitRequest::Weight)
        .Member(16, "FightStyle", &AddNewCustomRecruitRequest::FightStyle, Optional);
}

DESCRIBE(AddNewCustomRecruitResponse) {
    d.Base<BaseResponse>().Member(1, "FighterId", &AddNewCustomRecruitResponse::FighterId);
}

DESCRIBE(ClaimBonusFighterRequest) {
    d.Base<BaseRequest>()
        .Member(1, "Age", &ClaimBonusFighterRequest::Age)
        .Member(2, "CityId", &ClaimBonusFighterRequest::CityId)
        .Member(3, "EthnicityId", &ClaimBonusFighterRequest::EthnicityId)
        .Member(4, "FirstName", &ClaimBonusFighterRequest::FirstName)
        .Member(5, "Height", &ClaimBonusFighterRequest::Height)
        .Member(6, "LastName", &ClaimBonusFighterRequest::LastName)
        .Member(7, "NatonalityId", &ClaimBonusFighterRequest::NatonalityId)
        .Member(8, "Weight", &ClaimBonusFighterRequest::Weight)
        .Member(9, "Gender", &ClaimBonusFighterRequest::Gender)
        .Member(10, "SkinType", &ClaimBonusFighterRequest::SkinType)
        .Member(11, "AssetIds", &ClaimBonusFighterRequest::AssetIds, Optional)
        .Member(12, "AssetColors", &ClaimBonusFighterRequest::AssetColors)
        .Member(13, "Skills", &ClaimBonusFighterRequest::Skills)
        .Member(14, "FighterBackgroundId", &ClaimBonusFighterRequest::FighterBackgroundId, Optional);
}

DESCRIBE(ClaimBonusFighterResponse) {
    d.Base<BaseResponse>().Member(1, "FighterId", &ClaimBonusFighterResponse::FighterId);
}

}
