/*
 * Declares the skill page of one gladiator and the list row that is filled with a single skill.
 * The page is opened with a FighterVisit, and Fighter() reads the gladiator from that visit on
 * each call, so there is no second pointer to keep in step. Changed fighter data goes through
 * UpdateView, which redraws by way of ShowSkills.
 */
#pragma once

#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "base/ui/ProgressBar.h"
#include "base/ui/Sprite.h"
#include "base/ui/Toggle.h"
#include "base/ui/TweenScale.h"
#include "client/appearance/FighterFigure.h"
#include "client/fighters/NavigationBundlesHelper.h"
#include "client/fighters/SkillData.h"
#include "client/gladiator/GladiatorController.h"
#include "client/screens/views/VekScreen.h"
#include "client/widgets/MultiCurrencyDisplay.h"
#include "client/widgets/RealtimeTimer.h"
#include "client/widgets/SingleCurrencyDisplay.h"

namespace tolvex {

// One of a gladiator's skills, compared with the maximum.
class GladiatorSkillListItem : public ui::RowOf<SkillData> {
public:
    DESCRIBED(GladiatorSkillListItem)

protected:
    void Fill(const SkillData& skill) override;
    // The skill itself serves as the row's id, so a row stays tied to its skill whatever its
    // position in the list.
    std::int64_t IdOf(const SkillData& skill) const override { return static_cast<std::int64_t>(skill.Skill); }

private:
    Ref<ui::Sprite> icon;
    Ref<ui::Label> skillName, points;
    Ref<ui::ProgressBar> bar;
};

// A gladiator's skills. Each training step costs serum and takes effect at once.
class GladiatorFighterSkills : public ScreenOf<FighterVisit> {
public:
    void Init() override;
    void RefreshScreen() override;
    void Hidden() override;

    void OnSkillTab();
    void TrainGladiatorSkill();

    DESCRIBED(GladiatorFighterSkills)

private:
    const FighterPointer& Fighter() const { return Subject().fighter; }
    // Ignores the fighter it is given: ShowSkills takes no argument, so the page stays with the
    // gladiator of its visit.
    void UpdateView(const GladiatorFighter&) { ShowSkills(); }
    void ShowSkills();
    void ShowChosen();
    void LeaveWhenSeasonEnds();

    std::vector<Ref<ui::Toggle>> tabs; // base stats, attack, defense
    Ref<FighterFigure> figure;
    Ref<ui::Label> nameLabel, level, healthLabel;
    Ref<MultiCurrencyDisplay> userCurrencies;
    Ref<ui::ListView> skills;
    Ref<SceneObject> nextStep;
    Ref<ui::TweenScale> rise; // animates the increased number
    Ref<ui::Label> skillLabel, oldValueLabel, newValueLabel, buttonLabel;
    Ref<SingleCurrencyDisplay> price;
    Ref<SceneObject> train;
    Ref<RealtimeTimer> seasonEnd;
    std::int64_t chosen = 0;
};

}
