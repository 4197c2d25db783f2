#pragma once

#include <cstdint>

namespace tolvex::server {

class Career;
struct Fighter;
struct Manager;

// Computes the progress of server-made managers and fighters. Their rows contain little more than a seed; the current
// state is calculated when the row is read. Results of real fights are kept and added.
namespace Growth {

void Bring(Fighter& fighter, std::int32_t now);
void Bring(Manager& manager, const Career& career, std::int32_t now);
// Adds the statistics of past fights number `from` to `to`, of which this share was won.
void AddFights(Fighter& fighter, std::int32_t from, std::int32_t to, double won);

// The division and rating for a number of skill points, until real fights change them.
struct Standing {
    std::int32_t division = 0;
    double rating = 0;
};
Standing StandingOf(std::int32_t skillPoints);

}

}
