#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

// Cameras and lights select objects by layer.
ENUMERATION(Layer, std::int32_t, Default = 0, GymShadow = 8, Gym = 9, Fight = 10, Loading = 11, PointLightMeshses = 12,
            DirectionalLightMeshes = 13, SelectedGym = 14, UIFX = 15, Fighter = 16, UIoverFX = 17, GymGrid = 18,
            WorldUi = 19, BackgroundUI = 21, SafeAreaUI = 22, ForegroundUI = 23, ScreenCapture = 25);

using LayerMask = std::uint32_t;
constexpr LayerMask MaskOf(Layer layer) {
    return 1U << static_cast<std::uint32_t>(layer);
}
template<class... More>
constexpr LayerMask MaskOf(Layer layer, More... more) {
    return MaskOf(layer) | MaskOf(more...);
}
// Objects posing for a picture are only visible to cameras and lights that name their layer.
constexpr LayerMask AllLayers = ~MaskOf(Layer::ScreenCapture);

// A set of layers as written in templates: "Gym Fighter", or "All".
struct Layers {
    LayerMask mask = AllLayers;

    Layers() = default;
    Layers(LayerMask mask) : mask(mask) {}
    Layers(Layer layer) : mask(MaskOf(layer)) {}
    operator LayerMask() const { return mask; }

    std::string ToText() const;
    static std::optional<Layers> FromText(std::string_view text);
};

}
