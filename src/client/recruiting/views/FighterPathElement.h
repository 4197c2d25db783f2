#pragma once

#include "base/ui/Label.h"
#include "base/ui/ListRow.h"
#include "base/ui/ProgressBar.h"
#include "base/ui/Sprite.h"
#include "client/fighters/FighterInfo.h"

namespace tolvex {

struct CustomRecruitSkillsPresetsGRSI;

// What a recruit may have done before he came.
struct FighterPath {
    FighterRecruitBackground background{};
    RowPointer<CustomRecruitSkillsPresetsGRSI> row; // null for a past of the player's own, whose points he hands out
};

class FighterPathElement : public ui::RowOf<FighterPath> {
public:
    DESCRIBED(FighterPathElement)

protected:
    void Fill(const FighterPath& path) override;
    // 0 would be no choice.
    std::int64_t IdOf(const FighterPath& path) const override { return static_cast<std::int64_t>(path.background) + 1; }
    void ShowChosen(bool isChosen) override;

private:
    Ref<ui::Label> pathName;
    Ref<ui::Sprite> fightStyleSprite;
};

// One of the skills that he brings from there.
struct PathSkill {
    std::uint8_t skill = 0;
    std::int32_t points = 0;
    std::int32_t most = 1; // of all that he brings
};

class FighterPathPrimarySkill : public ui::RowOf<PathSkill> {
public:
    DESCRIBED(FighterPathPrimarySkill)

protected:
    void Fill(const PathSkill& entry) override;

private:
    Ref<ui::Label> skillName;
    Ref<ui::Label> skillPoints;
    Ref<ui::Sprite> skillIcon;
    Ref<ui::ProgressBar> bar;
};

}
