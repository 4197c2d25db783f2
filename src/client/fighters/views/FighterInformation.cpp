#include "client/fighters/views/FighterInformation.h"

#include "base/engine/World.h"
#include "base/ui/Markup.h"
#include "client/arena/widgets/AdvancedLeagueDivisionIcon.h"
#include "client/fighters/FighterHelper.h"
#include "client/fighters/FighterHooks.h"
#include "client/fighters/TalentsController.h"
#include "client/fighters/views/FighterStatItem.h"
#include "client/foundation/FirstSteps.h"
#include "client/gym/Gym.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/link/Ask.h"
#include "client/player/DisplayTexts.h"
#include "client/player/GameLookups.h"
#include "client/player/UserController.h"
#include "client/player/UserUnlocks.h"
#include "client/screens/NavigationPanelHelper.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/screens/SecureQuestion.h"
#include "client/screens/views/VekBundleScreens.h"
#include "client/training/FighterStatus.h"
#include "shared/data/Storage.h"
#include "shared/messages/Fighters.h"
#include "shared/messages/Operations.h"
#include "shared/tables/DisciplineFighterLeveGSI.h"
#include "shared/tables/TalentV2RarityGSI.h"
#include "texts/Common.h"
#include "texts/Fighters.h"
#include "texts/Hub.h"
#include "texts/Popups.h"
#include "texts/Training.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(FighterInformation) {
    d.Base<VekScreen>()
        .Field("figure", &FighterInformation::figure)
        .Field("flag", &FighterInformation::flag)
        .Field("weight", &FighterInformation::weight)
        .Field("fighterName", &FighterInformation::fighterName)
        .Field("gymName", &FighterInformation::gymName)
        .Field("level", &FighterInformation::level)
        .Field("division", &FighterInformation::division)
        .Field("wins", &FighterInformation::wins)
        .Field("losses", &FighterInformation::losses)
        .Field("draws", &FighterInformation::draws)
        .Field("strength", &FighterInformation::strength)
        .Field("staminaBar", &FighterInformation::staminaBar)
        .Field("stamina", &FighterInformation::stamina)
        .Field("nextPoint", &FighterInformation::nextPoint)
        .Field("statistics", &FighterInformation::statistics)
        .Field("talentsPart", &FighterInformation::talentsPart)
        .Field("talents", &FighterInformation::talents)
        .Field("cardsPart", &FighterInformation::cardsPart)
        .Field("cards", &FighterInformation::cards)
        .Field("ownActions", &FighterInformation::ownActions)
        .Field("pointsDot", &FighterInformation::pointsDot)
        .Field("next", &FighterInformation::next)
        .Field("nextLabel", &FighterInformation::nextLabel)
        .Handler("NextPressed", &FighterInformation::NextPressed)
        .Handler("RefillStaminaPressed", &FighterInformation::RefillStaminaPressed)
        .Handler("OnEditFighter", &FighterInformation::OnEditFighter)
        .Handler("OnMentalTraining", &FighterInformation::OnMentalTraining)
        .Handler("KickFighterPrompt", &FighterInformation::KickFighterPrompt)
        .Handler("ProfilePressed", &FighterInformation::ProfilePressed);
}

void FighterInformation::Open() {
    VekScreen::Open();
    for (const auto& slot : talents)
        slot->OnPressed += {this, &FighterInformation::TalentPressed};
    for (const auto& slot : cards)
        slot->OnPressed += {this, &FighterInformation::DisciplinePressed};
}

void FighterInformation::RefreshScreen() {
    NavigationPanelHelper::ChangeCrossPanelTitle(Subject().Title(), false);
    const Delegate<const FighterInfo&> follow(this, &FighterInformation::UpdateInformation);
    Fighter()->OnFighterUpdated -= follow;
    Fighter()->OnFighterUpdated += follow;
    figure->Show(Fighter()->GetAppearanceData());
    showsTraining = false;
    UpdateInformation(*Fighter());
    StartRoutine(KeepUpToDate());
}

void FighterInformation::Hidden() {
    if (Fighter()) Fighter()->OnFighterUpdated -= {this, &FighterInformation::UpdateInformation};
    VekScreen::Hidden();
}

bool FighterInformation::FeedMessageAllowed(EFeedEventType type) const {
    return !Subject().IsBeforeFight() || Util::FeedMessageAllowedDuringFight(type);
}

// Strength grows and trainings end while one looks.
Routine FighterInformation::KeepUpToDate() {
    while (true) {
        UpdateStamina();
        UpdateNextStep();
        UpdateTrainingState();
        co_await Seconds(1);
    }
}

