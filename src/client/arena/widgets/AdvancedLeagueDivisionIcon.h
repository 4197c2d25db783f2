#pragma once

#include "client/fighters/FighterInfo.h"

namespace tolvex {

struct RankDTO;
namespace ui {
class Label;
class Sprite;
}

// The badge of a fighter's division. At the top it also tells his rank while a championship is on, and for the player's own
// whether he has gone up or down since the player last looked. A tap shows the ladder.
class AdvancedLeagueDivisionIcon : public Component {
public:
    bool clickable = false;

    // Nothing is shown before the player knows the arena.
    void SetupIcon(const FighterPointer& fighter);
    void OnTap();

    DESCRIBED(AdvancedLeagueDivisionIcon)

private:
    void ShowRank(const RankDTO& rank);
    void ShowDivision();
    void ShowChange();

    Ref<ui::Sprite> icon, change;
    Ref<ui::Label> rankLabel;
    FighterPointer shown;
};

}
