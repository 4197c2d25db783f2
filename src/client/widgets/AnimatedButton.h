#pragma once

#include "base/ui/Button.h"

namespace tolvex {

namespace ui {
class Tween;
}

// A button with a pop animation when it appears, to draw attention.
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
