/*
 * Lets the player split the gym's power by sliders and hands the result to GymStashController.
 * Each slider change raises an event, on which the popup adds up the points of all sliders, shows
 * what is left and gives that number back to the sliders as their new limit. The choice stays in
 * the sliders until Save, so closing compares them with the controller's shares and asks before
 * discarding a difference.
 */
#include "client/gym/views/GymStashSettingsPopup.h"

#include "client/foundation/Constant.h"
#include "client/foundation/UserPlayerPrefs.h"
#include "client/gym/views/StashCurrencyRow.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/screens/NotificationManager.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreenElementsHelper.h"
#include "client/widgets/UIstandardColors.h"
#include "shared/rules/ConfigHelper.h"
#include "texts/Popups.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(GymStashSettingsPopup, PopupPanel) {
    FIELDS(sliders, disclaimer, gymIncome, pointsLeft);
    HANDLERS(Save);
}

void GymStashSettingsPopup::Refresh() {
    const auto currencies = StashCurrency::All();
    // Sliders and currencies are paired by index, and the loop ends with the shorter list.
    for (std::size_t i = 0; i < sliders.size() && i < currencies.size(); ++i) {
        const CurrencyType currency = currencies[i].Currency;
        const double* const share = GymStashController::ItemPriority().Find(static_cast<std::int32_t>(currency));
        // Init raises onValueChanged itself. The handler is detached meanwhile, so that points
        // aren't summed while later sliders still hold old values, and so that a repeated Refresh
        // doesn't attach it twice.
        sliders[i]->onValueChanged -= {this, &GymStashSettingsPopup::ShowPointsLeft};
        sliders[i]->Init(currency, share ? *share : 0);
        sliders[i]->onValueChanged += {this, &GymStashSettingsPopup::ShowPointsLeft};
    }
    disclaimer->SetText(Screens_Popup_GymStashSetting::Disclaimer(
        static_cast<int>(ConfigHelper::GetTimeSpan(ConfigTypes::stash_fill_time).TotalHours())));
    gymIncome->SetText(Screens_Popup_GymStashSetting::SliderYieldValue(GlobalizationServiceFormatter::NumberToString(
        std::floor(GymStashController::CalculateFullGymStashCashYield()), 0)));
    // Makes up for the events suppressed above, now that the sliders hold their final values.
    ShowPointsLeft();
    if (GymStashController::ShowGymStashHighlight()) {
        highlight = ScreenElementsHelper::GetWidgetHighlight(
            *disclaimer, {.widthOffset = 24, .heightOffset = 24, .highlightColor = HighlightColor::Orange});
        UserPlayerPrefs::SetBool(Constant::PlayerPref::PlayerHasSeenGymStashHighlight, true);
    }
    UserPlayerPrefs::SetBool("PlayerHasUnlockedNewGymStashResource", false);
    NotificationManager::Instance().RequestRefreshNotification(NotificationTypes::NewGymStashResourceUnlocked);
}

int GymStashSettingsPopup::PointsLeft() const {
    int left = GymStashController::MaxPointsCap;
    for (const auto& slider : sliders)
        left -= slider->Points();
    return left;
}

// With a cap of 10 and sliders at 5, 3 and 0 points, 2 are left: the label shows the fraction 0.2,
// and the limits become 7, 5 and 2.
void GymStashSettingsPopup::ShowPointsLeft() {
    const int left = PointsLeft();
    pointsLeft->SetText(
        GlobalizationServiceFormatter::PercentToString(left / double{GymStashController::MaxPointsCap}));
    const bool isHeldBack = std::ranges::any_of(sliders, [](const auto& slider) { return slider->IsHeldBack(); });
    pointsLeft->SetColor(isHeldBack ? ui::Ink::Named("bad")
                         : left > 0 ? UIstandardColors::AddGreen()
                                    : UIstandardColors::BlueGray());
    for (const auto& slider : sliders)
        slider->UpdateMaxCap(left);
}

GymStashController::Amounts GymStashSettingsPopup::Chosen() const {
    GymStashController::Amounts chosen;
    // Points become fractions of the cap, 3 of 10 giving 0.3. The cast to double keeps the
    // division from dropping the fraction.
    for (const auto& slider : sliders)
        chosen[static_cast<std::int32_t>(slider->Currency())] =
            static_cast<double>(slider->Points()) / GymStashController::MaxPointsCap;
    return chosen;
}

void GymStashSettingsPopup::Save() {
    if (PointsLeft() > 0)
        return PopupSystem::Instance().ShowMessagePopup(Screens_Popup::NotAllocatingAllGymStashResources);
    const auto cover = PopupSystem::Instance().CoverWithLoading();
    // The callback holds a copy of the cover, which therefore outlives this function and lasts as
    // long as the callback.
    GymStashController::SetGymStashPriority(Chosen(), {this, [this, cover] { Hide(); }});
}

void GymStashSettingsPopup::CloseOnBackButton() {
    for (const auto& [currency, share] : Chosen()) {
        const double* const saved = GymStashController::ItemPriority().Find(currency);
        // One point of ten is 0.1, so a difference below 0.01 is only inexact arithmetic. A
        // currency without a saved share counts as 0.
        if (std::abs((saved ? *saved : 0) - share) < 0.01) continue;
        return PopupSystem::Instance().ShowConfirmationPopup(
            Screens_Popup_GymStashSetting::WarningChangesWillBeDiscarded, {this, &GymStashSettingsPopup::Hide});
    }
    Hide();
}

void GymStashSettingsPopup::Hidden() {
    if (highlight) highlight->Object().Destroy();
}
}
