#include "client/widgets/TrophyBlast.h"

#include "base/ui/Widget.h"
#include "client/widgets/SpriteFlight.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(TrophyBlast, Component) {
    FIELDS(trophy, leftFighterFace, rightFighterFace, maxAmount);
}

void TrophyBlast::Prepare(bool leftToRight, double amount) {
    fliesRight = leftToRight;
    prepared = static_cast<std::int32_t>(std::clamp(amount, 0.0, static_cast<double>(maxAmount)));
}

void TrophyBlast::StartBlast() {
    const Vector3 left = Object().ToLocal(leftFighterFace->Position());
    const Vector3 right = Object().ToLocal(rightFighterFace->Position());
    SpriteFlight::Send(trophy, Object(), fliesRight ? left : right, fliesRight ? right : left,
                       std::exchange(prepared, 0));
}

}
