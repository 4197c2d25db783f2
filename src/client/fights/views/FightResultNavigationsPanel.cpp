/*
 * Sets up the buttons after a round or a fight and carries out what they start. The Init methods
 * pass a label, the offers and the delegate for leaving to Setup; the two for a finished fight
 * then call ShowWhatFollows for the boss retry and the club's timer. The facts about the fight are
 * read from FightManager during each call, not stored here. The buttons that start another fight
 * share FightAgain, which falls back to the stored delegate if no own fighter is found.
 */
#include "client/fights/views/FightResultNavigationsPanel.h"

#include "base/ui/Button.h"
#include "base/ui/Label.h"
#include "base/ui/Markup.h"
#include "client/arena/GrandChampionship.h"
#include "client/fightclubs/FightClub.h"
#include "client/fights/FightManager.h"
#include "client/gym/Gym.h"
#include "client/screens/PopupSystem.h"
#include "client/social/challenge/UserTeamChallengeData.h"
#include "client/widgets/RealtimeTimer.h"
#include "client/widgets/SingleCurrencyDisplay.h"
#include "texts/Common.h"
#include "texts/Fights.h"
#include "texts/Popups.h"
#include "texts/TeamVsTeam.h"
#include "texts/Teams.h"
#include "texts/Tournaments.h"

