/*
 * Runs the page on which the player arranges the gym: items go from the storage bar to the floor
 * and back, and can be sold. Until saving, changes exist only in the scene, which GymDesignManager
 * compares with the server's state. RefreshScreen starts the arranging and Close ends it, keeping
 * open changes in unsaved for the next visit. Saving runs from SaveAndClose through Save to
 * HandleSaved, with server answers in between. A change of selection updates buttons, meters and
 * bar, and during lessons wanted names the item that has to be placed.
 */
#include "client/gym/views/GymDesignScreen.h"

#include "base/core/CustomDate.h"
#include "base/core/Format.h"
#include "base/core/Log.h"
#include "base/ui/Markup.h"
#include "base/ui/Pointers.h"
#include "base/ui/VekInput.h"
#include "client/device/assets/AssetEntry.h"
#include "client/device/audio/AudioManager.h"
#include "client/foundation/Constant.h"
#include "client/foundation/FirstSteps.h"
#include "client/foundation/Service.h"
#include "client/foundation/UserPlayerPrefs.h"
#include "client/gym/EquipmentScreens.h"
#include "client/gym/Gym.h"
#include "client/gym/GymHooks.h"
#include "client/gym/ItemUpgradeController.h"
#include "client/gym/views/GymCameraManager.h"
#include "client/gym/views/GymMembersManager.h"
#include "client/gym/views/GymSigns.h"
#include "client/gym/views/GymType.h"
#include "client/gym/views/StoredItemRow.h"
#include "client/gym/views/shop/ShopGuide.h"
#include "client/link/Ask.h"
#include "client/player/UserController.h"
#include "client/player/UserGymData.h"
#include "client/player/UserUnlocks.h"
#include "client/quests/AchievementManager.h"
#include "client/quests/FeaturesTutorialController.h"
#include "client/screens/IDialogueService.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreenElementsHelper.h"
#include "client/screens/ScreensManager.h"
#include "client/screens/views/VekBundleScreens.h"
#include "client/training/TrainingCollectingFunctions.h"
#include "client/training/Trainings.h"
#include "client/vip/VIPController.h"
#include "shared/data/Storage.h"
#include "shared/enums/CurrencyType.h"
#include "shared/messages/Operations.h"
#include "shared/tables/ItemCategoriesGSI.h"
#include "shared/tables/ItemGSI.h"
#include "texts/Common.h"
#include "texts/Gym.h"
#include "texts/Popups.h"
#include "texts/Tutorial.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace tolvex {

using namespace ScriptLocalization;

namespace {

ItemIdCount ValueOf(const GymBoughtItem& item) {
    // An item without a table row gets an empty price.
    const auto row = item.ItemGRSI();
    return row ? ItemGRSIExt::GetSellPrice(*row) : ItemIdCount();
}

// By value of InventoryItemCategory.
std::vector<ui::DropDownItemData> GetFilterDict() {
    std::vector<ui::DropDownItemData> filters{{"0", Game_Common::none, "Sort"}};
    for (const auto& [id, category] : Storage::GetGrid<ItemCategoriesGSI>()->Values())
        filters.push_back({std::to_string(id), category->Name()});
    // The id is the number of entries so far: after "0" and five categories it is 6.
    // GetFilterChosen casts it to InventoryItemCategory, so the categories must be numbered from 1
    // without gaps, and EliteEquipments must follow directly.
    filters.push_back({std::to_string(filters.size()), Game_Common::EliteEquipment});
    return filters;
}

// The player sees the new items now, so their red dot isn't needed any more.
void ForgetNewItems() {
    UserPlayerPrefs::SetDateTime(Constant::PlayerPref::PlayerPrefsLastWentToDesignString, CustomDate::ServerNow());
    UserPlayerPrefs::SetBool(Constant::PlayerPref::PlayerHasNewVIPItems, false);
}

}

DESCRIBE(GymDesignScreen, VekScreen) {
    FIELDS(dragStopMovingOutDistance, store, selectedItem, thingName, thingTier, put, sell, floor, removeAll, shop,
           save, filterDropDown, emptyInventoryLabel, notEnoughSpaceWarningLabel, decorationsMeter, eliteItemsMeter);
    HANDLERS(OnBackgroundPressed, OnBackgroundReleased, SaveAndClose, OnShop, RemoveItem, RemoveAllPrompt, SellItem,
             RotateLeft, RotateRight);
}

// Opening and closing

