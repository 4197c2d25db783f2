#pragma once

#include "base/ui/DualProgressBar.h"
#include "base/ui/Label.h"
#include "base/ui/ListRow.h"
#include "base/ui/RepeatButton.h"
#include "base/ui/Sprite.h"
#include "client/fighters/DistributionData.h"

namespace tolvex {

class ProgressBarTweener;

// A skill in a list.
struct SkillLine {
    // Requests this many more points; negative: fewer.
    using Give = Delegate<AllSkillsEnum, std::int32_t>;

    AllSkillsEnum skill{};
    std::string name;
    std::int32_t value = 0;
    float part = 0;        // current value relative to the maximum, from 0 to 1
    float before = 0;      // the same without the points being assigned
    float reach = 1;       // the limit of the gym's equipment
    bool isLocked = false; // hidden until the player unlocks it
    Give give;             // empty without points to assign
    bool canGive = false;
    bool canTake = false;

    static SkillLine Of(const SkillData& skill, const DistributionData& points, const Give& give);
};

class SkillRow : public ui::RowOf<SkillLine> {
public:
    void Less() { give(skill, -less->Steps()); }
    void More() { give(skill, more->Steps()); }

    DESCRIBED(SkillRow)

protected:
    void Fill(const SkillLine& line) override;
    std::int64_t IdOf(const SkillLine& line) const override { return static_cast<std::int64_t>(line.skill); }

private:
    AllSkillsEnum skill{};
    SkillLine::Give give;
    Ref<ui::Sprite> icon;
    Ref<ui::Label> name;
    Ref<ui::DualProgressBar> bar;
    Ref<ProgressBarTweener> filling; // animates the bar
    float filledTo = -1;
    Ref<ui::ProgressBar> limit; // the unreachable part, from the right
    Ref<ui::Label> number;
    Ref<ui::RepeatButton> less;
    Ref<ui::RepeatButton> more;
    Ref<ui::Sprite> minus;
    Ref<ui::Sprite> plus;
};

}
