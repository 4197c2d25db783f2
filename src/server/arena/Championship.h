#pragma once

#include "server/foundation/Player.h"
#include "server/tables/Fighter.h"

#include <optional>

namespace tolvex::server {

class Transaction;

// For fighters of the highest division. During a championship, registered fighters fight for points and use up tickets;
// at its end the best of each weight class gets a belt, and whoever has lost many points returns to the league.
namespace Championship {

bool IsOn(Transaction& tx);
// The points that a fighter has above the minimum of the highest division, and can lose; empty for lower divisions.
// Players see Fighter::Rating everywhere, so that all divisions share one scale.
std::optional<double> PointsOf(const Fighter& fighter);

// These count for the running championship or, in the pause, for the last one.
// The fighters of a weight class who have fought, the best first.
std::vector<const Fighter*> Leaders(Transaction& tx, std::uint8_t weightClass, std::int64_t count);
// 0 before the first fight.
std::int32_t PlaceOf(Transaction& tx, const Fighter& fighter);
// Whether rankings show the fighter's rank. While a championship runs, its fighters have none before their first fight.
bool HasRank(Transaction& tx, const Fighter& fighter);
// The fighter's place in their weight class; 0 without a rank.
std::int32_t RankOf(Transaction& tx, const Fighter& fighter);
// The player's best participant; null if none takes part.
const Fighter* BestOf(Player& player);
// The weight class of the player's best participant or, without one, of their strongest fighter.
std::uint8_t ClassOf(Player& player);

// The current rating of a server-made fighter, who must be in the highest division.
double RatingOfOthers(Transaction& tx, std::int64_t seed);

// A random fighter with a similar rating.
const Fighter& FindOpponent(Player& player, const Fighter& fighter);
// The client shows one total of tickets for all the player's fighters. Call this when it may have changed.
void CountTickets(Player& player);
// Takes a ticket. Throws a Refusal if the fighter isn't registered or has none.
void Enter(Player& player, std::int64_t fighter);

}

}
