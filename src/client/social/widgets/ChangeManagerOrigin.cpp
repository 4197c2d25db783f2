/*
 * Offers the nationalities from the game's tables in a menu, with the player's credits and the
 * price beside it. Init fills the widgets and keeps the delegate; OnChange checks the choice and
 * the credits, then reports the origin through that delegate and closes. No credits are taken
 * here.
 */
#include "client/social/widgets/ChangeManagerOrigin.h"

#include "base/ui/DropDownGrid.h"
#include "client/player/DisplayTexts.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/player/UserInfo.h"
#include "client/widgets/SingleCurrencyDisplay.h"
#include "shared/data/Storage.h"
#include "shared/tables/NationalityGSI.h"

namespace tolvex {

DESCRIBE(ChangeManagerOrigin) {
    d.Base<Component>()
        .Field("originDropdown", &ChangeManagerOrigin::originDropdown)
        .Field("currentCredits", &ChangeManagerOrigin::currentCredits)
        .Field("creditPrice", &ChangeManagerOrigin::creditPrice)
        .Handler("OnChange", &ChangeManagerOrigin::OnChange);
}

namespace {

// Shared by the price label and the check in OnChange, so that both name the same 100 credits.
CurrencyData Price() {
    return CurrencyData(CurrencyType::Credits, 100);
}

}

void ChangeManagerOrigin::Init(Chosen chosen) {
    callback = std::move(chosen);
    std::vector<ui::DropDownItemData> origins;
    for (const auto& [id, row] : Storage::GetGrid<NationalityGSI>()->Values())
        origins.push_back({std::to_string(id), row->Name(), Util::FlagSpriteName(id)});
    originDropdown->Init(std::move(origins), {}, std::to_string(UserController::User()->NationalityID));
    currentCredits->Init(CurrencyData(CurrencyType::Credits, UserController::UserEconomy().Tokens().Count));
    creditPrice->Init(Price(), true);
}

void ChangeManagerOrigin::OnChange() {
    const ui::DropDownItemData* const origin = originDropdown->GetSelectedValue();
    if (!origin || !UserController::UserEconomy().CheckIfCanBuyWithPopup(Price())) return;
    callback(origin->IdAs<std::uint8_t>().value_or(0), origin->text);
    // The callback may have destroyed this component, so Close is called only if it is still
    // alive.
    if (IsAlive()) Close();
}

void ChangeManagerOrigin::Close() {
    Object().SetActive(false);
}

}
