#pragma once

#include "base/engine/Component.h"
#include "base/engine/Renderer.h"

namespace tolvex {

// The spectators of an arena: all child renderers with the material Crowd.
class CrowdEnvironment : public Component {
public:
    float hype = 0.2F; // basic excitement, 0 to 1

    // Takes effect at once and fades within seconds. 1 makes the whole crowd jump.
    void Cheer(float level);
    // Dresses the fans of two teams in their team's color.
    void Wear(Color red, Color blue);

    void Started() override;
    void Frame() override;

    DESCRIBED(CrowdEnvironment)

private:
    void TakeLook();

    std::shared_ptr<Material> look; // shared by all spectators
    float now = 0;
    float cheering = 0;
    float time = 0;
};

}
