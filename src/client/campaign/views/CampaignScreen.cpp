/*
 * Shows the campaign ladders, the opponent of the selected weight class, its rewards and chest,
 * and the growth fund. A refresh starts an asynchronous load, and HandleLoaded then either
 * celebrates a fresh victory or goes straight to UpdateAllElements. From there control runs
 * through OnSelectElement to ShowOpponent, which stores the opponent and fills the details. The
 * chest and the fighter selection work on that stored opponent, so they need a selection first.
 * Claiming a chest or ending the celebration leads back to UpdateAllElements, which reads the
 * controller again.
 */
#include "client/campaign/views/CampaignScreen.h"

#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "base/ui/Markup.h"
#include "base/ui/ProgressBar.h"
#include "base/ui/Widget.h"
#include "client/appearance/FighterFigure.h"
#include "client/campaign/CampaignController.h"
#include "client/campaign/Screens.h"
#include "client/campaign/views/StageDisplayStyler.h"
#include "client/device/audio/AudioManager.h"
#include "client/fighters/FighterChoice.h"
#include "client/fighters/FighterHelper.h"
#include "client/fights/FightManager.h"
#include "client/foundation/FirstSteps.h"
#include "client/gym/Gym.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/GameLookups.h"
#include "client/player/UserBonuses.h"
#include "client/player/UserController.h"
#include "client/player/UserUnlocks.h"
#include "client/quests/NavigationQuestsManager.h"
#include "client/quests/OnboardingQuests.h"
#include "client/screens/ScreenHooks.h"
#include "client/screens/ScreensManager.h"
#include "client/screens/views/TutorialHighlight.h"
#include "client/shop/Screens.h"
#include "client/tournaments/PrizeOfPlayer.h"
#include "client/widgets/MilestoneHandler.h"
#include "client/widgets/MultiCurrencyDisplay.h"
#include "shared/data/Storage.h"
#include "shared/rules/CampaignHelper.h"
#include "shared/tables/CampaignFightRewardsGSI.h"
#include "shared/tables/GrowthFundRewardGSI.h"
#include "texts/Common.h"
#include "texts/Fighters.h"
#include "texts/Fights.h"
#include "texts/Shop.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

// Names the widget references of the class; opponent and won are left out because they are state
// that the code sets while running.
DESCRIBE(CampaignScreen, VekScreen) {
    FIELDS(elements, opponentFigure, stageLabel, fighterName, levelLabel, rewards, milestone, milestoneProgress,
           milestonePart, styler, disclaimer, fightButton, details, growthFund, growthFundLabel, growthFundOffer,
           growthFundProgress, victory, victoryStage);
    HANDLERS(ChooseFighter, OpenGrowthFund, SkipWinAnimation);
}

const std::vector<QuestAction>& CampaignScreen::ActionsToTriggerChapterQuestBanner() const {
    // Static, because the caller gets a reference that must outlive the call.
    static const std::vector actions{QuestAction::BeatCampaignLevelX, QuestAction::WinCampaignFight};
    return actions;
}

void CampaignScreen::Init() {
    VekScreen::Init();
    elements->OnPressed += {this, &CampaignScreen::HandleRowPressed};
    CampaignController::GetLastBeatenFighterWeightClass(); // clears an old victory, which is no longer news
}

void CampaignScreen::RefreshScreen() {
    ChangeCrossPanelTitle(Screens_Titles::campain, Balance::IsShown);
    // Done before the ladders arrive, so the fund is up to date even during loading;
    // UpdateAllElements repeats it later.
    SetupGrowthFund();
    // Asking also clears the victory, as Init relies on. It is therefore kept in won, and an empty
    // answer must not overwrite it: a second refresh during loading would otherwise lose the
    // celebration.
    if (const auto weightClass = CampaignController::GetLastBeatenFighterWeightClass()) won = weightClass;
    // The callback owns the result of CoverScreen, which therefore lives until the callback is
    // destroyed.
    const auto loaded = [this, cover = CoverScreen()](bool succeeded) { HandleLoaded(succeeded); };
    CampaignController::Instance().LoadAllCampaignFighters({this, loaded}, won.has_value());
}

// Runs when loading has ended. A failure leaves the screen. Otherwise won is emptied by the
// exchange whether or not the animation plays, so a later refresh doesn't celebrate the same
// victory again.
void CampaignScreen::HandleLoaded(bool succeeded) {
    if (!succeeded) return OnBack();
    // Picks a weight class on the first load only; once an opponent has been shown, the player's
    // own selection is kept.
    if (!opponent) elements->Choose(CampaignController::Instance().GetWeightClassToContinue());
    // Without the animation if a link has covered the screen in the meantime.
    if (const auto weightClass = std::exchange(won, std::nullopt); weightClass && IsOpen())
        StartRoutine(PlayVictoryAnimation(*weightClass));
    else
        UpdateAllElements();
}

