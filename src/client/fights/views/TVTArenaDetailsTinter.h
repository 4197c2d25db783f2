#pragma once

#include "base/engine/Light.h"
#include "base/engine/Renderer.h"
#include "client/player/TeamData.h"

namespace tolvex {

// Applies the colors of two teams to an arena: decorations, fans and the lamps on both sides. Also shows the team
// badges.
class TVTArenaDetailsTinter : public Component {
public:
    void Init(const TeamData& red, const TeamData& blue);

    DESCRIBED(TVTArenaDetailsTinter)

private:
    using Renderers = std::vector<Ref<MeshRenderer>>;
    using Lights = std::vector<Ref<Light>>;

    static void ShowBadge(const TeamData& team, const Renderers& badges);

    Renderers redBadges, blueBadges; // the first material is the frame, the second the icon
    Lights redLights, blueLights;
};

}
