/*
 * Lets the player type a new name and pay for it. Refresh fills the field for the kind given as
 * the subject, Apply checks the name and asks for confirmation of the price, and Go sends the
 * request. The popup hides only after the server has accepted the name.
 */
#include "client/settings/views/ChangeNamePopup.h"

#include "base/ui/Button.h"
#include "base/ui/Label.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/screens/PopupSystem.h"
#include "client/settings/views/NameField.h"
#include "shared/rules/NameGuru.h"
#include "texts/Popups.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(ChangeNamePopup, PopupPanel) {
    FIELDS(nameField, priceLabel, applyButton);
    HANDLERS(Apply);
}

void ChangeNamePopup::Created() {
    nameField->onChange += {this, &ChangeNamePopup::CheckApplyButton};
}

void ChangeNamePopup::Refresh() {
    nameField->SetKind(Subject());
    nameField->SetName(Names::CurrentOf(Subject()));
    priceLabel->SetText(GlobalizationServiceFormatter::NumberToString(NameGuru::NameChangeCost().Count));
    // The field starts with the current name, which is no change, so the button waits for the
    // first usable one.
    applyButton->SetInteractable(false);
}

// Stays enabled for later names: a press says what is wrong with them.
void ChangeNamePopup::CheckApplyButton() {
    if (nameField->IsReady()) applyButton->SetInteractable(true);
}

void ChangeNamePopup::Apply() {
    if (!nameField->Check()) return;
    const bool isManager = Subject() == NameKind::Manager;
    PopupSystem::Instance().ShowConfirmationPopupWithCost(isManager ? Screens_Popup::ChangeManagerNamePrompt
                                                                    : Screens_Popup::ChangeGymNamePrompt,
                                                          {this, &ChangeNamePopup::Go}, {}, NameGuru::NameChangeCost());
}

void ChangeNamePopup::Go() {
    // Checked again here, as the balance may have changed since the popup was offered.
    const ItemIdCounts cost{NameGuru::NameChangeCost()};
    if (!UserController::UserEconomy().CanBuyCheckWithPopupSuggestingShopScreen(cost)) return;
    const bool isManager = Subject() == NameKind::Manager;
    const std::string name = nameField->Name();
    // Only the name of this kind is sent; the empty one leaves the other name unchanged.
    Names::Send(isManager ? name : "", isManager ? "" : name, {this, &ChangeNamePopup::HandleSent});
}

void ChangeNamePopup::HandleSent(bool succeeded) {
    // After a failure the popup stays open with the typed name, ready for another try.
    if (succeeded) Hide();
}

}
