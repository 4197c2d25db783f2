#include "client/widgets/CurrencyStorm.h"

#include "base/ui/Tween.h"
#include "base/ui/Widget.h"
#include "client/widgets/CurrencyPrice.h"
#include "client/widgets/SpriteFlight.h"

namespace tolvex {

DESCRIBE(CurrencyStorm) {
    d.Base<Component>()
        .Field("coin", &CurrencyStorm::coin)
        .Field("currencyPrice", &CurrencyStorm::currencyPrice)
        .Field("currencyTweener", &CurrencyStorm::currencyTweener)
        .Field("baseAmount", &CurrencyStorm::baseAmount)
        .Field("secondUpdateTimer", &CurrencyStorm::secondUpdateTimer)
        .Field("selfDestructTimer", &CurrencyStorm::selfDestructTimer)
        .Field("shouldSelfDestruct", &CurrencyStorm::shouldSelfDestruct);
}

void CurrencyStorm::Init(const Ref<SceneObject>& source, const Ref<SceneObject>& target) {
    const SceneObject& goal = target ? *target : currencyPrice->Object();
    currencyPrice->UpdateCurrencyExternal();
    if (!target) currencyTweener->PlayForward();
    SpriteFlight::Send(coin, Object(), source ? Object().ToLocal(source->Position()) : Vector3(),
                       Object().ToLocal(goal.Position()), baseAmount);
    CallLater({this, &CurrencyStorm::UpdateSecondTime}, secondUpdateTimer);
}

void CurrencyStorm::UpdateSecondTime() {
    currencyPrice->UpdateCurrencyExternal();
    CallLater({this, &CurrencyStorm::TweenOut}, selfDestructTimer);
}

void CurrencyStorm::TweenOut() {
    if (shouldSelfDestruct) currencyTweener->onFinished += {this, &CurrencyStorm::SelfDestruct};
    currencyTweener->PlayReverse();
}

}
