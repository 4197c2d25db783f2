#pragma once

#include "shared/data/GridKinds.h"
#include "shared/enums/SkinTypes.h"

namespace tolvex {

// A story character as a fighter on the server. The key is the fighter's id.
struct OpponentGRSI : GridRowStorageItem {
    DESCRIBED(OpponentGRSI)

    std::string FirstName;
    std::string LastName;
    std::uint8_t NationalityId = 0;
    std::uint8_t Age = 0;
    std::uint8_t Height = 0; // in centimeters
    std::uint8_t Weight = 0; // determines the weight class
    SkinTypes SkinType{};
    std::int32_t Hair = 0; // asset ids; 0 for none
    std::int32_t Beard = 0;
    std::int32_t Shorts = 0;
    std::uint8_t HairColor = 0; // index in RandomBody::HairColors
    std::uint8_t Style = 0;     // key of a row in CustomRecruitSkillsPresets
    float Level = 0;            // 3.5 is halfway through level 4
};

class OpponentsGSI : public DynamicGSI<StorageKeyType::Opponents, std::int32_t, OpponentGRSI> {};

}
