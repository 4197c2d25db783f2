/*
 * Shows one value before and after an upgrade, either as two labels with an arrow or as a single
 * label with the difference added. Set and SetDifference each fill the whole row. SetDifference
 * switches the old label and the arrow off and Set doesn't switch them on, so a row should keep to
 * one of the two.
 */
#include "client/gym/views/GymItemUpgradeValueChange.h"

#include "base/core/Format.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/DisplayTexts.h"
#include "client/widgets/UIstandardColors.h"
#include "texts/Gym.h"

#include <cmath>

namespace tolvex {

DESCRIBE(GymItemUpgradeValueChange, Component) {
    FIELDS(abilityNameLabel, oldValueLabel, arrow, newValueLabel);
}

void GymItemUpgradeValueChange::Set(const std::string& name, double oldValue, double newValue,
                                    const std::string& format) {
    Object().SetActive(oldValue != newValue);
    const auto text = [&](double value) {
        return Format(format, GlobalizationServiceFormatter::NumberToString(value, 1, true));
    };
    abilityNameLabel->SetText(name);
    oldValueLabel->SetText(text(oldValue));
    newValueLabel->SetText(text(newValue));
    // Equal values would count as green, but the row is hidden then.
    newValueLabel->SetColor(newValue >= oldValue ? UIstandardColors::AddGreen() : ui::Ink::Named("bad"));
}

std::string GymItemUpgradeValueChange::WithDifference(const std::string& text, double oldValue, double newValue) {
    using namespace ScriptLocalization::Screens_GymProgressInfo;
    // The size only, as the choice of text below gives the direction: 240 to 250 and 250 to 240
    // both yield a change of 10.
    const std::string change = GlobalizationServiceFormatter::NumberToString(std::abs(newValue - oldValue));
    return newValue > oldValue   ? BaseValueAndIncrease(text, Util::ForLabel(UIstandardColors::AddGreen()), change)
           : newValue < oldValue ? BaseValueAndDecrease(text, Util::ForLabel(ui::Ink::Named("bad")), change)
                                 : text;
}

void GymItemUpgradeValueChange::SetDifference(const std::string& name, double oldValue, double newValue) {
    Object().SetActive(true);
    abilityNameLabel->SetText(name);
    oldValueLabel->Object().SetActive(false);
    arrow->SetActive(false);
    newValueLabel->SetText(WithDifference(GlobalizationServiceFormatter::NumberToString(oldValue), oldValue, newValue));
}

}
