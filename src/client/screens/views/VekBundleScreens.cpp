/*
 * Builds the screens of a bundle and moves between them by swipe, tab, arrow or code.
 * AddBundleScreens stores the types and the subject, then creates one screen per type; with
 * several, each gets a page in a horizontal scroll view. Positions in screenTypesInBundle, screens
 * and pages match, and currentScreenIndex refers to them. At rest only the current screen is
 * active; a swipe activates its neighbours too, until the scroll view stops. The centering reports
 * its chosen page to OnChildCenter, which updates the index, the indicators and the tabs.
 */
#include "client/screens/views/VekBundleScreens.h"

#include "base/core/Format.h"
#include "base/core/Guarded.h"
#include "base/core/Log.h"
#include "base/core/Process.h"
#include "base/engine/Template.h"
#include "base/ui/ChildCentering.h"
#include "base/ui/Panel.h"
#include "base/ui/Pointers.h"
#include "base/ui/SpringPanel.h"
#include "base/ui/UIRoot.h"
#include "base/ui/Widget.h"
#include "client/device/audio/AudioManager.h"
#include "client/foundation/FirstSteps.h"
#include "client/player/CohortsABTestingController.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/views/IUnfinishedPage.h"
#include "client/screens/views/PageInScene.h"
#include "client/screens/views/PagesScrollView.h"
#include "client/screens/views/TitleWithCross.h"
#include "client/widgets/FightCountdown.h"
#include "client/widgets/IndicatorGrid.h"
#include "client/widgets/TabsPanel.h"

#include <algorithm>
#include <ranges>

