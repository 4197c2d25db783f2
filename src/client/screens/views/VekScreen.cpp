/*
 * Runs the life cycle of a full screen and guides the player to the next step of a quest. Opening,
 * returning and closing switch the scene object, keep the open flag and raise the events, while
 * RefreshScreen is the hook where a derived screen fills in its content. Going back and closing
 * after an error first compare the manager's current bundle with the screen's own, so a covered
 * page leaves the one above it alone. Guidance looks for an element that leads to the stored step,
 * then for a main button or a list row, and highlights it. SetBundle must come before the title
 * bar or guidance is used, because both rely on the bundle.
 */
#include "client/screens/views/VekScreen.h"

#include "base/core/Format.h"
#include "base/core/Log.h"
#include "base/core/Process.h"
#include "base/ui/Button.h"
#include "base/ui/ListRow.h"
#include "base/ui/ScrollView.h"
#include "base/ui/VekInput.h"
#include "base/ui/Widget.h"
#include "client/device/audio/AudioManager.h"
#include "client/device/resources/IEngineResourceLoaderService.h"
#include "client/fightclubs/Screens.h"
#include "client/fights/FightScreens.h"
#include "client/foundation/FirstSteps.h"
#include "client/foundation/Service.h"
#include "client/gym/EquipmentScreens.h"
#include "client/link/OperationErrorHandler.h"
#include "client/partners/VekAnalytics.h"
#include "client/screens/PopupBuilder.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreenElementsHelper.h"
#include "client/screens/ScreenHooks.h"
#include "client/screens/ScreensManager.h"
#include "client/screens/views/IScreenVariant.h"
#include "client/screens/views/NavigationScreenElement.h"
#include "client/screens/views/TitleWithCross.h"
#include "client/screens/views/VekBundleScreens.h"

#include <algorithm>

