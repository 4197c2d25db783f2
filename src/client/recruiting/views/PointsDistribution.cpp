#include "client/recruiting/views/PointsDistribution.h"

#include "base/ui/Ink.h"
#include "base/ui/Markup.h"
#include "client/foundation/Service.h"
#include "client/gym/Gym.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/link/Ask.h"
#include "client/player/CohortsABTestingController.h"
#include "client/recruiting/IRecruitableFighterService.h"
#include "client/screens/NavigationPanelHelper.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "shared/messages/FighterProgress.h"
#include "shared/messages/Operations.h"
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

void PointsDistribution::Take(const tolvex::Subject& given) {
    if (!given.IsNothing()) fighter = given.As<FighterPointer>();
}

void PointsDistribution::Open() {
    VekScreen::Open();
    if (fighter) {
        fighterName->SetText(ui::Markup::Escape(fighter->GetFullName()));
        figure->Show(AppearanceData(fighter->ID(), *fighter->fighterSimpleDTO()->Info));
        const auto loading = PopupSystem::Instance().CoverWithLoading();
        Gym::LoadSingleAdditionalDTO(fighter, {this, [this, loading] {
                                                   std::vector<std::int16_t> equipment;
                                                   for (const auto& [item, bought] : Gym::Current()->PairedItems())
                                                       equipment.push_back(item);
                                                   data.emplace(*fighter, equipment);
                                                   ShowSkills();
                                               }});
    } else if (const RecruitableFighter* const recruit = Recruits().CurrentRecruitableFighter()) {
        fighterName->SetText(ui::Markup::Escape(recruit->FullName()));
        figure->Show(recruit->AppearanceData);
        RecruitableFighter unskilled = *recruit;
        unskilled.UpdateSkills({});
        data.emplace(unskilled);
        ShowSkills();
    }
}

void PointsDistribution::RefreshScreen() {
    NavigationPanelHelper::ChangeCrossPanelTitle(Screens_Recruitment::SkillPoints, false);
}

// The body's own qualities get no points here, and somebody new first learns to attack.
void PointsDistribution::ShowSkills() {
    const bool onlyAttacks = !fighter && CohortsABTestingController::IsNewRecruitingFlowTestActive();
    std::vector<const SkillData*> shown;
    for (const SkillData& skill : data->Skills)
        if (!skill.IsBaseStat() && (!onlyAttacks || skill.IsAttackSkill())) shown.push_back(&skill);
    const auto type = fighter ? PointsDistributionType::EditFighter : PointsDistributionType::NewRecruit;
    for (std::size_t i = 0; i < shown.size(); ++i) {
        SceneObject& column = i < (shown.size() + 1) / 2 ? *leftSkills : *rightSkills;
        elements.emplace_back(element.Make(&column))
            ->Init(*shown[i], data->CurrentFighterLevel, type, {this, &PointsDistribution::StepSkill});
    }
    ShowPoints();
}

void PointsDistribution::ShowPoints() {
    const std::int32_t left = data->AvailableSkillPoints();
    pointsLeft->SetText(GlobalizationServiceFormatter::NumberToString(left));
    pointsLeft->SetColor(ui::Ink::Named(left > 0 ? "accent" : "secondary"));
    for (const auto& one : elements) {
        const SkillData& skill = data->Find(one->GetSkill());
        one->UpdatePoints(skill.Value);
        one->ToggleMinusAndPlusButtons(skill.Value > data->InitialOf(skill.Skill).Value,
                                       left > 0 && skill.Value < skill.CurrentCap(data->CurrentFighterLevel));
    }
}

void PointsDistribution::StepSkill(PointsDistElement& stepped, std::int32_t step) {
    for (const auto& one : elements)
        one->SetHighlightElementState(one.Get() == &stepped);
    if (data->Modify(stepped.GetSkill(), step)) ShowPoints();
}

void PointsDistribution::RandomizedPressed() {
    if (!data) return;
    if (!data->IsChanged()) return Fill();
    PopupSystem::Instance().ShowConfirmationPopup(Screens_Popup::ConfirmRandomizeSkills,
                                                  {this, &PointsDistribution::Fill});
}

void PointsDistribution::Fill() {
    std::vector<AllSkillsEnum> shown;
    for (const auto& one : elements)
        shown.push_back(one->GetSkill());
    data->Reset();
    data->Autofill(shown);
    ShowPoints();
}

void PointsDistribution::AcceptPressed() {
    if (!data) return;
    const bool isReady = fighter ? data->IsChanged() : data->AvailableSkillPoints() == 0;
    if (!isReady)
        return PopupSystem::Instance().ShowMessagePopup(fighter ? Screens_Skills::NoSkillsAssigned
                                                                : Screens_Recruitment::PointsAreLeft);
    if (fighter) return Assign();
    PopupSystem::Instance().ShowConfirmationPopup(Screens_Popup::fighter_skillsConfim,
                                                  {this, &PointsDistribution::Sign}, {}, {}, true);
}

void PointsDistribution::Sign() {
    RecruitableFighter* const recruit = Recruits().CurrentRecruitableFighter();
    if (!recruit) return;
    RecruitableFighter::SkillPoints points;
    for (const SkillData& skill : data->Skills)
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

void PointsDistribution::Assign() {
    DistributeSkillPointsRequest request;
    request.FighterId = fighter->ID();
    for (const SkillData& skill : data->Skills) {
        const std::int32_t added = skill.Value - data->InitialOf(skill.Skill).Value;
        if (added > 0) request.SkillPoints[static_cast<std::uint8_t>(skill.Skill)] = added;
    }
    Ask(Operations::DistributeSkillPointsOp, std::move(request),
        {.settled = {this, &PointsDistribution::HandleAssigned}, .during = PopupSystem::Instance().CoverWithLoading()});
}

// What is left can be given under the next level's caps.
void PointsDistribution::HandleAssigned() {
    PopupSystem::Instance().ShowMessagePopup(Screens_Popup::SkillpointsAssignSucceed);
    if (data->AvailableSkillPoints() == 0) return void(ScreensManager::Instance().OpenPreviousBundleScreen(true));
    data->LevelUp();
    for (const auto& one : elements)
        one->SetNewStartValue(data->Find(one->GetSkill()).Value, data->CurrentFighterLevel);
    ShowPoints();
}

}
