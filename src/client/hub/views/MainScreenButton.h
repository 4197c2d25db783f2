#pragma once

#include "base/engine/Component.h"

namespace tolvex {

// A way out of the hub that a player finds once he has all his first steps behind him.
class MainScreenButton : public Component {
public:
    void Started() override;

    DESCRIBED(MainScreenButton)
};

}
