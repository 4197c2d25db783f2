#pragma once

#include "base/engine/Component.h"
#include "base/engine/Math.h"

namespace tolvex {

class TeamData;
class TeamTag;
namespace ui {
class Label;
class Sprite;
}

// A team's name in the colour of its badge, which is lightened until it can be read on a dark ground.
class TVTTeamNameDisplay : public Component {
public:
    void DisplayTeamName(std::int64_t teamId, const std::string& teamName, const std::string& tag, Color teamColor,
                         bool shouldHighlight);
    void DisplayTeam(const TeamData& team, bool shouldHighlight = false);
    // What stands there in place of a team that is not known, or will never come.
    void DisplayNobody(const std::string& why);
    void UpdateHighlight(bool shouldHighlight);
    ui::Label& TeamNameLabel() const { return *teamNameLabel; }

    DESCRIBED(TVTTeamNameDisplay)

private:
    Ref<ui::Label> teamNameLabel;
    Ref<TeamTag> teamTag;
    Ref<ui::Sprite> highlightTexture;
    float minimumLightnessValue = 0.9F;
};

}