void GymDesignScreen::Init() {
    VekScreen::Init();
    placementCtrl = Object().AddComponent<ItemPlacementControl>();
    placementCtrl->OnSelectionChanged += {this, &GymDesignScreen::ShowSelection};
    // The bar depends on the selection too, because placing an item takes it out of storage and
    // removing it brings it back.
    placementCtrl->OnSelectionChanged += {this, &GymDesignScreen::ShowStore};
    filterDropDown->Init(GetFilterDict(), {this, &GymDesignScreen::GetFilterChosen});
    customCrossButtonAction = {this, &GymDesignScreen::OnBack};
    ShopGuide::CompleteStep(ShopGuide::Over);
}

void GymDesignScreen::RefreshScreen() {
    gym = GymType::Own(); // may have been loaded again since the last time
    ChangeCrossPanelTitle(Screens_Design::Title, Balance::IsShown);
    // Hide the background, because the gym is behind this screen.
    const auto* const bundle = Object().GetComponentInParent<VekBundleScreens>();
    if (bundle && bundle->Background()) bundle->Background()->Object().SetActive(false);
    ShowGymWorld(true, {});
    // A refresh while the player is arranging must not start again. The exchange empties unsaved,
    // so that the kept changes are applied once.
    if (!gym->IsDesigning()) {
        gym->StartDesign();
        GymDesignManager::Repeat(std::exchange(unsaved, {}));
    }
    if (ShopGuide::IsAt(ShopGuide::PutUp)) {
        ShopGuide::ShowMessage(Tutorial_Onboarding::message_29, DialoguePosition::Top);
        SetupNavigation({.nextScreen = Screens::NotDefined,
                         .questAction = QuestAction::PlaceItem,
                         .itemIds = {FeaturesTutorialController::GivenMachine}});
        wanted = FeaturesTutorialController::GivenMachine;
    }
    ShowSelection();
    gym->WhenSpawned({this, &GymDesignScreen::ShowSelection}); // counts the items that are still loading
    // Comes after Repeat, because the bar lists what has no place in the scene.
    ShowStore();
    // ShowNavigation disables the shop and the filter for a guided step; here they are released
    // again.
    shop->SetInteractable(MayVisitShop());
    filterDropDown->ToggleLocked(false);
    ForgetNewItems();
}

// The tutorial guides beginners to the shop in another way.
bool GymDesignScreen::MayVisitShop() const {
    const UserUnlocks& unlocks = UserController::UserUnlocks();
    return unlocks.IsUnlocked(Unlocks::GymT3) ||
           (unlocks.IsUnlocked(Unlocks::GymT2) && !ShopGuide::IsBetween(ShopGuide::Begin, ShopGuide::End));
}

// However the player leaves, the gym returns to the server's state. The changes come back with this page, if a link or
// notice has opened another one over it.
void GymDesignScreen::Close() {
    // Deselect before comparing, so that an item without a valid place is back at its old one and
    // isn't recorded as a change.
    placementCtrl->ClearSelection();
    // After a successful save, HandleSaved has already stopped the arranging, so nothing is kept
    // and the closing sound isn't played after the saving sound.
    if (gym && gym->IsDesigning()) {
        // StopDesign brings back the server's state, so the differences must be collected before
        // it.
        unsaved = GymDesignManager::GetChanges();
        gym->StopDesign();
        AudioManager::Instance().PlaySound(GymSound::Designer_Close);
    }
    VekScreen::Close();
}

bool GymDesignScreen::IsUnfinished() {
    // While the page is closed, the scene shows the server's state and only unsaved knows of
    // changes. While it is open, a selected item counts as unfinished even if it hasn't been
    // moved.
    if (!IsOpen()) return !unsaved.IsEmpty();
    return placementCtrl->Selected() || GymDesignManager::HasItemsChanged();
}

void GymDesignScreen::AskToLeave(const Delegate<>& go) {
    // On a closed page there is nothing to compare in the scene, so the question is asked
    // directly.
    if (IsOpen()) {
        placementCtrl->ClearSelection(); // an item without a valid place returns to its old one
        if (!GymDesignManager::HasItemsChanged()) return go();
    }
    const auto stay = [this] { // a visited gym on top has no other way back
        if (!IsOpen()) ScreensManager::Instance().ReturnToBundle(*BundleScreens());
    };
    PopupSystem::Instance().ShowConfirmationPopup(Screens_Popup::design_changesApply, go, {this, stay},
                                                  {.highLightConfirmation = false});
}

