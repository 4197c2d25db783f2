/*
 * Shows what the gym's stash holds and can hold of each currency, as rows of a list and in a popup
 * about one of them. StashCurrency::All takes a snapshot from GymStashController, and Fill shows
 * one entry of it and keeps a copy. A click hands that copy to GymStashYieldInfo as its subject,
 * or just the currency to the general popup. The rows don't follow later changes of the stash by
 * themselves; they need a new snapshot.
 */
#include "client/gym/views/StashCurrencyRow.h"

#include "base/ui/Ink.h"
#include "client/foundation/Service.h"
#include "client/gym/GymStashController.h"
#include "client/gym/StashPopups.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/language/IGlobalizationService.h"
#include "client/player/RewardUIHelper.h"
#include "client/screens/PopupSystem.h"
#include "client/widgets/CurrencyTypeIconHelper.h"
#include "client/widgets/Screens.h"
#include "texts/Popups.h"

#include <cmath>

namespace tolvex {

namespace {

// In display order.
constexpr std::array Currencies{CurrencyType::Cash,
                                CurrencyType::CommonDisciplinePoints,
                                CurrencyType::QiPoints,
                                CurrencyType::EpicDisciplinePoints,
                                CurrencyType::DisciplineRerollTokens,
                                CurrencyType::LegendaryDisciplinePoints};

// Valuable currencies grow slowly, so show decimals of small amounts.
std::string Text(CurrencyType currency, double amount, double wholeFrom = 100) {
    // With the default limit, 12.345 of an individual item is formatted with two decimals, but
    // 250.7 becomes 250. Other currencies are rounded down at any amount, so the text never
    // promises a unit that isn't complete.
    const bool showsParts = RewardUIHelper::IsConsideredIndividualItem(currency) && amount < wholeFrom;
    return GlobalizationServiceFormatter::TruncatedToString(showsParts ? amount : std::floor(amount),
                                                            showsParts ? 2 : 0);
}

}

std::vector<StashCurrency> StashCurrency::All() {
    const auto stash = GymStashController::CurrentStash();
    std::vector<StashCurrency> all;
    for (const CurrencyType currency : Currencies) {
        // Null if the stash has no entry for the currency, which then counts as 0. The currency is
        // listed all the same.
        const double* const amount = stash.Find(static_cast<std::int32_t>(currency));
        double most = GymStashController::CalculateFullStashItemsYield(currency);
        // Cash has two sources, the items and the gym itself. GymStashYieldInfo shows them
        // separately.
        if (currency == CurrencyType::Cash) most += GymStashController::CalculateFullGymStashCashYield();
        // A tier above 0 is what marks the entry as locked for the row and the popup.
        all.push_back({.Currency = currency,
                       .Amount = amount ? *amount : 0,
                       .Most = most,
                       .UnlockedAtGymTier = GymStashController::IsUnlocked(currency)
                                                ? 0
                                                : GymStashController::GetGymTierUnlocked(currency)});
    }
    return all;
}

DESCRIBE(StashCurrencyRow, ui::ListRow) {
    FIELDS(collectGlow, generatingTweener, currencyIcon, locked, amount, yeildLabel);
    HANDLERS(OnInfoClicked);
}

void StashCurrencyRow::Fill(const StashCurrency& entry) {
    using namespace ScriptLocalization;
    shown = entry;
    const CurrencyType currency = entry.Currency;
    const bool isLocked = entry.UnlockedAtGymTier > 0;
    currencyIcon->SetSpriteName(CurrencyTypeIconHelper::GetSpriteName(currency));
    // From here on, 1 is the limit for a collectable amount. With 0.4 of at most 3, the row pulses
    // because income is on its way, but it doesn't glow and its icon and amount are half
    // transparent.
    collectGlow->SetActive(!isLocked && entry.Amount >= 1);
    generatingTweener->Run(!isLocked && (entry.Amount >= 1 || entry.Most > 0));
    currencyIcon->SetAlpha(entry.Amount >= 1 ? 1 : 0.5F);
    locked->SetActive(isLocked);
    amount->SetText(isLocked ? std::string() : Text(currency, entry.Amount, 1)); // only whole ones can be collected
    amount->SetAlpha(currencyIcon->Alpha());
    // The maximum uses the default limit of 100, so a yield of 2.5 individual items keeps its
    // decimals here, while an amount of 2.5 is shown as 2.
    yeildLabel->SetText(isLocked
                            ? std::string(Screens_Popup_GymStashSetting::SliderUnlock(entry.UnlockedAtGymTier))
                            : std::string(Screens_Popup_GymStashSetting::SliderYieldValue(Text(currency, entry.Most))));
    yeildLabel->SetColor(ui::Ink::Named(!isLocked && entry.Most > 0 ? "good" : "secondary"));
}

// For cash, shows its sources; for a locked currency, when it unlocks.
void StashCurrencyRow::OnInfoClicked() {
    // The yield popup needs the whole entry, because it reads the unlocking tier from it.
    if (shown.Currency == CurrencyType::Cash || shown.UnlockedAtGymTier > 0)
        PopupSystem::Instance().Show(Popups::GymStashYieldInfo, shown);
    else
        PopupSystem::Instance().Show(Popups::CurrencyInfoPopup, shown.Currency);
}

DESCRIBE(GymStashYieldInfo, PopupPanel) {
    FIELDS(itemIcon, lockTitle, cashInfo, gymIncomeValue, itemsIncomeValue);
}

void GymStashYieldInfo::Refresh() {
    const CurrencyType currency = Subject().Currency;
    const bool isLocked = Subject().UnlockedAtGymTier > 0;
    itemIcon->SetSpriteName(CurrencyTypeIconHelper::GetSpriteName(currency));
    // Not being locked is enough to show the cash part, since OnInfoClicked opens this popup for
    // an unlocked currency only if it is cash.
    cashInfo->SetActive(!isLocked);
    lockTitle->Object().SetActive(isLocked);
    lockTitle->SetText(ScriptLocalization::Screens_Popup_GymStashPopup::StashLockInfo(
        Service::Get<IGlobalizationService>().LocKitLocTranslationsHandler().GetClientCurrencyTranslation(
            currency, LocKitLocalizationCurrencyTranslationProperty::Name),
        Subject().UnlockedAtGymTier));
    // Calculated anew instead of split from the subject's Most, which holds only the sum.
    gymIncomeValue->SetText(Text(currency, GymStashController::CalculateFullGymStashCashYield()));
    itemsIncomeValue->SetText(Text(currency, GymStashController::CalculateFullStashItemsYield(currency)));
}
}
