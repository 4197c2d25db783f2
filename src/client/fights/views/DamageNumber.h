#pragma once

#include "base/ui/Label.h"
#include "base/ui/TweenScale.h"
#include "client/fights/views/AutoArenaCameraControl.h"

namespace tolvex {

// What a blow has taken. It rises from the head of the one who took it and is gone after a moment, whatever comes next.
class DamageNumber : public Component {
public:
    void Show(const FightStep& step, Vector3 head, const AutoArenaCameraControl& cameras);
    // The camera may cut as the blow lands.
    void Frame() override;

    DESCRIBED(DamageNumber)

private:
    Ref<ui::Label> number, combo;
    Ref<ui::TweenScale> pop;
    Ref<const AutoArenaCameraControl> seenBy;
    Vector3 hitAt;
};

}
