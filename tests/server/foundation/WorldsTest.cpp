/*
 * Logins enter the server through Worlds::Enter, later requests go through Ask, and the account
 * ids that come back show which gym a login opens. An id stands for one gym in one world, so
 * comparing ids is enough to see whether a login stayed, moved or was replaced. A login keeps the
 * world it entered last, which makes the order of the Enter and Link calls part of each setup. The
 * last two tests leave the worlds aside and check the country given for a language and the price
 * of a new name.
 */
#include "server/foundation/Worlds.h"

#include "server/player/Wallet.h"
#include "server/tables/Manager.h"
#include "shared/messages/Account.h"
#include "shared/messages/Login.h"
#include "shared/messages/ManagerProfile.h"
#include "shared/messages/Operations.h"
#include "shared/tables/NationalityGSI.h"
#include "support/StoredWorld.h"

namespace tolvex::server {

namespace {

struct WorldsTest : StoredWorld {
    // Returns the account that the login opens. An empty world name asks for the world the login
    // was in last. A profile whose Gym is 0 hasn't begun yet, so Accounts::Begin runs at the first
    // entry and is skipped when the same account comes back.
    std::int64_t Enter(const std::string& name, const std::string& world = "",
                       LoginInfoKind kind = LoginInfoKind::DeviceId) {
        std::int64_t account = 0;
        const AuthData login{.LoginInfoKind = kind, .LoginId = name, .World = world};
        Transact([&](Transaction& tx) {
            account = Worlds::Enter(server->GetStore(), login, tx.Now());
            if (tx.PlayerOf(account).Profile().Gym == 0) Accounts::Begin(tx.PlayerOf(account));
        });
        return account;
    }
    // Sends the request as the given account, so the address is joined to that account's gym. A
    // Refusal passes through to the caller, which some tests expect.
    void Link(std::int64_t account, const std::string& name) {
        const AuthData login{.LoginInfoKind = LoginInfoKind::Facebook, .LoginId = name};
        Ask(account, Operations::SyncAccountOp, {{}, login.ToString()});
    }
    std::string NameOf(std::int64_t account) {
        return Transact([&](Transaction& tx) { return tx.Read<Manager>(account)->ManagerName; });
    }
};

TEST_F(WorldsTest, APlayerHasAGymInEachWorldAndReturnsToTheLastOne) {
    Open();
    const std::int64_t home = Enter("ada");
    const std::int64_t abroad = Enter("ada", "Harbour");
    EXPECT_NE(abroad, home);
    EXPECT_EQ(Enter("ada"), abroad) << "the last world is kept";
    EXPECT_EQ(Enter("ada", "Local"), home);
    // An unknown world name opens no further gym. The call before has made home the last world
    // again.
    EXPECT_EQ(Enter("ada", "Nowhere"), home);

    const auto worlds = Ask(home, Operations::GetWorldsOp, {}).Worlds;
    ASSERT_EQ(worlds.size(), 2U);
    EXPECT_EQ(worlds[0]->UserId, home);
    EXPECT_EQ(worlds[1]->UserId, abroad);
    // The list has an entry for the second world even if the player has no gym there; UserId 0
    // marks such an entry.
    EXPECT_EQ(Ask(Enter("ivo"), Operations::GetWorldsOp, {}).Worlds[1]->UserId, 0);

    Ask(abroad, Operations::ResetGameDataOp, {.UserId = abroad});
    EXPECT_EQ(Ask(home, Operations::GetWorldsOp, {}).Worlds[1]->UserId, 0) << "a deleted gym is gone";
}

// The game asks this when a player signs out, to find out whether the device would open their gym again.
TEST_F(WorldsTest, ALoginThatStayedInAnotherWorldBelongsToTheSamePlayer) {
    Open();
    const std::int64_t home = Enter("device");
    Link(home, "ada");
    const std::int64_t abroad = Enter("ada", "Harbour", LoginInfoKind::Facebook);
    // The device login names no world, so the answers below depend on who asks.
    const AuthData device{.LoginInfoKind = LoginInfoKind::DeviceId, .LoginId = "device"};
    // The device itself last opened home, yet the player in Harbour gets their own id back,
    // because both gyms belong to the same player.
    EXPECT_EQ(Ask(abroad, Operations::GetAccountInfoOp, {{}, device.ToString()}).UserId, abroad);
    EXPECT_EQ(Ask(home, Operations::GetAccountInfoOp, {{}, device.ToString()}).UserId, home);
    // Somebody else gets the gym which that login has in the asker's own world, here Harbour.
    const std::int64_t stranger = Enter("stranger", "Harbour");
    EXPECT_EQ(Ask(stranger, Operations::GetAccountInfoOp, {{}, device.ToString()}).UserId, abroad);
    EXPECT_EQ(Enter("device"), home) << "asking moves nobody";
}

// Linking replaces the gym of one world; the gyms of the others must not get lost.
TEST_F(WorldsTest, ChoosingOneOfTwoGymsKeepsThoseOfOtherWorlds) {
    Open();
    const std::int64_t old = Enter("ada", "", LoginInfoKind::Facebook);
    const std::int64_t oldAbroad = Enter("ada", "Harbour", LoginInfoKind::Facebook);
    // Makes home the last world again, so that the entry without a world after the link opens the
    // gym there.
    Enter("ada", "Local", LoginInfoKind::Facebook);
    const std::int64_t guest = Enter("device");
    // The guest's gym takes the place of the old one at home, and the device gains the address's
    // gym in Harbour.
    Link(guest, "ada");
    EXPECT_EQ(Enter("ada", "", LoginInfoKind::Facebook), guest);
    EXPECT_EQ(Enter("device", "Harbour"), oldAbroad);
    Transact([&](Transaction& tx) {
        EXPECT_EQ(Wallet::Count(tx.PlayerOf(old), CurrencyType::Cash), 0) << "the replaced gym is cleared";
        EXPECT_GT(Wallet::Count(tx.PlayerOf(oldAbroad), CurrencyType::Cash), 0);
    });
}

TEST_F(WorldsTest, ANewDeviceTakesOverAnAddressAndTheOldOneKeepsItsGym) {
    Open();
    const std::int64_t old = Enter("phone");
    // Unlike the replaced gym in the test above, this one was entered with a device login of its
    // own, and that login goes on opening it after the address has moved.
    Link(old, "ada");
    const std::int64_t guest = Enter("laptop");
    Link(guest, "ada");
    EXPECT_EQ(Enter("ada", "", LoginInfoKind::Facebook), guest);
    EXPECT_EQ(Enter("phone"), old);
}

// The phone may have signed out, or somebody else may still play on it.
TEST_F(WorldsTest, AnAddressLeavesNoGymOfAnotherWorldToADevice) {
    Open();
    const std::int64_t old = Enter("phone");
    Link(old, "ada");
    const std::int64_t oldAbroad = Enter("ada", "Harbour", LoginInfoKind::Facebook);
    const std::int64_t guest = Enter("laptop");
    // A refused link must change nothing: the address still opens its last gym, abroad, and the
    // phone still opens the old one at home.
    EXPECT_THROW(Link(guest, "ada"), Refusal);
    EXPECT_EQ(Enter("ada", "", LoginInfoKind::Facebook), oldAbroad);
    EXPECT_EQ(Enter("phone"), old);

    // With a second address the old player has another login that reaches both gyms. The same link
    // that was refused before can now take the first address away.
    Link(old, "ivo");
    Link(guest, "ada");
    EXPECT_EQ(Enter("ada", "", LoginInfoKind::Facebook), guest);
    EXPECT_EQ(Enter("ivo", "Harbour", LoginInfoKind::Facebook), oldAbroad) << "another address still opens both";
}

TEST_F(WorldsTest, NobodyChoosesBetweenTwoGymsAndLosesAThirdOne) {
    Open();
    const std::int64_t home = Enter("device");
    const std::int64_t abroad = Enter("device", "Harbour");
    const std::int64_t ada = Enter("ada");
    // Asks which gym the other login would open, seen from the given player's world. Nothing is
    // linked by it.
    const auto compare = [&](std::int64_t player) {
        const AuthData login{.LoginInfoKind = LoginInfoKind::DeviceId, .LoginId = "ada"};
        return Ask(player, Operations::GetAccountInfoOp, {{}, login.ToString()}).UserId;
    };
    // In Harbour only one of the two players has a gym, but at home both have one. Asked from
    // home, the same question has an answer.
    EXPECT_THROW(compare(abroad), Refusal) << "the gyms at home";
    EXPECT_EQ(compare(home), ada);
    Enter("ada", "Harbour");
    EXPECT_THROW(compare(home), Refusal) << "the gyms abroad";
}

TEST_F(WorldsTest, ANewManagersCountryFitsTheirLanguage) {
    Open();
    // Pairs of language code and expected country. An empty code gives US, and a code with a
    // region, such as AR-EG, gives that region.
    for (const auto& [language, country] : std::vector<std::pair<std::string, std::string>>{
             {"EN", "US"}, {"", "US"}, {"DE", "DE"}, {"BR", "BR"}, {"AR-EG", "EG"}, {"JA", "JP"}}) {
        // Each language gets a login of its own and so a new manager. Worlds::Enter is called
        // directly, so Accounts::Begin hasn't run when the language arrives with UserInfoOp.
        const std::int64_t manager = Transact([&](Transaction& tx) {
            return Worlds::Enter(server->GetStore(), {.LoginId = "speaks " + language}, tx.Now());
        });
        Ask(manager, Operations::UserInfoOp, {.LanguageCode = language});
        Transact([&](Transaction& tx) {
            const auto home = Storage::GetGrid<NationalityGSI>()->Get(tx.Read<Manager>(manager)->NationalityId);
            EXPECT_EQ(home->CountryCodeISOAlpha2, country) << language;
        });
    }
}

TEST_F(WorldsTest, OnlyTheFirstNameChangesAreFree) {
    Open();
    const std::int64_t manager = Enter("ada");
    const auto credits = [&] { return Owned(manager, CurrencyType::Credits); };
    Transact([&](Transaction& tx) {
        // Without names the manager is as before the first naming, which is free. The credits make
        // sure that a later change can be paid.
        tx.PlayerOf(manager).Profile().ManagerName = tx.PlayerOf(manager).Profile().GymName = "";
        Wallet::Give(tx.PlayerOf(manager), {{CurrencyType::Credits, 1000}});
    });
    const std::int32_t before = credits();
    const auto rename = [&](const std::string& name, const std::string& gym) {
        Ask(manager, Operations::UpdateUserInfoOp, UpdateUserInfoRequest::For(name, gym));
    };
    rename(" Ada Stone ", "Stone Gym");
    EXPECT_EQ(NameOf(manager), "Ada Stone");
    EXPECT_EQ(credits(), before);
    // Too short, blank, with a colour code, rude and too long (31 characters). None of them may
    // cost anything: the next check allows for just the 50 credits of one accepted change.
    for (const std::string wrong : {"Al", "   ", "Ada [FF0000]", "sod off", "Ada Stone the Third of Ironside"})
        EXPECT_THROW(rename(wrong, ""), Refusal) << wrong;
    rename("Ada Rock", "");
    EXPECT_EQ(credits(), before - 50);
    const std::int32_t left = credits();
    // Takes the balance down to 0, so that the price of 50 can't be met. The refused change must
    // leave the name as it was.
    Transact([&](Transaction& tx) { Wallet::Pay(tx.PlayerOf(manager), {{CurrencyType::Credits, left}}); });
    EXPECT_THROW(rename("Ada Sand", ""), Refusal);
    EXPECT_EQ(NameOf(manager), "Ada Rock");
}

}

}
