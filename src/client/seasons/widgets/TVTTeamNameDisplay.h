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

// A team's name in the colour of its badge, lightened until it is readable on a dark background.
class TVTTeamNameDisplay : public Component {
public:
    void DisplayTeamName(std::int64_t teamId, const std::string& teamName, const std::string& tag, Color teamColor,
                         bool shouldHighlight);
    void DisplayTeam(const TeamData& team, bool shouldHighlight = false);
    // Shows this text in place of a team that is unknown or will never come.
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
