#include "client/screens/NotificationManager.h"
#include "client/widgets/TabsPanel.h"
#include "client/widgets/WidgetsFixture.h"

namespace tolvex {
namespace {

struct TabsTest : WidgetsTest {
    TabsPanel& tabs = Make<TabsPanel>("GUI/Widgets/Tabs");
    int changes = 0;

    // Handles a tab like every owner.
    void HandleTab(TabElement& tab) {
        ++changes;
        tabs.SetSelectedTab(&tab);
    }
    Delegate<TabElement&> Handler() {
        return {&tabs, [this](TabElement& tab) { HandleTab(tab); }};
    }
    std::string Look() const {
        std::string look;
        for (const auto& [id, tab] : tabs.GetTabs())
            look += tab->GetTitle() + (tab->Object().Find("selectionHighlights")->ActiveSelf() ? "* " : " ");
        return look;
    }
};

TEST_F(TabsTest, ATapChangesThePageOnce) {
    const std::vector<std::string> titles{"One", "Two", "Three"};
    tabs.InitWithTitles(titles, Handler(), 0);
    tabs.InitWithTitles(titles, Handler(), 2);
    EXPECT_EQ(Look(), "One* Two Three ");
    TabElement& third = *tabs.GetTabByID(2);
    third.OnClicked();
    third.OnClicked();
    EXPECT_EQ(changes, 1);
    EXPECT_EQ(Look(), "One Two Three* ");

    tabs.SetSelectedTab(nullptr);
    EXPECT_EQ(tabs.CurrentSelectedTab(), nullptr);
    EXPECT_EQ(Look(), "One Two Three* ");
    tabs.UpdateTitles(std::vector<std::string>{"Four"});
    EXPECT_EQ(Look(), "Four ");
    tabs.UpdateTitles(std::vector<std::string>{"Four", "Five"});
    EXPECT_EQ(Look(), "Four Five ");
}

TEST_F(TabsTest, ARedDotStaysWhileSomethingIsNew) {
    using enum NotificationTypes;
    auto& tab = Make<TabElement>("GUI/Widgets/TabElement");
    auto& notifications = NotificationManager::Instance();
    const auto hasDot = [&] { return tab.Object().Find("redDot")->ActiveSelf(); };
    tab.SetupRedDotsListeners({NewPrivateMessages, NewTeamMessages});
    for (const NotificationTypes type : {NewPrivateMessages, NewTeamMessages})
        notifications.TriggerNotification(type, true);
    notifications.TriggerNotification(NewPrivateMessages, false);
    EXPECT_TRUE(hasDot());
    notifications.TriggerNotification(NewTeamMessages, false);
    EXPECT_FALSE(hasDot());
    tab.SetupRedDotsListeners({Inbox});
    notifications.TriggerNotification(NewTeamMessages, true);
    EXPECT_FALSE(hasDot()) << "the tab ignores this type now";
    notifications.TriggerNotification(Inbox, true);
    tab.Object().SetActive(false);
    tab.Object().SetActive(true);
    EXPECT_FALSE(hasDot()) << "the player may have read the messages";
}

}
}
