#pragma once

#include "base/ui/ScrollView.h"

namespace tolvex {

// Scrolls the screens of a bundle. Only the bundle moves it, because it receives swipes before the widgets on the
// screens.
class PagesScrollView : public ui::ScrollView {
public:
    void OnTouched(bool) override {}
    bool WantsDrag(Vector2) const override { return false; }
    bool OnScroll(Vector2) override { return false; }
};

}
