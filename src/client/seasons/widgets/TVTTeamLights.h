#pragma once

#include "base/engine/Component.h"
#include "base/engine/Math.h"

#include <optional>

namespace tolvex {

class TeamData;
namespace ui {
class Widget;
}

// Lights a match of two teams from both sides, in the teams' colours.
class TVTTeamLights : public Component {
public:
    // A team's colour, neither too dark for the page nor too bright for white texts.
    static Color ColorOf(const TeamData& team);

    void Init(const TeamData& redTeam, const TeamData& blueTeam);
    // The losing team's side is dark.
    void ShowWinner(std::optional<bool> redWins);

    DESCRIBED(TVTTeamLights)

private:
    Ref<ui::Widget> redLight, blueLight;
};

}
