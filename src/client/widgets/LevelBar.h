#pragma once

#include "base/engine/Component.h"

#include <string>

namespace tolvex {

struct FighterSimpleDTO;
namespace ui {
class DualProgressBar;
class Label;
}

// A fighter's level and how far he is on it; see AnimatedLevelBar for how it moves. After a reset of his skills the bar also tells how far he had been.
class LevelBar : public Component {
public:
    // Of another manager's fighter one sees only the most points that he ever had.
    void Init(const FighterSimpleDTO& fighter, bool isOwned);
    void InitLevel(std::uint8_t level);

    // "612/1,700", or that there is no next level.
    static std::string SkillpointsLabel(std::int32_t skillpoints, std::uint8_t level, std::int32_t unassigned = 0);

    DESCRIBED(LevelBar)

protected:
    Ref<ui::Label> skillpoints;
    Ref<ui::DualProgressBar> bar;

private:
    Ref<ui::Label> levelNumber;
};

}
