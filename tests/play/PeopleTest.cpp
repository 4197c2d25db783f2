/*
 * Plays the social pages with clicks and typed text: friend requests, private talks and public
 * channels. Enter brings a player with a career to the gym, and the other helpers find labels,
 * lists and fields by text or name. Errors are arranged with Pull before the step that sends the
 * request, and happen once, so that the next attempt can succeed. Progress is mostly read from the
 * number of rows in a list.
 */
#include "PlayedGame.h"

#include "base/ui/ListView.h"
#include "base/ui/TextInput.h"
#include "client/foundation/Constant.h"
#include "client/foundation/Service.h"
#include "client/foundation/UserPlayerPrefs.h"
#include "client/player/UserController.h"
#include "client/screens/ScreensManager.h"
#include "client/screens/views/VekBundleScreens.h"
#include "client/social/chat/IChatService.h"
#include "client/social/chat/LastSeenChatMessagesPrefsSaveData.h"
#include "client/startup/CredentialStorage.h"

namespace tolvex {
namespace {

struct PeoplePlayedTest : PlayedGame {
    // A second call in the same test serves as a restart, because StartAgreed opens the world
    // anew. The login is written before the wait runs the game.
    void Enter() {
        StartAgreed();
        CredentialStorage::Write("DeviceId", "veteran");
        ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
        world->Run(0.5);
    }
    void OpenPeople(const std::string& tab) {
        Click("social");
        ASSERT_TRUE(StepUntil([&] { return Reads(tab); }));
        world->Run(0.5);
        ClickText(tab);
        world->Run(0.8);
    }
    // Compares only the beginning, so "Messages (" finds the tab whatever number follows. The
    // first match is clicked. If there is none, the test fails but continues.
    void ClickText(const std::string& text) {
        WaitUntilLoaded();
        for (const ui::Label* label : world->FindComponents<ui::Label>())
            if (label->Text().starts_with(text)) return Click(label->Object());
        ADD_FAILURE() << "no label reads " << text;
    }
    // Throws if the list doesn't exist, also inside a wait. Where a list may still be missing,
    // check IsShown first, as the public chat does with its rows.
    ui::ListView& List(const std::string& name) {
        for (ui::ListView* list : world->FindComponents<ui::ListView>())
            if (list->Object().Name() == name) return *list;
        throw std::runtime_error("There is no list " + name);
    }
    // Sets the value directly, without the keyboard. If no field has this name, nothing happens.
    void Type(const std::string& field, const std::string& text) {
        for (auto* input : world->FindComponents<ui::TextInput>())
            if (input->Object().Name() == field) input->SetValue(text);
        world->Run(0.1);
    }
};

TEST_F(PeoplePlayedTest, AcceptsAFriendAndKeepsTheChatAfterARestart) {
    Enter();
    EXPECT_TRUE(IsShown("unreadInboxMessagesLabel")) << "two friend requests wait";
    OpenPeople("Friends");
    // The numbers belong together: of 8 friends and 2 requests, accepting one must leave 1 request
    // and make 9 friends.
    ASSERT_TRUE(StepUntil([&] { return List("friendsList").Count() == 8; }));
    Photograph("friends");
    ClickText("Requests");
    ASSERT_TRUE(StepUntil([&] { return List("friendsList").Count() == 2; }));
    world->Run(0.3);
    Photograph("friend-requests");
    Click("acceptButton");
    ASSERT_TRUE(StepUntil([&] { return List("friendsList").Count() == 1; }));
    ClickText("Friends (");
    ASSERT_TRUE(StepUntil([&] { return List("friendsList").Count() == 9; }));

    Click("message");
    world->Run(0.5);
    // Format uses {0} as a placeholder, but here it is part of what the player wrote, and the
    // message must still arrive as one row.
    Type("textField", "[FF0000]Are you {0}?[-]");
    Click("send");
    ASSERT_TRUE(StepUntil([&] { return List("rows").Count() == 1; }));
    Advance(1800); // the friend has answered by then
    ASSERT_TRUE(StepUntil([&] { return List("rows").Count() >= 2; }));
    world->Run(0.5);
    Photograph("talk");

    Enter(); // after a restart of the program
    // Arranged after the restart and before the page opens, so that the first loading of the chats
    // fails and a later one can succeed.
    Pull(R"({"path": "GameRequest/GetPrivateChannels", "times": 1, "code": 32625})");
    OpenPeople("Friends");
    ASSERT_TRUE(StepUntil([&] { return IsShown("okayButton"); })) << "the chats didn't load";
    Click("okayButton");
    world->Run(0.5);
    ClickText("Friends"); // the message may have covered it before
    world->Run(0.8);
    ClickText("Messages (");
    // The game asks for the conversations again. A team may have invited the player in the meantime.
    ASSERT_TRUE(StepUntil([&] { return List("conversationsList").Count() >= 1; }));
    // The label is compared with the list itself, because the number of conversations isn't fixed.
    EXPECT_TRUE(Reads("Messages (" + std::to_string(List("conversationsList").Count()) + ")"));
    world->Run(0.5);
    Photograph("talks");
}

TEST_F(PeoplePlayedTest, ChatsInPublicChannels) {
    Enter();
    Pull(R"({"path": "GameRequest/JoinChatChannel", "times": 1, "code": 32625})");
    Click("social");
    ASSERT_TRUE(StepUntil([&] { return IsShown("okayButton"); })) << "the failure is reported";
    Click("okayButton");
    world->Run(0.5);
    Click("again");
    ASSERT_TRUE(StepUntil([&] { return IsShown("rows") && List("rows").Count() > 5; }));
    world->Run(0.5);
    Photograph("chat");

    // A player who has scrolled up is told about new messages and can jump to them.
    List("rows").GoTo(List("rows").Count() - 2, 1);
    world->Run(0.5);
    Advance(3600);
    ASSERT_TRUE(StepUntil([&] { return IsShown("newMessages"); }, 15));
    world->Run(0.5);
    Photograph("chat-news");
    Click("newMessages");
    EXPECT_TRUE(StepUntil([&] { return List("rows").IsAtEnd(); }));
    EXPECT_FALSE(IsShown("newMessages"));

    const int before = List("rows").Count();
    // The server's answer is lost, so the game sends the message again; it must appear only once.
    Pull(R"({"path": "GameRequest/PublicChatSend", "times": 1, "sentPart": 0.5})");
    Type("textField", "Who trains tonight?");
    Click("send");
    ASSERT_TRUE(StepUntil([&] { return Reads("Who trains tonight?"); }));
    world->Run(1);
    // The list shows at most 50 rows: 20 become 21, while 50 stay 50. A message that appeared
    // twice would make 22 of 20.
    EXPECT_EQ(List("rows").Count(), std::min(before + 1, 50));
    Photograph("chat-own");
    // The next message can be typed at once.
    Process::Get<Input>().Type("I do.");
    Press(Key::Enter);
    ASSERT_TRUE(StepUntil([&] { return Reads("I do."); }));
    Process::Get<Input>().Type("At eight.");
    Press(Key::Enter);
    EXPECT_TRUE(StepUntil([&] { return Reads("At eight."); }));

    // The chat is next to the inbox. Swiping there marks it as read only when it is in the middle.
    const auto lastRead = [] {
        // Looked up again with each call, so that two results can be compared.
        const std::string channel = UserPlayerPrefs::GetString(Constant::PlayerPref::lastSeenChatChannel);
        return Service::Get<IChatService>().LastSeenMessages().GetLastMessageDate(channel);
    };
    VekBundleScreens& pages = *ScreensManager::Instance().CurrentBundle();
    // Page 1 is the inbox and page 0 the chat.
    pages.SetCurrentScreen(1);
    world->Run(1);
    const auto read = lastRead();
    // Time must pass, or a later mark couldn't be told from the earlier one.
    Advance(60);
    pages.OnTouchBegin({}, ui::GestureType::Swipe);
    world->Run(0.1);
    // The swipe has only begun, so the chat may be partly visible but must not count as read.
    EXPECT_EQ(lastRead(), read);
    pages.OnTouchEnd({}, ui::GestureType::Swipe);
    pages.SetCurrentScreen(0);
    EXPECT_GT(lastRead(), read);
}

}
}
