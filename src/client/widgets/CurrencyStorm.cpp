#include "client/widgets/CurrencyStorm.h"

#include "base/core/RandomGenerator.h"
#include "base/ui/TweenPosition.h"
#include "base/ui/Widget.h"
#include "client/widgets/CurrencyPrice.h"

#include <cmath>

namespace tolvex {

namespace {

constexpr float FlightTime = 0.6F;
constexpr float Spread = 90;
constexpr float Pause = 0.02F; // from coin to coin

Vector3 SomewhereAround(Vector3 place) {
    const auto angle = static_cast<float>(CustomRandom::Random().NextDouble()) * 2 * Pi;
    const auto distance = static_cast<float>(CustomRandom::Random().NextDouble()) * Spread;
    return place + Vector3{std::cos(angle) * distance, std::sin(angle) * distance, 0};
}

}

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
    showInternalCurrency = !target;
    const SceneObject& goal = target ? *target : currencyPrice->Object();
    currencyPrice->UpdateCurrencyExternal();
    if (showInternalCurrency) currencyTweener->PlayForward();
    Storm(source ? Object().ToLocal(source->Position()) : Vector3(), Object().ToLocal(goal.Position()));
    CallLater({this, &CurrencyStorm::UpdateSecondTime}, secondUpdateTimer);
}

void CurrencyStorm::Storm(Vector3 from, Vector3 to) {
    for (int i = 0; i < baseAmount; ++i) {
        SceneObject& flying = coin.Make(&Object())->Object();
        flying.SetLocalPosition(SomewhereAround(from));
        ui::TweenPosition* const flight = ui::TweenPosition::Begin(flying, FlightTime, to);
        flight->method = ui::TweenMethod::EaseIn;
        flight->delay = static_cast<float>(i) * Pause;
        flight->onFinished += {flight, [&flying] { flying.Destroy(); }};
    }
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
