#pragma once

#include "base/engine/Component.h"

namespace tolvex {

// Keyboard shortcuts for developers: reload, disconnect, pause and diagnose. They are off while text is being typed,
// except for bug reports. Also starts the other developer tools of the game.
class GameHotkeys : public Component {
public:
    static bool AreAllowed();
    static void ProcceedKeysPressed();

    void Started() override;
    void Frame() override;

    DESCRIBED(GameHotkeys)
};

}
