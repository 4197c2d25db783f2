#include "client/recruiting/views/PointsDistribution.h"

#include "base/ui/Ink.h"
#include "base/ui/Markup.h"
#include "client/foundation/Service.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/CohortsABTestingController.h"
#include "client/recruiting/IRecruitableFighterService.h"
#include "client/screens/NavigationPanelHelper.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "texts/Fighters.h"
#include "texts/Popups.h"
#include "texts/Recruiting.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(PointsDistribution) {
    d.Base<VekScreen>()
        .Field("element", &PointsDistribution::element)
        .Field("leftSkills", &PointsDistribution::leftSkills)
        .Field("rightSkills", &PointsDistribution::rightSkills)
        .Field("fighterName", &PointsDistribution::fighterName)
        .Field("pointsLeft", &PointsDistribution::pointsLeft)
        .Field("figure", &PointsDistribution::figure)
        .Handler("AcceptPressed", &PointsDistribution::AcceptPressed)
        .Handler("RandomizedPressed", &PointsDistribution::RandomizedPressed);
}

namespace {

IRecruitableFighterService& Recruits() {
    return Service::Get<IRecruitableFighterService>();
}

}

void PointsDistribution::Open() {
    VekScreen::Open();
    const RecruitableFighter* const recruit = Recruits().CurrentRecruitableFighter();
    if (!recruit) return;
    fighterName->SetText(ui::Markup::Escape(recruit->FullName()));
    figure->Show(recruit->AppearanceData);
    // The body's own qualities get no points here, and some first learn to attack.
    const bool onlyAttacks = CohortsABTestingController::IsNewRecruitingFlowTestActive();
    RecruitableFighter unskilled = *recruit;
    unskilled.UpdateSkills({});
    std::vector<SkillData> skills;
    for (const auto& [skill, points] : unskilled.Skills) {
        const SkillData open(static_cast<AllSkillsEnum>(skill), points);
        if (!open.IsBaseStat() && (!onlyAttacks || open.IsAttackSkill())) skills.push_back(open);
    }
    data.emplace(std::move(skills), unskilled.RemainingSkillPoints(), unskilled.Level());
    ShowSkills();
}

void PointsDistribution::RefreshScreen() {
    NavigationPanelHelper::ChangeCrossPanelTitle(Screens_Recruitment::SkillPoints, false);
}

void PointsDistribution::ShowSkills() {
    const std::vector<SkillData>& shown = data->Skills();
    for (std::size_t i = 0; i < shown.size(); ++i) {
        SceneObject& column = i < (shown.size() + 1) / 2 ? *leftSkills : *rightSkills;
        elements.emplace_back(element.Make(&column))
            ->Init(shown[i], data->CurrentFighterLevel(), PointsDistributionType::NewRecruit,
                   {this, &PointsDistribution::StepSkill});
    }
    ShowPoints();
}

void PointsDistribution::ShowPoints() {
    const std::int32_t left = data->AvailableSkillPoints();
    pointsLeft->SetText(GlobalizationServiceFormatter::NumberToString(left));
    pointsLeft->SetColor(ui::Ink::Named(left > 0 ? "accent" : "secondary"));
    for (const auto& one : elements) {
        const AllSkillsEnum skill = one->GetSkill();
        one->UpdatePoints(data->Value(skill));
        one->ToggleMinusAndPlusButtons(data->CanTake(skill), data->CanGive(skill));
    }
}

void PointsDistribution::StepSkill(PointsDistElement& stepped, std::int32_t step) {
    for (const auto& one : elements)
        one->SetHighlightElementState(one.Get() == &stepped);
    data->Give(stepped.GetSkill(), step);
    ShowPoints();
}

void PointsDistribution::RandomizedPressed() {
    if (!data) return;
    if (!data->IsChanged()) return Fill();
    PopupSystem::Instance().ShowConfirmationPopup(Screens_Popup::ConfirmRandomizeSkills,
                                                  {this, &PointsDistribution::Fill});
}

void PointsDistribution::Fill() {
    data->Autofill();
    ShowPoints();
}

void PointsDistribution::AcceptPressed() {
    if (!data) return;
    if (data->AvailableSkillPoints() > 0)
        return PopupSystem::Instance().ShowMessagePopup(Screens_Recruitment::PointsAreLeft);
    PopupSystem::Instance().ShowConfirmationPopup(Screens_Popup::fighter_skillsConfim,
                                                  {this, &PointsDistribution::Sign}, {}, {}, true);
}

void PointsDistribution::Sign() {
    RecruitableFighter* const recruit = Recruits().CurrentRecruitableFighter();
    if (!recruit) return;
    RecruitableFighter::SkillPoints points;
    for (const SkillData& skill : data->Skills())
        points[static_cast<std::uint8_t>(skill.Skill)] = skill.Value;
    recruit->FighterBackground.reset();
    recruit->UpdateSkills(points);
    Recruits().CompleteRecruitmentFlow({this, &PointsDistribution::HandleSigned});
}

void PointsDistribution::HandleSigned(const FighterPointer& signedFighter) {
    ScreensManager& screens = ScreensManager::Instance();
    if (screens.CurrentScreen() != this) return;
    screens.ReturnToScreentype(CohortsABTestingController::IsNewRecruitingFlowTestActive()
                                   ? VekScreen_Type::Roster_Index
                                   : VekScreen_Type::Recruit_Recruit,
                               VekScreen_Type::Main);
    PopupSystem::Instance().Show("RecruitSuccessPopup", signedFighter);
}

}
