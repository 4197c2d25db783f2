/*
 * Shows a fighter's main page, whether the fighter is the player's own, an opponent or a boss.
 * RefreshScreen follows the fighter's updates, draws everything through UpdateInformation and
 * starts KeepUpToDate, which renews each second what changes with time. The visit in Subject()
 * decides what is visible and what a press does: own fighters can be trained, edited and equipped,
 * others can mainly be looked at. Letting a fighter go runs in steps, from the warnings of
 * KickFighterPrompt through the refusals and the code in ConfirmRemoval to the request in Remove.
 */
#include "client/fighters/views/FighterInformation.h"

#include "base/engine/World.h"
#include "base/ui/Markup.h"
#include "client/appearance/Screens.h"
#include "client/arena/FighterRanks.h"
#include "client/arena/widgets/AdvancedLeagueDivisionIcon.h"
#include "client/disciplines/DisciplinesController.h"
#include "client/disciplines/Screens.h"
#include "client/events/GameEventController.h"
#include "client/fighters/FighterHelper.h"
#include "client/fighters/PageScreens.h"
#include "client/fighters/Screens.h"
#include "client/fighters/StaminaRefill.h"
#include "client/fighters/TalentScreens.h"
#include "client/fighters/TalentsController.h"
#include "client/fighters/views/FighterBundleScreens.h"
#include "client/fighters/views/FighterStatItem.h"
#include "client/fighters/widgets/StaminaBar.h"
#include "client/foundation/FirstSteps.h"
#include "client/gym/Gym.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/link/Ask.h"
#include "client/player/DisplayTexts.h"
#include "client/player/GameLookups.h"
#include "client/player/UserController.h"
#include "client/player/UserDisciplines.h"
#include "client/player/UserUnlocks.h"
#include "client/quests/ManagerJourneyController.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/Screens.h"
#include "client/screens/ScreensManager.h"
#include "client/screens/SecureQuestion.h"
#include "client/screens/views/VekBundleScreens.h"
#include "client/seasons/SeasonClock.h"
#include "client/seasons/SeasonFighters.h"
#include "client/seasons/TeamVsTeamController.h"
#include "client/social/challenge/UserTeamChallengeData.h"
#include "client/startup/DeepLinkShare.h"
#include "client/training/FighterStatus.h"
#include "client/training/MentalTrainingController.h"
#include "client/training/TrainingController.h"
#include "client/widgets/ButtonText.h"
#include "client/widgets/TeamTag.h"
#include "shared/messages/Fighters.h"
#include "shared/messages/Operations.h"
#include "shared/rules/FighterActivityHelper.h"
#include "texts/Arena.h"
#include "texts/Common.h"
#include "texts/Fighters.h"
#include "texts/Hub.h"
#include "texts/Popups.h"
#include "texts/Training.h"