namespace {

// The lowest unlocked growth fund reward that the player has not claimed; null when there is none.
RowPointer<GrowthFundRewardGRSI> NextGrowthFundReward() {
    const auto& taken = UserController::UserBonuses().ClaimedGrowthFundRewards();
    const UserUnlocks& unlocks = UserController::UserUnlocks();
    RowPointer<GrowthFundRewardGRSI> next;
    for (const auto& [key, row] : Storage::GetGrid<GrowthFundRewardGSI>()->Values()) {
        // Free rewards need no unlock; the others count once their RequiredUnlock is there.
        const bool isOpen = row->IsFreeElement() || unlocks.IsUnlocked(static_cast<Unlocks>(row->RequiredUnlock));
        if (!row->Enabled || !isOpen || std::ranges::count(taken, key) > 0) continue;
        // Looks for the minimum, since the grid's order isn't relied on. With requirements of 10,
        // 25 and 50 and the first one claimed, the result is 25, even if the player has not earned
        // that many coins yet.
        if (!next || row->Requirement < next->Requirement) next = row;
    }
    return next;
}

}

// Shows the progress to the next growth fund reward, or offers the fund.
void CampaignScreen::SetupGrowthFund() {
    growthFund->SetActive(!IsOnboardingRunning());
    const bool isBought = UserController::UserUnlocks().IsUnlocked(Unlocks::GrowthFund);
    const auto next = NextGrowthFundReward();
    // "Completed" needs both conditions: without the purchase, an empty list of open rewards
    // doesn't mean that the fund is finished.
    growthFundLabel->SetText(isBought && !next ? Screens_Campaign::GrowthFundCompleted : Screens_Campaign::GrowthFund);
    growthFundOffer->Object().SetActive(!isBought);
    // Matters while the fund is not bought, since the line above hides this label afterwards.
    growthFundOffer->SetText(UserController::UserBonuses().AnyClaimableGrowthFundRewards()
                                 ? Game_Common::readyToCollect
                                 : Screens_IAPStore_GrowthFund::BuyToClaim);
    growthFundProgress->Object().SetActive(isBought && next);
    // The progress bar is hidden in this case, and there is no requirement to divide by.
    if (!next) return;
    const std::int32_t coins = Util::AmountOfEarnedCampaignCoins();
    // The floor of 1 prevents a division by zero. With 30 coins and a requirement of 120, the bar
    // gets 0.25.
    growthFundProgress->SetValue(static_cast<float>(coins) / static_cast<float>(std::max(next->Requirement, 1)));
}

void CampaignScreen::OpenGrowthFund() {
    OpenShopScreen(Screens::IAPStore_GrowthFunds);
}

// Rebuilds the list from the controller's present state and selects again, which also refreshes
// the details. Call it after anything that changes stages, coins or claims.
void CampaignScreen::UpdateAllElements() {
    SetupGrowthFund();
    auto current = CampaignController::Instance().GetCurrentStageFighterForEachWeightClassSorted();
    // Without any ladder, the list and the details stay as they were, and front() below is not
    // reached.
    if (current.empty()) return;
    // Keeps the order of the weight classes while the screen is open.
    elements->KeepOrder(current, [](const CampaignFighterWrapper& one) { return one.WeightClass(); });
    // The list identifies its rows by weight class, not by position, so the selection survives a
    // new order of rows.
    const auto chosen = static_cast<std::uint8_t>(elements->Chosen());
    const bool isThere = std::ranges::any_of(current, [&](const auto& one) { return one.WeightClass() == chosen; });
    // Falls back to the first ladder if the chosen class is missing: with classes 1, 2 and 3, a
    // choice of 3 stays and a choice of 9 becomes 1. This must be settled before the next line
    // moves the vector away.
    const std::uint8_t next = isThere ? chosen : current.front().WeightClass();
    elements->Show(std::move(current));
    OnSelectElement(next);
}

void CampaignScreen::HandleRowPressed(ui::ListRow& row) {
    OnSelectElement(elements->EntryAt<CampaignFighterWrapper>(row.Index()).WeightClass());
}

// Marks the row and shows its opponent. The entries are searched because a weight class is not an
// index; if none matches, the details keep the previous opponent.
void CampaignScreen::OnSelectElement(std::uint8_t weightClass) {
    elements->Choose(weightClass);
    for (int i = 0; i < elements->Count(); ++i)
        if (const auto& entry = elements->EntryAt<CampaignFighterWrapper>(i); entry.WeightClass() == weightClass)
            return ShowOpponent(entry);
}

