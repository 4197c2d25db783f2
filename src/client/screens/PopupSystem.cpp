/*
 * Opens, tracks and closes the popups of the game. Named popups come from the collection through
 * Show. Messages go through ShowOn, which fills the popup of a panel type from a configuration,
 * and the methods for particular messages differ mainly in the configuration they build.
 * OnShowPopup and OnHidePopup keep the list of open popups and raise the events by which the
 * overlays hide and return. The loading popup is created on first use and held apart from the
 * collection.
 */
#include "client/screens/PopupSystem.h"

#include "base/engine/Application.h"
#include "base/engine/World.h"
#include "base/ui/Panel.h"
#include "client/foundation/FirstSteps.h"
#include "client/foundation/PopupHooks.h"
#include "client/screens/PopupBuilder.h"
#include "client/screens/ScreensManager.h"
#include "texts/Common.h"
#include "texts/Popups.h"
#include "texts/Screens.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

namespace {

using PanelType = MessagePopup::PanelType;

MessagePopupConfiguration AskWithCost(const std::string& text, const Delegate<>& onConfirm, const Delegate<>& onCancel,
                                      const ItemIdCounts& cost) {
    return {.Text = text,
            .OnConfirmCallback = onConfirm,
            .OnCancelCallback = onCancel,
            .ForceShowConfirmButton = true,
            .ForceShowCancelButton = true,
            .Cost = cost};
}

// Above all feature popups, below messages.
constexpr int LoadingDepth = 10004;

}

DESCRIBE(PopupSystem, Component) {}

// If no instance exists yet, the screens are set up first, and only then does the base class
// supply one. Calling this therefore has a side effect before the screens exist.
PopupSystem& PopupSystem::Instance() {
    if (PopupSystem* found = TryInstance()) return *found;
    ScreensManager::Setup();
    return Singleton::Instance();
}

void PopupSystem::Started() {
    CallRepeatedly({this, &PopupSystem::KeepLayer}, 1, 1);
}

void PopupSystem::KeepLayer() {
    // Only the layer of the root is compared, so the walk over all children happens just when the
    // root has left its layer.
    if (Object().GetLayer() != Layer::ForegroundUI) Object().SetLayerRecursively(Layer::ForegroundUI);
}

PopupsCollection& PopupSystem::popupsCollection() {
    if (!popupsCollectionCache) popupsCollectionCache = std::make_unique<PopupsCollection>(Object());
    return *popupsCollectionCache;
}

tolvex::LoadingPopup* PopupSystem::LoadingPopup() {
    // If creation fails, the reference stays empty: the caller gets null, and the next call tries
    // again.
    if (!loadingPopup) {
        loadingPopup = PopupBuilder::GetNewLoadingPopup(Object());
        if (loadingPopup) loadingPopup->GetComponent<ui::Panel>()->SetDepth(LoadingDepth);
    }
    return loadingPopup.Get();
}

// Open popups

void PopupSystem::OnShowPopup(PopupPanel& popup) {
    // Removes entries whose popup is gone, then adds this one unless it is listed already, so
    // showing an open popup again doesn't count it twice.
    std::erase(openPopups, nullptr);
    if (std::ranges::find(openPopups, &popup) == openPopups.end()) openPopups.emplace_back(&popup);
    if (!popup.NotifyPopupSystemWhenOpenedAndClosed()) return;
    // Remembered until the last popup closes, because that one may be a popup that doesn't notify.
    someoneNotified = true;
    OnPopupOpened.RaiseEach(popup);
}

void PopupSystem::OnHidePopup(PopupPanel& popup) {
    std::erase(openPopups, &popup);
    // Only the last popup to close is reported. If a notifying popup and a silent one are open and
    // the notifying one closes first, nothing is raised; closing the silent one then raises
    // OnPopupClosed, because someoneNotified is still set. Without that flag, paused overlays
    // would stay hidden.
    if (currentPopupsCount() > 0) return;
    // If listeners were told about any opened popup, they are also told when the last one closes.
    const bool notifies = std::exchange(someoneNotified, false) || popup.NotifyPopupSystemWhenOpenedAndClosed();
    if (notifies) OnPopupClosed.RaiseEach(popup);
}

int PopupSystem::currentPopupsCount() const {
    // Listed popups that are inactive, or whose parent is, don't count as open and can't hold back
    // the closing event.
    return static_cast<int>(std::ranges::count_if(
        openPopups, [](const Ref<PopupPanel>& popup) { return popup && popup->Object().ActiveInHierarchy(); }));
}

PopupPanel* PopupSystem::CurrentShowingPopup() const {
    const PopupPanel* top = nullptr;
    int highest = 0;
    for (const Ref<PopupPanel>& popup : openPopups) {
        if (!popup || !popup->IsActive()) continue;
        const auto* panel = popup->GetComponent<ui::Panel>();
        const int depth = panel ? panel->Depth() : 0;
        // The first active popup is taken whatever its depth, even a negative one. After that only
        // lower depths are skipped, so of two popups at the same depth the one listed later wins.
        if (top && depth < highest) continue;
        top = popup.Get();
        highest = depth;
    }
    return const_cast<PopupPanel*>(top);
}