namespace tolvex {

using namespace ScriptLocalization;

namespace {

// The three messages for a slot that is still closed. The terms take different arguments: level
// takes the level, chapter the chapter, and both takes the chapter first and then the level.
struct Requirements {
    LocalizedTerm level;
    LocalizedTerm chapter;
    LocalizedTerm both;
};

// Slots open with the fighter's level. The feature itself opens with a story chapter.
void TellWhatOpens(Unlocks feature, std::int32_t level, std::int32_t fighterLevel, const Requirements& words) {
    PopupSystem& popups = PopupSystem::Instance();
    // Once the feature is open, the level is the remaining hurdle, so no chapter is named.
    if (UserController::UserUnlocks().IsUnlocked(feature)) return popups.ShowMessagePopup(words.level(level));
    const auto chapter = ManagerJourneyController::GetChapterNumberToUnlock(feature);
    // With no chapter that opens the feature there is nothing true to tell, so the press stays
    // without a message.
    if (!chapter) return;
    // For a slot that opens at level 10, a fighter at level 3 gets the message with both
    // conditions, and one at level 12 gets the chapter alone.
    popups.ShowMessagePopup(fighterLevel < level ? words.both(*chapter, level) : words.chapter(*chapter));
}

}

DESCRIBE(FighterInformation, VekScreen) {
    FIELDS(figure, flag, weight, fighterName, gymName, opponentDescriptionLabel, level, division, ratingFact, rating,
           wins, losses, drawsFact, draws, belts, strength, staminaBar, nextPoint, statistics, talentsPart, talents,
           cardsPart, cards, ownActions, profile, share, mindDot, next, nextIcon, nextLabel, reasonLabel, seasonSteps,
           selectFighterButton);
    HANDLERS(NextPressed, OnEditFighter, OnMentalTraining, KickFighterPrompt, ProfilePressed, OnShare,
             SeasonStepPressed, OtherSeasonStepPressed, OnSelectFighter);
}

namespace {

// Players who prepare for a fight at a fixed time see their opponent first. Other fights begin with a button of the
// title bar.
bool LeadsToPlan(const FighterVisit& visit) {
    // The plan must be among the visit's pages, because NextPressed moves to it within the same
    // bundle.
    return visit.IsBeforeFight() && visit.opponent && !visit.beginsFight &&
           std::ranges::count(visit.Pages(), Screens::Fighter_Tactics_Tactics.type) > 0;
}

}

void FighterInformation::Open() {
    VekScreen::Open();
    for (const auto& slot : talents)
        slot->OnPressed += {this, &FighterInformation::TalentPressed};
    for (const auto& slot : cards)
        slot->OnPressed += {this, &FighterInformation::DisciplinePressed};
    // Season steps exist for this kind of visit alone. The event shows a roster change at once
    // instead of at the next second.
    if (Subject().kind == InfoBundleType::TVT)
        TeamVsTeamController::Instance().OnRosterStatusUpdated += {this, &FighterInformation::UpdateSeasonSteps};
}

void FighterInformation::RefreshScreen() {
    NavigationBundlesHelper::ShowPageTitle(*this, Subject().TitleOf(ScreenType()));
    const Delegate<const FighterInfo&> follow(this, &FighterInformation::UpdateInformation);
    // The page can be refreshed more than once; removing first keeps a single subscription.
    Fighter()->OnFighterUpdated -= follow;
    Fighter()->OnFighterUpdated += follow;
    figure->Show(Fighter()->GetAppearanceData());
    UpdateInformation(*Fighter());
    // Hidden until ShowRank gets an answer, so the rating of a fighter shown before doesn't stay.
    // Fighters below the highest division aren't asked about and keep it hidden.
    ratingFact->SetActive(false);
    if (Fighter()->IsHighestDivision())
        FighterRanks::Instance().GetFighterRank(Fighter()->ID(), {this, &FighterInformation::ShowRank});
    ShowBoss();
    StartRoutine(KeepUpToDate());
    // What follows, the stamina refill and the mental training abilities, concerns own fighters
    // alone.
    if (!Subject().IsOwn()) return;
    staminaBar->Init(Fighter(), {this, &FighterInformation::RefillStaminaPressed});
    const std::int64_t id = Fighter()->ID();
    // The abilities arrive later, so the page is drawn again to bring the mental training dot up
    // to date.
    MentalTrainingController::RequestFighterAbilities({&id, 1},
                                                      {this, [this](bool) { UpdateInformation(*Fighter()); }});
}

void FighterInformation::Hidden() {
    // Ends the subscription made in RefreshScreen, so updates don't redraw a hidden page.
    if (Fighter()) Fighter()->OnFighterUpdated -= {this, &FighterInformation::UpdateInformation};
    VekScreen::Hidden();
}

bool FighterInformation::FeedMessageAllowed(EFeedEventType type) const {
    return !Subject().IsBeforeFight() || Util::FeedMessageAllowedDuringFight(type);
}

// The lesson about the first fights leads over the opponent's page. On the page of an own fighter, the main button
// would lead to training instead.
void FighterInformation::ShowNavigation(const NavigationStep& step) {
    // On an own fighter's page, onboarding steps are dropped unless they ask for training, which
    // is where the main button leads. Other steps go to the base class as usual.
    const bool isDetour = Subject().IsOwn() && step.isOnboarding && step.questAction != QuestAction::TrainFighter;
    isDetour ? HideNavigations(false) : VekScreen::ShowNavigation(step);
}

// Stamina grows and trainings end while the page is open.
Routine FighterInformation::KeepUpToDate() {
    // Each pass computes its texts anew from the fighter and the season instead of counting down,
    // so a late pass delays the display but can't make it drift.
    while (true) {
        UpdateNextPoint();
        UpdateNextStep();
        UpdateSeasonSteps();
        UpdateTrainingState();
        co_await Seconds(1);
    }
}

// Shows an exercise instead of the standing animation while the fighter trains.
void FighterInformation::UpdateTrainingState() {
    const bool trains = Subject().IsOwn() && Fighter()->IsTraining();
    AnimatorCommunicator* const moves = figure->Moves();
    // While the figure has no animator, the next pass tries again. Otherwise the stored animator
    // tells whether this one is already exercising; if that agrees with trains, nothing is done,
    // or the animation would restart each second. A new animator differs from the stored one, so
    // the exercise starts on it as well.
    if (!moves || (exercising.Get() == moves) == trains) return;
    exercising = trains ? moves : nullptr;
    figure->Follow(trains);
    if (trains)
        moves->DisplayMove(UI_Fighter_Moves::STRENGTH);
    else
        moves->DisplayMoves({UI_Fighter_Moves::IDLE});
}

void FighterInformation::UpdateInformation(const FighterInfo& fighter) {
    const FighterSimpleDTO& record = *fighter.fighterSimpleDTO();
    const auto number = [](std::int32_t value) { return GlobalizationServiceFormatter::NumberToString(value); };
    flag->SetSpriteName(Util::FlagSpriteName(record.Info->NatonalityId));
    weight->SetText(
        Screens_Roster::WeightclassAndWeightFormatting(FighterHelper::WeightClassString(fighter.WeightclassID()),
                                                       FighterHelper::GetWeightString(record.Info->Weight)));
    fighterName->SetText(ui::Markup::Escape(fighter.GetFullName()));
    gymName->SetTappable(!Subject().IsBeforeFight()); // the fight doesn't wait while the player views a team
    gymName->Init(Util::UppercaseFirst(record.Association), record.TeamId, record.TeamTag);
    // Hidden for own fighters, and for others who have neither a gym name nor a team.
    gymName->Object().SetActive(!Subject().IsOwn() && !(record.Association.empty() && record.TeamId == 0));
    // The order is wins, draws, losses, which differs from the order of the labels below.
    const auto [won, drawn, lost] = record.GetWDLCount();
    level->SetText(number(fighter.Level()));
    // Gladiators have their own season.
    if (Subject().category == FightCategory::Gladiator)
        division->Object().SetActive(false);
    else
        division->SetupIcon(Fighter());
    wins->SetText(number(won));
    draws->SetText(number(drawn));
    drawsFact->SetActive(drawn > 0);
    losses->SetText(number(lost));
    const auto& additional = fighter.FighterAdditionalDTO();
    // The additional data can be missing; the belts are then hidden and not filled.
    belts->Object().SetActive(additional && !additional->FighterTournamentTierStatistics.empty());
    if (additional) belts->Init(additional->FighterTournamentTierStatistics);

    std::vector<FighterStat> lines;
    for (const auto& [id, values] : FighterHelper::GetStatistics(fighter))
        lines.push_back({id, values});
    // Hide the statistics of a fighter without any attempts.
    if (std::ranges::none_of(lines, [](const FighterStat& line) { return line.values.Attempts > 0; })) lines.clear();
    statistics->Show(std::move(lines));
    ShowSlots(fighter);
    ownActions->SetActive(Subject().IsOwn() && !IsOnboardingRunning());
    // Fighters of campaigns and challenges have no manager.
    profile->SetActive(record.UserId && !Subject().IsBeforeFight() && !IsOnboardingRunning());
    // Takes its state from the profile button, so it must come after the line that sets it.
    share->SetActive(profile->ActiveSelf());
    mindDot->SetActive(Subject().IsOwn() && MentalTrainingController::CheckNotification(fighter));
    strength->SetActive(Subject().IsOwn());
    // The same two cases in which NextPressed has somewhere to go: training for an own fighter,
    // the plan before a fight.
    next->Object().SetActive(Subject().IsOwn() || LeadsToPlan(Subject()));
}

void FighterInformation::ShowRank(const RankDTO& rank) {
    if (rank.Id != Fighter()->ID()) return; // the player has opened another fighter
    // Gladiators and fighters without a positive rating show no rating, even if an answer came.
    ratingFact->SetActive(Subject().category != FightCategory::Gladiator && rank.RestrictedWeightRating > 0);
    rating->SetText(Util::ToRankPointsString(rank.RestrictedWeightRating));
}

void FighterInformation::ShowSlots(const FighterInfo& fighter) {
    const UserUnlocks& unlocks = UserController::UserUnlocks();
    const bool isOwn = Subject().IsOwn();
    // For their own fighters, players also see features that unlock later.
    const auto isSeen = [&](Unlocks feature) {
        // A locked feature is shown for an own fighter if a chapter will open it, so that a press
        // can name the chapter. On other fighters' pages it stays hidden until the player has
        // unlocked it.
        return unlocks.IsUnlocked(feature) || (isOwn && ManagerJourneyController::GetChapterNumberToUnlock(feature));
    };
    talentsPart->SetActive(isSeen(Unlocks::Talents));
    for (std::size_t i = 0; i < talents.size(); ++i) {
        // Places count from 0 and rarities from 1, so place 0 shows rarity 1. TalentPressed uses
        // the same step in reverse and must change together with this.
        const auto rarity = static_cast<TalentType>(i + 1);
        // A missing entry means that the slot is closed. An open slot without a talent has an
        // entry that is empty.
        const auto slot = fighter.Talents().find(rarity);
        // Campaign fighters may have talents above their level.
        const bool isEarly = !isOwn && fighter.Level() < TalentsController::GetRequiredLevelToUnlockTalent(rarity);
        // Locked is tested before secret, so a closed slot looks the same whether or not the
        // talents are hidden.
        if (!unlocks.IsUnlocked(Unlocks::Talents) || slot == fighter.Talents().end() || isEarly)
            talents[i]->ShowLocked();
        else if (Subject().TalentsAreSecret())
            talents[i]->ShowSecret();
        else
            talents[i]->ShowTalent(slot->second, isOwn);
    }
    cardsPart->SetActive(isSeen(Unlocks::Disciplines));
    for (std::size_t i = 0; i < cards.size(); ++i) {
        // Unlike talents, cards are keyed from 0, so the place is the key without a shift.
        const auto slot = fighter.Disciplines().find(static_cast<std::int32_t>(i));
        if (!unlocks.IsUnlocked(Unlocks::Disciplines) || slot == fighter.Disciplines().end())
            cards[i]->ShowLocked();
        else
            cards[i]->ShowDiscipline(slot->second, isOwn);
    }
}

void FighterInformation::UpdateNextPoint() {
    if (!Subject().IsOwn()) return;
    // When there is no next point to wait for, the text is cleared rather than left at its last
    // value.
    const auto seconds = Fighter()->SecondsToNextStaminaPoint();
    nextPoint->SetText(seconds ? Util::IntToTimeString(*seconds, 2) : "");
}

// The most likely next action for this fighter.
void FighterInformation::UpdateNextStep() {
    // Tested before ownership, because this button is also shown on pages of fighters who aren't
    // the player's.
    if (LeadsToPlan(Subject())) {
        nextIcon->SetSpriteName("Tactics");
        return nextLabel->SetText(Screens_ArenaLobby::Gameplan);
    }
    if (!Subject().IsOwn()) return;
    using enum FighterStatus::Kind;
    const FighterStatus status = FighterStatus::Of(*Fighter());
    const bool isBusy = status.kind == Training || status.kind == Resting;
    // A resting fighter can't be sent anywhere, so the button is disabled. Training keeps it
    // enabled, since the button then offers to finish the training.
    next->SetInteractable(status.kind != Resting);
    // Tells why the button doesn't simply say train: the status while training or resting, or that
    // a finished training waits. In other states it is empty.
    reasonLabel->SetText(isBusy                          ? status.Text()
                         : status.kind == ReadyToCollect ? Screens_InterruptActivityButton::trainingReady.Text()
                                                         : std::string());
    nextLabel->SetText(status.kind == Training         ? Screens_InterruptActivityButton::finishTraining
                       : status.kind == ReadyToCollect ? Screens_InterruptActivityButton::collect
                                                       : Screens_Main::Train); // also during a fight club
}

void FighterInformation::UpdateSeasonSteps() {
    // Other visits get an empty list, which hides all the buttons in the loop below.
    const auto steps = Subject().kind == InfoBundleType::TVT ? SeasonFighters::StepsWith(Fighter())
                                                             : std::vector<SeasonFighters::Step>();
    // Buttons are matched to steps by position. With a single step, button 0 shows its text and
    // the rest are hidden; steps beyond the last button aren't shown.
    for (std::size_t i = 0; i < seasonSteps.size(); ++i) {
        seasonSteps[i]->Object().SetActive(i < steps.size());
        if (i < steps.size()) SetButtonText(*seasonSteps[i], steps[i].text);
    }
}

void FighterInformation::TakeSeasonStep(std::size_t place) {
    // Asked for again at the press, because the roster may have changed since the buttons were
    // drawn. A place that no longer has a step does nothing.
    const auto steps = SeasonFighters::StepsWith(Fighter());
    if (place < steps.size()) steps[place].take();
}

// Shows the boss's description until the fight. The player must first choose a fighter.
void FighterInformation::ShowBoss() {
    // Bosses are looked up for team challenges alone. In other fights the result is null, which
    // hides both the description and the button.
    const auto boss = Subject().category == FightCategory::TeamChallenge
                          ? UserTeamChallengeData::Instance().FindBoss(Fighter()->ID())
                          : nullptr;
    opponentDescriptionLabel->Object().SetActive(boss != nullptr);
    if (boss) opponentDescriptionLabel->SetText(ui::Markup::Escape(boss->ArchetypeDescription()));
    selectFighterButton->Object().SetActive(boss && !Subject().IsBeforeFight());
}

void FighterInformation::OnSelectFighter() {
    // The button is shown for a boss, so this passes the boss's weight class and not that of an
    // own fighter.
    UserTeamChallengeData::Instance().ChooseFighter(Fighter()->WeightclassID());
}

void FighterInformation::NextPressed() {
    if (LeadsToPlan(Subject()))
        return ScreensManager::Instance().CurrentBundle()->CenterOnScreenType(Screens::Fighter_Tactics_Tactics);
    const auto updated = [this](bool) { UpdateNextStep(); };
    // If the fighter isn't free, the press ends here. The delegate lets the check refresh the
    // button without waiting for the next second.
    if (!FighterIsFreeCheck(Fighter(), FighterAction::Train, {this, updated})) return;
    TrainingController::OpenTrainingScreen(Fighter()->ID());
}

void FighterInformation::RefillStaminaPressed() {
    PopupSystem::Instance().Show(Popups::RefillStaminaPopup, StaminaRefill{Fighter()});
}

void FighterInformation::OnEditFighter() {
    ScreensManager::Instance().Open(Screens::Recruit_CustomizationScreen, Fighter());
}

void FighterInformation::OnMentalTraining() {
    NavigationBundlesHelper::OpenMentalTraining(Fighter());
}

void FighterInformation::ProfilePressed() {
    ScreensManager::Instance().Open(Screens::Fighter_Profile, Fighter()->ID());
}

void FighterInformation::OnShare() {
    DeepLinkShare::ShareFighter(Fighter()->ID());
}

void FighterInformation::TalentPressed(FighterInfoSlot& slot) {
    // Slots are told apart by address. The slot comes from this same array, so the search finds it
    // and the place is valid.
    const auto place = std::ranges::find(talents, &slot, &Ref<FighterInfoSlot>::Get) - talents.begin();
    const auto rarity = static_cast<TalentType>(place + 1);
    const auto talent = Fighter()->Talents().find(rarity);
    // An open slot may be empty, so finding the entry isn't enough to say that the fighter has a
    // talent.
    const bool hasOne = talent != Fighter()->Talents().end() && !talent->second.IsEmpty();
    if (!Subject().IsOwn()) {
        // Details of another fighter appear for a filled slot whose talents aren't secret;
        // otherwise the press is ignored, as it would give the secret away.
        if (hasOne && !Subject().TalentsAreSecret())
            PopupSystem::Instance().Show(Popups::FighterTalentsDetails, Fighter());
        return;
    }
    // The entry alone is enough here: an open but empty slot also leads to the screen, where a
    // talent can be chosen.
    if (UserController::UserUnlocks().IsUnlocked(Unlocks::Talents) && Fighter()->Talents().contains(rarity))
        ScreensManager::Instance().Open(Screens::Talents_TalentsCategoryScreen, TalentsVisit{Fighter(), rarity});
    else
        TellWhatOpens(Unlocks::Talents, TalentsController::GetRequiredLevelToUnlockTalent(rarity), Fighter()->Level(),
                      {.level = Screens_Popup_Talents::TalentSlotRequirementLevel,
                       .chapter = Screens_Popup_Talents::TalentSlotRequirementChapter,
                       .both = Screens_Popup_Talents::TalentSlotRequirementLevelAndChapter});
}

// The player's own cards are available locally; others must be requested.
void FighterInformation::ShowCard(std::int64_t cardId) {
    const auto show = [](const DisciplinePointer& card) {
        PopupSystem::Instance().Show(Popups::FighterInfoDisciplineDetails, {card});
    };
    if (const DisciplinePointer own = UserController::UserDisciplines().GetDiscipline(cardId)) return show(own);
    // The callback never reads cover but holds it, which ties the loading cover to the lifetime of
    // the callback.
    const auto loaded = [show, cover = PopupSystem::Instance().CoverWithLoading()](const auto* found) {
        // A missing or empty answer opens nothing.
        if (found && !found->empty()) show(found->front());
    };
    TeamVsTeamController::Instance().GetNotOwnedFighterDiscipline({cardId}, {this, loaded});
}

void FighterInformation::DisciplinePressed(FighterInfoSlot& slot) {
    // The position counts from 0 and is used unchanged as the key, as in ShowSlots.
    const auto place =
        static_cast<std::int32_t>(std::ranges::find(cards, &slot, &Ref<FighterInfoSlot>::Get) - cards.begin());
    const auto worn = Fighter()->Disciplines().find(place);
    if (!Subject().IsOwn()) {
        // Both the slot and its card id can be missing; a closed or empty slot of another fighter
        // ignores the press.
        if (worn != Fighter()->Disciplines().end() && worn->second.DisciplineId) ShowCard(*worn->second.DisciplineId);
        return;
    }
    if (UserController::UserUnlocks().IsUnlocked(Unlocks::Disciplines) && worn != Fighter()->Disciplines().end()) {
        // An id of 0 stands for a slot without a card. An empty slot therefore opens the equip
        // screen alone, while a filled one also shows its card below.
        const SelectedDiscipline selected{Fighter(), worn->second.DisciplineId.value_or(0)};
        ScreensManager::Instance().Open(Screens::Disciplines_DisciplinesEquipScreen, selected);
        // Shown after the screen has been opened, so the popup belongs on top of it.
        if (selected.cardId != 0) PopupSystem::Instance().Show(Popups::SelectedDisciplineInfoPopup, selected);
    } else
        TellWhatOpens(Unlocks::Disciplines, DisciplinesController::GetRequiredLevelToUnlockDisciplineSlot(place),
                      Fighter()->Level(),
                      {.level = Screens_Popup::FighterDisciplineSlotUnlockRequirement,
                       .chapter = Screens_Popup_Disciplines::DisciplineSlotRequirementChapter,
                       .both = Screens_Popup_Disciplines::DisciplineSlotRequirementLevelAndChapter});
}

void FighterInformation::KickFighterPrompt() {
    if (IsTutorialRunning()) return;
    PopupSystem& popups = PopupSystem::Instance();
    // Shared by all three branches: the warnings pass it on as their confirmation, and without a
    // warning it runs at once.
    const Delegate<> goOn(this, &FighterInformation::ConfirmRemoval);
    const auto wouldSleep = [](const auto& slot) {
        const DisciplinePointer card = UserController::UserDisciplines().GetDiscipline(slot.second.DisciplineId);
        // An empty slot or a card the player doesn't have gives null and causes no warning.
        return card && DisciplinesController::GetEquippedDisciplineCooldownSeconds(*card) > 0;
    };
    // At most one warning appears. A running training event comes first, so the one about the
    // cards is then left out.
    if (GameEventController::Instance().IsGameEventsUnlockedAndOngoing(GameEventType::Training))
        popups.ShowConfirmationPopup(Screens_FighterInformation::RemoveFighterWhileTrainingEventIsWorking, goOn);
    else if (std::ranges::any_of(Fighter()->Disciplines(), wouldSleep))
        popups.ShowConfirmationPopup(Screens_FighterInformation::RemoveFighterWithDormantDisciplinesWarning, goOn);
    else
        goOn();
}

void FighterInformation::ConfirmRemoval() {
    const FighterInfo& fighter = *Fighter();
    PopupSystem& popups = PopupSystem::Instance();
    // Checked after a warning has been confirmed, so what counts is the fighter's state at that
    // moment and not at the first press. The checks end at the first commitment that applies, each
    // with its own message.
    if (fighter.IsInFightClub()) return popups.ShowMessagePopup(Screens_Popup::CantDeleteParticipatingFighter);
    // Whether the team needs the fighter depends on the season's current phase, so the same
    // activity can block removal in one phase and allow it in another.
    if (FighterActivityHelper::IsNeededByTeam(fighter.CurrentActivityState(), SeasonClock::GetCurrentPhase()))
        return popups.ShowMessagePopup(Screens_Popup::CantDeleteParticipatingFighterInTeamVsTeam);
    if (fighter.IsSpecificallyInOfficialTournament())
        return popups.ShowMessagePopup(Screens_Popup::CantDeleteParticipatingFighterInOfficialTournament);
    if (fighter.IsInPrivateTournament())
        return popups.ShowMessagePopup(Screens_Popup::CantDeleteParticipatingFighterInPrivateTournament);
    const SecureQuestion question{Screens_Popup::fighters_removeConfirm(ui::Markup::Escape(fighter.GetFullName())),
                                  {this, &FighterInformation::Remove}};
    // Copies the question, because the confirmation popup may call this long after the method has
    // returned.
    const auto askForCode = [question] { PopupSystem::Instance().Show(Popups::SecureDeletePopup, question); };
    // For the only fighter in a weight class one more confirmation comes before the code; all
    // others go straight to the code.
    if (!TeamVsTeamController::Instance().UserTeamVsTeamData().CheckIfFighterIsTheOnlyFighterInItsWeightClass(
            fighter.ID()))
        return askForCode();
    popups.ShowConfirmationPopup(Screens_FighterInformation::RemoveFighterIsTheOnlyOneInTvt(
                                     FighterHelper::WeightClassString(fighter.WeightclassID())),
                                 {this, askForCode});
}

// Then the pages close (FighterBundleScreens).
void FighterInformation::Remove() {
    Ask(Operations::FighterRemoveOp, FighterRemoveRequest::For(Fighter()->ID()));
}

}
