#pragma once

#include "base/engine/Light.h"
#include "base/engine/Renderer.h"
#include "client/player/TeamData.h"

namespace tolvex {

// Lies on an arena for two teams and puts it into their colours: what is made for them, who shouts for them, and the lamps
// on both sides. Their badges hang there.
class TVTArenaDetailsTinter : public Component {
public:
    void Init(const TeamData& red, const TeamData& blue);

    DESCRIBED(TVTArenaDetailsTinter)

private:
    using Renderers = std::vector<Ref<MeshRenderer>>;
    using Lights = std::vector<Ref<Light>>;

    static void ShowBadge(const TeamData& team, const Renderers& badges);

    Renderers redBadges, blueBadges; // the frame is their first part, the icon their second
    Lights redLights, blueLights;
};

}
