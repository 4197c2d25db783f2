/*
 * Lets the player pick an avatar, see it in a preview and pay if it has a price. Every change of
 * the choice goes through SetSelected, which keeps grid, preview, price and button in step.
 * OnApply checks the price and asks for confirmation, Send makes the request, and HandleChanged
 * stores the new avatar in the user data.
 */
#include "client/social/profiles/views/AvatarSelection.h"

#include "base/ui/Button.h"
#include "base/ui/ListView.h"
#include "client/link/Ask.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/player/UserInfo.h"
#include "client/screens/PopupSystem.h"
#include "client/widgets/AvatarDisplay.h"
#include "client/widgets/SingleCurrencyDisplay.h"
#include "shared/data/Storage.h"
#include "shared/messages/ManagerProfile.h"
#include "shared/messages/Operations.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/tables/AvatarsGSI.h"
#include "texts/Popups.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(AvatarSelectionItem, ui::ListRow) {
    FIELDS(portrait, currentlyUsedIndicator);
}
DESCRIBE(AvatarSelection, PopupPanel) {
    FIELDS(avatarGrid, preview, currencyDisplay, chooseButton);
    HANDLERS(OnApply);
}

namespace {

CurrencyData AvatarPrice() {
    return CurrencyData(CurrencyType::Credits, ConfigHelper::Get(ConfigTypes::avatar_change_price));
}

}

void AvatarSelectionItem::Fill(const std::int32_t& avatar) {
    portrait->SetTexture(avatar);
    // Marks the avatar in use, not the chosen one, so the grid has to be refreshed when the user
    // data change.
    currentlyUsedIndicator->SetActive(avatar == UserController::User()->SelectedAvatarID());
}

void AvatarSelection::Created() {
    avatarGrid->OnPressed += {this, &AvatarSelection::HandlePressed};
    // The game may hear of the new avatar only here, if the response was lost.
    UserController::OnUserUpdated() += {this, [this](UserData&) { ShowInUse(); }};
}

// All avatars except the default one.
void AvatarSelection::Refresh() {
    std::vector<std::int32_t> avatars;
    for (const std::uint8_t id : Storage::GetGrid<AvatarsGSI>()->Keys())
        if (id != UserInfo::DefaultAvatarID()) avatars.push_back(id);
    avatarGrid->Show(std::move(avatars));
    // Starts from the avatar in use and drops a choice that wasn't applied.
    SetSelected(UserController::User()->SelectedAvatarID());
}

void AvatarSelection::HandlePressed(ui::ListRow& row) {
    // The row's ID comes from IdOf, which widens the avatar's ID, so the cast loses nothing.
    SetSelected(static_cast<std::int32_t>(row.Id()));
}

void AvatarSelection::SetSelected(std::int32_t avatar) {
    selected = avatar;
    avatarGrid->Choose(avatar);
    preview->SetTexture(avatar, false);
    // The avatar in use shows no price and can't be applied. A new one at price 0 shows no price
    // either, but the button works.
    const bool isNew = avatar != UserController::User()->SelectedAvatarID();
    currencyDisplay->Object().SetActive(isNew && AvatarPrice().Count() > 0);
    currencyDisplay->Init(AvatarPrice());
    currencyDisplay->ValidateAmountAgainstUserCurrencies();
    chooseButton->SetInteractable(isNew);
}

void AvatarSelection::OnApply() {
    const CurrencyData price = AvatarPrice();
    // A free avatar needs neither the check of funds nor a confirmation.
    if (price.Count() < 1) return Send();
    if (!UserController::UserEconomy().CheckIfCanBuyWithPopup(price)) return;
    PopupSystem::Instance().ShowConfirmationPopupWithCost(
        Screens_Popup::BuyAvatarConfirm, {this, &AvatarSelection::Send}, {},
        ItemIdCount(price.CurrencyType, price.Count()), Balance::IsShown, {.yesNo = true});
}

void AvatarSelection::Send() {
    Ask(Operations::UpdateUserAvatarsOp, {.AvatarId = selected}, {.answered = {this, &AvatarSelection::HandleChanged}});
}

void AvatarSelection::HandleChanged(const UpdateUserAvatarResponse&) {
    UserController::User()->SetSelectedAvatarID(selected);
    ShowInUse();
}

void AvatarSelection::ShowInUse() {
    avatarGrid->Refresh();
    // The choice stays the same, but price and button are worked out again: both go off once it is
    // in use.
    SetSelected(selected);
}

}
