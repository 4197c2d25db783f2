#pragma once

#include "server/Player.h"
#include "server/tables/Tournament.h"

#include <vector>

namespace tolvex::server {

struct Fighter;

// Tournaments that managers create, with their own rules, prize and guests.
namespace PrivateCups {

PrivateTournament& Create(Transaction& work, PrivateTournament wanted);
// The manager's own tournament that isn't over; null without one.
PrivateTournament* OwnOf(Transaction& work, std::int64_t manager);
bool IsFull(Transaction& work, const PrivateTournament& cup);

void Join(Transaction& work, const PrivateTournament& cup, const Fighter& fighter);
void Leave(Transaction& work, const PrivateTournament& cup, std::int64_t manager);
void Invite(Transaction& work, PrivateTournament& cup, std::int64_t manager);
// Fills the remaining places with server-made managers.
void Start(Transaction& work, PrivateTournament& cup);
// Returns all payments if the tournament hasn't begun.
void Delete(Transaction& work, PrivateTournament& cup);

Record<PrivateTournamentDTO> Show(Transaction& work, const PrivateTournament& cup);

}

}
