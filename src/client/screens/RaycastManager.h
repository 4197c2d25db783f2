#pragma once

#include "base/engine/Camera.h"
#include "base/engine/Layer.h"
#include "client/foundation/Singleton.h"

#include <optional>
#include <string>

namespace tolvex {

class PopupPanel;

struct RayHitDetails {
    Ref<SceneObject> sceneObject;
    Vector3 hitPosition;
    Layer layer = Layer::Default;
    std::string tag;
};

// Knows what lies under the player's finger, in the gym and in the user interface, from the touch until the frame after
// it. Popups that cover the gym switch it off.
class RaycastManager : public Singleton<RaycastManager> {
public:
    // Everything but what ignores rays.
    static constexpr LayerMask DefaultLayers = ~(1U << 2U);
    static constexpr float maxRaycastDistance = 500;

    static std::optional<RayHitDetails> PerformRaycast(const Ray& ray, std::optional<float> maxDistance = {},
                                                       LayerMask layerMask = DefaultLayers);
    static bool Is2DUILayer(Layer layer);
    static bool IsWorldLayer(Layer layer);

    bool Is2DUIUnderMouse() const;
    bool Is2DCurrencyIconUIUnderMouse() const;
    bool IsScrollViewUnderMouse() const;
    bool IsWorldUnderMouse() const;

    std::optional<RayHitDetails> worldRaycast;
    std::optional<RayHitDetails> uiRootPositionRaycast;

    void Created() override;
    void Frame() override;

    DESCRIBED(RaycastManager)

private:
    void HandlePopupOpened(PopupPanel& popup);
    void HandlePopupClosed(PopupPanel& popup);

    bool isRaycastingEnabled = true;
    bool wasTouched = false;
};

}
