#include "PlayedGame.h"

#include "base/ui/ListView.h"
#include "client/gym/GymHooks.h"
#include "client/gym/views/GymMembersManager.h"
#include "client/gym/views/GymType.h"
#include "client/gym/visit/Screens.h"
#include "client/social/highscores/Screens.h"
#include "client/startup/CredentialStorage.h"

#include <algorithm>

namespace tolvex {
namespace {

struct VisitTest : PlayedGame {
    static constexpr std::int64_t first = 20, second = 21; // managers created by the server

    void Enter() {
        OpenWorld();
        Preferences::Get().Open(Application::Get().dataFolder / "preferences.db");
        CredentialStorage::Write("DeviceId", "veteran");
        StartAgreed();
        ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
    }
    // 0 in the player's own gym.
    static std::int64_t Host() {
        const GymType* const gym = GymType::Current();
        return gym && gym->Visit() ? gym->Visit()->ManagerID : 0;
    }
    bool IsVisiting(std::int64_t manager) {
        return Host() == manager && ScreensManager::Instance().CurrentScreenTypeIs(Screens::Social_GymVisit);
    }
    void Visit(std::int64_t manager) {
        VisitGym(manager);
        ASSERT_TRUE(StepUntil([&] { return IsVisiting(manager); }));
        world->Run(1);
    }
};

TEST_F(VisitTest, AVisitLeadsToAnotherAndBackHome) {
    Enter();
    const std::size_t things = GymType::Current()->ItemsInGym().size();
    ScreensManager::Instance().Open(Screens::Manager_HighScore_TopManager);
    Visit(first);
    Photograph("visit");
    const auto theirs = GymType::Current()->ItemsInGym();
    EXPECT_FALSE(theirs.empty());
    EXPECT_TRUE(std::ranges::any_of(theirs, [](const GymItem* item) { return item->IsAnimated(); }));
    EXPECT_GT(GymType::Current()->Members().MembersCount(), 0U);

    Click("rosterButton");
    ASSERT_TRUE(StepUntil([&] { return IsShown("fighters"); }));
    Photograph("visit-roster");
    Press(Key::Escape);
    ASSERT_TRUE(StepUntil([&] { return IsVisiting(first); }));

    Visit(second);
    Click("backButton");
    ASSERT_TRUE(StepUntil([&] { return IsVisiting(first); }));
    Press(Key::Escape); // leaves like the button
    ASSERT_TRUE(StepUntil(
        [&] { return ScreensManager::Instance().CurrentScreenTypeIs(Screens::Manager_HighScore_TopManager); }));
    EXPECT_EQ(Host(), 0);
    Press(Key::Escape);
    ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
    EXPECT_TRUE(StepUntil([&] { return GymType::Current()->ItemsInGym().size() == things; })) << "the player's own gym";
}

TEST_F(VisitTest, AVisitContinuesAfterALostConnection) {
    Enter();
    Visit(first);
    server.Kill();
    Click("rosterButton");
    ASSERT_TRUE(StepUntil([] { return PopupSystem::Instance().ConnectionLostShown(); }));
    server.Start();
    ASSERT_TRUE(StepUntil([] { return !PopupSystem::Instance().ConnectionLostShown(); }));
    world->Run(6); // the game reloads after this time
    ASSERT_TRUE(StepUntil([] { return LoadingManager::Instance().DoneFullLoading(); }));
    EXPECT_EQ(Host(), first);
    // The requested roster may have opened after all.
    if (!IsVisiting(first)) Press(Key::Escape);
    ASSERT_TRUE(StepUntil([&] { return IsVisiting(first); }));
    Click("backButton");
    ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
    EXPECT_EQ(Host(), 0);
}

}
}
