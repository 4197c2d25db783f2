/*
 * Strike starts at the peak, with the object enlarged to 1.12 and the flash opaque, and lets
 * tweens bring both back to rest.
 */
#include "client/disciplines/widgets/ChangedCardEffect.h"

#include "base/ui/TweenAlpha.h"
#include "base/ui/TweenScale.h"
#include "base/ui/Widget.h"

namespace tolvex {

DESCRIBE(ChangedCardEffect, Component) {
    FIELDS(flash);
}

void ChangedCardEffect::Strike() {
    Object().SetLocalScale({1.12F, 1.12F, 1});
    ui::TweenScale::Begin(Object(), 0.35F, {1, 1, 1});
    flash->GetComponent<ui::Widget>()->SetAlpha(1);
    ui::TweenAlpha::Begin(*flash, 0.6F, 0);
}

}
