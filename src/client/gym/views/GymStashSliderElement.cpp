/*
 * Turns a slider position into whole points for one currency and shows what that share would
 * yield. Changes go through ChangeItemPriority, which pushes the slider back to its limit,
 * rewrites the texts and raises onValueChanged. The listener is expected to answer with
 * UpdateMaxCap, which sets the limit for the next move.
 */
#include "client/gym/views/GymStashSliderElement.h"

#include "base/core/Texts.h"
#include "base/ui/Ink.h"
#include "client/gym/GymStashController.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/RewardUIHelper.h"
#include "client/screens/PopupSystem.h"
#include "client/widgets/CurrencyTypeIconHelper.h"
#include "client/widgets/Screens.h"
#include "texts/Popups.h"

#include <cmath>
#include <utility>

namespace tolvex {

using namespace ScriptLocalization;

namespace {

constexpr float Dimmed = 0.5F;

}

DESCRIBE(GymStashSliderElement, Component) {
    FIELDS(itemIcon, locked, itemName, yieldValue, percentageValue, slider);
    HANDLERS(ChangeItemPriority, OnInfoClicked);
}

void GymStashSliderElement::Started() {
    slider->onThumbPress += {this, &GymStashSliderElement::HandleThumb};
}

void GymStashSliderElement::HandleThumb(bool isDown) {
    isMoving = isDown;
    // The flag is cleared before the event, so a listener that asks IsHeldBack already gets false
    // and can drop its warning color.
    if (!isDown && std::exchange(isHeldBack, false)) onValueChanged();
    ShowThumb();
}

void GymStashSliderElement::ShowThumb() {
    slider->thumb->GetComponent<ui::Sprite>()->SetColor(ui::Ink::Named(isHeldBack ? "bad"
                                                                       : isMoving ? "info"
                                                                                  : "text"));
}

void GymStashSliderElement::OnInfoClicked() {
    PopupSystem::Instance().Show(Popups::CurrencyInfoPopup, currency);
}

void GymStashSliderElement::Init(CurrencyType shown, double priority) {
    currency = shown;
    const bool isUnlocked = GymStashController::IsUnlocked(currency);
    itemIcon->SetSpriteName(CurrencyTypeIconHelper::GetSpriteName(currency));
    itemIcon->SetAlpha(isUnlocked ? 1 : Dimmed);
    locked->SetActive(!isUnlocked);
    itemName->SetText(Texts::Get("Currencies/Name/" + std::to_string(static_cast<int>(currency))));
    slider->interactable = isUnlocked;
    slider->GetComponent<ui::Widget>()->SetAlpha(isUnlocked ? 1 : 0.35F);
    // Opens the whole range first. A limit left from an earlier Init could otherwise cut the new
    // value.
    maxCapAvailable = GymStashController::MaxPointsCap;
    slider->SetValueSilently(static_cast<float>(priority));
    // The value was set silently, so the texts and the listener are updated by this direct call,
    // even if the value is the same as before.
    ChangeItemPriority();
}

int GymStashSliderElement::Points() const {
    // Rounds to the nearest point: with a cap of 10, 0.26 counts as 3 points, and an inexact float
    // doesn't lose one.
    return static_cast<int>(std::lround(slider->Value() * GymStashController::MaxPointsCap));
}

// Sliders also call this for their initial value.
void GymStashSliderElement::ChangeItemPriority() {
    // Such a call can come before Init has set a currency, when there is nothing to show.
    if (currency == CurrencyType{}) return;
    isHeldBack = Points() > maxCapAvailable;
    // With 4 points here and 2 left, the limit is 6, so a drag to 8 ends at 0.6. The silent setter
    // avoids entering this method again.
    if (isHeldBack) slider->SetValueSilently(static_cast<float>(maxCapAvailable) / GymStashController::MaxPointsCap);
    const double share = static_cast<double>(Points()) / GymStashController::MaxPointsCap;
    const bool isWhole = !RewardUIHelper::IsConsideredIndividualItem(currency);
    const double yield = GymStashController::CalculateFullStashItemsYield(currency, share);
    percentageValue->SetText(Screens_Popup_GymStashSetting::SliderPercentage(Points() * 10));
    yieldValue->SetText(
        slider->interactable
            ? std::string(Screens_Popup_GymStashSetting::SliderYieldValue(
                  GlobalizationServiceFormatter::NumberToString(isWhole ? std::floor(yield) : yield, isWhole ? 0 : 2)))
            : std::string(
                  Screens_Popup_GymStashSetting::SliderUnlock(GymStashController::GetGymTierUnlocked(currency))));
    percentageValue->SetAlpha(Points() > 0 ? 1 : Dimmed);
    yieldValue->SetColor(ui::Ink::Named(yield > 0 ? "text" : "secondary"));
    ShowThumb();
    // Comes last because the listener reads Points and IsHeldBack and changes the limit, which the
    // check above must still see unchanged.
    onValueChanged();
}

}