namespace tolvex {

namespace {

AudioSituation SituationOf(VekScreen_Type screen) {
    switch (screen) {
    case Screens::Fight_Arena_Fight:
    case Screens::TeamVsTeam_TVTVersusScreen:
        return AudioSituation::Fight;
    case Screens::Fight_Arena_Breakdown:
        return AudioSituation::FightMenu;
    case Screens::Fight_Arena_Result:
    case Screens::Teams_TeamChallenge_TeamChallengeResultScreen:
    case Screens::TeamVsTeam_TVTResultScreen:
        return AudioSituation::FightEnd;
    case Screens::Fight_FightClub_FightClubLobby:
    case Screens::Fight_FightClub_FightClubVoid:
        return AudioSituation::TournamentMenu;
    case Screens::Fight_Arena_Versus:
        return AudioSituation::FightIntro;
    case Screens::Main:
    case Screens::Design_Inventory:
        return AudioSituation::Gym;
    default:
        return AudioSituation::MenuScreen;
    }
}

void TellOpened(VekScreen& screen) {
    // The subtype is optional: a screen that doesn't implement IScreenVariant is reported under
    // its type name alone.
    const auto* const variant = dynamic_cast<const IScreenVariant*>(&screen);
    VekAnalytics::SendUIEvent(UIEvent::ScreenOpened, Enumeration::Name(screen.ScreenType()) +
                                                         (variant ? variant->ScreenSubtype() : std::string()));
    screen.OnScreenOpened(screen);
}

}

DESCRIBE(VekScreen, Component) {
    d.Field("ActionsToTriggerChapterQuestBanner", &VekScreen::chapterActions)
        .Field("ChapterQuestBannerYOffset", &VekScreen::chapterBannerYOffset);
    HANDLERS(OnBack);
}

void VekScreen::Init() {
    isInited = true;
}

void VekScreen::Open() {
    // The steps done before an exception stand. If RefreshScreen throws, the screen is active and
    // counts as open, but OnScreenOpened is not raised and multi-touch keeps its earlier setting.
    try {
        OpenInOrder();
    } catch (const std::exception& error) {
        Log::ex(Format("Exception occurred when opening screen {0}", screenType), error);
    }
}

void VekScreen::OpenInOrder() {
    Object().SetActive(true);
    AudioManager::Instance().SetSituation(SituationOf(screenType));
    Log::i(Format("Attempting to open screen: {0}", screenType));
    // Set before RefreshScreen, so content code already sees the screen as open. Close clears only
    // isOpen; hasBeenOpen stays true.
    isOpen = hasBeenOpen = true;
    RefreshScreen();
    TellOpened(*this);
    ui::VekInput::SetMultiTouchEnabled(MultiTouchEnabled());
}

void VekScreen::ReturnTo() {
    // A repeated call must not raise OnScreenOpened again for a screen that is still open.
    if (isOpen) return;
    Object().SetActive(true);
    // The menus that covered it have no hall ambience.
    if (SituationOf(screenType) == AudioSituation::TournamentMenu)
        AudioManager::Instance().SetSituation(AudioSituation::TournamentMenu);
    isOpen = true;
    TellOpened(*this);
    RefreshScreen();
    ui::VekInput::SetMultiTouchEnabled(MultiTouchEnabled());
}

void VekScreen::Close() {
    Log::i(Format("Attempting to close screen: {0}", screenType), LogGroup::Ui);
    Object().SetActive(false);
    // Cleared before the event, so listeners that ask IsOpen get false.
    isOpen = false;
    OnScreenClosed(*this);
    // A loading popup may still be active at this point; listeners that reacted to OnShowLoading
    // are told here that it is over.
    if (IsShowingLoading()) OnHideLoading(*this);
}

void VekScreen::OnBack() {
    ScreensManager& screens = ScreensManager::Instance();
    if (screens.CurrentBundle() == bundleScreens) screens.OpenPreviousBundleScreen();
}

void VekScreen::CloseAfterError(std::int16_t errorCode) {
    CloseWithMessage(OperationErrorHandler::GetErrorMessage(errorCode));
}

void VekScreen::CloseWithMessage(const std::string& text) {
    const auto isInSight = [this] { return ScreensManager::Instance().CurrentBundle() == bundleScreens; };
    // Checked again when the player answers, since another bundle may have become current while
    // the popup was up. The check also covers derived screens whose OnBack has none of its own.
    const auto leave = [this, isInSight] {
        if (isInSight()) OnBack();
    };
    if (isInSight()) PopupSystem::Instance().ShowMessagePopup(text, {this, leave});
}

void VekScreen::SetBundle(VekBundleScreens* bundle) {
    bundleScreens = bundle;
}

void VekScreen::ChangeCrossPanelTitle(const std::string& theText, Balance balance) const {
    if (bundleScreens->CurrentScreen() != this) return; // the screen beside it has the bar
    TitleWithCross& bar = bundleScreens->GetOrCreateTitleWithCross();
    bar.ChangeTitle(theText);
    bar.SetBackButton();
    bar.SetCurrencyState(balance == Balance::IsShown);
}

const std::vector<Ref<ui::ScrollView>>& VekScreen::ScreenScrolls() {
    // A separate flag, so a screen without scroll views isn't searched on each call. Scroll views
    // added after the first call are not found.
    if (scrollsFound) return screenScrolls;
    scrollsFound = true;
    for (ui::ScrollView* scroll : Object().GetComponentsInChildren<ui::ScrollView>())
        screenScrolls.emplace_back(scroll);
    return screenScrolls;
}

void VekScreen::ToggleScrollLocks(bool locked) {
    for (const Ref<ui::ScrollView>& scroll : ScreenScrolls())
        if (scroll) scroll->SetEnabled(!locked);
}

LoadingPopup::Cover VekScreen::CoverScreen() {
    if (!screenLoadingPopup) {
        screenLoadingPopup = PopupBuilder::GetNewLoadingPopup(Object());
        if (!screenLoadingPopup) return nullptr;
        // Subscribed only when the popup is created; doing it for each cover would raise the
        // loading events several times.
        screenLoadingPopup->OnShown +=
            {this, [this](bool isShown) { (isShown ? OnShowLoading : OnHideLoading)(*this); }};
    }
    return screenLoadingPopup->Hold();
}

bool VekScreen::IsShowingLoading() const {
    return screenLoadingPopup && screenLoadingPopup->IsActive();
}

// Guiding the player

void VekScreen::SetupNavigation(NavigationStep step) {
    // Only stores the step. Nothing is highlighted until ShowNavigation runs, for example through
    // UpdateNavigationsShowing.
    navigation = std::move(step);
    showingNavigation = true;
}

std::vector<NavigationScreenElement*> VekScreen::NavigationElements() const {
    // Inactive elements are included so that their gates are set before they appear; ElementFor
    // skips them itself.
    return Object().GetComponentsInChildren<NavigationScreenElement>(Inactive::Include);
}

namespace {

bool IsNamed(const ui::ListRow& row, const std::vector<std::int16_t>& itemIds) {
    // An empty list names no row. ElementFor therefore tests for that first, while WayOn then
    // settles for the first row.
    return std::ranges::count(itemIds, static_cast<std::int16_t>(row.Id())) != 0;
}

}

// An element for this specific quest action comes before general links to the next screen. In a list, only the entries
// that the quest is about are elements.
NavigationScreenElement* VekScreen::ElementFor(const NavigationStep& step) const {
    NavigationScreenElement* found = nullptr;
    for (NavigationScreenElement* element : NavigationElements()) {
        const bool isForAll = element->QuestAction == QuestAction::None;
        if (element->screenNavigateTo != step.nextScreen || !element->Object().ActiveInHierarchy()) continue;
        if (!isForAll && element->QuestAction != step.questAction) continue;
        const auto* const row = element->GetComponent<ui::ListRow>();
        if (row && !step.itemIds.empty() && !IsNamed(*row, step.itemIds)) continue;
        // A general element is taken only while nothing is found; a specific one replaces whatever
        // was found. With general A, specific B and general C, the result goes from A to B and
        // stays B.
        if (!found || !isForAll) found = element;
    }
    return found;
}

// If no element leads to the next screen, uses the main (amber) button, or in a list the entry that the quest is about.
ui::Widget* VekScreen::WayOn(const NavigationStep& step) const {
    if (screenType == Screens::Main) return nullptr;
    const TitleWithCross* const bar = bundleScreens->TitleBar();
    for (const SceneObject* place : {bar ? &bar->Object() : nullptr, &Object()}) {
        const ui::Button* main = nullptr; // the last one is closest to the thumb
        // A disabled button never replaces one already found: enabled A then disabled B gives A,
        // disabled A then enabled B gives B.
        if (place && place->ActiveInHierarchy())
            for (const ui::Button* button : place->GetComponentsInChildren<ui::Button>())
                if (button->isMain && (!main || button->Interactable())) main = button;
        // A main button ends the search even if it is disabled. The player has to do something
        // else first, so no row is suggested instead.
        if (main) return main->Interactable() ? main->GetComponent<ui::Widget>() : nullptr;
    }
    const ui::ListRow* next = nullptr;
    for (const ui::ListRow* row : Object().GetComponentsInChildren<ui::ListRow>()) {
        const bool isMeant = IsNamed(*row, step.itemIds);
        // The first row is the fallback until a named one turns up. With rows 4, 7, 9 and item 7,
        // this holds 4, then 7, and the loop stops; with no items it stays at 4.
        if (!next || isMeant) next = row;
        if (isMeant) break;
    }
    return next ? next->GetComponent<ui::Widget>() : nullptr;
}

// Can be called after each change of the screen: only one element is highlighted.
void VekScreen::ShowNavigation(const NavigationStep& step) {
    if (step.nextScreen == Screens::NotReady) return;
    // Must run before the chosen element is enabled below, or it would lock that element again
    // when its own gate quest is still open.
    DisableGatingElements();
    NavigationScreenElement* const element = ElementFor(step);
    ui::Widget* const next = element ? element->GetComponent<ui::Widget>() : WayOn(step);
    // When the same widget is already the only one lit, its highlight is kept rather than
    // destroyed and built anew.
    const bool isLit = navigationHighlights.size() == 1 && navigationHighlights.front().widget == next;
    if (!isLit) HideNavigations(false);
    if (element) element->EnableGatingInteraction();
    if (isLit || !next) return;
    AddNavigationHighlight(*next, {.zoomEffect = false});
}

void VekScreen::AddNavigationHighlight(ui::Widget& widget, const HighlightOptions& options) {
    const auto isLit = [&](const Highlight& held) { return held.widget == &widget; };
    if (std::ranges::any_of(navigationHighlights, isLit)) return;
    auto* highlight = ScreenElementsHelper::GetWidgetHighlight(widget, options);
    if (!highlight) return;
    if (auto* panel = highlight->GetComponent<ui::Panel>()) panel->Destroy();
    if (widget.GetComponent<ui::ListRow>()) {
        // The list cuts off what leaves its rows, and the head of a fighter rises above the background of the row.
        constexpr float halo = 12;
        SceneObject* const ground = widget.Object().Find("ground");
        highlight->GetComponent<ui::Widget>()->AnchorTo(ground ? ground : &widget.Object(), halo, halo, -halo, -halo);
    }
    navigationHighlights.push_back({&widget, highlight});
}

void VekScreen::HideNavigations(bool stopShowing) {
    // The list is emptied before the highlights are destroyed, so it never holds one that is on
    // its way out.
    for (const Highlight& held : std::exchange(navigationHighlights, {}))
        if (held.highlight) held.highlight->Object().Destroy();
    // Without stopShowing the stored step survives, and UpdateNavigationsShowing can light it
    // again.
    if (!stopShowing) return;
    showingNavigation = false;
    navigation = {};
}

void VekScreen::DisableGatingElements() {
    for (NavigationScreenElement* element : NavigationElements()) {
        // A negative questIDGate means no gate, while 0 is a valid quest. The other branch also
        // undoes an earlier lock.
        if (element->questIDGate >= 0 && IsOnboardingQuestOpen(element->questIDGate))
            element->DisableGatingInteraction();
        else
            element->EnableGatingInteraction();
    }
}

void VekScreen::Hidden() {
    // A screen that is shown again has to subscribe anew, for example in RefreshScreen.
    UnsubscribeHubMessages();
}

void VekScreen::UnsubscribeHubMessages() {
    for (const MessageHub::Token token : subscriptionTokens)
        MessageHub::Instance().Unsubscribe(token);
    // Hidden and Destroyed both come here; with the tokens gone, the second call does nothing.
    subscriptionTokens.clear();
}

void VekScreen::Destroyed() {
    UnsubscribeHubMessages();
    // Its resources may be unused now.
    if (auto* const resources = Service::TryGet<IEngineResourceLoaderService>())
        resources->RequestCleanUpResources(Enumeration::Name(screenType));
}

}
