/*
 * Lists the perks that players earn by watching ads, with their level, their progress and how long
 * they last. Refresh gives each perk a row and passes it the current watch count; the row turns
 * that into a State and either shows it at once or animates the growth. The state a row showed
 * last decides between the two, so rows are kept and reused between refreshes. While the popup is
 * open, it listens for AdPerksChanged.
 */
#include "client/shop/views/AdPerksPopup.h"

#include "base/ui/Label.h"
#include "base/ui/Sprite.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/partners/ads/AdPerkController.h"
#include "client/player/DisplayTexts.h"
#include "client/widgets/ProgressBarTweener.h"
#include "client/widgets/RealtimeTimer.h"
#include "client/widgets/TierStars.h"
#include "shared/data/Storage.h"
#include "texts/Popups.h"

#include <cmath>
#include <numeric>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(AdPerkElement, Component) {
    FIELDS(icon, nameLabel, description, effect, stars, progress, bar, watch, maxedOutIndicator);
    HANDLERS(WatchPressed);
}

DESCRIBE(AdPerksPopup, PopupPanel) {
    FIELDS(perks, perkTemplate, perkExpirationTimer);
}

namespace {

std::string IconOf(AdPerkRewardType type) {
    if (type == AdPerkRewardType::StaminaGeneration) return "StaminaRegen";
    return type == AdPerkRewardType::PrestigeGeneration ? "PrestigeIncome" : "GymIncome";
}

}

// PerkLevels holds the ads needed for each single level, not running totals. With levels of 1, 2
// and 3 ads, 4 watched ads and level 2, the row shows 4 - (1 + 2) = 1 of 3. A full perk has no
// next entry to read, so needed is 0.
AdPerkElement::State AdPerkElement::StateOf(const AdPerkGRSI& perk, std::int32_t watched) {
    const auto levels = perk.PerkLevels.begin();
    const int level = perk.GetLevel(watched);
    State state{.level = level, .highest = static_cast<int>(perk.PerkLevels.size())};
    state.watched = watched - std::accumulate(levels, levels + level, 0);
    state.needed = state.IsFull() ? 0 : perk.PerkLevels[static_cast<std::size_t>(level)];
    return state;
}

void AdPerkElement::UpdatePerk(std::int32_t perkId, const AdPerkGRSI& perk, std::int32_t watched) {
    constexpr float notYet = 0.5F;
    const double gain = perk.GetModifier(watched);
    icon->SetSpriteName(IconOf(perk.Type));
    nameLabel->SetText(perk.LocalisedName());
    description->SetText(perk.LocalisedDescription());
    effect->SetText(Screens_Popup_AdPerksPopup::Bonus(GlobalizationServiceFormatter::PercentToString(gain)));
    effect->SetAlpha(gain > 0 ? 1 : notYet);

    const State now = StateOf(perk, watched);
    // Animates only if this row already showed the same perk and is visible. Pairs compare the
    // level first, so going from level 1 with 4 ads to level 2 with 0 counts as growth. This must
    // be worked out before id is overwritten.
    const bool hasGrown = shown && id == perkId && Object().ActiveInHierarchy() &&
                          std::pair(now.level, now.watched) > std::pair(shown->level, shown->watched);
    id = perkId;
    // An animation still running from an earlier update would otherwise go on changing the same
    // bar and stars.
    growing.Stop();
    if (hasGrown)
        growing = StartRoutine(Grow(now));
    else
        Show(now);
}

void AdPerkElement::Show(const State& now) {
    // Set first, because WriteProgress reads needed from it.
    shown = now;
    stars->ShowWithMax(now.level, now.highest);
    bar->StopTweening();
    bar->InstantValue(now.Part());
    progress->Object().SetActive(!now.IsFull());
    // The bar may keep its value while needed changes, so the text is written here in any case.
    WriteProgress(now.Part());
    watch->SetActive(!now.IsFull());
    maxedOutIndicator->SetActive(now.IsFull());
}

void AdPerkElement::WriteProgress(float part) {
    // Turns the bar's position back into a number of ads, so the text counts along with the bar:
    // half of 4 gives 2. Needs shown to be set.
    const auto count = std::lround(part * static_cast<float>(shown->needed));
    progress->SetText(Screens_Popup_AdPerksPopup::Progress(std::to_string(count), std::to_string(shown->needed)));
}

// Takes the state by value, because the routine goes on after UpdatePerk has returned.
Routine AdPerkElement::Grow(State now) {
    constexpr float filling = 0.5F;
    constexpr double pause = 0.5;
    watch->SetActive(false);
    // Fills the bar for the old level first, while shown still holds that level's number of ads.
    // Gaining several levels at once plays this only once.
    if (now.level > shown->level) {
        bar->TweenToValue(1, filling);
        co_await Seconds(filling);
        stars->ShowWithMax(now.level, now.highest);
        stars->HighlightHighestStar();
        co_await Seconds(pause);
        if (now.IsFull()) {
            Show(now);
            co_return;
        }
        bar->InstantValue(0);
    }
    // Switches the text to the new level's number of ads before the bar moves again.
    shown = now;
    bar->TweenToValue(now.Part(), filling);
    co_await Seconds(filling);
    // Brings back the watch button, which was hidden during the animation.
    Show(now);
}

void AdPerkElement::Created() {
    bar->OnValueChange += {this, &AdPerkElement::WriteProgress};
}

void AdPerkElement::WatchPressed() {
    AdPerkController::Get().WatchAdForPerk(id);
}

void AdPerksPopup::Refresh() {
    const AdPerkController& controller = AdPerkController::Get();
    const auto grid = Storage::GetGrid<AdPerksGSI>();
    using enum AdPerkRewardType;
    // Counts rows across all three types. A new row is made only when the existing ones run out,
    // so each perk keeps its row as long as the table's order stays the same.
    std::size_t i = 0;
    for (const AdPerkRewardType type : {PrestigeGeneration, GymCashGeneration, StaminaGeneration})
        for (const auto& [id, perk] : grid->Values()) {
            if (perk->Type != type) continue;
            if (i == elements.size()) elements.emplace_back(perkTemplate.Make(perks.Get()));
            const auto perkId = static_cast<std::int32_t>(id);
            elements[i++]->UpdatePerk(perkId, *perk, controller.GetWatchCount(perkId));
        }
    const auto lasts = AdPerkController::TimeFromFirstVideo();
    perkExpirationTimer->Object().SetActive(lasts.has_value());
    // A known end starts a countdown. Otherwise the label only tells how long perks last, and
    // without that duration the timer is hidden.
    if (const auto end = controller.ExpiryTime())
        perkExpirationTimer->StartupNewCountdown(*end, Screens_Popup_AdPerksPopup::PerksExpireIn,
                                                 {{0, {this, &AdPerksPopup::Hide}}});
    else if (lasts)
        perkExpirationTimer->OverrideLabelText(
            Screens_Popup_AdPerksPopup::PerksLast(Util::RoundTimeSpanToClosestTimeUnit(*lasts)));
}

void AdPerksPopup::Shown() {
    // Hidden needs this handle to end the subscription.
    subscription = MessageHub::Instance().Subscribe<AdPerksChanged>({this, &AdPerksPopup::HandleChange});
}

void AdPerksPopup::Hidden() {
    MessageHub::Instance().Unsubscribe(subscription);
}

}
