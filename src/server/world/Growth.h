#pragma once

#include <cstdint>

namespace tolvex::server {

class Career;
struct Fighter;
struct Manager;

// Whom the server made up gets on by himself. His row holds little more than a seed; what he is by now is worked out
// when somebody looks at him. What real fights have changed stays and is added to.
namespace Growth {

void Bring(Fighter& fighter, std::int32_t now);
void Bring(Manager& manager, const Career& career, std::int32_t now);

// Where a fighter with so many skill points stands among all of his class, until he has fought for a place.
struct Standing {
    std::int32_t division = 0;
    double rating = 0;
};
Standing StandingOf(std::int32_t skillPoints);

}

}
