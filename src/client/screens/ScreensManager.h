#pragma once

#include "base/core/Log.h"
#include "base/core/TypeName.h"
#include "base/ui/TouchInput.h"
#include "client/foundation/Singleton.h"
#include "client/screens/OpeningScreenBundleData.h"
#include "client/screens/Screen.h"
#include "client/screens/views/VekScreen.h"

#include <span>
#include <string>
#include <vector>

namespace tolvex {

class Template;
class TitleWithCross;
class VekBundleScreens;
namespace ui {
class Panel;
class UICamera;
}

struct ClosingOptions {
    bool lastStays = false;          // keeps the lowest bundle
    bool showBackgroundMask = false; // covers the world until the next screen opens
};

// Owns what the player sees as the screen: a stack of bundles, of which the top one is shown. Every feature opens,
// returns to and closes screens here. It sits on the user interface's root and lives as long as the game.
//   ScreensManager::Instance().Open(Screens::Fighter_Information, {.fighter = fighter});
// If the screen has no template yet, the player is told so, and Open returns null.
class ScreensManager : public Singleton<ScreensManager> {
public:
    // Creates the user interface if necessary.
    static ScreensManager& Instance();
    static void Setup();

    // Reports the type of the new current screen, or NotDefined for none. The same type may be reported repeatedly.
    Event<VekScreen_Type> currentScreenChanged;
    // Subscribers only receive events of bundles that are created later.
    Event<VekScreen&> OnScreenOpened;
    Event<VekScreen&> OnScreenClosed;
    Event<VekScreen&> OnShowLoading;
    Event<VekScreen&> OnHideLoading;
    Event<VekBundleScreens&> OnBundleScreensClosed;

    // The usual way to open a screen.
    template<class About>
        requires(!std::is_void_v<About>)
    VekScreen* Open(const Screen<About>& screen, std::type_identity_t<About> subject) {
        return Open(screen.type, Subject(std::move(subject)));
    }
    template<class About>
        requires MayLackSubject<About>
    VekScreen* Open(const Screen<About>& screen) {
        return Open(screen.type, Subject());
    }
    // Without this, a subject of the wrong type would choose the function below.
    template<class About, class Other>
        requires(!std::convertible_to<Other, About>)
    VekScreen* Open(const Screen<About>& screen, Other&& subject) = delete;
    // For screens that are named in templates, tables and options.
    VekScreen* Open(VekScreen_Type screenType, Subject subject = {});

    template<std::derived_from<VekScreen> T>
    T* Open(VekScreen_Type screenType) {
        VekScreen* opened = Open(screenType);
        T* wanted = dynamic_cast<T*>(opened);
        if (opened && !wanted) Log::e(opened->Object().Name() + " is no " + TypeName<T>());
        return wanted;
    }
    VekScreen* OpenNewBundleScreenWithoutBackground(VekScreen_Type screenType);
    // Several screens side by side, or one with options. Returns the first. The path is that of the bundle's template.
    VekScreen* OpenNewBundleScreens(OpeningScreenBundleData openingData, const std::string& customBundlePath = {});
    void OpenOrReturn(VekScreen_Type screenType);

    // Returns to the gym and the main screen, then calls back whether there was a gym. Open other screens only after
    // that.
    void OpenMainScreen(const Delegate<bool>& callback = {});
    void OnGymSceneLoaded(const Delegate<bool>& callback);
    // If the current page's 3D scene isn't loaded, loads it behind the loading screen. False if nothing is missing.
    bool LoadMissingScene();

    bool HasUnfinishedPage() const;
    // Asks about unfinished changes before the player leaves the current screens, or all screens above `destination`.
    // `go` runs when the player agrees.
    void AskBeforeLeaving(bool all, const Delegate<>& go, VekScreen_Type destination = Screens::Main);
    // Goes back one step. False if there was nothing to leave.
    bool OpenPreviousBundleScreen();
    void ReturnToLatestScreentypeOf(VekScreen_Type returnFallbackScreen, std::span<const VekScreen_Type> screentypes);
    void ReturnToScreentype(VekScreen_Type screentype, VekScreen_Type returnFallbackScreen);
    // Closes the bundles that cover this one.
    void ReturnToBundle(const VekBundleScreens& bundle);

    void CloseCurrentBundleScreens();
    void CloseAllScreens(ClosingOptions options = {});
    void DisableEnabledScreens(); // they stay in the stack
    void RemoveScreenFromStack(VekScreen_Type screenType);
    // Stops guiding the player on all screens.
    void HideNavigations();

    // The bar above the current screens. Null if they don't have one.
    TitleWithCross* CurrentTitleWithCross() const;

    VekScreen* CurrentScreen() const;
    VekScreen* PreviousScreen() const;
    VekBundleScreens* CurrentBundle() const;
    std::size_t StackedBundles() const { return screensStack.size(); }
    bool CurrentScreenTypeIs(VekScreen_Type type) const;
    bool CurrentScreenTypeIsOneOf(std::span<const VekScreen_Type> types) const;
    bool ContainsScreenType(VekScreen_Type type) const;

    // The default parent of all screens and popups.
    SceneObject& uiRoot() const { return Object(); }
    int ActiveHeight() const;
    int ActiveWidth() const;
    // Size of the whole window in units, relative to the safe area.
    Vector2 GetUISizes() const;
    static SceneObject* AddUIObjectScaled(const Template& from);
    int GetHighestPanelDepth() const;

    // The background that hides the world while no screen covers it.
    void HideBackMask();
    void ToggleUICameras();
    ui::UICamera* SafeAreaUICamera() const { return safeAreaUICamera.Get(); }
    ui::TouchInput& TouchInput();

    void Started() override;

    DESCRIBED(ScreensManager)

private:
    VekBundleScreens* LoadNewBundle(const OpeningScreenBundleData& openingData, const std::string& path);
    void OpenMainOverGym();
    void LoadBehindScreen(const Delegate<const Delegate<>&>& load, const Delegate<>& then);
    void TellCurrentScreen();
    void ReturnToTop();

    void HandleTouchBegin(Vector2 position, ui::GestureType gesture);
    void HandleTouchMove(Vector2 position, ui::GestureType gesture);
    void HandleTouchEnd(Vector2 position, ui::GestureType gesture);

    std::vector<Ref<VekBundleScreens>> screensStack; // the last one is on top
    Ref<ui::Panel> maskBGPanel;
    Ref<ui::UICamera> backgroundUICamera;
    Ref<ui::UICamera> safeAreaUICamera;
    Ref<ui::UICamera> foregroundUICamera;
    Ref<ui::TouchInput> touchInput;
};

}
