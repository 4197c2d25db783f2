/*
 * Runs the claim of the daily league reward, from the chest to the popup that lists what came in.
 * Init subscribes to the reward service and asks it for the rewards, and its updates lead back to
 * Refresh, which switches between chest and countdown. Claim first looks for fighters whose
 * tickets would pass the limit, and HandOver does the actual claiming, either directly or once the
 * player has confirmed the loss.
 */
#include "client/fighters/views/LeaguePay.h"

#include "base/core/CustomDate.h"
#include "client/arena/DailyDivisionReward.h"
#include "client/fighters/Screens.h"
#include "client/fighters/views/ExceedingTicketsPopup.h"
#include "client/foundation/FirstSteps.h"
#include "client/foundation/Service.h"
#include "client/gym/Gym.h"
#include "client/player/UserController.h"
#include "client/player/UserUnlocks.h"
#include "client/quests/IDailyRewardService.h"
#include "client/screens/PopupSystem.h"
#include "client/widgets/GenericRewardPopup.h"
#include "shared/data/Storage.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/tables/LeagueDivisionsGSI.h"
#include "texts/Hub.h"

namespace tolvex {

DESCRIBE(LeaguePay, Component) {
    FIELDS(chest, nextReward);
    HANDLERS(Claim);
}

static bool IsChampionshipTicket(const ItemIdCount& item) {
    return item.CurrencyType() == CurrencyType::ChampionshipTicket;
}

void LeaguePay::Init() {
    auto& rewards = Service::Get<IDailyRewardService>();
    // Removing the handler first keeps a repeated Init from subscribing twice.
    rewards.OnRewardsUpdated -= {this, &LeaguePay::Refresh};
    rewards.OnRewardsUpdated += {this, &LeaguePay::Refresh};
    rewards.GetAllDailyRewards();
    Refresh();
}

void LeaguePay::Refresh() {
    const bool isOpen = UserController::UserUnlocks().IsUnlocked(Unlocks::ProfessionalLeague);
    const bool isWaiting = Service::Get<IDailyRewardService>().HasUnClaimedReward();
    const std::int32_t secondsLeft = Service::Get<IDailyRewardService>().GetNextRewardTimeLeft();
    // Onboarding and tutorial hide the chest but don't bring up the countdown, which depends on
    // the waiting reward alone.
    chest->SetActive(isOpen && isWaiting && !IsOnboardingRunning() && !IsTutorialRunning());
    if (isOpen && !isWaiting && secondsLeft > 0)
        nextReward->StartupNewCountdown(CustomDate::ServerNow() + TimeSpan::FromSeconds(secondsLeft),
                                        ScriptLocalization::Screens_DailyReward::NextReward);
    else
        nextReward->ClearAndHide();
}

void LeaguePay::Claim() {
    const auto most = ConfigHelper::GetInt(ConfigTypes::champion_tickets_limit);
    ExceedingTickets lost{.fighters = {}, .onConfirm = {this, &LeaguePay::HandOver}};
    for (const FighterPointer& fighter : Gym::Current()->OwnedFighters())
        for (const ItemIdCount& item : Service::Get<IDailyRewardService>().GetFighterReward(fighter->ID()))
            if (IsChampionshipTicket(item) && fighter->GrandChampionTickets() + item.Count > most)
                lost.fighters.push_back(fighter);
    if (lost.fighters.empty()) return HandOver();
    PopupSystem::Instance().Show(Popups::ExceedingTicketsPopup, lost);
}

void LeaguePay::HandOver() {
    const auto claimed = [](const ItemIdCounts& items) {
        if (items.empty()) return; // the player has collected them on another device
        ReceivedReward received{.items = items};
        // Each champion gets their own tickets, which are no money of the gym.
        if (std::erase_if(received.items, IsChampionshipTicket) > 0)
            for (const ItemIdCount& item : DailyRewardOfDivision(Storage::GetGrid<LeagueDivisionsGSI>()->Highest()))
                if (IsChampionshipTicket(item))
                    received.note = ScriptLocalization::Screens_DailyReward::TicketsForEachChampion(item.Count);
        PopupSystem::Instance().Show(Popups::GenericRewardPopup, received);
    };
    Service::Get<IDailyRewardService>().ClaimAll({this, claimed});
}

}
