#pragma once

#include "base/engine/Component.h"
#include "client/foundation/MessageHub.h"
#include "client/screens/Balance.h"
#include "client/screens/Screen.h"
#include "client/screens/Subject.h"
#include "client/screens/views/LoadingPopup.h"
#include "shared/enums/EFeedEventType.h"
#include "shared/enums/QuestAction.h"

#include <string>
#include <vector>

namespace tolvex {

class NavigationScreenElement;
class TutorialHighlight;
struct HighlightOptions;
class VekBundleScreens;
namespace ui {
class ScrollView;
class Widget;
}

// The base of all full screens. The bundle creates it from the template of its type and calls Init and Open, then Close
// and ReturnTo each time the player leaves and returns.
class VekScreen : public Component {
public:
    Event<VekScreen&> OnScreenOpened;
    Event<VekScreen&> OnScreenClosed;
    Event<VekScreen&> OnShowLoading;
    Event<VekScreen&> OnHideLoading;

    VekScreen_Type ScreenType() const { return screenType; }
    void SetScreenType(VekScreen_Type value) { screenType = value; }
    // Its index in the bundle; -1 before it has one.
    int ScreenN() const { return screenN; }
    void SetScreenN(int value) { screenN = value; }
    bool IsOpen() const { return isOpen; }
    bool HasBeenOpen() const { return hasBeenOpen; }
    bool IsInited() const { return isInited; }

    // Quest actions that may show the chapter banner here, and the banner's offset from the top.
    virtual const std::vector<QuestAction>& ActionsToTriggerChapterQuestBanner() const { return chapterActions; }
    virtual int ChapterQuestBannerYOffset() const { return chapterBannerYOffset; }

    // Receives the subject before all other calls; see ScreenOf.
    virtual void SetSubject(const tolvex::Subject&) {}
    virtual bool MultiTouchEnabled() const { return false; }
    // Whether feed messages of this type may appear over the screen.
    virtual bool FeedMessageAllowed(EFeedEventType) const { return true; }
    virtual void Init();
    virtual void Open();
    // Called when the player returns to the screen.
    virtual void ReturnTo();
    virtual void Close();
    void ToggleScrollLocks(bool locked);
    // Goes back from this page. Does nothing while another page covers it.
    virtual void OnBack();
    // For a page that is useless without the response of a failed request: tells why, and OK closes the page. A player
    // who has gone on reads nothing, and RefreshScreen loads again when they return. The request itself is silent.
    void CloseAfterError(std::int16_t errorCode);
    void CloseWithMessage(const std::string& text);
    // False while the player must stay, or while the game itself leads on, as in a fight. Links and notices then wait.
    virtual bool MayLeave() const { return true; }
    // Updates all content; called each time the screen opens or returns.
    virtual void RefreshScreen() {}

    void SetBundle(VekBundleScreens* bundle);
    VekBundleScreens* BundleScreens() const { return bundleScreens.Get(); }
    // Sets up the title bar when the screen opens. Without a text, the bar has only its buttons.
    void ChangeCrossPanelTitle(const std::string& theText, Balance balance = Balance::IsHidden) const;
    const std::vector<Ref<ui::ScrollView>>& ScreenScrolls();

    // Receives hub messages until the screen is hidden:
    //   Subscribe<TinyAvatarIDChanged>({this, &FighterScreen::HandleAvatar});
    template<std::derived_from<HubMessage> Message>
    void Subscribe(Delegate<const Message&> subscribeAction) {
        subscriptionTokens.push_back(MessageHub::Instance().Subscribe<Message>(std::move(subscribeAction)));
    }

    // Covers only this screen until the result is destroyed, so the player can still leave it. Otherwise like
    // PopupSystem::CoverWithLoading.
    [[nodiscard]] LoadingPopup::Cover CoverScreen();
    bool IsShowingLoading() const;

    // Replaces the default action of the title bar's close button.
    const Delegate<>& CustomCrossButtonAction() const { return customCrossButtonAction; }

    // The screen that the player is guided to, and the action to do there.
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

    // Locks elements that need an unfinished quest, and unlocks them when it is done.
    void DisableGatingElements();

    // At most one per widget.
    void AddNavigationHighlight(ui::Widget& widget, const HighlightOptions& options);

    void Hidden() override;
    void Destroyed() override;

    DESCRIBED(VekScreen)

protected:
    Delegate<> customCrossButtonAction;

private:
    void OpenInOrder();
    void UnsubscribeHubMessages();
    std::vector<NavigationScreenElement*> NavigationElements() const;
    NavigationScreenElement* ElementFor(const NavigationStep& step) const;
    ui::Widget* WayOn(const NavigationStep& step) const;

    VekScreen_Type screenType = Screens::NotReady;
    int screenN = -1;
    bool isOpen = false;
    bool hasBeenOpen = false;
    bool isInited = false;
    std::vector<QuestAction> chapterActions;
    int chapterBannerYOffset = 200;

    Ref<VekBundleScreens> bundleScreens;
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

// A screen about something, which the caller of Open provides:
//   class FighterInformation : public ScreenOf<FighterVisit> { … Subject().fighter->Level() … };
//   ScreensManager::Instance().Open(Screens::Fighter_Information, {.fighter = fighter});
template<class T, std::derived_from<VekScreen> Base = VekScreen>
class ScreenOf : public Base {
public:
    const T& Subject() const { return subject; }
    void SetSubject(const tolvex::Subject& given) override { subject = given.As<T>(); }

private:
    T subject{}; // Shown() also runs while the template is made, before there is a subject
};

}
