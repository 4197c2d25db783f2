#pragma once

#include "base/ui/TweenScale.h"

namespace tolvex {

// A note for the best players, in a bubble that a tap hides or shows.
class TopDivisionDisclaimer : public Component {
public:
    void Show();
    void Hide();
    void OnClick();

    void Shown() override;

    DESCRIBED(TopDivisionDisclaimer)

private:
    Ref<ui::TweenScale> scaleTweener;
    bool showing = false;
};

}
