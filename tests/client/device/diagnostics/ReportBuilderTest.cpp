#include "client/device/diagnostics/ReportBuilder.h"
#include "base/engine/World.h"
#include "client/device/diagnostics/ReportHooks.h"
#include "client/foundation/Secrets.h"

#include <gmock/gmock.h>

namespace tolvex {
namespace {

using testing::HasSubstr;
using testing::Not;

STAND_IN_FOR(SecretsOfPlayer, [] { return std::vector<std::string>{"a5c1", "f00dfeedf00dfeed", "ada@gym.example"}; });
// The address is also among the secrets, so the login must not bring it into the report either.
STAND_IN_FOR(LoginForReport, [] { return ReportedLogin{LoginInfoKind::Email, "ada@gym.example"}; });
STAND_IN_FOR(ChatForReport, [] {
    std::vector<ReportedMessage> messages;
    // The dot closes each text, so that a search for "line2." doesn't also match "line20.".
    for (int i = 1; i <= 25; ++i)
        messages.push_back({i, "Ada", "line" + std::to_string(i) + "."});
    return messages;
});

std::string Report(UserReportType type) {
    return ReportBuilder::GetReport(type)->StringData();
}

TEST(ReportBuilderTest, ContainsTheLogButNoCredentials) {
    World world;
    Log::i("The server refused f00dfeedf00dfeed");
    Log::e("That went wrong");
    const std::string full = Report(UserReportType::BugFull);
    EXPECT_THAT(full, HasSubstr("UserID:      0\n"));
    EXPECT_THAT(full, HasSubstr("\nWorld:       \n"));
    EXPECT_THAT(full, HasSubstr("Language:    ??\n"));
    EXPECT_THAT(full, Not(HasSubstr("Device:      \n")));
    EXPECT_THAT(full, Not(HasSubstr("SystemInfo:  \n")));
    // Just the secret is replaced; the words around it stay readable.
    EXPECT_THAT(full, HasSubstr("The server refused #"));
    EXPECT_THAT(full, Not(HasSubstr("f00dfeed")));
    EXPECT_THAT(full, Not(HasSubstr("ada@")));
    EXPECT_THAT(full, Not(HasSubstr("ServerID")));
    EXPECT_THAT(Report(UserReportType::Bug), Not(HasSubstr("That went wrong"))) << "only exceptions are reported";
}

TEST(ReportBuilderTest, ShowsTheLastTwentyLinesOfAChat) {
    World world;
    const std::string chat = Report(UserReportType::Chat);
    // Of 25 messages the last twenty are 6 to 25, so 5 is the newest one dropped and 6 follows
    // directly on the heading.
    EXPECT_THAT(chat, Not(HasSubstr("line5.")));
    EXPECT_THAT(chat, HasSubstr("Chats:\n(6) Ada: line6.\n"));
    EXPECT_THAT(chat, HasSubstr("(25) Ada: line25.\n"));
}

}
}
