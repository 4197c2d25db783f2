/*
 * Runs the button panel for one selected item in the gym. Display creates it on the current screen
 * or points it at another item, and Select stores the id and refreshes. The panel keeps that id
 * and looks up the item and its training anew for refreshes and actions, since both can change or
 * vanish meanwhile. RefreshButtons decides what is shown; the actions pass the work on and mostly
 * refresh when told the result.
 */
#include "client/gym/views/EquipmentInterface.h"

#include "base/core/CustomDate.h"
#include "base/core/Process.h"
#include "base/engine/Template.h"
#include "base/ui/Markup.h"
#include "client/foundation/FirstSteps.h"
#include "client/gym/EquipmentScreens.h"
#include "client/gym/Gym.h"
#include "client/gym/ItemUpgradeController.h"
#include "client/gym/PrestigeCollector.h"
#include "client/gym/ShownItem.h"
#include "client/gym/views/GymSigns.h"
#include "client/gym/views/GymType.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/training/Screens.h"
#include "client/training/TrainingCollectingFunctions.h"
#include "client/training/TrainingOffers.h"
#include "client/training/Trainings.h"
#include "client/widgets/MainScreenMenuDrawer.h"
#include "texts/Common.h"
#include "texts/Gym.h"
#include "texts/Popups.h"
#include "texts/Shop.h"