void GymDesignScreen::CloseOnBackButton() {
    // The first press only drops the selection; the next one leaves the page.
    if (placementCtrl->Selected())
        placementCtrl->ClearSelection();
    else
        ScreensManager::Instance().AskBeforeLeaving(false, {this, &GymDesignScreen::OnBack});
}

void GymDesignScreen::SaveAndClose() {
    // Deselecting would move it back.
    if (placementCtrl->Selected() && !placementCtrl->Fits()) return WarnOfSpace(Screens_Design::DoesNotFitThere);
    placementCtrl->ClearSelection();
    // Lessons don't wait for the server.
    const bool isGuided = IsOnboardingRunning() || ShopGuide::IsAt(ShopGuide::PutUp);
    // Without changes there is nothing to send, so a lesson goes on at once. With changes, lessons
    // take the same path through the server as everyone else.
    if (isGuided && !GymDesignManager::HasItemsChanged()) return OnBack();
    // The server's items may have changed since the screen was opened, so compare the player's changes with its state.
    const auto answered = [](const GetGymItemsResponse& response) { Gym::Current()->UpdateItems(response.GymItems); };
    // The new items are stored first, then Save compares the scene with them. The loading cover
    // blocks the page during the request.
    Ask(Operations::GetGymItemsOp, {},
        {.answered = {this, answered},
         .settled = {this, &GymDesignScreen::Save},
         .during = PopupSystem::Instance().CoverWithLoading()});
}

void GymDesignScreen::WarnOfSpace(const LocalizedTerm& warning) {
    notEnoughSpaceWarningLabel->Object().GetComponentInChildren<ui::Label>()->SetText(warning);
    // Start from the beginning, so that a second warning during the first one's animation is seen
    // as a new one.
    notEnoughSpaceWarningLabel->ResetToBeginning();
    notEnoughSpaceWarningLabel->PlayForward();
}

void GymDesignScreen::Save() {
    // Close has kept the changes in unsaved by then, so they aren't lost.
    if (!IsOpen()) return; // a link has opened another screen meanwhile
    // The callback holds the cover as well, so it lasts until the answer arrives and not just
    // until this function ends.
    const auto cover = PopupSystem::Instance().CoverWithLoading();
    GymDesignManager::SaveGymItemsPosition({this, [this, cover](bool succeeded) { HandleSaved(succeeded); }});
}

// If saving fails, the player's changes stay, so that they can try again.
void GymDesignScreen::HandleSaved(bool succeeded) {
    if (!succeeded) return PopupSystem::Instance().ShowMessagePopup(Screens_Popup::item_saveFail);
    // The items are saved even if the page was closed meanwhile, so the lesson's step counts in
    // both cases.
    ShopGuide::CompleteStep(ShopGuide::PutUp);
    if (!IsOpen()) return;
    // Must come before OnBack: Close would otherwise treat the arrangement as unsaved.
    gym->StopDesign();
    AudioManager::Instance().PlaySound(GymSound::Designer_Apply);
    OnBack();
}

void GymDesignScreen::OnShop() {
    // Opens the shop category that matches the current filter.
    const auto visit = [this, kind = filter] {
        // Neither the empty filter nor the elite filter is a shop category, so both lead to the
        // list of categories. The others are passed on by a cast, which needs equal values in both
        // enums.
        if (kind == InventoryItemCategory::None || kind == InventoryItemCategory::EliteEquipments)
            ScreensManager::Instance().Open(Screens::Shop_EquipmentCategories);
        else
            ScreensManager::Instance().Open(kind == InventoryItemCategory::Misc ? Screens::Shop_Decorations
                                                                                : Screens::Shop_Equipments,
                                            static_cast<ItemCategory>(kind));
        // Must follow Open: when this page closes, Close writes the changes to unsaved, and the
        // player has just agreed to discard them.
        unsaved = {};
    };
    if (!GymDesignManager::HasItemsChanged()) return visit();
    PopupSystem::Instance().ShowConfirmationPopup(Screens_Popup::design_discardAndGoToShop, {this, visit}, {},
                                                  {.yesNo = true});
}

// Floor and placed items

void GymDesignScreen::OnBackgroundPressed() {
    GymItem* const touched = gym->ItemUnderPointer();
    // Remembered until the release, which must end the camera's drag only if the press began on
    // the empty floor.
    isLookingAround = !touched;
    if (!touched) return void(gym->CameraManager().OnPressed(true));
    GymSigns* const signs = GymSigns::Current();
    if (signs && signs->TryCollect(touched->BoughtID())) return; // a finished training or upgrade was collected
    placementCtrl->ItemPressed(*touched);
}

