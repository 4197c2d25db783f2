#pragma once

#include "base/ui/Button.h"

namespace tolvex::ui {

// Clicks when it goes down, and again and again for as long as it is held: faster and faster, until each click stands for
// many. Whoever hears of one asks how many:
//   void PointsDistribution::PlusPressed() { Give(plus->Steps()); }
class RepeatButton : public Button {
public:
    float startInterval = 0.25F;

    // Of the present click.
    int Steps() const { return steps; }

    void Frame() override;
    void OnPress(bool down) override;
    void OnClick() override {}
    bool OnKey(Key key) override;

    DESCRIBED(RepeatButton)

private:
    void Step(int count);

    int steps = 1;
    float interval = 0;
    float untilNext = 0;
    float pace = 0;
};

}