// Who trains does not stand about.
void FighterInformation::UpdateTrainingState() {
    const bool trains = Subject().IsOwn() && Fighter()->IsTraining();
    AnimatorCommunicator* const moves = figure->Moves();
    if (!moves || std::exchange(showsTraining, trains) == trains) return;
    if (trains)
        moves->DisplayMove(UI_Fighter_Moves::STRENGTH);
    else
        moves->DisplayMoves({UI_Fighter_Moves::IDLE_CALM_COLLECTION}, true);
}

void FighterInformation::UpdateInformation(const FighterInfo& fighter) {
    const FighterSimpleDTO& record = *fighter.fighterSimpleDTO();
    const auto number = [](std::int32_t value) { return GlobalizationServiceFormatter::NumberToString(value); };
    flag->SetSpriteName(Util::FlagSpriteName(record.Info->NatonalityId));
    weight->SetText(
        Screens_Roster::WeightclassAndWeightFormatting(FighterHelper::WeightClassString(fighter.WeightclassID()),
                                                       FighterHelper::GetWeightString(record.Info->Weight)));
    fighterName->SetText(ui::Markup::Escape(fighter.GetFullName()));
    const std::string tag = record.TeamTag.empty() ? "" : "[" + record.TeamTag + "] ";
    gymName->SetText(ui::Markup::Escape(tag + record.Association));
    gymName->Object().SetActive(!Subject().IsOwn());
    const auto [won, drawn, lost] = record.GetWDLCount();
    level->SetText(number(fighter.Level()));
    division->SetupIcon(Fighter());
    wins->SetText(number(won));
    draws->SetText(number(drawn));
    losses->SetText(number(lost));

    std::vector<FighterStat> lines;
    for (const auto& [id, values] : FighterHelper::GetStatistics(fighter))
        lines.push_back({id, values});
    statistics->Show(std::move(lines));
    ShowSlots(fighter);
    ownActions->SetActive(Subject().IsOwn() && !IsOnboardingRunning());
    pointsDot->SetActive(FighterHelper::IsAllowedToShowUnassignedSkillsButton(fighter));
    strength->SetActive(Subject().IsOwn());
    next->Object().SetActive(Subject().IsOwn());
}

void FighterInformation::ShowSlots(const FighterInfo& fighter) {
    const UserUnlocks& unlocks = UserController::UserUnlocks();
    const bool isOwn = Subject().IsOwn();
    talentsPart->SetActive(unlocks.IsUnlocked(Unlocks::Talents));
    for (std::size_t i = 0; i < talents.size(); ++i) {
        const auto slot = fighter.Talents().find(static_cast<TalentType>(i + 1));
        if (slot == fighter.Talents().end())
            talents[i]->ShowLocked();
        else if (Subject().TalentsAreSecret())
            talents[i]->ShowSecret();
        else
            talents[i]->ShowTalent(slot->second, isOwn);
    }
    cardsPart->SetActive(unlocks.IsUnlocked(Unlocks::Disciplines));
    for (std::size_t i = 0; i < cards.size(); ++i) {
        const auto slot = fighter.Disciplines().find(static_cast<std::int32_t>(i));
        if (slot == fighter.Disciplines().end())
            cards[i]->ShowLocked();
        else
            cards[i]->ShowDiscipline(slot->second, isOwn);
    }
}

void FighterInformation::UpdateStamina() {
    if (!Subject().IsOwn()) return;
    const std::int32_t cap = Fighter()->StaminaMaxCap();
    const std::int32_t now = Fighter()->Stamina();
    staminaBar->SetValue(cap > 0 ? static_cast<float>(now) / static_cast<float>(cap) : 0);
    stamina->SetText(GlobalizationServiceFormatter::NumberToString(now));
    const auto seconds = Fighter()->SecondsToNextStaminaPoint();
    nextPoint->SetText(seconds ? Util::IntToTimeString(*seconds, 2) : "");
}

// What the player most likely wants with him now.
void FighterInformation::UpdateNextStep() {
    if (!Subject().IsOwn()) return;
    const FighterStatus status = FighterStatus::Of(*Fighter());
    next->SetInteractable(status.kind != FighterStatus::Kind::Resting);
    switch (status.kind) {
    case FighterStatus::Kind::ReadyToCollect:
        return nextLabel->SetText(Screens_InterruptActivityButton::collect);
    case FighterStatus::Kind::Training:
    case FighterStatus::Kind::Resting:
        return nextLabel->SetText(status.Text());
    case FighterStatus::Kind::Ready:
        return nextLabel->SetText(Screens_Main::Train);
    }
}

