#pragma once

#include "base/engine/Component.h"

#include <string>

namespace tolvex {

struct FighterSimpleDTO;
namespace ui {
class DualProgressBar;
class Label;
}

// A fighter's level and progress; see AnimatedLevelBar for the animation. After a skill reset, it also shows the
// previous progress.
class LevelBar : public Component {
public:
    // For another manager's fighter, only the highest points ever reached are visible.
    void Init(const FighterSimpleDTO& fighter, bool isOwned);
    void InitLevel(std::uint8_t level);

    // "612/1,700", or a text for the highest level.
    static std::string SkillpointsLabel(std::int32_t skillpoints, std::uint8_t level, std::int32_t unassigned = 0);

    DESCRIBED(LevelBar)

protected:
    Ref<ui::Label> skillpoints;
    Ref<ui::DualProgressBar> bar;

private:
    Ref<ui::Label> levelNumber;
};

}
