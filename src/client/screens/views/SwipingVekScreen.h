#pragma once

#include "client/screens/views/VekScreen.h"

namespace tolvex {

// A screen whose top panel stays where it is while the player swipes, and changes only with the screen.
class SwipingVekScreen : public VekScreen {
public:
    void CullShow() override;
    void CullHide() override;
    void SlideDone() override;
    void LateFrame() override;

    DESCRIBED(SwipingVekScreen)

protected:
    bool IsSwiping() const { return swiping; }

    Ref<ui::Widget> topPanel;

private:
    bool centered = false;
    bool swiping = false;
};

}