void FighterInformation::NextPressed() {
    const auto updated = [this](bool) { UpdateNextStep(); };
    if (!FighterIsFreeCheck(Fighter(), FighterAction::Train, {this, updated})) return;
    if (PlanTraining.IsFilled())
        PlanTraining(Fighter()->ID());
    else
        PopupSystem::Instance().ShowNotOpenYet();
}

void FighterInformation::RefillStaminaPressed() {
    PopupSystem::Instance().Show("RefillStaminaPopup", Fighter());
}

void FighterInformation::OnEditFighter() {
    ScreensManager::Instance().Open(VekScreen_Type::Recruit_CustomizationScreen, Fighter());
}

void FighterInformation::OnMentalTraining() {
    ScreensManager::Instance().Open(VekScreen_Type::Training_MentalTrainingScreen, Fighter());
}

void FighterInformation::ProfilePressed() {
    ScreensManager::Instance().Open(VekScreen_Type::Fighter_Profile, Fighter()->ID());
}

void FighterInformation::TalentPressed(FighterInfoSlot& slot) {
    if (!Subject().IsOwn()) return;
    const auto place = std::ranges::find(talents, &slot, &Ref<FighterInfoSlot>::Get) - talents.begin();
    const auto rarity = static_cast<TalentType>(place + 1);
    if (Fighter()->Talents().contains(rarity)) {
        ScreensManager::Instance().Open(VekScreen_Type::Talents_TalentsCategoryScreen, TalentsVisit{Fighter(), rarity});
        return;
    }
    const auto row = Storage::GetGrid<TalentV2RarityGSI>()->Get(static_cast<std::int32_t>(rarity));
    if (row) PopupSystem::Instance().ShowMessagePopup(Screens_TalentsCategoryScreen::UnlockAtLevel(row->FighterLevel));
}

void FighterInformation::DisciplinePressed(FighterInfoSlot& slot) {
    if (!Subject().IsOwn()) return;
    const auto place = std::ranges::find(cards, &slot, &Ref<FighterInfoSlot>::Get) - cards.begin();
    if (Fighter()->Disciplines().contains(static_cast<std::int32_t>(place))) {
        ScreensManager::Instance().Open(VekScreen_Type::Disciplines_DisciplinesEquipScreen, Fighter());
        return;
    }
    const auto row = Storage::GetGrid<DisciplineFighterLeveGSI>()->First(
        [&](const DisciplineFighterLevelGRSI& one) { return one.DisciplineSlotCount > place; });
    if (row)
        PopupSystem::Instance().ShowMessagePopup(
            Screens_Popup::FighterDisciplineSlotUnlockRequirement(row->FighterLevel));
}

void FighterInformation::KickFighterPrompt() {
    if (IsTutorialRunning()) return;
    const FighterInfo& fighter = *Fighter();
    PopupSystem& popups = PopupSystem::Instance();
    if (fighter.IsInFightClub()) return popups.ShowMessagePopup(Screens_Popup::CantDeleteParticipatingFighter);
    if (FightsForTeamVsTeam(fighter) || fighter.IsLockedInTvTFight())
        return popups.ShowMessagePopup(Screens_Popup::CantDeleteParticipatingFighterInTeamVsTeam);
    if (fighter.IsSpecificallyInOfficialTournament())
        return popups.ShowMessagePopup(Screens_Popup::CantDeleteParticipatingFighterInOfficialTournament);
    if (fighter.IsInPrivateTournament())
        return popups.ShowMessagePopup(Screens_Popup::CantDeleteParticipatingFighterInPrivateTournament);
    popups.Show("SecureDeletePopup",
                SecureQuestion{Screens_Popup::fighters_removeConfirm(ui::Markup::Escape(fighter.GetFullName())),
                               {this, &FighterInformation::Remove}});
}

void FighterInformation::Remove() {
    const std::string name = ui::Markup::Escape(Fighter()->FirstName());
    const auto removed = [name] {
        ScreensManager::Instance().MarkShouldReloadGym();
        ScreensManager::Instance().OpenPreviousBundleScreen(true);
        PopupSystem::Instance().ShowMessagePopup(Screens_Popup::fighters_removed(name));
    };
    Ask(Operations::FighterRemoveOp, FighterRemoveRequest::For(Fighter()->ID()),
        {.settled = {this, removed}, .during = PopupSystem::Instance().CoverWithLoading()});
}

}
