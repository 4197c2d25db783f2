// The connections and logins that the server accepts.
#include "base/core/DeviceClock.h"
#include "base/core/Files.h"
#include "base/core/Text.h"
#include "shared/messages/Account.h"
#include "shared/messages/Operations.h"
#include "support/StoredWorld.h"

#include <arpa/inet.h>
#include <cstdlib>
#include <sys/socket.h>
#include <unistd.h>

namespace tolvex::server {

namespace {

// Sends login requests as manager 0, before any account is known, and gives their results as error
// codes so that tests can compare them. Codes are read from the mail file in the data folder.
struct TrustTest : StoredWorld {
    static bool Connects(const std::string& address, int port) {
        // Only IPv6 addresses contain a colon.
        const bool isNew = address.find(':') != address.npos;
        sockaddr_in old{.sin_family = AF_INET, .sin_port = htons(static_cast<std::uint16_t>(port))};
        // Copied as it is, since the port is already in network byte order.
        sockaddr_in6 recent{.sin6_family = AF_INET6, .sin6_port = old.sin_port};
        inet_pton(isNew ? AF_INET6 : AF_INET, address.c_str(),
                  isNew ? static_cast<void*>(&recent.sin6_addr) : static_cast<void*>(&old.sin_addr));
        const int client = socket(isNew ? AF_INET6 : AF_INET, SOCK_STREAM, 0);
        const int result = isNew ? connect(client, reinterpret_cast<sockaddr*>(&recent), sizeof(recent))
                                 : connect(client, reinterpret_cast<sockaddr*>(&old), sizeof(old));
        close(client);
        return result == 0;
    }

