#pragma once

#include "base/ui/Button.h"

namespace tolvex::ui {

// Clicks when pressed, and repeatedly while held: faster and faster, until each click counts for several steps.
// Handlers ask for their number:
//
//   void PointsDistribution::PlusPressed() { Give(plus->Steps()); }
class RepeatButton : public Button {
public:
    float startInterval = 0.25F;

    // For the current click.
    int Steps() const { return steps; }

    void Frame() override;
    void OnPress(bool down) override;
    void OnClick() override {}
    bool OnKey(Key pressed) override;

    DESCRIBED(RepeatButton)

private:
    void Step(int count);

    Key key = Key::None; // that holds it
    int steps = 1;
    float interval = 0;
    float untilNext = 0;
    float pace = 0;
};

}
