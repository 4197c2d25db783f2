#pragma once

#include "base/engine/Component.h"
#include "client/fighters/FighterInfo.h"

namespace tolvex {

struct RankDTO;
namespace ui {
class Label;
class Sprite;
}

// The badge of a fighter's division. In the highest division it also shows the rank during a championship and, for the
// player's own fighters, whether they moved up or down since the last visit. A tap opens the list of divisions.
class AdvancedLeagueDivisionIcon : public Component {
public:
    bool clickable = false;

    // Shows nothing until the player has unlocked the arena.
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