namespace tolvex {

using namespace ScriptLocalization;
using TournamentController::FightClub;

DESCRIBE(FightResultNavigationsPanel, Component) {
    FIELDS(rematchButton, rematchPrice, nextFightButton, nextFightPrice, readyButton, tryAgainButton, attemptCost,
           attemptsLeftLabel, fightClubNextMatchTimer);
    HANDLERS(OnTryAgain, ButtonClicked, OnRematch, OnNextFightClicked);
}

namespace {

// The fight club to which the player returns. Null after other fights and after replays.
FightClub::ClubPointer ClubOfLiveFight() {
    const FightManager& fights = FightManager::Instance();
    if (fights.CurrentFightType() != FightCategory::FightClub || fights.ShowingAReplay()) return nullptr;
    const FightWrapper& fight = *fights.LatestFightWrapper();
    // The club is found through the pair of fighters, not through a club ID in the fight.
    return FightClub::Instance().ClubOfFight(fight.LeftFighter->ID(), fight.RightFighter->ID());
}

}

void FightResultNavigationsPanel::InitWithRoundEndSetup(const Delegate<>& next) {
    // Empty offers hide both the rematch and the next fight button.
    Setup(Game_Common::ready, {}, next);
}

void FightResultNavigationsPanel::InitWithResultScreenSetup(const Delegate<>& next) {
    // nextFight keeps its default of false, so this screen doesn't offer the next opponent, unlike
    // the setup after a match.
    Setup(Game_Common::Proceed, {.rematch = FightManager::Instance().IsRematchAllowedForLatestFight()}, next);
    ShowWhatFollows();
}

void FightResultNavigationsPanel::InitWithMatchEndSetup(const Delegate<>& next) {
    const FightManager& fights = FightManager::Instance();
    Setup(GetProceedButtonString(fights.CurrentFightType(), fights.ShowingAReplay()),
          {.rematch = fights.IsRematchAllowedForLatestFight(), .nextFight = fights.IsNextFightAllowed()}, next);
    ShowWhatFollows();
}

// Applies what the three setups share. The caller decides which buttons appear; the prices are
// worked out here from the type of the current fight.
void FightResultNavigationsPanel::Setup(const std::string& ready, Offers offers, const Delegate<>& next) {
    buttonClicked = next;
    // The label has to be found even while the button is hidden.
    readyButton->GetComponentInChildren<ui::Label>(Inactive::Include)->SetText(ready);
    const CurrencyData price = FightManager::GetRematchCost(FightManager::Instance().CurrentFightType());
    // A free rematch shows no price at all, rather than a zero.
    rematchPrice->Object().SetActive(price.Count() > 0);
    if (price.Count() > 0) rematchPrice->Init(price);
    rematchButton->SetActive(offers.rematch);
    nextFightButton->SetActive(offers.nextFight);
    // Championship fights cost a ticket; no other fight has a price here.
    const FightManager& fights = FightManager::Instance();
    // Both conditions count: a ranked fight without a next opponent shows no ticket price.
    const bool takesTicket = offers.nextFight && fights.CurrentFightType() == FightCategory::QuickFightRanked;
    nextFightPrice->Object().SetActive(takesTicket);
    if (takesTicket) {
        // Tickets belong to the single fighter, not to the player, so the balance is looked up in
        // the gym by the fighter's ID.
        const std::int64_t fighter = fights.LatestFightWrapper()->GetAnyOwnedFighter()->ID();
        nextFightPrice->Init(CurrencyData(CurrencyType::ChampionshipTicket, 1));
        nextFightPrice->ValidateAmountAgainstGivenCurrency(
            {CurrencyType::ChampionshipTicket, Gym::Current()->GetFighter(fighter)->GrandChampionTickets()});
    }
}

// Reveals the winner, so it must stay hidden between rounds.
void FightResultNavigationsPanel::ShowWhatFollows() {
    OfferTryAgain();
    ShowNextOfClub();
    const auto goesOn = [this](const TournamentBracketDTO&) { ShowNextOfClub(); };
    // Subscribes only after a live club fight. The handler ignores which bracket changed, because
    // ShowNextOfClub looks the club up again and redraws the timer from its present state.
    if (ClubOfLiveFight()) FightClub::Instance().OnBracketUpdated += {this, goesOn};
}

// Offers another fight against an undefeated boss, up to the daily limit.
void FightResultNavigationsPanel::OfferTryAgain() {
    const FightManager& fights = FightManager::Instance();
    const bool isBossFight = fights.CurrentFightType() == FightCategory::TeamChallenge && !fights.ShowingAReplay();
    // The boss is expected on the right side of the fight. Without an offer, the button and the
    // label with the attempts are both hidden.
    const auto offer =
        isBossFight ? UserTeamChallengeData::Instance().NextTryAgainst(fights.LatestFightWrapper()->RightFighter->ID())
                    : std::nullopt;
    tryAgainButton->Object().SetActive(offer.has_value());
    attemptsLeftLabel->Object().SetActive(offer.has_value());
    if (!offer) return;
    attemptsLeftLabel->SetText(Screens_TeamChallenge::AttemptsLeft(offer->left));
    // An offer that isn't open still shows the attempts left, but with a disabled button and no
    // price.
    tryAgainButton->SetInteractable(offer->isOpen);
    attemptCost->Object().SetActive(offer->isOpen);
    attemptCost->Init(offer->price);
    attemptCost->ValidateAmountAgainstUserCurrencies();
}

// Tells players who are still in a club when they fight next.
void FightResultNavigationsPanel::ShowNextOfClub() {
    const FightClub::ClubPointer club = ClubOfLiveFight();
    // Elimination and victory both end the wait and hide the timer. A player who is still in sees
    // a countdown if the next time is known, and otherwise a text in its place.
    const bool goesOn = club && !club->IsUserEliminated() && !club->DidUserWin();
    const auto next = goesOn ? club->GetNextFightTime() : std::nullopt;
    fightClubNextMatchTimer->Object().SetActive(goesOn);
    if (next)
        fightClubNextMatchTimer->StartupNewCountdown(ServerDateTime(*next), Screens_TVTResultScreen::NextFightStartIn);
    else if (goesOn) // others are still fighting
        fightClubNextMatchTimer->OverrideLabelText(Screens_FightClub::FormingWithoutNumbers);
}

std::string FightResultNavigationsPanel::GetProceedButtonString(FightCategory category, bool isReplay) {
    using enum FightCategory;
    // Checked before the category, so a replay gets the neutral text whatever was fought. A live
    // club fight gives ViewBrackets, for example, but its replay gives Return.
    if (isReplay) return Screens_PostFight::Return;
    switch (category) {
    case QuickFightRanked:
        return FightManager::Instance().IsArenaFight() ? Screens_PostFight::BackToArenaLobby
                                                       : Screens_PostFight::Return;
    case QuickFightFriendly:
    case QuickFightUnranked:
        return Screens_PostFight::BackToGym;
    case Campaign:
        return Screens_PostFight::BackToCampaign;
    case FightClub:
    case OfficialTournament:
        return Screens_FightClub::ViewBrackets;
    default:
        return Screens_PostFight::Return;
    }
}

void FightResultNavigationsPanel::ButtonClicked() {
    buttonClicked();
}

// Takes a plain function pointer, so the lambdas passed in can't capture anything and reach the
// game's state through the singletons.
void FightResultNavigationsPanel::FightAgain(void (*fight)(const FighterPointer& own)) {
    const FightWrapper& last = *FightManager::Instance().LatestFightWrapper();
    if (const FighterPointer own = last.GetAnyOwnedFighter()) return fight(own);
    // Reached when neither fighter belongs to the player any more. The name is escaped so that its
    // characters aren't read as markup in the message.
    const std::string name = ui::Markup::Escape(last.LeftFighter->FirstName());
    PopupSystem::Instance().ShowMessagePopup(Screens_Popup::fighters_removed(name), buttonClicked);
}

void FightResultNavigationsPanel::OnRematch() {
    // The rematch takes no fighter, but still goes through FightAgain for the check that the
    // player has one.
    FightAgain([](const FighterPointer&) { FightManager::Instance().RematchLatestFight(); });
}

void FightResultNavigationsPanel::OnTryAgain() {
    FightAgain([](const FighterPointer& own) { UserTeamChallengeData::Instance().StartFight(own); });
}

void FightResultNavigationsPanel::OnNextFightClicked() {
    FightAgain([](const FighterPointer& own) {
        // Every category except Campaign goes on in the championship, so another category that
        // allows a next fight needs its own branch here.
        FightManager::Instance().CurrentFightType() == FightCategory::Campaign
            ? StartNextCampaignFight(own)
            : GrandChampionship::Instance().FightOn(own);
    });
}

}
