#pragma once

#include "server/Player.h"
#include "server/tables/Fighter.h"

#include <optional>

namespace tolvex::server {

class Transaction;

// For fighters of the highest division. While a championship is on, the registered ones fight for points with tickets that
// run out; at its end the best of each weight class has a belt more.
namespace Championship {

bool IsOn(Transaction& work);
// The points that a fighter has above the entry to the highest division, and can lose; none for fighters below it. Players
// read Fighter::Rating everywhere, so that all divisions are on one scale.
std::optional<double> PointsOf(const Fighter& fighter);

// Who takes part in a weight class, the best first.
std::vector<const Fighter*> Leaders(Transaction& work, std::uint8_t weightClass, std::int64_t count);
std::int32_t PlaceOf(Transaction& work, const Fighter& fighter);
// A manager is told by the best of his fighters; null when none takes part.
const Fighter* BestOf(Player& player);
// That of his best one, or of the strongest when none has come so far.
std::uint8_t ClassOf(Player& player);

// Of somebody whom the server made up, by now; he must have come to the top.
double RatingOfOthers(Transaction& work, std::int64_t seed);

// One of those who stand nearest to him.
const Fighter& FindOpponent(Player& player, const Fighter& fighter);
// Throws a Refusal unless he is registered and has a ticket, which he gives.
void Enter(Player& player, std::int64_t fighter);

}

}
