/*
 * Walks one player through the rankings: loading by pages, a page that fails, the filter for the
 * own rank, and the switch between the managers' and the gyms' ranking. The only test is one long
 * session, so each step relies on the screen and scroll position left by the step before. The
 * fixture reads the rows of whichever screen is current, and waits let loading finish before the
 * checks.
 */
#include "PlayedGame.h"

#include "base/ui/DropDownGrid.h"
#include "base/ui/ListView.h"
#include "base/ui/ScrollView.h"
#include "client/social/highscores/Screens.h"

namespace tolvex {
namespace {

struct RankingTest : PlayedGame {
    ui::ListView& Rows() {
        return *ScreensManager::Instance().CurrentScreen()->Object().GetComponentInChildren<ui::ListView>();
    }
    void Scroll(float units) {
        auto* const view = Rows().Object().GetComponentInChildren<ui::ScrollView>();
        view->MoveRelative({0, units});
        // A jump of 2000 units can overshoot the loaded rows, so the view is put back within its
        // bounds before time runs.
        view->RestrictWithinBounds(true);
        world->Run(0.2);
    }
    // The highlighted rows in view.
    std::vector<int> Marked() {
        // Holds indices in the list, not positions among the row objects, because those objects
        // are reused.
        std::vector<int> marked;
        for (const auto& row : Rows().Rows())
            if (row->Object().Find("background")->ActiveSelf()) marked.push_back(row->Index());
        return marked;
    }
};

TEST_F(RankingTest, ShowsTheBestPlayersAndTheOwnRank) {
    StartAgreed();
    ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
    world->Run(0.5);
    Click("drawerButton");
    world->Run(0.5);
    Click("highScore");
    world->Run(0.5);
    Photograph("rankings");
    Click("managers");
    ASSERT_TRUE(StepUntil([&] { return Rows().Count() == 20; }));
    world->Run(0.3);
    Photograph("ranking");
    const std::size_t made = Rows().Rows().size();

    // If a page fails to load, the game reports it once, and loads it again at the next scroll.
    Pull(R"({"path": "GetHighscores", "code": 32000, "times": 1})");
    Scroll(2000);
    ASSERT_TRUE(StepUntil([&] { return PopupSystem::Instance().IsShowingPopup(); }));
    PopupSystem::Instance().HideMessagePopup();
    world->Run(0.5);
    EXPECT_FALSE(PopupSystem::Instance().IsShowingPopup());
    EXPECT_EQ(Rows().Count(), 20);
    // The failed page left 20 entries; this small move back is the next scroll, and the repeated
    // request makes it 40.
    Scroll(-200);
    ASSERT_TRUE(StepUntil([&] { return Rows().Count() == 40; }));
    EXPECT_LE(Rows().Rows().size(), made + 1) << "rows are reused";

    // There are two rows above the player's own rank.
    Click("filterDropdown");
    world->Run(0.3);
    Photograph("ranking-filter");
    for (auto* item : world->FindComponents<ui::DropDownItem>())
        if (item->Index() == 1) item->Press();
    ASSERT_TRUE(StepUntil([&] { return Rows().Count() > 0 && !Marked().empty(); }));
    // Indices start at 0, so the two rows above are 0 and 1. Comparing the whole vector also rules
    // out a second highlighted row.
    EXPECT_EQ(Marked(), std::vector<int>{2});
    Photograph("ranking-own");

    // The other ranking replaces this one.
    const auto& screens = ScreensManager::Instance();
    for (const VekScreen_Type ranking : {Screens::Manager_HighScore_TopGym, Screens::Manager_HighScore_TopManager}) {
        Click("other");
        ASSERT_TRUE(StepUntil([&] { return screens.CurrentScreenTypeIs(ranking); }));
        world->Run(0.5);
    }
    // One press must reach the index even after two switches, as a replaced ranking leaves no page
    // behind.
    Click("backButton");
    EXPECT_TRUE(StepUntil([&] { return screens.CurrentScreenTypeIs(Screens::Manager_HighScore_Index); }));
}

}
}
