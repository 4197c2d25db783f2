/*
 * Opens the social screens as one bundle and sets up its tabs. The available pages are collected
 * first, and their order then determines the screens, the titles and the tab indices. After
 * opening, each tab found gets its red dot: chat from UnreadMessages, the others from notification
 * types. The screen viewed last is kept in the session and serves as the start when the caller
 * names none.
 */
#include "client/social/SocialBundlesHelper.h"

#include "base/core/Process.h"
#include "client/foundation/Service.h"
#include "client/screens/NotificationManager.h"
#include "client/screens/ScreensManager.h"
#include "client/screens/views/VekBundleScreens.h"
#include "client/social/UnreadMessages.h"
#include "client/social/chat/IChatService.h"
#include "client/social/chat/Screens.h"
#include "client/social/friends/Screens.h"
#include "client/social/inbox/Screens.h"
#include "client/widgets/TabsPanel.h"
#include "texts/Common.h"
#include "texts/Social.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

namespace {

// Lives in the session rather than in the bundle, so it outlasts the closing of the screens. The
// first opening without a given screen starts with chat.
struct LastViewed : Trackable {
    VekScreen_Type screen = Screens::Social_Chat;
    void Remember(VekScreen& viewed) { screen = viewed.ScreenType(); }
};

struct Page {
    VekScreen_Type screen;
    std::string title;
    std::vector<NotificationTypes> news;
};

std::vector<Page> Pages() {
    using enum NotificationTypes;
    std::vector<Page> pages{{Screens::Social_Chat, Screens_Social::Chat, {}}, // marked by MarkUnreadChat
                            {Screens::Social_Inbox, Screens_Social::Inbox, {Inbox}},
                            {Screens::Social_Friends, Screens_Titles::friends, {Friends, NewPrivateMessages}}};
    // Pages without a template are dropped before the lists are built, so that screens, titles and
    // tabs keep the same indices. Without the inbox, friends moves from index 2 to 1.
    std::erase_if(pages, [](const Page& page) { return !VekBundleScreens::FindTemplate(page.screen, ""); });
    return pages;
}

// The gym's button counts the unread channels, so the chat's tab shows where they are.
void MarkUnreadChat(TabElement& tab) {
    const auto mark = [&tab] {
        const auto channels = Service::Get<IChatService>().GetChannelIdsToJoin();
        tab.ToggleRedDot(std::ranges::any_of(
            channels, [](const auto& channel) { return UnreadMessages::Instance().IsUnread(channel.id); }));
    };
    UnreadMessages::Instance().OnChanged += {&tab, mark};
    // The event reports later changes only, so the present state is marked once by hand.
    mark();
}

}

VekScreen* SocialBundlesHelper::OpenSocialBundles(VekScreen_Type startingScreen) {
    LastViewed& last = Session::Get<LastViewed>();
    const auto pages = Pages();
    std::vector<VekScreen_Type> screens;
    std::vector<std::string> titles;
    for (const Page& page : pages) {
        screens.push_back(page.screen);
        titles.push_back(page.title);
    }
    auto data = OpeningScreenBundleData::MultipleScreenBundles(
        screens, startingScreen == Screens::NotDefined ? last.screen : startingScreen);
    VekScreen* const opened = ScreensManager::Instance().OpenNewBundleScreens(data, "GUI/Screens/Social/SocialBundle");
    // Without an opened bundle there are no tabs to set up, and the caller gets the result as it
    // is, possibly null.
    if (!opened || !opened->BundleScreens()) return opened;
    VekBundleScreens& bundle = *opened->BundleScreens();
    bundle.ActivateTabs(titles);
    bundle.PutTabsIntoTitle();
    for (std::size_t i = 0; i < pages.size(); ++i)
        if (TabElement* const tab = bundle.Tabs()->GetTabByID(static_cast<int>(i)))
            pages[i].screen == Screens::Social_Chat ? MarkUnreadChat(*tab) : tab->SetupRedDotsListeners(pages[i].news);
    bundle.ScreenChangedCallback = {&last, &LastViewed::Remember};
    for (const auto type : {NotificationTypes::Inbox, NotificationTypes::Friends})
        NotificationManager::Instance().RequestRefreshNotification(type);
    // Returns the page inside the bundle, not the screen that was opened around it.
    return bundle.CurrentScreen();
}

}