void GymDesignScreen::OnBackgroundReleased() {
    // A press that began on an item is none of the camera's business. The exchange also makes a
    // second release without a press harmless to the camera's state.
    if (!std::exchange(isLookingAround, false)) return;
    gym->CameraManager().OnPressed(false);
    // The camera hardly moved, so this was a tap on the floor, which is meant for the selected
    // item.
    if (!gym->CameraManager().IsCameraPositionDirtySinceLastPress()) placementCtrl->PlaceItemByTouch();
}

void GymDesignScreen::Frame() {
    // Checked in each frame and not by an event, because the finger can be lifted over the bar or
    // a button as well as over the floor. The release ends a pull from the bar, frees its
    // scrolling and drops a carried item.
    if (!ui::VekInput::GetMouseButton(0)) {
        pressedEntry.reset();
        ToggleScrollLocks(false);
        if (placementCtrl->IsMovingItem()) placementCtrl->ItemReleased();
    } else if (pressedEntry) {
        PullOutOfStrip();
    }
}

void GymDesignScreen::ShowSelection() {
    const GymItem* const item = placementCtrl->Selected();
    selectedItem->SetActive(item != nullptr);
    if (item) {
        Service::Get<IDialogueService>().Hide(); // a lesson's message would cover the item
        const auto row = item->BoughtItem()->ItemGRSI();
        thingName->SetText(ui::Markup::Escape(item->BoughtItem()->DisplayName()));
        // Tier 0 stands for no tier, for items that are the only one in their group or have no
        // table row.
        thingTier->Set(row && Storage::GetGrid<ItemGSI>()->MoreThanOneItemInGroup(*row) ? row->Tier : 0);
        put->SetInteractable(!ShopGuide::IsAt(ShopGuide::PutUp) || item->BoughtItem()->ID() != wanted);
        // Items of the tutorial are needed for its next steps.
        sell->SetInteractable(!item->BoughtItem()->ReadyDate() && !IsOnboardingRunning() &&
                              !ShopGuide::IsAt(ShopGuide::PutUp));
    }
    // Covers quests that point at something on this page as well as the shop lesson; in these
    // cases, saving waits for the requested item.
    const bool isLed = ShowingNavigation() || IsNavigatingOnScreen() || ShopGuide::IsAt(ShopGuide::PutUp);
    // Otherwise beginners could leave without placing the item.
    save->SetInteractable(!isLed || HasPutUpWanted());
    removeAll->SetInteractable(!ShopGuide::IsAt(ShopGuide::PutUp) && !gym->ItemsInGym().empty());
    if (isLed && HasPutUpWanted()) LeadToSave();
    ShowMeters();
}

// Without a certain item, any change will do.
bool GymDesignScreen::HasPutUpWanted() const {
    // The keys are owned items, while wanted is a kind of item, of which the player may own
    // several. If one of two copies has a place, the result depends only on whether anything
    // changed. If all copies are in storage it is false, and if the player owns none, any change
    // is enough.
    bool isStored = false;
    for (const auto& [id, item] : Gym::Current()->Items()) {
        if (item->ID() != wanted) continue;
        if (gym->HasPlaceFor(id)) return GymDesignManager::HasItemsChanged();
        isStored = true;
    }
    return !isStored && GymDesignManager::HasItemsChanged();
}

// Also ends the highlight of the stored item, whose row may show another item now.
void GymDesignScreen::LeadToSave() {
    // ShowSelection calls this again and again, so an existing highlight must not get a second one
    // on top.
    if (!save->Object().GetComponentInChildren<TutorialHighlight>()) ShopGuide::Lead(*this, {}, save);
}

void GymDesignScreen::ShowMeters() {
    // Both meters add up sizes, not items: two decorations of size 4 and one of size 6 give 14. A
    // decoration counts only as such, even at its maximum tier.
    int decorations = 0;
    int elite = 0;
    for (const GymItem* item : gym->ItemsInGym()) {
        const GymBoughtItem& thing = *item->BoughtItem();
        const auto row = thing.ItemGRSI();
        if (row && thing.IsDecoration())
            decorations += row->Size;
        else if (row && thing.ReachedMaximumTier())
            elite += row->Size;
    }
    decorationsMeter->UpdateMeter(decorations, true);
    eliteItemsMeter->Object().SetActive(UserController::UserGymData()->HighestGymTierReached());
    eliteItemsMeter->UpdateMeter(elite, false);
}