namespace {

// The reward for the first win against this opponent.
ItemIdCounts RewardsOf(const CampaignFighterWrapper& opponent) {
    const auto row = Storage::GetGrid<CampaignFightRewardsGSI>()->Get(static_cast<std::int16_t>(opponent.Stage()));
    ItemIdCounts all = PrizeOfPlayer(row, ManagerPerks::perk_campaign_master);
    // Campaign coins follow from the stage by their own rule, so they are added to the prize taken
    // from the table.
    all.push_back(CampaignHelper::GetCampaignCoinsReward(opponent.Stage()));
    return all;
}

// Why the player can't fight, or had better train first.
std::string ObstacleTo(std::uint8_t weightClass, const FighterInfo& opponent) {
    const CampaignController& campaign = CampaignController::Instance();
    if (campaign.HasBeatenAllCampaignFighters()) return Screens_Campaign::AllBeaten;
    // Nothing is left to fight in this class, so a missing or weak fighter no longer matters.
    if (campaign.HasBeatenAll(weightClass)) return "";
    const auto own = Gym::Current()->GetFightersInWeightClass(weightClass);
    if (own.empty())
        return Screens_Campaign::LockedWeightClassDisclaimer(FighterHelper::WeightClassString(weightClass));
    // With a greater difference, fighters win about one fight in four at most.
    const std::int32_t strength = opponent.fighterSimpleDTO()->SumSkills;
    // One strong enough fighter suffices. With skills of 1000, the limit is 1.7 * 1000 + 100 =
    // 1800: an opponent with 1750 is fair, one with 1850 brings the warning.
    const bool isFair = std::ranges::any_of(
        own, [=](const auto& one) { return 1.7 * one->fighterSimpleDTO()->SumSkills + 100 >= strength; });
    return isFair ? std::string() : std::string(Screens_Campaign::FarBetterTrained);
}

}

// Shows either the next opponent or, during the celebration, a beaten one; IsBeaten then hides the
// rewards and the fight button.
void CampaignScreen::ShowOpponent(const CampaignFighterWrapper& next) {
    // Stored before anything else because ShowMilestone below reads it, as do the later claim and
    // the fighter selection. It is a copy, so it doesn't depend on the list's entries.
    opponent = next;
    // Brings the details back after the victory animation has hidden them.
    details->SetActive(true);
    const std::uint8_t weightClass = next.WeightClass();
    const bool isOpen = CampaignController::UserHasFighterInWeightClass(weightClass);
    const FighterInfo fighter(next.FighterSimple2DTO());
    stageLabel->SetText(Screens_Campaign::StageName(next.Stage()));
    // Escaped so that characters in a name are not read as markup.
    fighterName->SetText(ui::Markup::Escape(next.FighterName()));
    levelLabel->SetText(Game_Fighter::Level.Text() + " " +
                        GlobalizationServiceFormatter::NumberToString(fighter.Level()));
    rewards->Object().SetActive(!next.IsBeaten());
    rewards->Init(RewardsOf(next));
    styler->StyleDisplay(next);
    // The warning about training doesn't hide the button: the player may still try a far stronger
    // opponent.
    fightButton->SetActive(isOpen && !next.IsBeaten());
    disclaimer->SetText(ObstacleTo(weightClass, fighter));
    opponentFigure->GetComponentInChildren<FighterFigure>(Inactive::Include)
        ->Show(AppearanceData(*next.FighterSimple2DTO()->Info));
    ShowMilestone();
}

// Without a fighter in the weight class, only shows a chest that the player has already earned.
void CampaignScreen::ShowMilestone() {
    const CampaignController& campaign = CampaignController::Instance();
    const std::uint8_t weightClass = opponent->WeightClass();
    const MilestoneData* const next = campaign.GetDisplayedWeightClassMilestone(weightClass);
    // A completed class also keeps its chest part, even when the player no longer has a fighter
    // there.
    const bool isShown = next && (CampaignController::UserHasFighterInWeightClass(weightClass) ||
                                  campaign.HasBeatenAll(weightClass) || campaign.IsClaimable(weightClass, next->ID));
    milestonePart->SetActive(isShown);
    // Also covers a null milestone, which the code below dereferences.
    if (!isShown) return;
    const std::int32_t coins = campaign.AmountOfEarnedCampaignCoinsInWeightClass(weightClass);
    milestoneProgress->SetText(
        Game_Common::Unit1OutOfUnit2(GlobalizationServiceFormatter::NumberToString(coins),
                                     GlobalizationServiceFormatter::NumberToString(next->RequiredTreshold)));
    // Asks the controller at each call instead of keeping a status, so the chest can change after
    // a claim. It captures the weight class by value because it outlives this method.
    const auto statusOf = [weightClass](const MilestoneData& mark) {
        const CampaignController& now = CampaignController::Instance();
        // Must come first, since a claimable chest has also been reached. For a threshold of 50,
        // 40 coins give LOCKED; 60 coins give UNLOCKED while the chest can be claimed and OPENED
        // afterwards.
        if (now.IsClaimable(weightClass, mark.ID)) return MilestoneStatus::UNLOCKED;
        const bool isReached = now.AmountOfEarnedCampaignCoinsInWeightClass(weightClass) >= mark.RequiredTreshold;
        return isReached ? MilestoneStatus::OPENED : MilestoneStatus::LOCKED;
    };
    // The bar has a single mark, which is also its end. The test for gold compares addresses, so
    // it needs the displayed milestone to be an element of Milestones() and not a copy.
    milestone->Init({.marks = {*next},
                     .maxProgress = next->RequiredTreshold,
                     .endsInGold = next == &CampaignController::Milestones().back(),
                     .statusOf = {this, statusOf},
                     .claim = {this, &CampaignScreen::ClaimMilestone}},
                    campaign.GetWeightClassMilestoneProgressNormalized(weightClass));
    milestone->AssignAfterClaimAction({this, &CampaignScreen::UpdateAllElements});
}

