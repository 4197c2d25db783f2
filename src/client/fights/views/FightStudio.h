#pragma once

#include "base/engine/Component.h"

#include <string>

namespace tolvex {

// Plays a recorded fight without game and server, to look at it: `./play --template Studio/Fight`.
class FightStudio : public Component {
public:
    std::string arena = "Arena1";
    std::string record = "Fights/Knockout"; // a resource; none: the film with which the game begins
    std::int32_t round = 0;                 // to begin with

    // With the tables of the static data, without a login.
    static void OpenArena(const std::string& name);

    void Started() override;

    DESCRIBED(FightStudio)
};

}
