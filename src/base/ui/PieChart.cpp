/*
 * Draws numbers as slices copied from one template, each filled by its share of the sum and turned
 * to begin where the previous one ends.
 */
#include "base/ui/PieChart.h"

#include <algorithm>
#include <numeric>

namespace tolvex::ui {

DESCRIBE(PieChart, Component) {
    FIELDS(slice, darkest);
}

void PieChart::Setup(std::span<const int> values) {
    while (slices.size() < values.size())
        slices.emplace_back(slice.Make(&Object()));
    const auto sum = static_cast<float>(std::accumulate(values.begin(), values.end(), 0));
    const auto seen = std::ranges::count_if(values, [](int value) { return value != 0; });
    // Zeros take no step: 1, 0, 3 with darkest 0.4 gives brightness 1 and 0.4 to the visible
    // slices.
    const float step = seen > 1 ? (1 - darkest) / static_cast<float>(seen - 1) : 0;
    float begin = 0;
    float light = 1;
    for (std::size_t i = 0; i < slices.size(); ++i) {
        // Slices left from a longer list shrink to nothing.
        const float part = i < values.size() && sum > 0 ? static_cast<float>(values[i]) / sum : 0;
        slices[i]->SetFillAmount(part);
        slices[i]->Object().SetLocalRotation(Quaternion::FromEuler({0, 0, -360 * begin}));
        slices[i]->SetColor({light, light, light, 1});
        begin += part;
        if (part > 0) light -= step;
    }
}

}
