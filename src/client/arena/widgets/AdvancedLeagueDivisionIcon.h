#pragma once

#include "base/engine/Component.h"
#include "client/fighters/FighterInfo.h"

namespace tolvex {

namespace ui {
class Label;
class Sprite;
}

// The badge of a fighter's division. In the highest division it also shows the rank during a championship and, for the
// player's own fighters, whether they moved up or down since the last visit.
class AdvancedLeagueDivisionIcon : public Component {
public:
    // Shows nothing until the player has unlocked the arena. Without `knownRank`, it loads the current rank.
    void SetupIcon(const FighterPointer& fighter, std::optional<std::int64_t> knownRank = {});
    void OnTap(); // opens the list of divisions

    DESCRIBED(AdvancedLeagueDivisionIcon)

private:
    void ShowRank(std::int64_t rank);
    void ShowDivision();
    void ShowChange();

    Ref<ui::Sprite> icon, change;
    Ref<ui::Label> rankLabel;
    FighterPointer shown;
};

}
