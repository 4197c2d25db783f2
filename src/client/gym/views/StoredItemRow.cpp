/*
 * Shows the stored items of one type and passes taps and presses on to the GymDesignScreen above
 * it. Fill compares new data with the entry shown so far, to tell a reused row from a changed
 * number. Pressed starts a delayed hint, and Released takes it back, whether the finger was
 * lifted, the row was hidden or it got another item.
 */
#include "client/gym/views/StoredItemRow.h"

#include "client/gym/views/GymDesignScreen.h"
#include "client/gym/views/shop/ShopGuide.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/quests/FeaturesTutorialController.h"
#include "client/vip/VIPController.h"
#include "client/vip/widgets/VIPLevelBadge.h"
#include "shared/data/Storage.h"
#include "shared/tables/ItemGSI.h"
#include "texts/Common.h"
#include "texts/Gym.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(StoredItemRow, ui::ListRow) {
    FIELDS(picture, pop, tier, amount, upgrading, vipLevelBadge, held, tapIndicator);
    HANDLERS(Tapped, Pressed, Released);
}

void StoredItemRow::Fill(const InventoryItemData& data) {
    if (data.StorageID != entry.StorageID) Released(); // the held item has left the row
    // Must be found out before entry is overwritten. Going from 2 to 3 of the same item pops; a
    // row that changes to another item doesn't, however many there are.
    const bool isMore = data.StorageID == entry.StorageID && data.Items.size() > entry.Items.size();
    entry = data;
    if (isMore) {
        pop->ResetToBeginning();
        pop->PlayForward();
    }
    // While the guide waits for the given machine to be put up, the other rows are dimmed and
    // ignore taps and presses.
    isShut = ShopGuide::IsAt(ShopGuide::PutUp) && entry.StorageID != FeaturesTutorialController::GivenMachine;
    GetComponent<ui::Area>()->SetAlpha(isShut ? 0.4F : 1);
    picture->Show(entry.StorageID);
    const auto row = Storage::GetGrid<ItemGSI>()->Get(entry.StorageID);
    // An item missing from the table gets no tier, and the check for null must come first because
    // the row is dereferenced after it.
    const bool hasTiers = row && Storage::GetGrid<ItemGSI>()->MoreThanOneItemInGroup(*row);
    tier->SetText(hasTiers ? std::string(Game_Item::tier(row->Tier)) : std::string());
    const std::size_t count = entry.Items.size();
    // A single item shows no number.
    amount->SetText(count < 2 ? std::string()
                              : std::string(Game_Common::XUnits(GlobalizationServiceFormatter::NumberToString(count))));
    vipLevelBadge->Init(VIPController::GetVIPLevelFromEquipmentID(entry.StorageID));
    // One item with a ready date is enough to mark the whole row.
    upgrading->SetActive(
        std::ranges::any_of(entry.Items, [](const auto& item) { return item->ReadyDate().has_value(); }));
}

void StoredItemRow::Tapped() {
    if (isShut) return;
    if (auto* const screen = Object().GetComponentInParent<GymDesignScreen>()) screen->TryAutoPositionItem(entry);
}

void StoredItemRow::Pressed() {
    if (isShut) return;
    constexpr double patience = 1.5;
    held->SetActive(true);
    CallLater({this, &StoredItemRow::ShowTapIndicator}, patience);
    if (auto* const screen = Object().GetComponentInParent<GymDesignScreen>()) screen->InventoryItemPressed(entry);
}

void StoredItemRow::Released() {
    // Without this, the hint could still appear after the release, or over another item in a
    // reused row. Released also runs without a press before it, so each step must do no harm then.
    CancelCall({this, &StoredItemRow::ShowTapIndicator});
    held->SetActive(false);
    tapIndicator->SetActive(false);
}

void StoredItemRow::ShowTapIndicator() {
    tapIndicator->SetActive(true);
}

}
