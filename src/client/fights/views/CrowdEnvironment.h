#pragma once

#include "base/engine/Component.h"
#include "base/engine/Renderer.h"

namespace tolvex {

// The spectators of an arena: every renderer below it that has the material Crowd.
class CrowdEnvironment : public Component {
public:
    float hype = 0.2F; // how excited they are while nothing happens, 0 to 1

    // At once; they calm down again within seconds. 1 makes the whole hall jump.
    void Cheer(float level);
    // Who shouts for one of two teams is dressed in its colour.
    void Wear(Color red, Color blue);

    void Started() override;
    void Frame() override;

    DESCRIBED(CrowdEnvironment)

private:
    void TakeLook();

    std::shared_ptr<Material> look; // shared by all of them
    float now = 0;
    float cheering = 0;
    float time = 0;
};

}
