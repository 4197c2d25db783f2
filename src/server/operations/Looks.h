#pragma once

#include "server/Player.h"
#include "shared/messages/FighterRecords.h"

#include <string>
#include <vector>

namespace tolvex::server {

// What a player may make of a fighter. Each throws a Refusal for what he may not.
namespace Looks {

// No two fighters of the player's roster have the same name, and no two of their gladiators. The fighter `fighterId` may
// keep their own.
void CheckName(Player& player, const std::string& first, const std::string& last, std::int64_t fighterId = 0,
               FighterRole role = FighterRole::User);
// He wears his own, what everybody has and what the player has unlocked.
void CheckClothes(Player& player, const std::vector<std::int32_t>& worn, const std::vector<std::int32_t>& own);
std::uint8_t NationOf(std::int16_t cityId);

// Somebody of the player's own making is a grown-up of a usual size.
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