// An item in use becomes available when the player pays for the remaining time.
void GymDesignScreen::Free(const GymItemPointer& item, const Delegate<>& then) {
    const auto training = Trainings::AtItem(item->BoughtID());
    // Continues only after success. If the item doesn't become free, nothing happens to it.
    const Delegate<bool> freed(this, [then](bool isFree) {
        if (isFree) then();
    });
    // An upgrade is checked before a training, and an item with neither is passed on immediately.
    if (item->ReadyDate())
        return ItemUpgradeController::FinishUpgrading(item, freed, Screens_Popup::design_itemUpgrading);
    if (!training) return then();
    TrainingCollectingFunctions::MakeFree(*training, Screens_Popup::design_itemInTraining, freed);
}

void GymDesignScreen::RemoveItem() {
    if (!placementCtrl->Selected()) return;
    // Keep the item itself, because the selection may change while the player decides about
    // paying.
    const GymItemPointer item = placementCtrl->Selected()->BoughtItem();
    Free(item, {this, [this, item] { PutAway(item); }});
}

// The player may have selected another item by now.
void GymDesignScreen::PutAway(const GymItemPointer& item) {
    if (placementCtrl->Selected() && placementCtrl->Selected()->BoughtItem() == item) placementCtrl->RemoveItem();
}

// The item must be placed for the quest, or the quest's skill is trained on it.
bool GymDesignScreen::AnyPlacedItemsInvolvedInQuestType(QuestAction action) const {
    const std::vector<std::int16_t> named = AchievementManager::GetProgressQuestItemIDs(action);
    return std::ranges::any_of(gym->ItemsInGym(), [&](const GymItem* item) {
        const auto row = item->BoughtItem()->ItemGRSI();
        // For a training quest the list holds training types, so one common type is enough: an
        // item for types 3 and 5 matches a list of 5 and 9. For other quests it holds the items'
        // own ids.
        if (action != QuestAction::TrainFighter || !row)
            return std::ranges::count(named, item->BoughtItem()->ID()) != 0;
        return std::ranges::find_first_of(row->TrainingTypeIds, named) != row->TrainingTypeIds.end();
    });
}

void GymDesignScreen::RemoveAllPrompt() {
    // Checked before asking, so the player isn't asked to confirm something that a quest forbids.
    // A single matching item blocks the removal of all.
    if (AnyPlacedItemsInvolvedInQuestType(QuestAction::TrainFighter) ||
        AnyPlacedItemsInvolvedInQuestType(QuestAction::PlaceItem))
        return PopupSystem::Instance().ShowMessagePopup(Screens_Popup::item_questUsing);
    PopupSystem::Instance().ShowConfirmationPopup(Screens_Popup::design_moveToInventory,
                                                  {this, &GymDesignScreen::RemoveAllConfirm});
}

// Removes all items or none: one item in use blocks the others.
void GymDesignScreen::RemoveAllConfirm() {
    const auto isFree = [](const GymItem* item) { return item->BoughtItem()->GymItemStateIsFree(); };
    if (std::ranges::all_of(gym->ItemsInGym(), isFree)) return placementCtrl->RemoveAll();
    // If some items are upgrading and others are used for training, the message names the upgrade.
    const bool isUpgrading = std::ranges::any_of(
        gym->ItemsInGym(), [](const GymItem* item) { return item->BoughtItem()->ReadyDate().has_value(); });
    PopupSystem::Instance().ShowMessagePopup(isUpgrading ? Screens_Popup::item_UpgradingUsing
                                                         : Screens_Popup::item_trainingUsing);
}

void GymDesignScreen::SellItem() {
    if (!placementCtrl->Selected()) return;
    const GymItemPointer item = placementCtrl->Selected()->BoughtItem();
    // Items that belong to a VIP level can't be sold at all, so this comes before the check for
    // use, which may pass later.
    if (VIPController::GetVIPLevelFromEquipmentID(item->ID()) > 0)
        return PopupSystem::Instance().ShowMessagePopup(Screens_Popup::CannotSellVipItem);
    if (!placementCtrl->Selected()->BoughtItem()->GymItemStateIsFree())
        return PopupSystem::Instance().ShowMessagePopup(Screens_Popup::item_used);
    // Holds the item and not the selection, which may be another one when the player confirms.
    const auto sell = [this, item] {
        Log::i("Sell gymItem: " + std::to_string(item->BoughtID()), LogGroup::Gym);
        Ask(Operations::SellGymItemOp, {.GymItemId = item->BoughtID()},
            {.settled = {this, [this, item] { HandleSold(item); }}});
    };
    PopupSystem::Instance().ShowConfirmationPopupWithCost(Screens_Popup::purchase_sellConfirm(item->DisplayName()),
                                                          {this, sell}, {}, ValueOf(*item), Balance::IsHidden);
}

