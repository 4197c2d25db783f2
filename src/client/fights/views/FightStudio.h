#pragma once

#include "base/engine/Component.h"

#include <string>

namespace tolvex {

// Plays a recorded fight without game and server, to look at it: `./play --template Studio/Fight`.
class FightStudio : public Component {
public:
    std::string arena = "Arena1";
    std::string record = "Fights/Knockout"; // a resource
    std::int32_t round = 0;                 // to begin with

    void Started() override;

    DESCRIBED(FightStudio)
};

}
