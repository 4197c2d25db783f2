#pragma once

#include "base/ui/Label.h"
#include "base/ui/ListRow.h"
#include "base/ui/ProgressBar.h"
#include "base/ui/Sprite.h"
#include "client/fighters/FighterInfo.h"

namespace tolvex {

struct CustomRecruitSkillsPresetsGRSI;

// A possible past of a recruit.
struct FighterPath {
    FighterRecruitBackground background{};
    RowPointer<CustomRecruitSkillsPresetsGRSI> row; // null if the player assigns the points manually
};

class FighterPathElement : public ui::RowOf<FighterPath> {
public:
    DESCRIBED(FighterPathElement)

protected:
    void Fill(const FighterPath& path) override;
    // 0 means no selection.
    std::int64_t IdOf(const FighterPath& path) const override { return static_cast<std::int64_t>(path.background) + 1; }
    void ShowChosen(bool isChosen) override;

private:
    Ref<ui::Label> pathName;
    Ref<ui::Sprite> fightStyleSprite;
};

// A skill that comes with this past.
struct PathSkill {
    std::uint8_t skill = 0;
    std::int32_t points = 0;
    std::int32_t most = 1; // highest points among its skills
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
