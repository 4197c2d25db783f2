#include "client/social/inbox/InboxController.h"

#include "client/foundation/FrameHookService.h"
#include "client/link/CustomNetwork.h"
#include "shared/protocol/ServerOperationMapper.h"
#include "support/GameClient.h"

namespace tolvex {
namespace {

struct InboxControllerTest : GameClient {
    InboxControllerTest() { Service::RegisterService<IFrameHookService>().ServiceClass<FrameHookService>().Register(); }
};

}

// The server would refuse to open it.
TEST_F(InboxControllerTest, ALetterLeavesTheOpenInboxWhenItRunsOut) {
    Login("newcomer");
    InboxController& inbox = InboxController::Instance();
    std::optional<bool> loaded;
    inbox.LoadAllInboxMessages({this, [&](bool succeeded) { loaded = succeeded; }});
    ASSERT_TRUE(StepUntil([&] { return loaded.has_value(); }));
    const std::size_t before = inbox.GetAllValidMessages().size();
    const std::int32_t newBefore = inbox.GetNewInboxMessagesCount();

    InboxMessageDTO letter;
    letter.Id = 900;
    letter.Title = letter.Content = "Doors open at six.";
    letter.Sent = CustomDate::ServerNow().Ticks;
    letter.Expires = letter.Sent + TimeSpan::FromMinutes(5).Ticks;
    CustomNetwork::OnEvent(CustomEventCode::NewInboxMessage, ServerOperationMapper::ToDictionary(letter));
    Advance(240);
    world->Run(0.1);
    ASSERT_TRUE(inbox.GetMessage(letter.Id));
    EXPECT_EQ(inbox.GetNewInboxMessagesCount(), newBefore + 1);

    std::int64_t told = 0;
    inbox.OnNewMessageReceived += {this, [&](const InboxMessagePointer& gone) { told = gone->Id; }};
    Advance(61);
    world->Run(0.1);
    EXPECT_EQ(told, letter.Id) << "the inbox page removes it too";
    EXPECT_EQ(inbox.GetAllValidMessages().size(), before);
    EXPECT_EQ(inbox.GetNewInboxMessagesCount(), newBefore);
}

}
