#pragma once

#include "shared/data/GridKinds.h"
#include "shared/enums/SkinTypes.h"

namespace tolvex {

// A character of the story as a fighter of the server. The key is his fighter id.
struct OpponentGRSI : GridRowStorageItem {
    DESCRIBED(OpponentGRSI)

    std::string FirstName;
    std::string LastName;
    std::uint8_t NationalityId = 0;
    std::uint8_t Age = 0;
    std::uint8_t Height = 0; // in centimetres
    std::uint8_t Weight = 0; // which tells his class
    SkinTypes SkinType{};
    std::int32_t Hair = 0; // assets; 0 for none
    std::int32_t Beard = 0;
    std::int32_t Shorts = 0;
    std::uint8_t HairColor = 0; // its place in RandomBody::HairColors
    std::uint8_t Style = 0;     // a row of CustomRecruitSkillsPresets
    float Level = 0;            // 3.5 is half-way through level 4
};

class OpponentsGSI : public DynamicGSI<StorageKeyType::Opponents, std::int32_t, OpponentGRSI> {};

}
