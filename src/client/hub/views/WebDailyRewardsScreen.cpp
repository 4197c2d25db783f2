/*
 * Shows the calendar of daily web rewards and picks out one day as the gift. RefreshScreen copies
 * the calendar, hands it to the list and calls ShowGift. ShownDay decides both what ShowGift draws
 * and what OnClaimShown claims, so the picture and the button agree. Presses on a row and on the
 * button both end in OnClaim, and the update event of the bonuses leads back to RefreshScreen.
 */
#include "client/hub/views/WebDailyRewardsScreen.h"

#include "base/ui/Ink.h"
#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "base/ui/Pulse.h"
#include "base/ui/Sprite.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/CurrencyData.h"
#include "client/player/UserBonuses.h"
#include "client/player/UserController.h"
#include "client/screens/PopupSystem.h"
#include "client/widgets/CurrencyTypeIconHelper.h"
#include "client/widgets/GenericRewardPopup.h"
#include "client/widgets/RealtimeTimer.h"
#include "texts/Hub.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(WebDailyRewardsScreen, VekScreen) {
    FIELDS(days, gift, giftName, take, nextRewardTimer);
    HANDLERS(OnClaimShown);
}
DESCRIBE(WebDailyRewardItem, ui::ListRow) {
    FIELDS(dayLabel, currentRewardIndicator, thing, rewardScaleTweener, amount, claimed, ready, lockIndicator, inside,
           nextRewardTimer);
}

namespace {

std::string AmountOf(const ItemIdCount& item) {
    return GlobalizationServiceFormatter::NumberToString(item.Count);
}

}

void WebDailyRewardsScreen::Init() {
    VekScreen::Init();
    days->OnPressed += {this, [this](ui::ListRow& row) {
                            const auto& day = days->EntryAt<DailyWebRewardData>(row.Index());
                            if (day.ReadyForClaiming()) OnClaim(day);
                        }};
    UserController::UserBonuses().OnDailyWebRewardsUpdated += {this, &WebDailyRewardsScreen::RefreshScreen};
}

void WebDailyRewardsScreen::RefreshScreen() {
    ChangeCrossPanelTitle(Screens_DailyWebRewards::Title, Balance::IsShown);
    // Must be read before the assignment below. An empty calendar means that this is the first
    // fill, and only then does the list jump to today; later refreshes don't move it.
    const bool isFirst = calendar.empty();
    calendar = UserController::UserBonuses().DailyWebRewards();
    days->Show(calendar);
    const auto today = std::ranges::find_if(calendar, &DailyWebRewardData::Today);
    if (isFirst && today != calendar.end()) days->GoTo(static_cast<int>(today - calendar.begin()), 0.5F);
    ShowGift();
    // Waits one second past the turn, so that the new day has begun when the calendar is read
    // again. Each refresh starts the timer for the turn after it.
    if (const auto next = UserController::UserBonuses().NextDailyWebReward())
        dayTurn.Start(*next + TimeSpan::FromSeconds(1), {this, &WebDailyRewardsScreen::RefreshScreen});
}

// Prefers today's reward if it can be claimed, then the first other claimable day, then the next
// day. If today's is claimed but an earlier one is still claimable, the earlier one is shown. The
// result is null if nothing matches. It points into the calendar, so it must not be kept across
// RefreshScreen, which replaces the contents.
const DailyWebRewardData* WebDailyRewardsScreen::ShownDay() const {
    const auto find = [&](auto condition) {
        const auto found = std::ranges::find_if(calendar, condition);
        return found == calendar.end() ? nullptr : &*found;
    };
    const auto* const ofToday =
        find([](const DailyWebRewardData& day) { return day.Today() && day.ReadyForClaiming(); });
    if (ofToday) return ofToday;
    const auto* const left = find(std::mem_fn(&DailyWebRewardData::ReadyForClaiming));
    return left ? left : find(std::mem_fn(&DailyWebRewardData::NextDay));
}

void WebDailyRewardsScreen::ShowGift() {
    const DailyWebRewardData* const day = ShownDay();
    const bool isReady = day && day->ReadyForClaiming();
    take->SetActive(isReady);
    gift->Object().SetActive(day != nullptr);
    giftName->Object().SetActive(day != nullptr);
    if (!day) return nextRewardTimer->ClearAndHide();
    // Needs at least one item in the reward. Only the first is pictured here, while the popup
    // after a claim gets the whole list.
    const ItemIdCount& reward = day->Reward.front();
    gift->SetSpriteName(CurrencyTypeIconHelper::GetPictureName(reward.CurrencyType()));
    giftName->SetText(AmountOf(reward));
    const auto next = UserController::UserBonuses().NextDailyWebReward();
    // The countdown is for a gift that can't be claimed yet, so a ready one hides it.
    if (isReady || !next) return nextRewardTimer->ClearAndHide();
    nextRewardTimer->StartupNewCountdown(*next, Screens_DailyReward::NextReward);
}

void WebDailyRewardsScreen::OnClaimShown() {
    const DailyWebRewardData* const day = ShownDay();
    if (day && day->ReadyForClaiming()) OnClaim(*day);
}

void WebDailyRewardsScreen::OnClaim(const DailyWebRewardData& day) {
    // Copies the reward, because the day is only a reference and a refresh can replace the
    // calendar before the callback runs.
    const auto claimed = [reward = day.Reward] {
        PopupSystem::Instance().Show(Popups::GenericRewardPopup,
                                     ReceivedReward{.items = reward, .closesByItself = true});
    };
    UserController::UserBonuses().ClaimDailyWebReward(day.DayID, {this, claimed}, {});
}

// Sets each mark both on and off, so a row that is filled again keeps nothing of its previous day.
void WebDailyRewardItem::Fill(const DailyWebRewardData& day) {
    constexpr float past = 0.35F;
    const ItemIdCount& reward = day.Reward.front();
    dayLabel->SetText(day.Today() ? Screens_DailyWebRewards::Today.Text() : Screens_DailyWebRewards::Day(day.DayID));
    thing->SetSpriteName(CurrencyTypeIconHelper::GetPictureName(reward.CurrencyType()));
    amount->SetText(AmountOf(reward));
    claimed->SetActive(day.Claimed);
    ready->SetActive(day.ReadyForClaiming());
    lockIndicator->SetActive(day.Locked());
    inside->SetAlpha(day.Claimed ? past : 1);
    rewardScaleTweener->Run(day.ReadyForClaiming());
    dayLabel->SetColor(ui::Ink::Named(day.Today() ? "text" : "secondary"));
    currentRewardIndicator->SetActive(day.Today());
    const auto next = UserController::UserBonuses().NextDailyWebReward();
    // Only the next day's row counts down. The others clear their timer, which could still run
    // from an earlier Fill.
    if (day.NextDay() && next)
        nextRewardTimer->StartupNewCountdown(*next);
    else
        nextRewardTimer->ClearAndHide();
}

}