namespace tolvex {

using namespace ScriptLocalization;

namespace {

// One reference for the whole process, so Display keeps at most one panel. Nothing here resets it;
// the open check relies on a destroyed panel reading as empty.
struct OpenPanel {
    Ref<EquipmentInterface> panel;
};

// Zero or negative once the training is over, by server time.
std::int32_t SecondsLeft(const TrainingDTO& training) {
    return training.FinishesAt - CustomDate::ToCustomDate(CustomDate::ServerNow());
}

}

DESCRIBE(EquipmentInterface, Component) {
    FIELDS(itemName, itemTier, collect, finishTraining, cancel, upgrade, finishUpgrade);
    HANDLERS(Close, Collect, FinishTraining, Cancel, Upgrade, FinishUpgrade, Info);
}

// Opening and closing

FILL_HOOK(ShowGymItemPanel, &EquipmentInterface::Display);
FILL_HOOK(CloseGymItemPanel, &EquipmentInterface::CloseScreen);
FILL_HOOK(IsGymItemPanelOpen, [] { return static_cast<bool>(Process::Get<OpenPanel>().panel); });

void EquipmentInterface::Display(std::int64_t boughtId) {
    Ref<EquipmentInterface>& panel = Process::Get<OpenPanel>().panel;
    // A second call for the same item closes the panel; a call for another item reuses it.
    if (panel && panel->selected == boughtId) return CloseScreen();
    VekScreen* const screen = ScreensManager::Instance().CurrentScreen();
    if (!panel && screen) {
        panel = TemplateOf<EquipmentInterface>("GUI/EquipmentInterface").Make(&screen->Object());
        panel->StandOnMenu(*screen);
    }
    if (panel) panel->Select(boughtId);
}

void EquipmentInterface::StandOnMenu(const VekScreen& screen) {
    constexpr float gap = 31;
    // On a screen without this menu the panel keeps the anchor it has.
    if (const auto* const menus = screen.Object().GetComponentInChildren<MainScreenMenuDrawer>())
        GetComponent<ui::Area>()->SetAnchor(ui::Side::Bottom, {&menus->GymMenu(), 1, gap});
}

void EquipmentInterface::CloseScreen() {
    if (const auto panel = Process::Get<OpenPanel>().panel) panel->Close();
}

void EquipmentInterface::Destroyed() {
    if (gym) gym->Select(0);
}

void EquipmentInterface::Select(std::int64_t boughtId) {
    selected = boughtId;
    gym = GymType::Own();
    if (gym) gym->Select(boughtId);
    RefreshButtons();
}

// Trainings and upgrades end by time, without an event.
void EquipmentInterface::Started() {
    CallRepeatedly({this, &EquipmentInterface::RefreshButtons}, 1, 1);
}

GymItemPointer EquipmentInterface::myItem() const {
    return Gym::Current() ? Gym::Current()->GetBoughtItem(selected) : nullptr;
}

void EquipmentInterface::RefreshButtons() {
    const GymItemPointer item = myItem();
    // Also closes the panel when the item has been taken off the gym while it was open.
    if (!item || !item->IsOnGym()) return CloseScreen();
    const auto training = Trainings::AtItem(selected);
    // Outside onboarding, a training with 40 seconds left shows finish and cancel. At 0 the same
    // button reads collect, and cancel and upgrade are hidden until the training is collected.
    const bool isTrained = training && SecondsLeft(*training) <= 0;
    itemName->SetText(ui::Markup::Escape(item->DisplayName()));
    itemTier->SetText(Screens_Shop_Facilities::ItemTierLimitValue(item->Tier()));
    collect->Object().SetActive(item->GymItemStateIsFree() && item->AllPrestige() >= 1 &&
                                !PrestigeCollector::IsPlayerFull());
    finishTraining->Object().SetActive(training.has_value());
    // The button may just have been deactivated, and its label must be found even then.
    finishTraining->Object()
        .GetComponentInChildren<ui::Label>(Inactive::Include)
        ->SetText(isTrained ? Game_Item::collect : Game_Common::finish);
    cancel->Object().SetActive(training && !isTrained && !IsOnboardingRunning());
    // A training that is still running doesn't hide this button; one waiting to be collected does.
    upgrade->Object().SetActive(!isTrained && !item->ReachedMaximumTier() && !item->ReadyDate() &&
                                !IsOnboardingRunning());
    finishUpgrade->Object().SetActive(item->ReadyDate().has_value());
    // All five are blocked while Collect waits for its answer.
    for (const Ref<ui::Button>& button : {collect, finishTraining, cancel, upgrade, finishUpgrade})
        button->SetInteractable(!waiting);
}

// Actions

void EquipmentInterface::Collect() {
    GymSigns* const signs = GymSigns::Current();
    // Checked before `waiting` is set, as no callback would come to clear it.
    if (!signs) return;
    // Any non-null value blocks the buttons; the callback clears it whether or not collecting
    // succeeded.
    waiting = std::make_shared<int>();
    RefreshButtons();
    signs->CollectPrestige(selected, PrestigeCollector::AfterButton, {this, [this](bool) {
                                                                          waiting = nullptr;
                                                                          RefreshButtons();
                                                                      }});
}

void EquipmentInterface::FinishTraining() {
    const auto training = Trainings::AtItem(selected);
    if (!training) return;
    // These are whole seconds, so less than 1 means over, the same limit as in RefreshButtons.
    // With time left, the training is completed for free where that applies; otherwise the popup
    // takes over.
    if (SecondsLeft(*training) < 1)
        TrainingCollectingFunctions::CollectFinishedTraining(training, {this, [this](bool) { RefreshButtons(); }});
    else if (TrainingCollectingFunctions::CompleteTrainingForFree())
        TrainingCollectingFunctions::MakeFree(*training, {}, {this, [](bool isFree) {
                                                                  if (isFree) CloseScreen(); // for the next step
                                                              }});
    else
        PopupSystem::Instance().Show(Popups::FinishTrainingPopup, *training);
}

// Empty if no training is running. Tells the player if it has already finished.
std::optional<TrainingDTO> EquipmentInterface::RunningTraining() {
    const auto training = Trainings::AtItem(selected);
    // With no training this returns the empty value without a message; only a finished training
    // gets one.
    if (!training || SecondsLeft(*training) >= 1) return training;
    PopupSystem::Instance().ShowMessagePopup(Screens_Popup::CancelTrainingFailed,
                                             {this, &EquipmentInterface::RefreshButtons});
    return std::nullopt;
}

void EquipmentInterface::Cancel() {
    // Checked before asking, so that the player isn't asked about a training that has already
    // ended.
    if (RunningTraining())
        PopupSystem::Instance().ShowConfirmationPopup(Screens_Popup::CancelTrainingPrompt,
                                                      {this, &EquipmentInterface::StopTraining}, {}, {.yesNo = true});
}

// The training may have ended while the question was open.
void EquipmentInterface::StopTraining() {
    const auto training = RunningTraining();
    if (!training) return;
    TrainingCollectingFunctions::CancelTraining(training->FighterId, {this, [this](bool) { RefreshButtons(); }});
}

void EquipmentInterface::Upgrade() {
    // If the item is gone, nothing happens here; the next refresh closes the panel.
    if (const GymItemPointer item = myItem())
        TrainingOffers::OfferUpgrade(item, {this, &EquipmentInterface::RefreshButtons});
}

void EquipmentInterface::FinishUpgrade() {
    if (const GymItemPointer item = myItem())
        ItemUpgradeController::FinishUpgrading(item, {this, [this](bool) { RefreshButtons(); }});
}

void EquipmentInterface::Info() {
    // Fetched before closing, because the lookup needs this panel's selected id.
    const GymItemPointer item = myItem();
    if (!item) return;
    CloseScreen();
    // Passing false opens the page for an owned item rather than one for sale.
    ScreensManager::Instance().Open(Screens::Shop_Item_GymItemInfo, ShownItem{item->ID(), false});
}

}