void GymDesignScreen::HandleSold(const GymItemPointer& item) {
    // The sold item may have been selected or listed in the bar, so both are drawn again. The
    // pointer keeps its name available for the message.
    ShowSelection();
    ShowStore();
    PopupSystem::Instance().ShowMessagePopup(Screens_Popup::purchase_sold(item->DisplayName()));
}

// Storage

void GymDesignScreen::ShowStore() {
    if (!IsOpen()) return; // the gym may be gone
    // Asks the scene and not the server's state, so an item that was put away but not yet saved
    // already appears in the bar.
    const auto stands = [this](const GymBoughtItem& item) { return gym->HasPlaceFor(item.BoughtID()); };
    const bool isFiltered = filter != InventoryItemCategory::None;
    emptyInventoryLabel->SetText(isFiltered ? Screens_Design::NoUnplacedItemsInFilter
                                            : Screens_Design::NoUnplacedItems);
    store->Show(InventoryItemData::InStore(filter, stands, wanted));
    // Once the wanted item is placed, the highlight belongs on the save button, so the bar's rows
    // no longer matter to it.
    if (!ShowingNavigation() || HasPutUpWanted()) return;
    // The rows have changed. Hide the highlight until they are laid out.
    HideNavigations(false);
    CallLater({this, &GymDesignScreen::UpdateNavigationsShowing}, 0.2);
}

void GymDesignScreen::ShowNavigation(const NavigationStep& step) {
    if (!gym) return; // until RefreshScreen finds it
    shop->SetInteractable(false);
    filterDropDown->ToggleLocked(true); // the required item must stay visible
    // A step without items keeps the item that was requested before.
    const std::int16_t led = step.itemIds.empty() ? wanted : step.itemIds.front();
    // A new item changes the order of the rows, so the bar is filled first and no row is
    // highlighted yet. When the step is shown again with the same item, it goes on below.
    if (std::exchange(wanted, led) != led) return ShowStore();
    if (!HasPutUpWanted()) return VekScreen::ShowNavigation(step);
    LeadToSave();
}

// After a manual choice, the requested item no longer comes first.
void GymDesignScreen::GetFilterChosen(const ui::DropDownItemData& filterData, bool byPlayer) {
    // An id that isn't a number counts as 0, which is no filter.
    filter = static_cast<InventoryItemCategory>(filterData.IdAs<std::int32_t>().value_or(0));
    // A choice made by code only sets the filter; the caller has to fill the bar, as RefreshScreen
    // does.
    if (!byPlayer) return;
    wanted = 0;
    store->Clear();
    ShowStore();
}

void GymDesignScreen::TryAutoPositionItem(const InventoryItemData& entry) {
    // An entry can stand for several owned items, of which the first is used, so it must not be
    // empty.
    placementCtrl->TryAutoPositionItem(entry.Items.front(), {this, [this](bool found) {
                                                                 if (!found) WarnOfSpace(Screens_Design::NoFreePlace);
                                                             }});
}

void GymDesignScreen::InventoryItemPressed(const InventoryItemData& entry) {
    pressedEntry = entry;
    pressedAt = ui::VekInput::mousePosition();
}

// The finger has moved from the bar into the gym while still pressed.
void GymDesignScreen::PullOutOfStrip() {
    const Vector2 pulled = ui::VekInput::mousePosition() - pressedAt;
    // A sideways movement is meant to scroll the bar, so the entry is dropped until the next
    // press. With a limit of 40, a pull of 45 to the left ends it, however far up it went.
    if (std::abs(pulled.x) >= dragStopMovingOutDistance) return pressedEntry.reset();
    // Not over the free floor yet: keep the entry and look again in the next frame.
    if (ui::Pointers::Get().ObjectAt(ui::VekInput::mousePosition()) != &floor->Object()) return;
    ToggleScrollLocks(true); // or else the bar would follow the finger
    // From here on the placement control moves the item, and Frame releases it when the finger is
    // lifted.
    placementCtrl->TakeFromStore(pressedEntry->Items.front());
    pressedEntry.reset();
}

}