// The first steps lead nowhere else while a chest is waiting.
void CampaignScreen::ShowNavigation(const NavigationStep& step) {
    // A step that names a screen is handled by the base class; what follows is for steps without a
    // target.
    if (step.nextScreen != Screens::NotDefined) return VekScreen::ShowNavigation(step);
    const auto* const chest = milestone->Object().GetComponentInChildren<MilestoneChest>();
    if (chest && chest->CurrentStatus() == MilestoneStatus::UNLOCKED)
        AddNavigationHighlight(*chest->GetComponent<ui::Widget>(), {.zoomEffect = false});
}

void CampaignScreen::ClaimMilestone(std::int32_t id) {
    // On success the refresh is left to the after-claim action set in ShowMilestone. On failure it
    // is done here, so that the chest shows its actual state again.
    const auto claimed = [this](bool succeeded) {
        milestone->ProceedWithMilestoneClaimResult(succeeded);
        if (!succeeded) UpdateAllElements();
    };
    CampaignController::Instance().ClaimRewardForMilestone(opponent->WeightClass(), id, {this, claimed});
}

void CampaignScreen::ChooseFighter() {
    const std::uint8_t weightClass = opponent->WeightClass();
    const std::string name = FighterHelper::WeightClassString(weightClass);
    // A function rather than a finished list, so the selection can ask for the gym's present
    // fighters. It holds a copy of the weight class because it is used after this method has
    // returned.
    const auto own = [weightClass] { return Gym::Current()->GetFightersInWeightClass(weightClass); };
    ScreensManager::Instance().Open(
        Screens::CampaignFighterSelect,
        FighterChoice{.title = Screens_Titles::fighterSelect,
                      .fighters = {this, own},
                      .onChosen = {this, &CampaignScreen::StartFight},
                      .whenEmpty = Screens_FighterSelect::NoFightersInThisWeightclass(name)});
}

// After several fights in a row, the player returns to this selection with a higher stage to fight.
void CampaignScreen::StartFight(const FighterPointer& fighter) {
    // If the fighter is not ready for a campaign fight, nothing is started.
    if (FightManager::IsReady(fighter, FightCategory::Campaign)) CampaignController::Instance().StartNextFight(fighter);
}

// Celebrates the defeated opponent, then shows the next one.
Routine CampaignScreen::PlayVictoryAnimation(std::uint8_t weightClass) {
    // Chosen here so that UpdateAllElements finds this class selected after the celebration and
    // moves on to its next opponent.
    elements->Choose(weightClass);
    if (const auto beaten = CampaignController::Instance().GetHighestBeatenFighterForWeightClass(weightClass))
        ShowOpponent(*beaten);
    // Takes the text that ShowOpponent has just set, so it must follow that call.
    victoryStage->SetText(stageLabel->Text());
    AudioManager::Instance().PlaySound(UISound::ResultRewardDrop);
    // Has to come after ShowOpponent, which switches the details on.
    details->SetActive(false);
    victory->SetActive(true);
    co_await RealSeconds(2);
    // Harmless if the player has already skipped: the victory is then hidden and the call returns
    // at once.
    SkipWinAnimation();
}

void CampaignScreen::SkipWinAnimation() {
    // Both the player and the timer can end the animation; the first one does the work, and the
    // second finds nothing to do.
    if (!victory->ActiveSelf()) return;
    victory->SetActive(false);
    // Also makes the details visible again, through ShowOpponent.
    UpdateAllElements();
    constexpr std::int32_t aboutClasses = 27;
    // Waits for the end of the celebration, so the message doesn't cover it.
    if (OnboardingQuests::IsAtLastStep())
        NavigationQuestsManager::Instance().ShowNavigationMessage(aboutClasses, DialogueAvatar::Trainer,
                                                                  DialoguePosition::Center, true);
}

}
