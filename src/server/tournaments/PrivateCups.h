#pragma once

#include "server/foundation/Player.h"
#include "server/tables/Tournament.h"

#include <vector>

namespace tolvex::server {

struct Fighter;

// Tournaments that managers create, with their own rules, prize and guests.
namespace PrivateCups {

PrivateTournament& Create(Transaction& tx, PrivateTournament wanted);
// The manager's own tournament that isn't over; null without one.
PrivateTournament* OwnOf(Transaction& tx, std::int64_t manager);
bool IsFull(Transaction& tx, const PrivateTournament& cup);
// The fighter with whom a server-made manager would join; null without one.
const Fighter* FindEntrant(Transaction& tx, const PrivateTournament& cup, std::int64_t guest);

void Join(Transaction& tx, const PrivateTournament& cup, const Fighter& fighter);
void Leave(Transaction& tx, const PrivateTournament& cup, std::int64_t manager);
void Invite(Transaction& tx, PrivateTournament& cup, std::int64_t manager);
// Fills the remaining places with server-made managers.
void Start(Transaction& tx, PrivateTournament& cup);
// For the host, before the tournament begins.
void CallOff(Transaction& tx, PrivateTournament& cup);
// Returns all payments if the tournament hasn't begun.
void Delete(Transaction& tx, PrivateTournament& cup);

Record<PrivateTournamentDTO> Show(Transaction& tx, const PrivateTournament& cup);

}

}
