/*
 * Lets the player hand out a recruit's starting points, one by one or with Autofill, and signs the
 * recruit once none are left. The distribution lives in data: Give and Fill change it, and
 * ShowPoints then rebuilds the rows and the pool label from it. The recruit's own skills stay as
 * they are until SignWithPoints replaces them.
 */
#include "client/recruiting/views/PointsDistribution.h"

#include "base/ui/Markup.h"
#include "client/player/CohortsABTestingController.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/views/TitleWithCross.h"
#include "client/screens/views/VekBundleScreens.h"
#include "shared/rules/FighterSkillHelper.h"
#include "texts/Fighters.h"
#include "texts/Popups.h"
#include "texts/Recruiting.h"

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
        // Only the ids are taken from the recruit. Each skill starts at 0, because the whole pool
        // of starting points is handed out here.
        const SkillData skill(static_cast<AllSkillsEnum>(id), 0);
        // Base stats are left out in both cases. While the test is active, skills that aren't
        // attack skills are dropped too.
        if (!skill.IsBaseStat() && (!onlyAttacks || skill.IsAttackSkill())) given.push_back(skill);
    }
    data = DistributionData(std::move(given), recruit.StartingSkillPoints,
                            FighterSkillHelper::GetFighterLevel(recruit.StartingSkillPoints));
    // Finds the skill by its row at the time of the press, so it stays right after ShowPoints has
    // replaced the entries.
    skills->OnPressed += {this, [this](ui::ListRow& row) { ShowMove(skills->EntryAt<SkillLine>(row.Index()).skill); }};
    ShowPoints();
}

void PointsDistribution::RefreshScreen() {
    ChangeCrossPanelTitle(Screens_Recruitment::SkillPoints);
    TitleWithCross& bar = BundleScreens()->GetOrCreateTitleWithCross();
    // Both checks get the pending navigation as go. They must call it, or pass it to the
    // confirmation, for the player to leave.
    bar.SetCanToGoBackCheck({this, &PointsDistribution::BackWithPrompt});
    bar.SetCanCrossCloseCheck({this, &PointsDistribution::CloseWithPrompt});
}

void PointsDistribution::BackWithPrompt(const Delegate<>& go) {
    // An untouched distribution has nothing to lose, so no question is asked.
    if (!data.IsChanged()) return go();
    PopupSystem::Instance().ShowConfirmationPopup(Screens_Popup::ExitPointsDistPrompt, go, {}, {.yesNo = true});
}

// The close button leads to the gym, and the recruit is lost.
void PointsDistribution::CloseWithPrompt(const Delegate<>& go) {
    PopupSystem::Instance().ShowConfirmationPopup(
        Screens_Popup::CancelRecruit(ui::Markup::Escape(Subject()->FullName())), go, {}, {.yesNo = true});
}

void PointsDistribution::ShowPoints() {
    pointsLeft->SetValue(data.AvailableSkillPoints());
    std::vector<SkillLine> lines;
    for (const SkillData& skill : data.Skills())
        lines.push_back(SkillLine::Of(skill, data, {this, &PointsDistribution::Give}));
    skills->Show(std::move(lines));
}

void PointsDistribution::Give(AllSkillsEnum skill, std::int32_t points) {
    // Must come before ShowPoints, which reads the points of each row and the rest of the pool
    // from data.
    data.Give(skill, points);
    ShowMove(skill);
    ShowPoints();
    pointsLeft->OnModifyTap(data.AvailableSkillPoints());
}

void PointsDistribution::ShowMove(AllSkillsEnum skill) {
    skills->Choose(static_cast<std::int64_t>(skill));
    figure->Object().SetActive(false);
    preview->Object().SetActive(true);
    preview->DisplaySkill(Subject()->AppearanceData, skill);
}

void PointsDistribution::RandomizedPressed() {
    // Fills an untouched distribution at once, but asks first if the player has already changed
    // it.
    if (!data.IsChanged()) return Fill();
    PopupSystem::Instance().ShowConfirmationPopup(Screens_Popup::ConfirmRandomizeSkills,
                                                  {this, &PointsDistribution::Fill});
}

void PointsDistribution::Fill() {
    data.Autofill();
    ShowPoints();
    pointsLeft->OnModifyTap(data.AvailableSkillPoints());
}

void PointsDistribution::AcceptPressed() {
    // The whole pool must be used up: with 1 of 50 points left, only the message appears; with 0
    // left, the confirmation follows.
    if (data.AvailableSkillPoints() > 0)
        return PopupSystem::Instance().ShowMessagePopup(Screens_Skills::NoSkillsAssigned);
    PopupSystem::Instance().ShowConfirmationPopup(Screens_Popup::fighter_skillsConfim,
                                                  {this, &PointsDistribution::SignWithPoints}, {}, {.yesNo = true});
}

void PointsDistribution::SignWithPoints() {
    RecruitableFighter::SkillPoints points;
    for (const auto& [skill, given] : data.Added())
        points[skill] = given;
    // Points given by hand belong to no past. The recruit is shared with ChooseFighterPathScreen,
    // which may have stored one, so it is cleared before Sign.
    Subject()->FighterBackground.reset();
    Subject()->UpdateSkills(points);
    Sign();
}
}
