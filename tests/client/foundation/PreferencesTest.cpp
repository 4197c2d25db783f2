/*
 * Checks that player preferences are kept apart by user, outlive the process, and convert dates,
 * objects and bools. The user's name and id are part of the stored key, and the tests change both
 * through a replaced owner. Start() opens the same file in the fixture's folder again, so a second
 * call reads what the first one left.
 */
#include "base/engine/Preferences.h"
#include "base/core/OrderedMap.h"
#include "base/engine/World.h"
#include "client/foundation/PlayerPrefs.h"
#include "client/foundation/UserPlayerPrefs.h"
#include "support/TempFolder.h"

#include <csignal>
#include <gtest/gtest.h>

namespace tolvex {
namespace {

// Shared by the tests and not reset between them, so a test that doesn't set it must write and
// read under whatever owner it finds.
PreferenceOwner owner;
STAND_IN_FOR(CurrentOrLastUser, [] { return owner; });

struct UserPlayerPrefsTest : testing::Test {
    const TempFolder folder;

    // Starts the program again with the same files.
    std::unique_ptr<World> Start() const {
        auto world = std::make_unique<World>();
        Preferences::Get().Open(folder / "preferences.db");
        return world;
    }
};

TEST_F(UserPlayerPrefsTest, AreReadByTheSameUserOnly) {
    owner = {42, "World"};
    auto world = Start();
    UserPlayerPrefs::SetInt("seen", 7);
    EXPECT_EQ(UserPlayerPrefs::GetUserPrefKey("seen"), "seen_World_U42");
    // The old world has to go first; the assignment alone would build the new one while the old
    // still exists.
    world.reset();
    world = Start();
    EXPECT_EQ(UserPlayerPrefs::GetInt("seen"), 7);
    owner.userId = 43;
    EXPECT_EQ(UserPlayerPrefs::GetInt("seen", -1), -1);
    owner = {42, "Other"};
    EXPECT_FALSE(UserPlayerPrefs::HasKey("seen"));
    owner = {};
    EXPECT_EQ(UserPlayerPrefs::GetUserPrefKey("seen"), "seen__U0");
}

TEST_F(UserPlayerPrefsTest, SurviveAKilledProcess) {
    const auto setAndDie = [this] {
        const auto world = Start();
        UserPlayerPrefs::SetInt("seen", 7);
        // SIGKILL can't be handled and no destructor runs, so the value must already be stored
        // when SetInt returns.
        std::raise(SIGKILL);
    };
    EXPECT_EXIT(setAndDie(), testing::KilledBySignal(SIGKILL), "");
    const auto world = Start();
    EXPECT_EQ(UserPlayerPrefs::GetInt("seen"), 7);
}

TEST_F(UserPlayerPrefsTest, KeepDates) {
    const auto world = Start();
    const DateTime millennium = DateTime::Utc(2000, 1, 1);
    UserPlayerPrefs::SetDateTime("date", millennium);
    // The number holds the ticks of 100 ns since the year 1 and, in bit 62, the kind Utc.
    EXPECT_EQ(UserPlayerPrefs::GetString("date"), std::to_string((1LL << 62) + 630'822'816'000'000'000));
    EXPECT_EQ(UserPlayerPrefs::GetDateTime("date", {}).Kind, DateTimeKind::Utc);
    const DateTime local = DateTime::Utc(2024, 7, 1, 12).ToLocal();
    UserPlayerPrefs::SetDateTime("local", local);
    EXPECT_EQ(UserPlayerPrefs::GetDateTime("local", {}), local);
    // A local date sets the top bit, which makes the signed number negative.
    EXPECT_TRUE(UserPlayerPrefs::GetString("local").starts_with('-'));

    EXPECT_EQ(UserPlayerPrefs::GetDateTime("none", millennium), millennium);
    EXPECT_FALSE(UserPlayerPrefs::HasKey("none"));
    UserPlayerPrefs::SetString("date", "abc");
    EXPECT_EQ(UserPlayerPrefs::GetDateTime("date", local), local);
    // The previous read replaced the unreadable "abc" with its default, so this default isn't
    // used. Reading a missing key, in contrast, creates nothing.
    EXPECT_EQ(UserPlayerPrefs::GetDateTime("date", {}), local);
}

TEST_F(UserPlayerPrefsTest, KeepObjectsAndBools) {
    const auto world = Start();
    const OrderedMap<int, std::string> map{{3, "c"}, {1, "a"}};
    UserPlayerPrefs::SetObject("map", map);
    EXPECT_EQ((UserPlayerPrefs::GetObject<OrderedMap<int, std::string>>("map")), map);
    // One entry that doesn't fit the types spoils the whole map, including the valid pair 3 and
    // "c".
    UserPlayerPrefs::SetString("map", "{\"3\":\"c\",\"x\":1}");
    EXPECT_TRUE((UserPlayerPrefs::GetObject<OrderedMap<int, std::string>>("map").Empty()));

    UserPlayerPrefs::SetInt("bool", 2);
    EXPECT_TRUE(UserPlayerPrefs::GetBool("bool"));
    const IntPlayerPrefs number("device");
    // The two ways to read a bool differ: GetBool takes 2 as true, BoolPlayerPrefs does not.
    number.SetValue(2);
    EXPECT_FALSE(BoolPlayerPrefs("device").GetValue());
    EXPECT_EQ(StringPlayerPrefs("missing").GetValue(), std::nullopt);
    const ObjectPlayerPrefs<std::vector<int>> list("list");
    list.Save();
    EXPECT_EQ(StringPlayerPrefs("list").GetValue(), "[]");
    list.SetValue({1, 2});
    EXPECT_EQ(list.GetValue(), (std::vector{1, 2}));
}

}
}
