#pragma once

#include "base/ui/DualProgressBar.h"
#include "base/ui/Label.h"
#include "base/ui/ListRow.h"
#include "base/ui/RepeatButton.h"
#include "base/ui/Sprite.h"
#include "client/fighters/SkillData.h"

namespace tolvex {

// A skill as a list shows it. Points can be given only while some are left to hand out.
struct SkillLine {
    AllSkillsEnum skill{};
    std::string name;
    std::int32_t value = 0;
    float part = 0;        // of what it can be, from 0 to 1
    float before = 0;      // the same without what is being given
    bool isLocked = false; // a secret until the player has a better gym
    bool takesPoints = false;
    bool canGive = false;
    bool canTake = false;
};

class SkillRow : public ui::RowOf<SkillLine> {
public:
    void Less() { OnStep(-less->Steps()); }
    void More() { OnStep(more->Steps()); }

    DESCRIBED(SkillRow)

protected:
    void Fill(const SkillLine& line) override;
    std::int64_t IdOf(const SkillLine& line) const override { return static_cast<std::int64_t>(line.skill) + 1; }

private:
    void OnStep(std::int32_t points);

    AllSkillsEnum skill{};
    Ref<ui::Sprite> icon;
    Ref<ui::Label> name;
    Ref<ui::DualProgressBar> bar;
    Ref<ui::Label> number;
    Ref<ui::RepeatButton> less;
    Ref<ui::RepeatButton> more;
    Ref<ui::Sprite> minus;
    Ref<ui::Sprite> plus;
};

}
