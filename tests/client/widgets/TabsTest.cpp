/*
 * Checks a row of tabs: which one is selected, how the row scrolls when it is too narrow, and when
 * red dots appear. A tap goes from the tab to the handler given to InitWithTitles(), and the
 * handler must call SetSelectedTab() to move the highlight. Look() writes the titles with an
 * asterisk after the highlighted one, so one comparison covers both the order and the selection.
 */
#include "base/ui/Button.h"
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
        // Counts calls of the handler, which shows whether a tap on the selected tab is ignored.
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
    // Filling the row again keeps the first tab selected although 2 is passed this time. Neither
    // call runs the handler, as the count below shows.
    tabs.InitWithTitles(titles, Handler(), 2);
    EXPECT_EQ(Look(), "One* Two Three ");
    TabElement& third = *tabs.GetTabByID(2);
    third.OnClicked();
    third.OnClicked();
    EXPECT_EQ(changes, 1);
    EXPECT_EQ(Look(), "One Two Three* ");

    tabs.SetSelectedTab(nullptr);
    EXPECT_EQ(tabs.CurrentSelectedTab(), nullptr);
    // Selecting nothing clears the current tab but leaves the old highlight in place.
    EXPECT_EQ(Look(), "One Two Three* ");
    // Shrinks the row from three tabs to one; the call after it lets the row grow again.
    tabs.UpdateTitles(std::vector<std::string>{"Four"});
    EXPECT_EQ(Look(), "Four ");
    tabs.UpdateTitles(std::vector<std::string>{"Four", "Five"});
    EXPECT_EQ(Look(), "Four Five ");
}

// The selected tab scrolls into view. Arrows lead to the others, with the red dots that are out of view.
TEST_F(TabsTest, ARowThatDoesNotFitShowsWhereItGoesOn) {
    tabs.Object().SetParent(Template::Get("UI Root")->Make());
    tabs.GetComponent<ui::Area>()->SetSize({400, 82});
    const auto marks = [&] {
        // Gives the scrolling time to come to rest before the arrows and dots are read.
        for (int frame = 0; frame < 100; ++frame)
            world.Step(Frame);
        std::string shown;
        for (const char* name : {"minIndicator", "leftDot", "maxIndicator", "rightDot"})
            if (tabs.Object().FindDeepChild(name)->ActiveInHierarchy()) shown += std::string(name) + " ";
        return shown;
    };
    const std::vector<std::string> titles{"Daily deals", "Weekly deals", "Monthly deals", "Clothes", "Credits"};
    tabs.InitWithTitles(titles, Handler(), 0);
    EXPECT_EQ(marks(), "maxIndicator ");
    tabs.GetTabByID(0)->ToggleRedDot(true);
    tabs.GetTabByID(4)->ToggleRedDot(true);
    // The first tab has a dot too, but it is in view, so only the dot of the last tab needs a mark
    // at the edge.
    EXPECT_EQ(marks(), "maxIndicator rightDot ");
    tabs.GetTabByID(4)->OnClicked();
    EXPECT_EQ(marks(), "minIndicator leftDot ");
    // One press scrolls back only part of the way, so both end tabs are out of view and each side
    // has its arrow and dot.
    tabs.Object().Find("minIndicator")->GetComponent<ui::Button>()->OnClick();
    EXPECT_EQ(marks(), "minIndicator leftDot maxIndicator rightDot ");
    tabs.UpdateTitles(std::vector<std::string>{"Credits"});
    EXPECT_EQ(marks(), "");
}

TEST_F(TabsTest, ARedDotStaysWhileSomethingIsNew) {
    using enum NotificationTypes;
    auto& tab = Make<TabElement>("GUI/Widgets/TabElement");
    auto& notifications = NotificationManager::Instance();
    const auto hasDot = [&] { return tab.Object().Find("redDot")->ActiveSelf(); };
    tab.SetupRedDotsListeners({NewPrivateMessages, NewTeamMessages});
    for (const NotificationTypes type : {NewPrivateMessages, NewTeamMessages})
        notifications.TriggerNotification(type, true);
    // One of the two types is still raised, so the dot has to stay.
    notifications.TriggerNotification(NewPrivateMessages, false);
    EXPECT_TRUE(hasDot());
    notifications.TriggerNotification(NewTeamMessages, false);
    EXPECT_FALSE(hasDot());
    // Replaces the earlier list of types and does not add to it.
    tab.SetupRedDotsListeners({Inbox});
    notifications.TriggerNotification(NewTeamMessages, true);
    EXPECT_FALSE(hasDot()) << "the tab ignores this type now";
    notifications.TriggerNotification(Inbox, true);
    // Inbox is still raised at this point; hiding and showing the tab is enough to drop the dot.
    tab.Object().SetActive(false);
    tab.Object().SetActive(true);
    EXPECT_FALSE(hasDot()) << "the player may have read the messages";
}

}
}
