#pragma once

#include "shared/messages/Fights.h"

#include <cstdint>
#include <string>

namespace tolvex::server {

class Transaction;
struct Fight;

// The record of a fight has everything that a replay shows.
namespace FightRecords {

// The form in which the store keeps a record.
std::string Packed(const FightDTO& record);
Record<FightDTO> Unpacked(const std::string& packed);

// Null before the fight is computed, and after a month, when its record is deleted.
Record<FightDTO> Find(Transaction& tx, std::int64_t fight);
bool IsKept(const Transaction& tx, const Fight& fight);
// The shares of their full health that both fighters have left at the end.
struct Health {
    double red = 1;
    double blue = 1;
};
Health HealthLeft(const FightDTO& record);
// The share with which even a beaten fighter begins the next fight.
constexpr double leastHealth = 0.05;

}

}
