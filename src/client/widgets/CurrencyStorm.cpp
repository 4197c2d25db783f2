/*
 * Sends coins from a source to a target and refreshes the balance display twice, in Init and after
 * secondUpdateTimer. Each step schedules the next, up to TweenOut, which ends with the object's
 * destruction. With the default times, the fade-out starts about 2.2 seconds after Init.
 */
#include "client/widgets/CurrencyStorm.h"

#include "base/ui/Tween.h"
#include "base/ui/Widget.h"
#include "client/widgets/CurrencyPrice.h"
#include "client/widgets/SpriteFlight.h"

namespace tolvex {

DESCRIBE(CurrencyStorm, Component) {
    FIELDS(coin, currencyPrice, currencyTweener, baseAmount, secondUpdateTimer, selfDestructTimer);
}

void CurrencyStorm::Init(const Ref<SceneObject>& source, const Ref<SceneObject>& target,
                         std::optional<std::int32_t> coins) {
    baseAmount = coins.value_or(baseAmount);
    currencyPrice->UpdateCurrencyExternal();
    if (!target) currencyTweener->PlayForward();
    StartRoutine(Storm(source, target ? target : &currencyPrice->Object()));
    CallLater({this, &CurrencyStorm::UpdateSecondTime}, secondUpdateTimer);
}

Routine CurrencyStorm::Storm(Ref<SceneObject> source, Ref<SceneObject> target) {
    co_await EndOfFrame(); // when the layout is finished
    // The target is checked again because a frame has passed since Init.
    if (!target) co_return;
    const Vector3 start = source ? Object().ToLocal(source->Position()) : Vector3();
    SpriteFlight::Send(coin, Object(), start, Object().ToLocal(target->Position()), baseAmount);
}

void CurrencyStorm::UpdateSecondTime() {
    currencyPrice->UpdateCurrencyExternal();
    CallLater({this, &CurrencyStorm::TweenOut}, selfDestructTimer);
}

void CurrencyStorm::TweenOut() {
    // Added only now, because Init may play the same tween forward and its end must not destroy
    // the object.
    currencyTweener->onFinished += {this, [this] { Object().Destroy(); }};
    currencyTweener->PlayReverse();
}

}
