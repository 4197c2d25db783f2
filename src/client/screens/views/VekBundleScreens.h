#pragma once

#include "base/core/DateTime.h"
#include "base/engine/Component.h"
#include "base/ui/TouchInput.h"
#include "client/screens/OpeningScreenBundleData.h"
#include "client/screens/views/VekScreen.h"

#include <memory>
#include <span>
#include <string>
#include <vector>

namespace tolvex {

class FightCountdown;
class IndicatorGrid;
class PagesScrollView;
class TabElement;
class TabsPanel;
class Template;
class TitleWithCross;
namespace ui {
class ChildCentering;
class Panel;
class Widget;
}

// One or more screens side by side. The player swipes between them; only the middle one is active.
class VekBundleScreens : public Component {
public:
    // Raised each time the active screen of any bundle changes.
    static Event<>& OnScreenChanged();

    // The manager's events, passed on to each new screen.
    Event<VekScreen&> OnScreenOpened;
    Event<VekScreen&> OnScreenClosed;
    Event<VekScreen&> OnShowLoading;
    Event<VekScreen&> OnHideLoading;
    // Receives the screen that moved to the middle.
    Delegate<VekScreen&> ScreenChangedCallback;
    Event<VekBundleScreens&> OnAllScreensInBundleClosed;

    // Before a fight, screens show only what matters for it.
    bool PreFightMode() const { return preFightMode; }

    virtual void Init(const std::string& bundleName, bool showBackground, bool isPrefight);
    // Returns the first screen, or null if it has no template.
    VekScreen* AddBundleScreens(const OpeningScreenBundleData& openingData);

    // Example: "GUI/Screens/Fight/Arena/Fight"
    static std::string GetResourcePath(VekScreen_Type screen);
    // The player's template: the variant of their A/B test, or the default. Null if the screen doesn't exist yet.
    static std::shared_ptr<Template> FindTemplate(VekScreen_Type screenType,
                                                  const std::string& optionalScreenNameSuffix);

    int CurrentScreenIndex() const { return currentScreenIndex; }
    void SetCurrentScreenIndex(int index);
    VekScreen* CurrentScreen() const;
    // In display order. Destroyed screens are empty references.
    const std::vector<Ref<VekScreen>>& AllScreens() const { return screens; }
    bool HoldsScreen(VekScreen_Type type) const;
    // Whether this would open the same screens again. Screens about something may differ.
    bool IsOpenedBy(const OpeningScreenBundleData& openingData) const;
    ui::Widget* Background() const { return background.Get(); }

    // Always false while a popup is shown.
    bool IsSlidable() const;

    void SetCurrentScreen(int index); // slides there
    void JumpToCurrentScreen();
    void CenterOnScreenType(VekScreen_Type type);
    // Shows the last seconds before a fight over the screens.
    void ActivateCountdown(DateTime fight);
    // Shows one tab per screen, in order.
    void ActivateTabs(std::span<const std::string> titles);
    // Between the buttons of the title bar, which appear and grow with a back button or a countdown.
    void PutTabsIntoTitle();
    TabsPanel* Tabs() const { return tabsPanel.Get(); }
    IndicatorGrid* Indicators() const { return indicatorGrid.Get(); }

    // The bar above the screens, which is hidden and destroyed with them. Null until a screen asks for it.
    TitleWithCross* TitleBar() const { return titleBar.Get(); }
    TitleWithCross& GetOrCreateTitleWithCross();

    void OnTouchBegin(Vector2 position, ui::GestureType gesture);
    void OnTouchMove(Vector2 position, ui::GestureType gesture);
    void OnTouchEnd(Vector2 position, ui::GestureType gesture);

    virtual void ReturnTo();
    bool HasUnfinishedPage() const;
    // Asks on each unfinished page in turn. `go` runs when the player agrees to leave all of them.
    void AskBeforeLeaving(const Delegate<>& go);
    // The player can return to closed screens.
    void CloseAllScreens();
    // Also destroys them.
    void CloseOnReturn();

    DESCRIBED(VekBundleScreens)

protected:
    bool HoldsSeveral() const { return screenTypesInBundle.size() > 1; }

private:
    VekScreen* LoadScreen(const OpeningScreenBundleData::ScreenWithSuffix& which, SceneObject& parent);
    VekScreen* CreateNewScreen(int index);
    void AddScrollView();
    Vector2 PageSize() const;
    SceneObject& PageFor(int index);
    void PlacePages();
    void HandleResized();

    void TabPressed(TabElement& tab);
    void OpenLeftScreen() { SetCurrentScreen(currentScreenIndex - 1); }
    void OpenRightScreen() { SetCurrentScreen(currentScreenIndex + 1); }
    void ShowIndicators(bool show);

    void LockScrolls(bool locked);
    void DisableScreens(int currentIndex, bool checkNeighbours);
    void ScreensScrollStoppedMoving();
    void OnChildCenter(SceneObject* centredObject);

    static bool IsHeldByWidget(Vector2 position);

    Ref<ui::Panel> bundleContent;
    Ref<ui::Widget> background;
    Ref<IndicatorGrid> indicatorGrid;
    Ref<TabsPanel> tabsPanel;
    Ref<FightCountdown> countdownObject;
    Ref<TitleWithCross> titleBar;

    std::vector<OpeningScreenBundleData::ScreenWithSuffix> screenTypesInBundle;
    Subject subject;
    std::vector<Ref<VekScreen>> screens;
    std::vector<Ref<ui::Widget>> pages; // each holds a screen and stays in place while the screen is inactive
    Ref<PagesScrollView> screensScrollView;
    Ref<ui::ChildCentering> centering;
    int currentScreenIndex = 0;
    bool preFightMode = false;

    bool swiping = false;
    Vector2 touchBeginPosition;
    Vector2 lastTouchPosition;
};

}
