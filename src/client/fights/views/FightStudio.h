#pragma once

#include "base/engine/Component.h"

#include <string>

namespace tolvex {

// Plays a recorded fight for inspection, without the game or a server: `./play --template Studio/Fight`.
class FightStudio : public Component {
public:
    std::string arena = "Arena1";
    std::string record = "Fights/Knockout"; // a resource; if empty, plays the intro film
    std::int32_t round = 0;                 // first round to play

    // Loads the static tables without a login.
    static void OpenArena(const std::string& name);

    void Started() override;

    DESCRIBED(FightStudio)
};

}