bool PopupSystem::IsShowingOverlayBlockingPopup() const {
    return std::ranges::any_of(openPopups,
                               [](const Ref<PopupPanel>& popup) { return popup && popup->ShouldBlockOverlays(); });
}

MessagePopup* PopupSystem::CurrentOpenPopup() {
    MessagePopup* open = nullptr;
    // If several message popups are active, the last one in the collection's list is returned.
    for (const Ref<MessagePopup>& popup : popupsCollection().PopupsList())
        if (popup && popup->IsActive()) open = popup.Get();
    return open;
}

// Popups by name

PopupPanel* PopupSystem::FindOrExcuse(const std::string& popupName) {
    PopupPanel* popup = popupsCollection().GetPopup(popupName, true);
    // The player is told here, so callers only have to handle null and need no message of their
    // own.
    if (!popup) ShowFilesMissing();
    return popup;
}

PopupPanel* PopupSystem::Show(const std::string& popupName, const Subject& subject, const Delegate<>& onClose) {
    PopupPanel* popup = FindOrExcuse(popupName);
    if (!popup) return nullptr;
    // The subject must be in place before the popup opens, since Show receives only the callback.
    popup->SetSubject(subject);
    popup->Show(onClose);
    return popup;
}

void PopupSystem::ShowNotOpenYet() {
    ShowMessagePopup(Texts::Get(Screens_Popup::not_open_yet.Key));
}

// Without a screen, the player couldn't continue.
void PopupSystem::ShowFilesMissing() {
    // The screen is checked when the button is pressed, not when the message appears, so a screen
    // that has opened in the meantime prevents the restart.
    const auto restart = [] {
        if (!ScreensManager::Instance().CurrentScreen()) Application::Get().Restart();
    };
    ShowMessagePopup(Texts::Get(Screens_Popup::files_missing.Key), {this, restart});
}

// Messages

MessagePopup* PopupSystem::ShowOn(PanelType panel, const MessagePopupConfiguration& configuration) {
    MessagePopup* popup = popupsCollection().GetMessagePopup(panel, true);
    if (popup) popup->Show(configuration);
    return popup;
}

MessagePopup* PopupSystem::ShowMessage(const MessagePopupConfiguration& configuration) {
    // Closes this popup first, so that it doesn't stay open together with the message.
    popupsCollection().HidePopup("SecureDeletePopup", true);
    return ShowOn(PanelType::message, configuration);
}

void PopupSystem::ShowPrice(const MessagePopupConfiguration& configuration, Balance balance) {
    MessagePopup* const popup = ShowMessage(configuration);
    // The comparison needs an open popup, a cost and the caller's wish to show the balance; if one
    // is missing, the message appears without it.
    if (popup && configuration.Cost && balance == Balance::IsShown) popup->CompareCostWithBalance();
}

void PopupSystem::ShowMessagePopup(const std::string& text, const Delegate<>& onOkay, Highlight highLightOkayButton) {
    // An explicit choice wins, even if it is false. Only without one does IsNavigatingOnScreen
    // decide about the highlight.
    ShowMessage({.Text = text,
                 .OnOkayCallback = onOkay,
                 .HighLightOkayButton = highLightOkayButton ? *highLightOkayButton : IsNavigatingOnScreen(),
                 .ForceShowOkayButton = true});
}

void PopupSystem::ShowConfirmationPopup(const std::string& text, const Delegate<>& onConfirm,
                                        const Delegate<>& onCancel, ConfirmationOptions options) {
    ShowMessage({.Text = text,
                 .OnConfirmCallback = onConfirm,
                 .OnCancelCallback = onCancel,
                 .HighLightConfirmButton = options.highLightConfirmation.value_or(IsNavigatingOnScreen()),
                 .OnConfirmText = options.yesNo ? Screens_Popup::common_yes : Screens_Popup::common_ok,
                 .OnCancelText = options.yesNo ? Screens_Popup::common_no : Screens_Popup::common_cancel});
}

void PopupSystem::ShowConfirmationPopupWithCost(const std::string& text, const Delegate<>& onConfirm,
                                                const Delegate<>& onCancel, const ItemIdCount& cost, Balance balance,
                                                const CostConfirmationOptions& options) {
    ShowPrice({.Text = text,
               .SubText = options.subText,
               .OnConfirmCallback = onConfirm,
               .OnCancelCallback = onCancel,
               .OnConfirmText = options.yesNo ? Screens_Popup::common_yes : Screens_Popup::common_ok,
               .OnCancelText = options.yesNo ? Screens_Popup::common_no : Screens_Popup::common_cancel,
               .Cost = ItemIdCounts{cost}},
              balance);
}

void PopupSystem::ShowConfirmationPopupWithCost(const std::string& text, const Delegate<>& onConfirm,
                                                const Delegate<>& onCancel, const ItemIdCounts& cost, Balance balance) {
    ShowPrice(AskWithCost(text, onConfirm, onCancel, cost), balance);
}

