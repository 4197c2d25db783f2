#pragma once

#include "base/engine/Component.h"

namespace tolvex {

// What a developer's keyboard does while no text is being typed: it reloads, disconnects, pauses and diagnoses. Faults can
// be reported at any time. It also begins what else developers have in the game.
class GameHotkeys : public Component {
public:
    static bool AreAllowed();
    static void ProcceedKeysPressed();

    void Started() override;
    void Frame() override;

    DESCRIBED(GameHotkeys)
};

}
