#pragma once

#include "base/ui/TweenScale.h"

namespace tolvex {

// A word for those at the top, in a bubble that a tap puts away and brings back.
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
