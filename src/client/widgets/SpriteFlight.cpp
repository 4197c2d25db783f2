#include "client/widgets/SpriteFlight.h"

#include "base/core/RandomGenerator.h"
#include "base/ui/TweenPosition.h"
#include "base/ui/Widget.h"

#include <cmath>

namespace tolvex {

namespace {

constexpr float FlightTime = 0.6F;
constexpr float Spread = 140;
constexpr float Pause = 0.02F; // between two sprites

Vector3 SomewhereAround(Vector3 place) {
    const auto angle = static_cast<float>(CustomRandom::Random().NextDouble()) * 2 * Pi;
    const auto distance = static_cast<float>(CustomRandom::Random().NextDouble()) * Spread;
    return place + Vector3{std::cos(angle) * distance, std::sin(angle) * distance, 0};
}

}

void SpriteFlight::Send(const TemplateOf<ui::Widget>& flying, SceneObject& parent, Vector3 from, Vector3 to,
                        int amount) {
    for (int i = 0; i < amount; ++i) {
        SceneObject& object = flying.Make(&parent)->Object();
        object.SetLocalPosition(SomewhereAround(from));
        ui::TweenPosition* const flight = ui::TweenPosition::Begin(object, FlightTime, to);
        flight->method = ui::TweenMethod::EaseIn;
        flight->delay = static_cast<float>(i) * Pause;
        flight->onFinished += {flight, [&object] { object.Destroy(); }};
    }
}

}