    CustomErrorCode SendCode(const std::string& address, const std::string& device) {
        return Try([&] {
            Ask(0, Operations::GetEmailOtpOp, {.Email = address, .ClientAuthenticationParams = "4|" + device + "|x|x"});
        });
    }
    CustomErrorCode Guess(const std::string& address, const std::string& device, const std::string& code) {
        return Try([&] {
            Ask(0, Operations::VerifyEmailWithOtpOp,
                {.Email = address, .ClientAuthenticationParams = "4|" + device + "|x|x", .Otp = code});
        });
    }
    // Returns the last word of the mail file, which is the code sent most recently, so it must be
    // read before another one is sent. Trimming removes the line break at the end. Without a file
    // the result is empty: rfind gives npos, and npos + 1 is 0.
    std::string SentCode() const {
        const std::string mail = Files::Read(folder / "mail.txt").value_or("");
        const std::string_view text = Text::Trim(mail);
        return std::string(text.substr(text.rfind(' ') + 1));
    }
    template<class F>
    static CustomErrorCode Try(F ask) {
        // Only refusals become codes. Another exception passes through and fails the test.
        try {
            ask();
        } catch (const Refusal& refusal) {
            return refusal.code;
        }
        return CustomErrorCode::Ok;
    }
};

}

// All addresses of 127.0.0.0/8 belong to this machine, so 127.0.0.2 stands for one that other machines can reach.
TEST_F(TrustTest, ListensOnlyWhereItIsTold) {
    const int port = Open().Port();
    EXPECT_TRUE(Connects("127.0.0.1", port));
    EXPECT_FALSE(Connects("127.0.0.2", port));
    EXPECT_FALSE(Connects("::1", port));

    server.reset();
    server.emplace(
        GameServer::Options{.dataFolder = folder.Path(), .shareFolder = InBuild("share"), .address = "127.0.0.2"});
    EXPECT_TRUE(Connects("127.0.0.2", server->Port()));
    EXPECT_FALSE(Connects("127.0.0.1", server->Port()));
    server.reset();
    // A socket can't be bound to an address that the machine doesn't have, and the server has to
    // report this instead of listening elsewhere.
    EXPECT_THROW(server.emplace(GameServer::Options{
                     .dataFolder = folder.Path(), .shareFolder = InBuild("share"), .address = "203.0.113.7"}),
                 std::runtime_error)
        << "another machine has this address";
}

TEST_F(TrustTest, PlayersFromOtherMachinesStartWithoutACareer) {
    Open();
    // Made while the server listens only on this machine, so this login gets its career. The
    // similar names below are added when others can reach the server.
    const std::int64_t owner = AddManager("veteranGuest");
    server.reset();
    server.emplace(
        GameServer::Options{.dataFolder = folder.Path(), .shareFolder = InBuild("share"), .address = "127.0.0.2"});
    const std::int64_t veteran = AddManager("veteran2Guest"), captain = AddManager("captainGuest");
    // An ordinary name gives the measure for what a new player owns.
    const std::int32_t first = Owned(AddManager("annGuest"), CurrencyType::Cash);
    EXPECT_EQ(Owned(veteran, CurrencyType::Cash), first);
    EXPECT_EQ(Owned(captain, CurrencyType::Cash), first);
    EXPECT_GT(Owned(owner, CurrencyType::Cash), first);
}

TEST_F(TrustTest, AdministratorsNeedTheSecretOfTheServer) {
    Open();
    server.reset();
    server.emplace(
        GameServer::Options{.dataFolder = folder.Path(), .shareFolder = InBuild("share"), .administrators = {"admin"}});
    // The server writes this file when it starts with administrators; without it, value() throws
    // and the test fails.
    const std::string secret(Text::Trim(Files::Read(folder / "administrators.secret").value()));
    // The name alone is enough for the ordinary player below, but not for an administrator.
    EXPECT_FALSE(server->IsGenuine({.LoginId = "admin", .AccessToken = "admin"}));
    EXPECT_TRUE(server->IsGenuine({.LoginId = "admin", .AccessToken = secret}));
    EXPECT_TRUE(server->IsGenuine({.LoginId = "ann", .AccessToken = "ann"}));

    // Linking an administrator's login doesn't make a player one.
    AddManager("adminGuest");
    const std::int64_t ann = AddManager("annGuest");
    EXPECT_EQ(Try([&] { Ask(ann, Operations::SyncAccountOp, {.ClientAuthenticationParams = "0|x|admin|x"}); }),
              CustomErrorCode::AppAuthSecretExpired);
    EXPECT_FALSE(server->IsAdministrator(ann));
}

TEST_F(TrustTest, GuessingCodesTakesLongerEachTime) {
    Open();
    const std::string address = "ann@gym.example";
    int guesses = 0;
    // A day in steps of a minute with three tries in each makes 4320 tries, of which fewer than 50
    // may be compared with the code.
    for (int minute = 0; minute < 24 * 60; ++minute, DeviceClock::Advance(TimeSpan::FromMinutes(1)))
        for (int i = 0; i < 3; ++i) {
            // A new device ID each time, since anyone can make them up.
            const std::string device = std::to_string(3 * minute + i);
            // The result doesn't matter here: sending may be refused as well, and the guess is
            // made either way.
            SendCode(address, device);
            const CustomErrorCode answer = Guess(address, device, "no code");
            // Counts only guesses that were really checked. Those refused for coming too early
            // tell nothing about the code.
            guesses += answer == CustomErrorCode::VerifyEmailWithOtpFailed;
            // After the first ten minutes the wait is long enough that at most the first try of a
            // minute can be checked.
            if (minute > 10 && i > 0) EXPECT_EQ(answer, CustomErrorCode::TooManyTries);
        }
    // The waits must also end, or strangers could lock the owner of the address out for good.
    EXPECT_GT(guesses, 5);
    EXPECT_LT(guesses, 50) << "too many guesses per day";

    // The same device with new e-mail addresses.
    for (int i = 0; i < 5; ++i)
        Guess(std::to_string(i) + "@gym.example", "phone", "no code");
    // Five wrong guesses at five addresses count together for the device, so the sixth is refused
    // although its address is new.
    EXPECT_EQ(Guess("5@gym.example", "phone", "no code"), CustomErrorCode::TooManyTries);

    // A single typing error causes no waiting time.
    EXPECT_EQ(SendCode("bob@gym.example", "tablet"), CustomErrorCode::Ok);
    EXPECT_EQ(Guess("bob@gym.example", "tablet", "no code"), CustomErrorCode::VerifyEmailWithOtpFailed);
    // Follows the wrong guess without any pause.
    EXPECT_EQ(Guess("bob@gym.example", "tablet", SentCode()), CustomErrorCode::Ok);
}

TEST_F(TrustTest, TheHostCanReadTheCodesOfFriendsWhoSignInAtTheSameTime) {
    Open();
    SendCode("ann@gym.example", "phone");
    const std::string anns = SentCode();
    SendCode("bob@gym.example", "tablet");
    EXPECT_NE(SentCode(), anns);
    // The older mail is still in the file after the newer one, with its address, so the host can
    // tell whose code is whose.
    EXPECT_NE(Files::Read(folder / "mail.txt").value().find("To ann@gym.example:\nYour code is " + anns),
              std::string::npos);

    DeviceClock::Advance(TimeSpan::FromHours(20));
    // Asking again after 20 hours must not make the first code invalid.
    SendCode("ann@gym.example", "phone"); // Ann has started the game again
    EXPECT_EQ(Guess("ann@gym.example", "phone", anns), CustomErrorCode::Ok) << "the host has told her the first code";
}

// An earlier version has linked the address as the player wrote it then.
TEST_F(TrustTest, AnAddressOnceWrittenWithCapitalsOpensItsAccountFromANewDevice) {
    Open();
    std::int64_t account = 1000;
    // Capitals in the name, in both parts and throughout; the last address has none and shows that
    // the plain case still works.
    for (const std::string written : {"Ann@gym.example", "Ann.Lee@Gym.example", "BOB@GYM.EXAMPLE", "eve@gym.example"}) {
        SCOPED_TRACE(written);
        Store& store = server->GetStore();
        Transact([&](Transaction&) {
            // Written straight into the table, with the digest of the address including its
            // capitals. The digest of the lower-case form is a different one, so a simple lookup
            // of what is typed later wouldn't find this row.
            store.GetDatabase().Run("INSERT INTO logins VALUES (?, ?, ?, '')", KeptLogin::DigestOf(written + "Email"),
                                    ++account, LoginInfoKind::Email);
        });
        const std::string typed = Text::ToLowerAscii(written);
        SendCode(typed, "new phone");
        EXPECT_EQ(Guess(typed, "new phone", SentCode()), CustomErrorCode::Ok);
        // After the login both spellings lead to the same account, so the old link has not been
        // lost.
        EXPECT_EQ(store.FindAccount(typed + "Email"), account);
        EXPECT_EQ(store.FindAccount(written + "Email"), account);
    }
}

TEST(ServerProgramTest, TellsHowToUseItInPlaceOfMakingAWorld) {
    const TempFolder folder;
    // Asking for help succeeds with 0. An unknown option, with or without a value, and a known one
    // that lacks its value end with 2.
    for (const auto& [options, result] :
         {std::pair("--help", 0), {"--nonsense", 2}, {"--nonsense 1", 2}, {"--port", 2}}) {
        // Runs in the temporary folder, so that whatever the program makes by mistake lands there.
        // If it started serving, timeout would end it after 30 seconds with another exit code.
        const std::string command = "cd " + folder.Path().string() + " && timeout 30 " + InBuild("bin/gameserver") +
                                    " " + options + " > said 2>&1";
        // system returns a wait status, from which the exit code has to be taken.
        EXPECT_EQ(WEXITSTATUS(std::system(command.c_str())), result) << options;
        EXPECT_NE(Files::Read(folder / "said").value_or("").find("--data"), std::string::npos) << options;
        EXPECT_FALSE(std::filesystem::exists(folder / "server")) << options;
    }
}

}
