#pragma once

#include "base/ui/Label.h"
#include "base/ui/TweenScale.h"
#include "client/fights/views/AutoArenaCameraControl.h"

namespace tolvex {

// The damage of a strike. It rises behind the defender's head and disappears after a moment, whatever happens next.
class DamageNumber : public Component {
public:
    void Show(const FightStep& step, Vector3 head, Vector3 attackersHead, const AutoArenaCameraControl& cameras);
    // Updates each frame, because the camera may cut when the strike lands.
    void Frame() override;

    DESCRIBED(DamageNumber)

private:
    Ref<ui::Label> number, combo;
    Ref<ui::TweenScale> pop;
    Ref<const AutoArenaCameraControl> seenBy;
    Vector3 hitHead, otherHead;
};

}
