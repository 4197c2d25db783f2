/*
 * Turns the changes of a customization session into a bill that can be shortened or paid.
 * Refresh() builds the rows from the session; pressing a row reverts its change there and builds
 * them again. OnBuy() asks for confirmation of the total, then hides the panel and calls the
 * subject's `onBuy`. The session is shared and holds the real state, so the rows are mere copies.
 */
#include "client/appearance/views/CheckoutPanel.h"

#include "client/appearance/views/CustomizationTab.h"
#include "client/player/DisplayTexts.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/screens/PopupSystem.h"
#include "client/widgets/ButtonText.h"
#include "texts/Common.h"
#include "texts/Fighters.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(CheckoutItem, ui::ListRow) {
    FIELDS(heading, picture, what, price);
}

DESCRIBE(CheckoutPanel, PopupPanel) {
    FIELDS(title, info, lines, total, buy);
    HANDLERS(OnBuy);
}

void CheckoutItem::Fill(const CheckoutLine& line) {
    picture->Show(line.type, line.assetId, line.wearer);
    // An id of 0 means that nothing of this type is worn now, so the row names the type instead.
    what->SetText(line.assetId != 0 ? Util::GetLocalizedFullDescriptionForAsset(line.assetId)
                                    : CustomizationTab::NameOf(line.type));
    price->Init(line.price);
    heading->SetText(line.heading);
    heading->Object().SetActive(!line.heading.empty());
}

void CheckoutPanel::Refresh() {
    const CustomizationSession& session = *Subject().session;
    std::vector<CheckoutLine> shown;
    const AppearanceData& look = session.CurrentWrapper().AppearanceData;
    // Types without a price are left out. The id falls back to 0 if the look has no asset of the
    // type.
    for (const AssetEntryType type : session.GetAllowedCategoriesForSession())
        if (auto cost = session.GetPriceForCategory(type); !cost.empty())
            shown.push_back(
                {type, look.GetAssetEntryID(type).value_or(0), std::move(cost), look.GetAssetVariantString(), {}});
    if (auto cost = session.GetPriceForBasicInfo(); !cost.empty())
        shown.push_back({std::nullopt, 0, std::move(cost), {}, {}});
    const std::vector<std::int32_t> locked = session.GetLockedAssetIDs();
    const bool isUnlocking = !locked.empty();
    // Moves locked assets to the front, keeps the order within both groups, and returns the second
    // group. With 7 locked, the assets 3, 7, 5 become 7, 3, 5, and `change` starts at 3. It refers
    // to the elements of `shown`, so the heading must be set before `shown` is moved away.
    const auto change = std::ranges::stable_partition(
        shown, [&](const CheckoutLine& line) { return std::ranges::count(locked, line.assetId) > 0; });
    if (isUnlocking && !change.empty()) change.front().heading = Screens_CharacterCustomization::ChangesInfo;
    title->SetText(isUnlocking ? Screens_CharacterCustomization::UnlockAndApply : Game_Common::apply);
    info->SetText(isUnlocking ? Screens_CharacterCustomization::UnlockingInfo
                              : Screens_CharacterCustomization::ChangesInfo);
    SetButtonText(*buy, isUnlocking ? Screens_CharacterCustomization::Buy : Game_Common::apply);
    // Refresh() runs again after each reverted change, so the handler is removed first; otherwise
    // one press would revert several times.
    lines->OnPressed -= {this, &CheckoutPanel::ItemRemoved};
    lines->OnPressed += {this, &CheckoutPanel::ItemRemoved};
    lines->Clear();
    lines->Show(std::move(shown));
    total->Init(session.GetTotalPrice());
}

void CheckoutPanel::ItemRemoved(ui::ListRow& row) {
    CustomizationSession& session = *Subject().session;
    // The type is copied before the session changes and the rows are rebuilt. Without a type, the
    // row stands for name and home.
    const auto type = lines->EntryAt<CheckoutLine>(row.Index()).type;
    if (type)
        session.RevertAsset(*type);
    else
        session.RevertBasicInfo();
    // With nothing left to pay for, the panel closes instead of showing an empty list.
    if (session.GetTotalPrice().empty()) return Hide();
    Refresh();
}

void CheckoutPanel::OnBuy() {
    const ItemIdCounts price = Subject().session->GetTotalPrice();
    if (!UserController::UserEconomy().CanBuyCheckWithPopupSuggestingShopScreen(price)) return;
    const auto buy = [this] {
        // Copied before Hide(), so that the call doesn't depend on the subject of a closed panel.
        const Delegate<> bought = Subject().onBuy;
        Hide();
        bought();
    };
    PopupSystem::Instance().ShowConfirmationPopupWithCost(Screens_CharacterCustomization::ConfirmApplyMessage,
                                                          {this, buy}, {}, price);
}

}
