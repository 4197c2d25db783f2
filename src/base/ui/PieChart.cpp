#include "base/ui/PieChart.h"

#include "base/core/Log.h"

#include <algorithm>
#include <numeric>

namespace tolvex::ui {

DESCRIBE(PieChart) {
    d.Base<Component>().Field("slices", &PieChart::slices).Field("darkest", &PieChart::darkest);
}

void PieChart::Setup(std::span<const int> values) {
    if (values.size() != slices.size()) {
        Log::e("Values count not equal to the pie chart levels.");
        return;
    }
    const auto sum = static_cast<float>(std::accumulate(values.begin(), values.end(), 0));
    const auto seen = std::ranges::count_if(values, [](int value) { return value != 0; });
    const float step = seen > 1 ? (1 - darkest) / static_cast<float>(seen - 1) : 0;
    const Color first = slices.front()->Color();
    float begin = 0;
    float light = 1;
    for (std::size_t i = 0; i < slices.size(); ++i) {
        const float part = sum > 0 ? static_cast<float>(values[i]) / sum : 0;
        Sprite& slice = *slices[i];
        slice.SetType(SpriteType::Filled);
        slice.SetFillDirection(FillDirection::Radial360);
        slice.SetFillAmount(part);
        slice.Object().SetLocalRotation(Quaternion::FromEuler({0, 0, -360 * begin}));
        slice.SetColor({first.r * light, first.g * light, first.b * light, first.a});
        begin += part;
        if (part > 0) light -= step;
    }
}

}
