#pragma once

#include "base/engine/Component.h"

#include <string>

namespace tolvex {

namespace ui {
class Label;
class MultiTweener;
}

// A value in percent, and how much it has grown.
class StatItem : public Component {
public:
    void InitStat(const std::string& title, double percent, double increase = 0);

    DESCRIBED(StatItem)

private:
    Ref<ui::Label> statTitle;
    Ref<ui::Label> statNumbers;
    Ref<ui::Label> addedValue;
    Ref<ui::MultiTweener> multiTweener;
};

}