void PopupSystem::ShowConfirmationPopupWithCost(const std::string& text, const Delegate<>& onConfirm,
                                                const Delegate<>& onCancel,
                                                const std::function<ItemIdCounts()>& currentCost) {
    // The function is called once for the cost shown at first and is then passed on as
    // CurrentCost, so that the popup can ask for the cost again.
    MessagePopupConfiguration question = AskWithCost(text, onConfirm, onCancel, currentCost());
    question.CurrentCost = currentCost;
    ShowPrice(question);
}

void PopupSystem::ShowConfigurableMessagePopup(const MessagePopupConfiguration& configuration) {
    ShowPrice(configuration);
}

void PopupSystem::ShowReedemCodeRewardPopup(const std::string& body, const ItemIdCounts& rewards) {
    // The rewards are displayed through the Cost field. An empty list leaves the field unset
    // instead of passing a cost without items.
    ShowMessage(
        {.Text = body, .ForceShowOkayButton = true, .Cost = rewards.empty() ? std::nullopt : std::optional(rewards)});
}

void PopupSystem::ShowBlockingGamePopup(const std::string& text) {
    ShowOn(PanelType::blocking, {.Text = text, .ForceShowOkayButton = true});
}

void PopupSystem::ShowBlockingGamePopup(const std::string& text, const std::string& buttonText,
                                        const Delegate<>& onButton, AfterPress afterPress) {
    MessagePopup* popup =
        ShowOn(PanelType::blocking, {.Text = text,
                                     .OnOkayCallback = onButton,
                                     .OnOkayText = buttonText.empty() ? Screens_Popup::common_ok.Text() : buttonText});
    // With AfterPress::Stays, a press runs the callback but the popup remains, so the caller has
    // to close it with HideBlockingGamePopup.
    if (popup && afterPress == AfterPress::Stays) popup->StayOpen();
}

void PopupSystem::ShowMaxFightClubWarning(const Delegate<>& onConfirm, const Delegate<>& onCancel) {
    // It uses the same panel as the blocking messages, so HideBlockingGamePopup closes this
    // question too.
    ShowOn(PanelType::blocking, {.Text = Screens_Popup::MaxFightClubTicketsReached,
                                 .OnConfirmCallback = onConfirm,
                                 .OnCancelCallback = onCancel,
                                 .ForceShowConfirmButton = true,
                                 .ForceShowCancelButton = true});
}

void PopupSystem::ShowConnectionLostPopup(const std::string& text, const Delegate<>& onConfirm) {
    connectionLostShown = true;
    // It comes by itself, sometimes just when the player presses another button in the same place.
    const auto retry = [this, onConfirm, meantFrom = World::Current().GetTime().RealNow() + 0.5] {
        // Presses in the first half second are ignored: if the popup appears at 20.0, they count
        // from 20.5.
        if (World::Current().GetTime().RealNow() < meantFrom) return;
        // Hidden before the callback runs, because a retry that fails at once may show this popup
        // again, and hiding afterwards would close the new one.
        HideConnectionLostPopup();
        onConfirm();
    };
    MessagePopup* popup =
        ShowOn(PanelType::reconnect, {.Text = text, .OnOkayCallback = {this, retry}, .OnOkayText = Game_Common::retry});
    // Otherwise an ignored early press would close the popup without a retry, and the player would
    // have no button left to press.
    if (popup) popup->StayOpen();
}

void PopupSystem::HideMessage(PanelType panel) {
    if (MessagePopup* popup = popupsCollection().GetMessagePopup(panel, false)) popup->Hide();
}

void PopupSystem::HideMessagePopup() {
    HideMessage(PanelType::message);
}

void PopupSystem::HideBlockingGamePopup() {
    HideMessage(PanelType::blocking);
}

void PopupSystem::HideConnectionLostPopup() {
    HideMessage(PanelType::reconnect);
    connectionLostShown = false;
}

// Loading

PopupSystem::LoadingCover PopupSystem::CoverWithLoading(const std::string& loadingText, const Delegate<>& givenUp) {
    tolvex::LoadingPopup* const popup = LoadingPopup();
    // Without a loading popup the caller gets an empty cover and goes on uncovered.
    return popup ? popup->Hold(loadingText, givenUp) : nullptr;
}

void PopupSystem::HideAll(HidingOptions options) {
    popupsCollection().HideAll(options.destroyPanels);
    HideBlockingGamePopup();
    HideMessagePopup();
    if (options.loginTypeStays) return;
    // Comes last, because the collection's HideAll would hide the login popup again if it were
    // shown before. It appears only if the collection returns one.
    if (PopupPanel* login = popupsCollection().GetPopup("SelectLoginTypePopup", false)) login->Show();
}

FILL_HOOK(ShowConfigurableMessagePopup, [](const MessagePopupConfiguration& configuration) {
    PopupSystem::Instance().ShowConfigurableMessagePopup(configuration);
});
FILL_HOOK(CoverWithLoading, [] {
    // PopupSystem::Instance would set up the screens if they didn't exist yet. Asking for
    // ScreensManager first avoids this, and early callers get an empty cover.
    return ScreensManager::TryInstance() ? PopupSystem::Instance().CoverWithLoading() : PopupSystem::LoadingCover();
});

}