namespace tolvex {

namespace {

// The first and the last screen resist being dragged outwards.
constexpr float Resistance = 0.4F;
// Handed to the centering; OnTouchEnd supplies the swipe's distance in totalDelta.
constexpr float PageThreshold = 50; // pixels

// One event for the whole process, so that listeners need no particular bundle.
struct ScreenChanges {
    Event<> happened;
};

// Takes a copy of the list, because a screen that appears may change it.
void Cull(std::vector<Ref<VekScreen>> screens, int currentIndex, bool showsNeighbours) {
    for (int i = 0; i < static_cast<int>(screens.size()); ++i) {
        const Ref<VekScreen>& screen = screens[static_cast<std::size_t>(i)];
        // With index 2 of five screens, 2 alone is active, or 1, 2 and 3 with neighbours. Screens
        // that failed to load are null and are passed over.
        if (screen) screen->Object().SetActive(std::abs(i - currentIndex) <= (showsNeighbours ? 1 : 0));
    }
}

// Null if the screen has no unfinished changes.
IUnfinishedPage* Unfinished(const Ref<VekScreen>& screen) {
    auto* const page = dynamic_cast<IUnfinishedPage*>(screen.Get());
    return page && page->IsUnfinished() ? page : nullptr;
}

}

DESCRIBE(VekBundleScreens, Component) {
    FIELDS(bundleContent);
    OPTIONAL_FIELDS(background, indicatorGrid, tabsPanel, countdownObject);
}

Event<>& VekBundleScreens::OnScreenChanged() {
    return Process::Get<ScreenChanges>().happened;
}

void VekBundleScreens::Init(const std::string& bundleName, bool showBackground, bool isPrefight) {
    preFightMode = isPrefight;
    screens.clear();
    Object().SetName(bundleName);
    if (background) background->Object().SetActive(showBackground);
    bundleContent->OnResized += {this, &VekBundleScreens::HandleResized};
}

std::string VekBundleScreens::GetResourcePath(VekScreen_Type screen) {
    std::string path = Enumeration::Name(screen);
    // Social_GymVisit becomes GUI/Screens/Social/GymVisit.
    std::ranges::replace(path, '_', '/');
    return "GUI/Screens/" + path;
}

std::shared_ptr<Template> VekBundleScreens::FindTemplate(VekScreen_Type screenType,
                                                         const std::string& optionalScreenNameSuffix) {
    // The template of the player's cohort goes first. If it is missing, this is logged and the
    // common one is used, so the player still gets a screen.
    const std::string path = GetResourcePath(screenType) + optionalScreenNameSuffix;
    const std::string variant =
        CohortsABTestingController::GetTemplateVariantSuffix(Enumeration::Name(screenType) + optionalScreenNameSuffix);
    if (!variant.empty()) {
        if (auto found = Template::Get(path + variant)) return found;
        Log::e("Can't find in resources the screen cohort name " + path + variant + " loading " + path);
    }
    return Template::Get(path);
}

// Returns null when the template, its component or the setup fails, and destroys what it had made,
// so no half-built screen stays behind.
VekScreen* VekBundleScreens::LoadScreen(const OpeningScreenBundleData::ScreenWithSuffix& which, SceneObject& parent) {
    const auto& [screenType, suffix] = which;
    const auto found = FindTemplate(screenType, suffix);
    SceneObject* made = found ? found->Make(&parent) : nullptr;
    auto* screen = made ? made->GetComponent<VekScreen>() : nullptr;
    if (!screen) {
        Log::e(Format("The template of the screen {0} has no component that derives from VekScreen", screenType));
        if (made) made->Destroy();
        return nullptr;
    }
    // Type, bundle and subject come before Init, which may read them.
    screen->SetScreenType(screenType);
    screen->SetBundle(this);
    try {
        screen->SetSubject(subject);
        screen->Init();
    } catch (const std::exception& error) {
        Log::e(Format("The screen {0} cannot open. {1}", screenType, error.what()));
        made->Destroy();
        return nullptr;
    }
    return screen;
}

// Must be called with 0, 1, 2 and so on, because the screen is appended to the list while its
// index also picks the type and the page.
VekScreen* VekBundleScreens::CreateNewScreen(int index) {
    SceneObject& parent = HoldsSeveral() ? PageFor(index) : bundleContent->Object();
    VekScreen* screen = LoadScreen(screenTypesInBundle[static_cast<std::size_t>(index)], parent);
    // Null is stored too; without it, later screens would move up and no longer match their pages
    // and types.
    screens.emplace_back(screen);
    if (!screen) return nullptr;
    screen->SetScreenN(index);
    // Connected before Open, so the bundle hears events raised while the screen opens.
    screen->OnScreenClosed += {this, [this](VekScreen& closed) { OnScreenClosed(closed); }};
    screen->OnScreenOpened += {this, [this](VekScreen& opened) { OnScreenOpened(opened); }};
    screen->OnShowLoading += {this, [this](VekScreen& loading) { OnShowLoading(loading); }};
    screen->OnHideLoading += {this, [this](VekScreen& loading) { OnHideLoading(loading); }};
    const auto* const page = dynamic_cast<IPageInScene*>(screen);
    if (!page || page->IsSceneLoaded()) screen->Open(); // or else ReturnTo opens it when its scene is loaded
    return screen;
}

void VekBundleScreens::AddScrollView() {
    SceneObject& content = bundleContent->Object();
    screensScrollView = content.AddComponent<PagesScrollView>();
    // Without momentum, it is left to the centering to move the pages after the finger is lifted.
    screensScrollView->momentumAmount = 0;
    screensScrollView->smoothDragStart = false;
    screensScrollView->restrictWithinPanel = false;
    screensScrollView->movement = ui::ScrollMovement::Horizontal;
    screensScrollView->contentPivot = ui::Pivot::Left;
    screensScrollView->onStoppedMoving += {this, &VekBundleScreens::ScreensScrollStoppedMoving};

    centering = content.AddComponent<ui::ChildCentering>();
    centering->springStrength = 12;
    centering->nextPageThreshold = PageThreshold;
    centering->onCenter += {this, &VekBundleScreens::OnChildCenter};

    if (!indicatorGrid) return;
    indicatorGrid->OnLeftArrowClicked += {this, &VekBundleScreens::OpenLeftScreen};
    indicatorGrid->OnRightArrowClicked += {this, &VekBundleScreens::OpenRightScreen};
    ShowIndicators(true);
    indicatorGrid->SetIndicators(static_cast<int>(screenTypesInBundle.size()));
}

Vector2 VekBundleScreens::PageSize() const {
    const Rect view = bundleContent->LocalRect();
    return {view.width, view.height};
}

// Adds the missing pages up to the index. A page exists even when its screen then fails to load,
// so the indexes of pages and screens stay equal.
SceneObject& VekBundleScreens::PageFor(int index) {
    while (static_cast<int>(pages.size()) <= index) {
        SceneObject* page = SceneObject::Make("page", &bundleContent->Object());
        pages.emplace_back(page->AddComponent<ui::Widget>());
    }
    PlacePages();
    return pages[static_cast<std::size_t>(index)]->Object();
}

// Lines the pages up from left to right: with a width of 1000, they are at 0, 1000 and 2000.
void VekBundleScreens::PlacePages() {
    const Vector2 size = PageSize();
    Vector3 place;
    for (const Ref<ui::Widget>& page : pages) {
        page->SetSize(size);
        page->Object().SetLocalPosition(place);
        place.x += size.x;
    }
}

void VekBundleScreens::HandleResized() {
    PlacePages();
    // From a width of 1000 to 1200, page 2 moves from 2000 to 2400, so the old scroll position no
    // longer fits.
    JumpToCurrentScreen();
}

void VekBundleScreens::JumpToCurrentScreen() {
    if (!screensScrollView) return;
    const SceneObject& page = pages[static_cast<std::size_t>(currentScreenIndex)]->Object();
    // A spring still running would pull the content on towards its old target.
    ui::SpringPanel::Stop(bundleContent->Object());
    // With the view's centre at 0 and the page at 1000, the content moves by -1000; a page already
    // centred moves by 0.
    screensScrollView->MoveRelative({bundleContent->LocalCenter().x - page.LocalPosition().x, 0});
}

// Returns the first screen, or null if that one failed, even if others were made. The data must
// name at least one screen, because index 0 is created without a test.
VekScreen* VekBundleScreens::AddBundleScreens(const OpeningScreenBundleData& openingData) {
    // Types and subject are stored first, because the indicators and LoadScreen read them from the
    // members.
    screenTypesInBundle = openingData.ScreenTypesWithVariantSuffix;
    subject = openingData.Subject;
    // Pages take their size from the bundle, so update the bundle's anchors first.
    if (auto* area = GetComponent<ui::Area>()) area->UpdateAnchors();
    bundleContent->UpdateAnchors();
    if (HoldsSeveral()) AddScrollView();

    // A Ref, because opening the later screens may destroy the first.
    const Ref<VekScreen> first = CreateNewScreen(0);
    for (int i = 1; i < static_cast<int>(screenTypesInBundle.size()); ++i)
        CreateNewScreen(i);
    if (!first) return nullptr;
    if (screensScrollView) screensScrollView->ResetPosition();
    CenterOnScreenType(openingData.StartAtScreen);
    return first.Get();
}

// Also null if the current screen failed to load or nothing has been created yet.
VekScreen* VekBundleScreens::CurrentScreen() const {
    const auto index = static_cast<std::size_t>(currentScreenIndex);
    return index < screens.size() ? screens[index].Get() : nullptr;
}

bool VekBundleScreens::HoldsScreen(VekScreen_Type type) const {
    return std::ranges::any_of(screens,
                               [&](const Ref<VekScreen>& screen) { return screen && screen->ScreenType() == type; });
}

bool VekBundleScreens::IsOpenedBy(const OpeningScreenBundleData& openingData) const {
    // A bundle with a subject never counts as the same one, since subjects aren't compared.
    return subject.IsNothing() && openingData.Subject.IsNothing() &&
           screenTypesInBundle == openingData.ScreenTypesWithVariantSuffix;
}

void VekBundleScreens::SetCurrentScreenIndex(int index) {
    if (screens.empty()) {
        Log::e(Format("Trying to set {0} when there are no screens avaialble. ({1}.Count: {2})", "CurrentScreenIndex",
                      "screens", 0));
        return;
    }
    // Checked against the types rather than the screens, as that list may still be growing while
    // screens are created.
    if (index >= 0 && index < static_cast<int>(screenTypesInBundle.size())) {
        currentScreenIndex = index;
        return;
    }
    std::string held = "Screens in bundle: ";
    for (const auto& [type, suffix] : screenTypesInBundle)
        held += Format("({0}, {1}) ", type, suffix);
    Log::e(Format("Setting {0} to {1} is out of bounds for the current screen bundle. ", "CurrentScreenIndex", index) +
           Format("{0}.Count: {1}. Setting {2} to 0. ", "screens", screens.size(), "CurrentScreenIndex") + held);
    currentScreenIndex = 0;
}

bool VekBundleScreens::IsSlidable() const {
    return !PopupSystem::Instance().IsShowingPopup();
}

void VekBundleScreens::CenterOnScreenType(VekScreen_Type type) {
    const auto found = std::ranges::find_if(
        screens, [&](const Ref<VekScreen>& screen) { return screen && screen->ScreenType() == type; });
    // A type that isn't here, or failed to load, leads to the first screen.
    SetCurrentScreenIndex(found == screens.end() ? 0 : static_cast<int>(found - screens.begin()));
    if (Object().ActiveInHierarchy()) DisableScreens(currentScreenIndex, false);
    if (!screensScrollView) return;
    centering->CenterOn(pages[static_cast<std::size_t>(currentScreenIndex)]->Object());
    // Replaces the slide to the page, so the bundle opens on the right one at once.
    JumpToCurrentScreen();
    if (indicatorGrid) indicatorGrid->ResetIndicators(static_cast<int>(screenTypesInBundle.size()), currentScreenIndex);
}

void VekBundleScreens::SetCurrentScreen(int index) {
    SetCurrentScreenIndex(index);
    // Uses the stored index, which SetCurrentScreenIndex sets to 0 when the given one is out of
    // range.
    DisableScreens(currentScreenIndex, false);
    if (centering) centering->CenterOn(pages[static_cast<std::size_t>(currentScreenIndex)]->Object());
}

void VekBundleScreens::DisableScreens(int currentIndex, bool checkNeighbours) {
    Cull(screens, currentIndex, checkNeighbours);
    OnScreenChanged().RaiseEach();
}

void VekBundleScreens::ShowIndicators(bool show) {
    if (indicatorGrid) indicatorGrid->Object().SetActive(show);
}

void VekBundleScreens::ActivateCountdown(DateTime fight) {
    if (countdownObject) countdownObject->Start(fight);
}

// A slider or list that scrolls in the same direction keeps the drag.
bool VekBundleScreens::IsHeldByWidget(Vector2 position) {
    ui::Pointers& pointers = ui::Pointers::Get();
    const ui::Pointer* const pointer = pointers.CurrentTouch();
    return pointer && pointers.TakerAt(*pointer, position);
}

// Creates the bar on the first call, in close button mode, and returns the same one as long as it
// exists.
TitleWithCross& VekBundleScreens::GetOrCreateTitleWithCross() {
    if (!titleBar) {
        titleBar = TemplateOf<TitleWithCross>("GUI/NavigationPanel/TitleWithCross").Make(&Object());
        titleBar->SetCloseButtonMode();
    }
    return *titleBar;
}

void VekBundleScreens::OnTouchBegin(Vector2 position, ui::GestureType gesture) {
    if (gesture == ui::GestureType::Scroll || !screensScrollView || !IsSlidable() || IsHeldByWidget(position)) return;
    // From here on, a stop of the scroll view doesn't hide the neighbours that are shown below.
    swiping = true;
    touchBeginPosition = lastTouchPosition = position;
    screensScrollView->Press(true);
    // The screens' own lists must not scroll along with the swipe; OnTouchEnd unlocks them.
    LockScrolls(true);
    DisableScreens(currentScreenIndex, true);
    screensScrollView->OnDragTaken();
}

void VekBundleScreens::OnTouchMove(Vector2 position, ui::GestureType gesture) {
    if (!swiping || gesture == ui::GestureType::Scroll || !IsSlidable()) return;
    const Vector2 whole = position - touchBeginPosition;
    // Measured from the start of the touch, so a short move back doesn't change the direction.
    const bool towardsNext = whole.x < 0;
    // The tutorial only allows swiping forwards.
    if (!towardsNext && IsTutorialRunning()) return OnTouchEnd(position, gesture);
    // A swipe must not click the widget under the finger.
    if (ui::Pointer* pointer = ui::Pointers::Get().CurrentTouch()) pointer->mayClick = false;

    const ui::UIRoot* root = bundleContent->Root();
    // Only the step since the last call, turned from screen pixels into the units of the UI.
    const Vector2 moved = (position - lastTouchPosition) * (root ? root->PixelSizeAdjustment() : 1);
    lastTouchPosition = position;
    const int next = currentScreenIndex + (towardsNext ? 1 : -1);
    const bool leadsNowhere = next < 0 || next >= static_cast<int>(screens.size());
    // On the first screen, a drag of 10 units to the right counts as 4.
    screensScrollView->Drag(moved * (leadsNowhere ? Resistance : 1));
}

void VekBundleScreens::OnTouchEnd(Vector2 position, ui::GestureType) {
    // OnTouchMove may already have ended the swipe, and then the real end of the touch does
    // nothing.
    if (!std::exchange(swiping, false)) return;
    // This distance decides whether to move to the next screen.
    if (ui::Pointer* pointer = ui::Pointers::Get().CurrentTouch())
        pointer->totalDelta = IsSlidable() ? position - touchBeginPosition : Vector2{};
    // Released only now that totalDelta is set. While a popup shows, that distance is zero, so the
    // swipe leads to no other page.
    screensScrollView->Press(false);
    screensScrollView->OnDragLeft();
    LockScrolls(false);
}

void VekBundleScreens::LockScrolls(bool locked) {
    for (const Ref<VekScreen>& screen : std::vector(screens))
        if (screen) screen->ToggleScrollLocks(locked);
}

void VekBundleScreens::ScreensScrollStoppedMoving() {
    // A new swipe may have begun while the pages were still moving, and it needs the neighbours.
    if (!swiping) DisableScreens(currentScreenIndex, false);
}

void VekBundleScreens::OnChildCenter(SceneObject* centredObject) {
    if (!centredObject) return;
    // The centred object is the page, and its screen may still be inactive.
    const auto* screen = centredObject->GetComponentInChildren<VekScreen>(Inactive::Include);
    if (!screen) {
        Log::e("Can't find the VekScreen component on object " + centredObject->Name());
        return;
    }
    AudioManager::Instance().PlaySound(UISound::Swipe);
    SetCurrentScreenIndex(screen->ScreenN());
    if (VekScreen* current = CurrentScreen()) {
        ScreenChangedCallback(*current);
        if (current->IsOpen()) current->RefreshScreen(); // ReturnTo refreshes the others
    } else {
        Log::e(Format("Can't find the screen index {0} in bundle screens", currentScreenIndex));
    }
    if (indicatorGrid) indicatorGrid->UpdateIndicator(currentScreenIndex);
    // Tab IDs are screen indexes, and TabPressed relies on this too.
    if (tabsPanel) tabsPanel->SetSelectedTab(tabsPanel->GetTabByID(currentScreenIndex));
}

// Needs a tabs panel, which the template may leave out.
void VekBundleScreens::ActivateTabs(std::span<const std::string> titles) {
    tabsPanel->Object().SetActive(true);
    tabsPanel->InitWithTitles(titles, {this, &VekBundleScreens::TabPressed}, currentScreenIndex);
}

void VekBundleScreens::PutTabsIntoTitle() {
    SceneObject* const place = GetOrCreateTitleWithCross().TitlePlace();
    auto& bar = *tabsPanel->GetComponent<ui::Area>();
    bar.SetAnchor(ui::Side::Left, {place});
    bar.SetAnchor(ui::Side::Right, {place, 1});
    // A new width may leave the selected tab out of view.
    bar.OnResized += {tabsPanel.Get(), &TabsPanel::ScrollToSelectedTab};
}

void VekBundleScreens::TabPressed(TabElement& tab) {
    tabsPanel->SetSelectedTab(&tab);
    SetCurrentScreen(tab.ID());
}

void VekBundleScreens::ReturnTo() {
    Object().SetActive(true);
    const Ref<VekScreen> current = CurrentScreen();
    const auto returnTo = [](VekScreen& screen) {
        Guarded("a screen to which the player returns",
                [&] { screen.HasBeenOpen() ? screen.ReturnTo() : screen.Open(); });
    };
    // A copy, because a returning screen may change the list.
    const auto all = screens;
    // From last to first, with the current screen at the end: for 0, 1 and 2 with 1 current, the
    // order is 2, 0, 1. So the current screen has the last word on what they share, such as the
    // title bar.
    for (auto screen = all.rbegin(); screen != all.rend(); ++screen)
        if (*screen && *screen != current) returnTo(**screen);
    if (current) returnTo(*current);
    ShowIndicators(screens.size() > 1);
    DisableScreens(currentScreenIndex, false);
}

bool VekBundleScreens::HasUnfinishedPage() const {
    return std::ranges::any_of(screens, &Unfinished);
}

// Builds a chain from the end, so that the first unfinished page is asked first. With pages 0 and
// 2 unfinished, 0 is asked, its consent asks 2, and consent there runs go. A page that doesn't
// continue stops the rest. With none unfinished, go runs at once.
void VekBundleScreens::AskBeforeLeaving(const Delegate<>& go) {
    Delegate<> next = go;
    for (const Ref<VekScreen>& screen : screens | std::views::reverse) {
        IUnfinishedPage* const page = Unfinished(screen);
        if (!page) continue;
        // The lambda copies next before this assignment replaces it, which links each page to the
        // one after it.
        next = {screen.Get(), [this, page, place = screen->ScreenN(), next] {
                    // If another bundle covers this one, only ask without switching pages.
                    if (Object().ActiveInHierarchy() && place != currentScreenIndex) SetCurrentScreen(place);
                    page->AskToLeave(next);
                }};
    }
    next();
}

void VekBundleScreens::CloseAllScreens() {
    const Ref<VekBundleScreens> self = this; // a listener may destroy it
    for (const Ref<VekScreen>& screen : std::vector(screens))
        if (screen) screen->Close();
    if (!self) return;
    // Ends a swipe in progress, so that a late OnTouchEnd does nothing.
    swiping = false;
    Object().SetActive(false);
    OnAllScreensInBundleClosed(*this);
}

void VekBundleScreens::CloseOnReturn() {
    const Ref<VekBundleScreens> self = this;
    CloseAllScreens();
    // Closing may already have destroyed the bundle through a listener.
    if (self) Object().Destroy();
}

}
