#pragma once

#include "base/core/DateTime.h"
#include "base/engine/Component.h"

#include <cstdint>

namespace tolvex {

namespace ui {
class Label;
class Tween;
}

// Counts down the last seconds before a fight, over everything else.
class FightCountdown : public Component {
public:
    static constexpr std::int32_t Seconds = 4; // the first second darkens the view

    void Start(DateTime fight);
    void Frame() override;

    DESCRIBED(FightCountdown)

private:
    Ref<ui::Label> number;
    Ref<ui::Tween> slam;
    DateTime end;
    std::int32_t shown = 0;
};

}
