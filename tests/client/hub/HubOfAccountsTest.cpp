/*
 * Logs two accounts in one after the other and checks that the hub shows the unlocks and quests of
 * whoever is logged in. Login data goes through the same batch as in the game, and the texts are
 * then read from the screen that is open.
 */
#include "client/foundation/GameNotificationMessages.h"
#include "client/hub/views/MainScreen.h"
#include "client/language/LanguageSource.h"
#include "client/player/GameMoments.h"
#include "client/player/UserData.h"
#include "client/screens/ScreensManager.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"
#include "support/GameClient.h"

#include "base/ui/Label.h"

namespace tolvex {
namespace {

// The hub with accounts from the local server.
struct HubOfAccountsTest : GameClient {
    void Enter(const std::string& name) {
        Login(name);
        LoginBatchReceived(Ask(Operations::LoginBatchOp));
        // The message lists no quests, so the quest texts checked below rest on the login batch.
        MessageHub::Instance().Publish(QuestsUpdatedGM(nullptr, {}));
        world->Run(0.5);
    }
    // Looks in the current screen at each call. The part has to exist, as the result is
    // dereferenced unchecked.
    static SceneObject& Part(const std::string& name) {
        return *ScreensManager::Instance().CurrentScreen()->Object().FindDeepChild(name);
    }
    static const std::string& Text(const std::string& label) { return Part(label).GetComponent<ui::Label>()->Text(); }
};

STAND_IN_FOR(IsOwnGymLoaded, [] { return true; });

TEST_F(HubOfAccountsTest, ShowsThePlayersOwnUnlocksAndNextGoals) {
    Texts::SetProvider(std::make_shared<LanguageSource>("LocKitLanguages"));
    Application::Get().SetScreen({1920, 1080});
    Enter("veteran");
    ScreensManager::Instance().Open(Screens::Main);
    world->Run(0.5);
    EXPECT_EQ(Text("managerName"), "Old Hand");
    EXPECT_EQ(Text("questTitle") + ", " + Text("questsLabel"), "Chapter 4, Quests: 2 / 5");
    EXPECT_EQ(Text("questCount"), "2 / 5") << "progress of the chapter's first open quest";
    EXPECT_TRUE(Part("next").ActiveSelf());
    EXPECT_TRUE(Part("arena").ActiveSelf());

    // Written before the second login, so that the newcomer enters with the tutorial still open.
    // The test doesn't open the main screen again: the page has to replace the veteran's values by
    // itself.
    Files::Write(server.Folder() / "settings.json", R"({"tutorialDone": false})");
    Enter("newcomer");
    EXPECT_EQ(Text("managerName"), "");
    EXPECT_EQ(Text("questTitle"), "First steps: 1 of 7");
    EXPECT_FALSE(Part("arena").ActiveSelf());
    EXPECT_TRUE(Part("roster").ActiveSelf());
}

}
}
