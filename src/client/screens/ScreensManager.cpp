/*
 * Moves the player through a stack of screen bundles. Opening closes the screens of the top bundle
 * but leaves it in the stack, then pushes a new one; going back removes the top bundle and shows
 * the one below again. A page whose 3D scene is missing gets a loading screen on top of it, which
 * is removed once the scene reports back. Listeners may open or close screens while this happens,
 * so bundles are held by Ref and checked again after such calls. Changes end with
 * TellCurrentScreen, which reports the type that is on top by then.
 */
#include "client/screens/ScreensManager.h"

#include "base/core/Format.h"
#include "base/core/Process.h"
#include "base/engine/Application.h"
#include "base/engine/Template.h"
#include "base/ui/Clicks.h"
#include "base/ui/Panel.h"
#include "base/ui/UICamera.h"
#include "base/ui/UIRoot.h"
#include "base/ui/Widget.h"
#include "client/foundation/FirstSteps.h"
#include "client/link/LinkHooks.h"
#include "client/link/PropertyChanges.h"
#include "client/partners/VekAnalytics.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreenHooks.h"
#include "client/screens/Screens.h"
#include "client/screens/views/PageInScene.h"
#include "client/screens/views/UIInteractionElement.h"
#include "client/screens/views/VekBundleScreens.h"

#include <algorithm>

