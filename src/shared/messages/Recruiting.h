/*
 * Holds the data that turns an offered, custom or bonus fighter into one of the player's own. The
 * two refresh responses deliver lists of RecruitableFighterDTO. RecruitFighterRequest then names a
 * fighter by Id, while AddNewCustomRecruitRequest and ClaimBonusFighterRequest carry the body and
 * origin values themselves. The answers to these three return a FighterId.
 */
#pragma once

#include "base/core/OrderedMap.h"
#include "shared/protocol/BaseRequest.h"
#include "shared/protocol/BaseResponse.h"
#include "shared/protocol/Record.h"

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace tolvex {

struct RecruitableFighterDTO {
    std::int64_t Id = 0;
    std::int64_t UserId = 0; // the player who receives the offer
    std::int32_t StartingSkillPoints = 0;
    std::uint8_t Age = 0;
    std::int16_t CityId = 0;
    std::uint8_t EthnicityId = 0;
    std::string FirstName;
    std::string LastName;
    std::uint8_t Gender = 0;
    // An unsigned byte holds 0 to 255; a value of 300 would be stored as 44 (300 - 256).
    std::uint8_t Height = 0;
    std::uint8_t NationalityId = 0;
    std::uint8_t SkinType = 0;
    float Weight = 0;
    std::vector<std::int32_t> CustomisationAssetIds;
    OrderedMap<std::uint8_t, std::int32_t> CustomAssetColors;

    DESCRIBED(RecruitableFighterDTO)
};

struct RefreshRecruitsRequest : BaseRequest {
    DESCRIBED(RefreshRecruitsRequest)
};

struct RefreshRecruitsResponse : BaseResponse {
    RecordList<RecruitableFighterDTO> Fighters;

    DESCRIBED(RefreshRecruitsResponse)
};

struct ForceRefreshRecruitsRequest : BaseRequest {
    // The two flags are independent and both start as false; the type itself does not keep a
    // caller from setting both.
    bool WatchedAd = false;
    bool SpentCredits = false;

    DESCRIBED(ForceRefreshRecruitsRequest)
};

struct ForceRefreshRecruitsResponse : BaseResponse {
    RecordList<RecruitableFighterDTO> Fighters;

    DESCRIBED(ForceRefreshRecruitsResponse)
};

// Has no Age, Height, Weight or StartingSkillPoints, which stand in RecruitableFighterDTO. City,
// names and looks are sent again, so they can differ from the offer.
struct RecruitFighterRequest : BaseRequest {
    std::int64_t Id = 0;
    std::int16_t CityId = 0;
    std::string FirstName;
    std::string LastName;
    std::vector<std::int32_t> CustomisationAssetIds;
    OrderedMap<std::uint8_t, std::int32_t> CustomAssetColors;
    OrderedMap<std::uint8_t, std::int32_t> Skills;
    // Marked Optional in the description, but a plain integer: whoever reads the struct cannot
    // tell a missing value from a sent 0.
    std::int32_t FighterBackgroundId = 0;

    DESCRIBED(RecruitFighterRequest)
};

struct RecruitFighterResponse : BaseResponse {
    std::int64_t FighterId = 0;

    DESCRIBED(RecruitFighterResponse)
};

struct AddNewCustomRecruitRequest : BaseRequest {
    std::int64_t Id = 0;
    std::int16_t CityId = 0;
    std::string FirstName;
    std::string LastName;
    std::vector<std::int32_t> CustomisationAssetIds;
    OrderedMap<std::uint8_t, std::int32_t> CustomAssetColors;
    OrderedMap<std::uint8_t, std::int32_t> Skills;
    std::int32_t StartingSkillPoints = 0;
    // From here to SkinType the numbers are int16 where RecruitableFighterDTO has uint8. Copying
    // from an offer loses nothing; copying the other way needs values from 0 to 255.
    std::int16_t Age = 0;
    std::int16_t EthnicityId = 0;
    std::int16_t Gender = 0;
    std::int16_t Height = 0;
    std::int16_t NationalityId = 0;
    std::int16_t SkinType = 0;
    float Weight = 0;
    // Keeps "no style" apart from a style of 0, so test for a value before reading it.
    std::optional<std::int16_t> FightStyle;

    DESCRIBED(AddNewCustomRecruitRequest)
};

struct AddNewCustomRecruitResponse : BaseResponse {
    std::int64_t FighterId = 0;

    DESCRIBED(AddNewCustomRecruitResponse)
};

struct ClaimBonusFighterRequest : BaseRequest {
    std::uint8_t Age = 0;
    std::int16_t CityId = 0;
    std::uint8_t EthnicityId = 0;
    std::string FirstName;
    std::uint8_t Height = 0;
    std::string LastName;
    std::uint8_t NatonalityId = 0;
    float Weight = 0;
    std::uint8_t Gender = 0;
    std::uint8_t SkinType = 0;
    // The whole list can be missing. AssetColors below has no such state; without colors it is
    // just empty.
    Nullable<std::vector<std::int32_t>> AssetIds;
    OrderedMap<std::uint8_t, std::int32_t> AssetColors;
    OrderedMap<std::uint8_t, std::int32_t> Skills;
    std::int32_t FighterBackgroundId = 0;

    DESCRIBED(ClaimBonusFighterRequest)
};

struct ClaimBonusFighterResponse : BaseResponse {
    std::int64_t FighterId = 0;

    DESCRIBED(ClaimBonusFighterResponse)
};

}
