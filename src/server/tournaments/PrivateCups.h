#pragma once

#include "server/Player.h"
#include "server/tables/Tournament.h"

#include <vector>

namespace tolvex::server {

struct Fighter;

// A tournament that somebody has arranged: his rules, his prize, his guests.
namespace PrivateCups {

PrivateTournament& Create(Transaction& work, PrivateTournament wanted);
// The one that somebody has arranged and that is not over; null without one.
PrivateTournament* OwnOf(Transaction& work, std::int64_t manager);
bool IsFull(Transaction& work, const PrivateTournament& cup);

void Join(Transaction& work, const PrivateTournament& cup, const Fighter& fighter);
void Leave(Transaction& work, const PrivateTournament& cup, std::int64_t manager);
void Invite(Transaction& work, PrivateTournament& cup, std::int64_t manager);
// Managers whom the server made up take the places that are left.
void Start(Transaction& work, PrivateTournament& cup);
// Before it has begun, everybody gets back what he has paid.
void Delete(Transaction& work, PrivateTournament& cup);

Record<PrivateTournamentDTO> Show(Transaction& work, const PrivateTournament& cup);

}

}
