#pragma once

#include "base/engine/Component.h"
#include "client/fighters/Screens.h"
#include "client/foundation/MessageHub.h"
#include "client/screens/IRenderSceneExecutor.h"
#include "client/screens/Screen.h"
#include "client/screens/Subject.h"
#include "shared/enums/EFeedEventType.h"
#include "shared/enums/QuestAction.h"

#include <string>
#include <vector>

namespace tolvex {

class LoadingPopup;
class NavigationScreenElement;
class TutorialHighlight;
class VekBundleScreens;
enum class HighlightColor : std::int32_t;
namespace ui {
class ScrollView;
class Widget;
}

// The base of every full screen. Its bundle makes it from the template of its type and leads it through its life:
// PrepareForInit, Init, Open, and then, as often as the player comes and goes, Close and ReturnTo.
class VekScreen : public Component, public IRenderSceneExecutor {
public:
    using ScreenDelegate = Delegate<VekScreen&>;
    using ButtonAction = Delegate<>;

    Event<VekScreen&> OnScreenOpened;
    Event<VekScreen&> OnScreenClosed;
    Event<VekScreen&> OnScreenDestroyed;
    Event<VekScreen&> OnShowLoading;
    Event<VekScreen&> OnHideLoading;

    VekScreen_Type ScreenType() const { return screenType; }
    void SetScreenType(VekScreen_Type value) { screenType = value; }
    // Its place in the bundle; -1 before it has one.
    int ScreenN() const { return screenN; }
    void SetScreenN(int value) { screenN = value; }
    bool IsOpen() const { return isOpen; }
    bool IsInited() const { return isInited; }

    std::int32_t GetId() const override { return id; }

    // Quest actions for which the chapter banner may appear here, and how far below the top.
    virtual const std::vector<QuestAction>& ActionsToTriggerChapterQuestBanner() const { return chapterActions; }
    virtual int ChapterQuestBannerYOffset() const { return chapterBannerYOffset; }

    // What it is about, before anything else of it runs; see ScreenOf.
    virtual void Take(const tolvex::Subject&) {}
    // Right after it was made. Until Init the placeholder is shown, if the template has one.
    virtual void PrepareForInit();
    // Names a variant of the screen in reports.
    virtual std::string ScreenSubtype() const { return {}; }
    virtual bool MultiTouchEnabled() const { return false; }
    // Whether news of this kind may pop up over it.
    virtual bool FeedMessageAllowed(EFeedEventType) const { return true; }
    virtual void Init();
    virtual void Open();
    // The player comes back to it.
    virtual void ReturnTo();
    // Slides into view and out of it.
    void CullShow();
    void CullHide();
    virtual void Close();
    void ToggleScrollLocks(bool locked);
    virtual void DoneHiding();
    virtual void OnBack();
    // False while the ways to other screens are shut.
    virtual bool MayLeave() const { return true; }
    // Draws everything anew; called on every way in.
    virtual void RefreshScreen() {}

    void SetBundle(VekBundleScreens* bundleScreens, ScreenDelegate open, ScreenDelegate doneHiding);
    VekBundleScreens* BundleScreens() const { return bundleScreens.Get(); }
    const std::vector<Ref<ui::ScrollView>>& ScreenScrolls();

    // Hears messages of the hub until the screen is hidden:
    //   Subscribe<TinyAvatarIDChanged>({this, &FighterScreen::HandleAvatar});
    template<std::derived_from<HubMessage> Message>
    void Subscribe(Delegate<const Message&> subscribeAction) {
        subscriptionTokens.push_back(MessageHub::Instance().Subscribe<Message>(std::move(subscribeAction)));
    }

    // A loading animation over this screen alone. With an action it can be cancelled.
    void ShowScreenLoading(const std::string& buttonTextOverride = {}, const ButtonAction& onButtonCallback = {});
    void HideScreenLoading(float hideDelaySeconds = 0);
    bool IsShowingLoading() const;

    // Runs in place of the usual action of the title bar's cross.
    const ButtonAction& CustomCrossButtonAction() const { return customCrossButtonAction; }

    // Where the player is being led from here, and what he has to do there.
    struct NavigationStep {
        VekScreen_Type nextScreen = Screens::NotReady;
        tolvex::QuestAction questAction = tolvex::QuestAction::None;
        std::vector<std::int16_t> itemIds;
        bool isOnboarding = false;
    };
    void SetupNavigation(NavigationStep step);
    const NavigationStep& Navigation() const { return navigation; }
    bool ShowingNavigation() const { return showingNavigation; }
    void UpdateNavigationsShowing() { ShowNavigation(navigation); }
    virtual void ShowNavigation(const NavigationStep& step);
    virtual void HideNavigations(bool stopShowing);

    // Keeps shut what waits for a quest, and opens it when that is done.
    void DisableGatingElements();

    // At most one a widget.
    TutorialHighlight* AddNavigationHighlight(ui::Widget* widget, Vector2 offset, bool removePanel, bool zoomEffect,
                                              bool shouldUseParticles, HighlightColor highlightColor);

    VekScreen();
    void Hidden() override;
    void Destroyed() override;

    DESCRIBED(VekScreen)

protected:
    ButtonAction customCrossButtonAction;
    Ref<SceneObject> uninitializedPlaceholder;

private:
    void OpenInOrder();
    void UnsubscribeHubMessages();
    std::vector<NavigationScreenElement*> NavigationElements() const;
    NavigationScreenElement* ElementFor(const NavigationStep& step) const;
    ui::Widget* WayOn(const NavigationStep& step) const;
    Routine HideLoadingAfter(float seconds);

    std::int32_t id;
    VekScreen_Type screenType = Screens::NotReady;
    int screenN = -1;
    bool isOpen = false;
    bool isInited = false;
    std::vector<QuestAction> chapterActions;
    int chapterBannerYOffset = 200;

    Ref<VekBundleScreens> bundleScreens;
    ScreenDelegate onBundleOpen;
    ScreenDelegate onBundleDoneHiding;
    std::vector<MessageHub::Token> subscriptionTokens;
    Ref<LoadingPopup> screenLoadingPopup;
    std::vector<Ref<ui::ScrollView>> screenScrolls;
    bool scrollsFound = false;

    struct Highlight {
        Ref<ui::Widget> widget;
        Ref<TutorialHighlight> highlight;
    };
    std::vector<Highlight> navigationHighlights;
    NavigationStep navigation;
    bool showingNavigation = false;
};

// A screen about something, which whoever opens it gives along:
//   class FighterScreen : public ScreenOf<FighterPointer> { … Subject()->Level() … };
//   ScreensManager::Instance().Open(Screens::Fighter_Information, fighter);
template<class T, std::derived_from<VekScreen> Base = VekScreen>
class ScreenOf : public Base {
public:
    const T& Subject() const { return *subject; }
    void Take(const tolvex::Subject& given) override { subject = given.As<T>(); }

private:
    std::optional<T> subject;
};

}