namespace tolvex {

namespace {

// Names both the template and the object made from it. ReportClick compares a button's parent with
// it, so the two uses must stay the same.
constexpr const char* UIRootName = "UI Root";
constexpr const char* BundleScreensPath = "GUI/Screens/ScreensBundle";

VekScreen_Type TypeOrNone(const VekScreen* screen) {
    return screen ? screen->ScreenType() : Screens::NotDefined;
}

// Only buttons that carry a UIInteractionElement are reported, and only while a screen is open.
// The parent's name goes in front to tell equal buttons apart: "Buy" below "Footer" is sent as
// "Footer_Buy", but directly below the root it is just "Buy".
void ReportClick(const VekScreen* screen, const SceneObject& button) {
    if (!screen || !button.GetComponent<UIInteractionElement>()) return;
    const SceneObject* const parent = button.Parent();
    const std::string place = parent && parent->Name() != UIRootName ? parent->Name() + "_" : "";
    VekAnalytics::SendUIEvent(UIEvent::ButtonClicked, Enumeration::Name(screen->ScreenType()), place + button.Name());
}

}

DESCRIBE(ScreensManager, Component) {
    FIELDS(maskBGPanel, backgroundUICamera, safeAreaUICamera, foregroundUICamera);
}

// Creates the root on first use. Code that only wants to look, like the OpenPage hook at the end,
// uses TryInstance instead.
ScreensManager& ScreensManager::Instance() {
    Setup();
    return Singleton::Instance();
}

void ScreensManager::Setup() {
    if (TryInstance()) return;
    SceneObject* root = Template::Get(UIRootName)->Make();
    root->SetName(UIRootName);
    root->KeepAcrossScenes();
}

void ScreensManager::Started() {
    Object().KeepAcrossScenes();
    // The screen is looked up when the click arrives, not when subscribing, so the report names
    // the screen that is current at that moment.
    Process::Get<ui::Clicks>().onClicked +=
        {this, [this](const SceneObject& button) { ReportClick(CurrentScreen(), button); }};
    TouchInput().OnTouchBegin += {this, &ScreensManager::HandleTouchBegin};
    TouchInput().OnTouchMove += {this, &ScreensManager::HandleTouchMove};
    TouchInput().OnTouchEnd += {this, &ScreensManager::HandleTouchEnd};
}

// Fetched on first use and then kept, so callers may ask for it before Started has run.
ui::TouchInput& ScreensManager::TouchInput() {
    if (!touchInput) touchInput = Object().GetOrAddComponent<ui::TouchInput>();
    return *touchInput;
}

// Opening

VekScreen* ScreensManager::Open(VekScreen_Type screenType, Subject subject) {
    // A single screen is a bundle with one entry and an empty suffix, so it takes the same path as
    // several screens side by side.
    return OpenNewBundleScreens({.ScreenTypesWithVariantSuffix = {{screenType, {}}}, .Subject = std::move(subject)});
}

VekScreen* ScreensManager::OpenNewBundleScreenWithoutBackground(VekScreen_Type screenType) {
    return OpenNewBundleScreens(OpeningScreenBundleData::SingleScreenBundleWithoutBackground(screenType));
}

// Templates are checked first, while the current screen is still open, so a missing one changes
// nothing for the player. Then the current screens close, and the new bundle is pushed before it
// is filled: code that runs while its screens open already finds it as the current bundle. Returns
// null if the first screen doesn't open.
VekScreen* ScreensManager::OpenNewBundleScreens(OpeningScreenBundleData openingData,
                                                const std::string& customBundlePath) {
    auto& screens = openingData.ScreenTypesWithVariantSuffix;
    const auto isMissing = [](const OpeningScreenBundleData::ScreenWithSuffix& screen) {
        return !VekBundleScreens::FindTemplate(screen.first, screen.second);
    };
    // If the first screen is missing, the player stays on the current one. Missing neighbours are skipped.
    if (screens.empty() || isMissing(screens.front())) {
        // The list may be empty here, and front() of an empty vector is undefined, so NotDefined
        // is logged in that case.
        Log::e(Format("There is no template for the screen {0}",
                      screens.empty() ? Screens::NotDefined : screens.front().first));
        PopupSystem::Instance().ShowFilesMissing();
        return nullptr;
    }
    // The first screen has passed the check above, so at least one entry remains and LoadNewBundle
    // can rely on front().
    std::erase_if(screens, isMissing);

    // Held by Ref because closing the screens can destroy the bundle, hence the second test of it
    // below.
    if (const Ref<VekBundleScreens> current = CurrentBundle()) {
        current->CloseAllScreens();
        if (current && current->IsOpenedBy(openingData)) { // a link may lead to the page that is already open
            current->CenterOnScreenType(openingData.StartAtScreen);
            // The screens were closed just above, so they have to be shown again. Nothing is
            // pushed in this case, and going back still leads to the same place as before.
            ReturnToTop();
            return CurrentScreen();
        }
    }
    const Ref<VekBundleScreens> bundle = LoadNewBundle(openingData, customBundlePath);
    screensStack.push_back(bundle);
    // Also held by Ref: if the screen disappears during the steps below, the caller gets null
    // instead of a dangling pointer.
    const Ref<VekScreen> first = bundle->AddBundleScreens(openingData);
    if (!first) {
        // The screen can't open, so the player stays on the current one. Without a bundle, the screen has closed itself.
        if (bundle) OpenPreviousBundleScreen();
        return nullptr;
    }
    HideBackMask();
    // This may push the loading screen on top. Listeners are then told LoadingScene, while the
    // caller still receives the screen it asked for.
    LoadMissingScene();
    TellCurrentScreen();
    return first.Get();
}

// An empty path, or one without a template, falls back to the common bundle template. The bundle
// is named after its first screen, for example Help_HelpScreen_Bundle, so the list must not be
// empty.
VekBundleScreens* ScreensManager::LoadNewBundle(const OpeningScreenBundleData& openingData, const std::string& path) {
    const auto own = path.empty() ? nullptr : Template::Get(path);
    auto* bundle = AddUIObjectScaled(own ? *own : *Template::Get(BundleScreensPath))->GetComponent<VekBundleScreens>();
    bundle->Init(Enumeration::Name(openingData.ScreenTypesWithVariantSuffix.front().first) + "_Bundle",
                 openingData.UseBuiltInBackground, openingData.IsPrefightInfoBundle);
    // Copies the current subscribers: later ones only receive events of later bundles.
    bundle->OnScreenOpened = OnScreenOpened;
    bundle->OnScreenClosed = OnScreenClosed;
    bundle->OnShowLoading = OnShowLoading;
    bundle->OnHideLoading = OnHideLoading;
    // Forwarded instead of copied: the manager's own event is raised when the bundle closes, so it
    // reaches whoever is subscribed at that time.
    bundle->OnAllScreensInBundleClosed += {this, [this](VekBundleScreens& closed) { OnBundleScreensClosed(closed); }};
    return bundle;
}

void ScreensManager::OpenOrReturn(VekScreen_Type screenType) {
    if (ContainsScreenType(screenType))
        ReturnToScreentype(screenType, Screens::Main);
    else
        Open(screenType);
}

// The main screen

void ScreensManager::OpenMainScreen(const Delegate<bool>& callback) {
    CloseAllScreens({.showBackgroundMask = true});
    if (IsOwnGymLoaded()) return OnGymSceneLoaded(callback);
    const auto loaded = [this, callback] {
        // Removes the loading screen that LoadBehindScreen has opened. The mask has to be
        // requested again, because opening that screen has hidden it.
        CloseAllScreens({.showBackgroundMask = true});
        OnGymSceneLoaded(callback);
    };
    LoadBehindScreen(&LoadOwnGym, {this, loaded});
}

// There are three outcomes. Without a gym, the callback gets false at once. During the tutorial it
// gets true, but the main screen isn't opened here. Otherwise the gym members are spawned first,
// then the main screen opens, and only then does the callback run with true.
void ScreensManager::OnGymSceneLoaded(const Delegate<bool>& callback) {
    const bool hasGym = HasGym();
    if (!hasGym || IsTutorialRunning()) return callback(hasGym);
    SpawnGymMembers({this, [this, callback] {
                         OpenMainOverGym();
                         callback(true);
                     }});
}

// Another call may have opened it while the gym was loading.
void ScreensManager::OpenMainOverGym() {
    // The main screen has no background of its own, so that the gym stays visible behind it.
    if (!CurrentScreenTypeIs(Screens::Main)) OpenNewBundleScreenWithoutBackground(Screens::Main);
}

// The 3D scene

// Doesn't continue if the player is on another screen by then: that one knows its own scene, and the loading screen
// closes when the player returns to it.
void ScreensManager::LoadBehindScreen(const Delegate<const Delegate<>&>& load, const Delegate<>& then) {
    Open(Screens::LoadingScene);
    // Remembers the bundle of the loading screen. The null test is needed as well as the
    // comparison: if that bundle is gone and the stack is empty, both sides are null and would
    // count as equal.
    const auto loaded = [this, then, waiting = Ref(CurrentBundle())] {
        if (waiting && waiting == CurrentBundle()) then();
    };
    load({this, loaded});
}

bool ScreensManager::LoadMissingScene() {
    // Without a current screen the cast yields null, so an empty stack counts as nothing missing.
    auto* const page = dynamic_cast<IPageInScene*>(CurrentScreen());
    if (!page || page->IsSceneLoaded()) return false;
    // The page is taken before the loading screen covers it, as CurrentScreen gives another screen
    // afterwards. Going back at the end runs LoadMissingScene again through ReturnToTop, so
    // IsSceneLoaded must be true by the time LoadScene reports, or loading would start over.
    LoadBehindScreen({CurrentScreen(), [page](const Delegate<>& onLoaded) { page->LoadScene(onLoaded); }},
                     {this, [this] { OpenPreviousBundleScreen(); }});
    return true;
}

// Going back

void ScreensManager::ReturnToTop() {
    // While the scene is missing, the bundle isn't shown yet. The loading screen covers it, and
    // closing that screen leads back here.
    VekBundleScreens* const top = CurrentBundle();
    if (top && !LoadMissingScene()) top->ReturnTo();
    TellCurrentScreen();
}

void ScreensManager::TellCurrentScreen() {
    currentScreenChanged.RaiseEach(TypeOrNone(CurrentScreen()));
}

bool ScreensManager::HasUnfinishedPage() const {
    // An entry becomes null when its bundle is destroyed, so loops over the stack test each one
    // before using it.
    return std::ranges::any_of(screensStack, [](const auto& bundle) { return bundle && bundle->HasUnfinishedPage(); });
}

// Builds a chain from the bottom of the stack upwards, so the top bundle is asked first. With all
// set, the stack Main, A, B and the destination Main, A wraps `go` and B wraps A: B asks, then A,
// then `go` runs. Without all, only B asks. If no bundle holds the destination, all=true asks
// every bundle. Nothing is closed here; that is up to `go`.
void ScreensManager::AskBeforeLeaving(bool all, const Delegate<>& go, VekScreen_Type destination) {
    Delegate<> next = go;
    for (const Ref<VekBundleScreens>& bundle : screensStack)
        if (bundle && bundle->HoldsScreen(destination))
            next = go; // this one and those below stay
        else if (bundle && (all || bundle == screensStack.back()))
            next = {bundle.Get(), [bundle = bundle.Get(), next] { bundle->AskBeforeLeaving(next); }};
    next();
}

// A single bundle other than the main screen may be left too. The stack is then empty, listeners
// are told NotDefined, and the result is still true.
bool ScreensManager::OpenPreviousBundleScreen() {
    if (screensStack.empty()) return false;
    if (screensStack.size() == 1 && CurrentScreenTypeIs(Screens::Main)) return false; // nothing is below the hub
    CloseCurrentBundleScreens();
    ReturnToTop();
    return true;
}

// Closes bundles from the top until the current screen has one of the types. Only the current
// screen of a bundle counts, not its neighbours. If the stack runs empty, the fallback is opened
// instead. An empty list of types matches nothing and so always ends with the fallback.
void ScreensManager::ReturnToLatestScreentypeOf(VekScreen_Type returnFallbackScreen,
                                                std::span<const VekScreen_Type> screentypes) {
    while (!CurrentScreenTypeIsOneOf(screentypes)) {
        if (screensStack.empty()) {
            if (returnFallbackScreen == Screens::Main) return OpenMainScreen(); // with the gym
            Open(returnFallbackScreen);
            return;
        }
        CloseCurrentBundleScreens();
    }
    ReturnToTop();
}

void ScreensManager::ReturnToScreentype(VekScreen_Type screentype, VekScreen_Type returnFallbackScreen) {
    // The span points at the parameter, which lives until this call returns, so the callee must
    // not keep it.
    ReturnToLatestScreentypeOf(returnFallbackScreen, std::span(&screentype, 1));
}

void ScreensManager::ReturnToBundle(const VekBundleScreens& bundle) {
    // Compares addresses. For a bundle that isn't in the stack, the loop runs until the stack is
    // empty.
    while (!screensStack.empty() && screensStack.back() != &bundle)
        CloseCurrentBundleScreens();
    ReturnToTop();
}

// Closing

void ScreensManager::CloseCurrentBundleScreens() {
    if (screensStack.empty()) return;
    // Copied out of the vector, because listeners may change the stack during closing and a
    // reference into it would dangle.
    const Ref<VekBundleScreens> top = screensStack.back();
    if (top) top->CloseOnReturn();
    // A listener may have opened a new bundle on top.
    std::erase_if(screensStack, [&](const Ref<VekBundleScreens>& bundle) { return !bundle || bundle == top; });
}

void ScreensManager::CloseAllScreens(ClosingOptions options) {
    // The mask appears before the first bundle closes, so the world doesn't show through in
    // between. With lastStays a bundle remains, and no mask is shown.
    if (!options.lastStays && options.showBackgroundMask && maskBGPanel) maskBGPanel->Object().SetActive(true);
    while (screensStack.size() > (options.lastStays ? 1 : 0))
        CloseCurrentBundleScreens();
    TellCurrentScreen();
}

void ScreensManager::DisableEnabledScreens() {
    if (VekBundleScreens* const top = CurrentBundle()) top->CloseAllScreens();
}

void ScreensManager::RemoveScreenFromStack(VekScreen_Type screenType) {
    // Loops over a copy, since both the erasing and the listeners of a closing bundle change the
    // stack.
    for (const Ref<VekBundleScreens>& bundle : std::vector(screensStack)) {
        if (!bundle || !bundle->HoldsScreen(screenType)) continue;
        // Taken out before it closes, so listeners no longer find it in the stack.
        std::erase(screensStack, bundle);
        bundle->CloseOnReturn();
    }
}

void ScreensManager::HideNavigations() {
    for (const Ref<VekBundleScreens>& bundle : std::vector(screensStack)) {
        if (!bundle) continue;
        for (const Ref<VekScreen>& screen : bundle->AllScreens())
            if (screen) screen->HideNavigations(true);
    }
}

// Current state

VekBundleScreens* ScreensManager::CurrentBundle() const {
    return screensStack.empty() ? nullptr : screensStack.back().Get();
}

VekScreen* ScreensManager::CurrentScreen() const {
    const VekBundleScreens* bundle = CurrentBundle();
    return bundle ? bundle->CurrentScreen() : nullptr;
}

TitleWithCross* ScreensManager::CurrentTitleWithCross() const {
    const VekBundleScreens* bundle = CurrentBundle();
    return bundle ? bundle->TitleBar() : nullptr;
}

VekScreen* ScreensManager::PreviousScreen() const {
    // The size is unsigned, so the test for fewer than two must come first: 1 - 2 would wrap
    // around to a huge index.
    const VekBundleScreens* bundle = screensStack.size() < 2 ? nullptr : screensStack[screensStack.size() - 2].Get();
    return bundle ? bundle->CurrentScreen() : nullptr;
}

// Without a current screen this is false for any type, even NotDefined.
bool ScreensManager::CurrentScreenTypeIs(VekScreen_Type type) const {
    const VekScreen* current = CurrentScreen();
    return current && current->ScreenType() == type;
}

bool ScreensManager::CurrentScreenTypeIsOneOf(std::span<const VekScreen_Type> types) const {
    return std::ranges::any_of(types, [&](VekScreen_Type type) { return CurrentScreenTypeIs(type); });
}

bool ScreensManager::ContainsScreenType(VekScreen_Type type) const {
    return std::ranges::any_of(
        screensStack, [&](const Ref<VekBundleScreens>& bundle) { return bundle && bundle->HoldsScreen(type); });
}

// The user interface

int ScreensManager::ActiveHeight() const {
    return GetComponent<ui::UIRoot>()->ActiveHeight();
}

int ScreensManager::ActiveWidth() const {
    const Vector2 screen = Application::Get().screenSize;
    // Multiplies before dividing to keep the precision of whole numbers: a height of 720 in a
    // window of 1920 by 1080 gives 720 * 1920 / 1080 = 1280, whereas 1920 / 1080 alone would be
    // cut to 1. A window without height gives 0 instead of a division by zero.
    return screen.y < 1 ? 0 : ActiveHeight() * static_cast<int>(screen.x) / static_cast<int>(screen.y);
}

Vector2 ScreensManager::GetUISizes() const {
    const Application& application = Application::Get();
    const Rect& safe = application.safeArea;
    // Scales a size by the ratio of the window to its safe part and drops the fraction. An active
    // height of 720 in a window 2500 wide with a safe width of 2000 becomes 720 * 1.25 = 900. An
    // empty safe area leaves the size unchanged.
    const auto grown = [](int size, float whole, float part) {
        return std::trunc(static_cast<float>(size) * (part > 0 ? whole / part : 1));
    };
    return {grown(ActiveWidth(), application.screenSize.y, safe.height),
            grown(ActiveHeight(), application.screenSize.x, safe.width)};
}

SceneObject* ScreensManager::AddUIObjectScaled(const Template& from) {
    // Going through Instance creates the root first if there is none.
    return from.Make(&Instance().uiRoot());
}

int ScreensManager::GetHighestPanelDepth() const {
    return ui::Panel::HighestDepth(&Object());
}

void ScreensManager::HideBackMask() {
    if (maskBGPanel) maskBGPanel->Object().SetActive(false);
}

void ScreensManager::ToggleUICameras() {
    // Either all three cameras switch or none. Each is flipped from its own state, so they stay in
    // step only if nothing else switches one of them alone.
    if (!backgroundUICamera || !safeAreaUICamera || !foregroundUICamera) return;
    for (const Ref<ui::UICamera>& camera : {backgroundUICamera, safeAreaUICamera, foregroundUICamera})
        camera->SetEnabled(!camera->Enabled());
}

// Only the top bundle receives touches, and it is looked up for each event. If the top changes
// during a gesture, the new bundle gets the move and the end without the beginning.
void ScreensManager::HandleTouchBegin(Vector2 position, ui::GestureType gesture) {
    if (VekBundleScreens* bundle = CurrentBundle()) bundle->OnTouchBegin(position, gesture);
}

void ScreensManager::HandleTouchMove(Vector2 position, ui::GestureType gesture) {
    if (VekBundleScreens* bundle = CurrentBundle()) bundle->OnTouchMove(position, gesture);
}

void ScreensManager::HandleTouchEnd(Vector2 position, ui::GestureType gesture) {
    if (VekBundleScreens* bundle = CurrentBundle()) bundle->OnTouchEnd(position, gesture);
}

// Uses TryInstance, so that asking for the open page doesn't create the user interface. The answer
// is null before that and while the stack is empty.
FILL_HOOK(OpenPage, []() -> const Trackable* {
    const ScreensManager* const screens = ScreensManager::TryInstance();
    return screens ? screens->CurrentBundle() : nullptr;
});

}
