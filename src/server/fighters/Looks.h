#pragma once

#include "server/foundation/Player.h"
#include "shared/messages/FighterRecords.h"

#include <string>
#include <vector>

namespace tolvex::server {

// The limits for customizing a fighter. Each check throws a Refusal for invalid values.
namespace Looks {

// Names must be unique within the player's roster, and within their gladiators. The fighter `fighterId` may keep their
// own.
void CheckName(Player& player, const std::string& first, const std::string& last, std::int64_t fighterId = 0,
               FighterRole role = FighterRole::User);
// Allows the fighter's own clothes, the free ones, and those that the player has unlocked.
void CheckClothes(Player& player, const std::vector<std::int32_t>& worn, const std::vector<std::int32_t>& own);
std::uint8_t NationOf(std::int16_t cityId);

// Custom fighters are adults of normal size.
struct Body {
    int Age = 0;
    int Height = 0;
    int SkinType = 0;
    int Gender = 0;
    float Weight = 0;
};
Record<FighterInfoDTO> Make(const Body& body);
template<class Request>
Record<FighterInfoDTO> BodyOf(const Request& request) {
    return Make({request.Age, request.Height, request.SkinType, request.Gender, request.Weight});
}

}

}
