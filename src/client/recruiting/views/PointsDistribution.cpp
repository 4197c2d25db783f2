#include "client/recruiting/views/PointsDistribution.h"

#include "base/ui/Ink.h"
#include "base/ui/Markup.h"
#include "base/ui/TweenScale.h"
#include "client/fighters/ShownMoves.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/CohortsABTestingController.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/views/TitleWithCross.h"
#include "client/screens/views/VekBundleScreens.h"
#include "shared/rules/FighterSkillHelper.h"
#include "texts/Fighters.h"
#include "texts/Popups.h"
#include "texts/Recruiting.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(PointsDistribution, VekScreen) {
    FIELDS(skills, fighterName, pointsLeft, figure, preview);
    HANDLERS(AcceptPressed, RandomizedPressed);
}

// New fighters get attack skills first, and no points for base stats.
void PointsDistribution::Open() {
    SigningScreen::Open();
    const RecruitableFighter& recruit = *Subject();
    fighterName->SetText(ui::Markup::Escape(recruit.FullName()));
    figure->Show(recruit.AppearanceData);
    const bool onlyAttacks = CohortsABTestingController::IsNewRecruitingFlowTestActive();
    std::vector<SkillData> given;
    for (const auto& [id, points] : recruit.Skills) {
        const SkillData skill(static_cast<AllSkillsEnum>(id), 0);
        if (!skill.IsBaseStat() && (!onlyAttacks || skill.IsAttackSkill())) given.push_back(skill);
    }
    data = DistributionData(std::move(given), recruit.StartingSkillPoints,
                            FighterSkillHelper::GetFighterLevel(recruit.StartingSkillPoints));
    skills->OnPressed += {this, [this](ui::ListRow& row) { ShowMove(skills->EntryAt<SkillLine>(row.Index()).skill); }};
    ShowPoints();
}

void PointsDistribution::RefreshScreen() {
    ChangeCrossPanelTitle(Screens_Recruitment::SkillPoints);
    TitleWithCross& bar = BundleScreens()->GetOrCreateTitleWithCross();
    bar.SetCanToGoBackCheck({this, &PointsDistribution::BackWithPrompt});
    bar.SetCanCrossCloseCheck({this, &PointsDistribution::CloseWithPrompt});
}

void PointsDistribution::BackWithPrompt(const Delegate<>& go) {
    if (!data.IsChanged()) return go();
    PopupSystem::Instance().ShowConfirmationPopup(Screens_Popup::ExitPointsDistPrompt, go, {}, {.yesNo = true});
}

// The close button leads to the gym, and the recruit is lost.
void PointsDistribution::CloseWithPrompt(const Delegate<>& go) {
    PopupSystem::Instance().ShowConfirmationPopup(
        Screens_Popup::CancelRecruit(ui::Markup::Escape(Subject()->FullName())), go, {}, {.yesNo = true});
}

void PointsDistribution::ShowPoints() {
    const std::int32_t left = data.AvailableSkillPoints();
    pointsLeft->SetText(GlobalizationServiceFormatter::NumberToString(left));
    pointsLeft->SetColor(ui::Ink::Named(left > 0 ? "accent" : "bad"));
    std::vector<SkillLine> lines;
    for (const SkillData& skill : data.Skills())
        lines.push_back(SkillLine::Of(skill, data, {this, &PointsDistribution::Give}));
    skills->Show(std::move(lines));
}

void PointsDistribution::Give(AllSkillsEnum skill, std::int32_t points) {
    data.Give(skill, points);
    ShowMove(skill);
    ShowPoints();
    SwellPoints();
}

// The number grows with the speed of assigning points.
void PointsDistribution::SwellPoints() {
    constexpr float step = 0.1F, largest = 1.3F, shrinking = 0.4F;
    SceneObject& number = pointsLeft->Object();
    const float scale = std::min(number.LocalScale().x + step, largest);
    number.SetLocalScale({scale, scale, 1});
    ui::TweenScale::Begin(number, shrinking, {1, 1, 1});
}

void PointsDistribution::ShowMove(AllSkillsEnum skill) {
    skills->Choose(static_cast<std::int64_t>(skill));
    if (std::exchange(shownSkill, skill) == skill) return;
    figure->Object().SetActive(false);
    preview->Object().SetActive(true);
    preview->ShowMove(Subject()->AppearanceData, GetMoveFromSkill(skill));
}

void PointsDistribution::RandomizedPressed() {
    if (!data.IsChanged()) return Fill();
    PopupSystem::Instance().ShowConfirmationPopup(Screens_Popup::ConfirmRandomizeSkills,
                                                  {this, &PointsDistribution::Fill});
}

void PointsDistribution::Fill() {
    data.Autofill();
    ShowPoints();
}

void PointsDistribution::AcceptPressed() {
    if (data.AvailableSkillPoints() > 0)
        return PopupSystem::Instance().ShowMessagePopup(Screens_Recruitment::PointsAreLeft);
    PopupSystem::Instance().ShowConfirmationPopup(Screens_Popup::fighter_skillsConfim,
                                                  {this, &PointsDistribution::SignWithPoints}, {}, {.yesNo = true});
}

void PointsDistribution::SignWithPoints() {
    RecruitableFighter::SkillPoints points;
    for (const auto& [skill, given] : data.Added())
        points[skill] = given;
    Subject()->FighterBackground.reset();
    Subject()->UpdateSkills(points);
    Sign();
}
}
