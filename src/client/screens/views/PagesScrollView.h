#pragma once

#include "base/ui/ScrollView.h"

namespace tolvex {

// Carries the screens of a bundle past the player. The bundle alone moves it, since it hears swipes before the widgets
// on the screens do.
class PagesScrollView : public ui::ScrollView {
public:
    void OnTouched(bool) override {}
    bool WantsDrag(Vector2) const override { return false; }
    bool OnScroll(Vector2) override { return false; }
};

}
