#pragma once

#include "base/ui/Button.h"

namespace tolvex {

namespace ui {
class Tween;
}

// A button that pops when it appears, so that the player sees what is new.
class AnimatedButton : public ui::Button {
public:
    void RePop();

    void Started() override { RePop(); }
    void OnPress(bool down) override;

    DESCRIBED(AnimatedButton)

protected:
    Ref<ui::Tween> pop;

private:
    bool popOnStart = false;
};

}
