#pragma once

#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "client/appearance/FighterFigure.h"
#include "client/fighters/FighterInfo.h"
#include "client/fighters/views/LevelUpStat.h"
#include "client/fighters/widgets/SkillsListItem.h"
#include "client/screens/views/PopupPanel.h"
#include "client/widgets/AnimatedLevelBar.h"

namespace tolvex {

// Celebrates a fighter's new level: first the number appears, then the improvements, row by row. It shows the fighter's
// current state: PopupSystem::Instance().Show(Popups::LevelUpPopup, fighter, whatFollows);
class LevelUpPopup : public PopupOf<FighterPointer> {
public:
    using PopupPanel::Show;
    void Show() override;
    void Refresh() override;
    void Tapped();

    DESCRIBED(LevelUpPopup)

private:
    std::vector<GainLine> Gains() const;
    void FillOldLevel();
    Routine Celebrate();
    void Reveal();

    Ref<FighterFigure> figure;
    Ref<ui::Label> number;
    Ref<ui::Label> occasion;
    Ref<ui::Label> fighterName;
    Ref<AnimatedLevelBar> progress; // towards the next level
    Ref<ui::ListView> brings;
    Ref<SceneObject> next;
};

// Explains why a base stat can't be trained further before the next level.
class BaseStatCapReachedPopup : public PopupOf<FighterPointer> {
public:
    void Refresh() override;

    DESCRIBED(BaseStatCapReachedPopup)

private:
    Ref<ui::Label> levels;
    std::vector<Ref<SkillsListItem>> stats;
};

}
