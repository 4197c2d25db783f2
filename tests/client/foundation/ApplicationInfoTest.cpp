/*
 * Checks how version strings are parsed and rejected, what the build reports about itself, and how
 * the first start is dated. The tests build a World first and then call the static functions. The
 * date depends on order: it stays at its default until a server time sync, then keeps the value
 * from the first sync.
 */
#include "client/foundation/ApplicationInfo.h"

#include "base/core/CustomDate.h"
#include "base/core/Json.h"
#include "base/core/Log.h"
#include "base/core/ServerDateTime.h"
#include "base/engine/World.h"
#include "client/foundation/BuildInfo.h"
#include "client/foundation/BuildManifest.h"

#include <gtest/gtest.h>

namespace tolvex {
namespace {

TEST(ApplicationInfoTest, AVersionHasThreeSmallNumbers) {
    const World world;
    struct Case {
        const char* version;
        const char* problem;
    };
    // An empty problem marks a valid version; otherwise it is a fragment of the expected log
    // message. A lone space counts as empty.
    for (const Case& one :
         {Case{"2.14.3", ""}, Case{"2.14", "format"}, Case{"2.14.3.1", "format"}, Case{"2.256.0", "less or equal 255"},
          Case{"2.-1.0", "greater or equal 0"}, Case{"2.x.0", "numbers"}, Case{" ", "Empty"}}) {
        // Clears earlier messages, so the last entry belongs to this case.
        Log::Reset();
        EXPECT_EQ(ApplicationInfo::CheckIfValidVersion(one.version), !*one.problem) << one.version;
        if (*one.problem) EXPECT_NE(Log::GetAllLogs().back()->message.find(one.problem), std::string::npos);
    }
    EXPECT_EQ(ApplicationInfo::GetApplicationVersionPart("2.14.3", 1), 14);
    // Index 5 lies past the three parts and yields 0.
    EXPECT_EQ(ApplicationInfo::GetApplicationVersionPart("1.2.3", 5), 0);
}

TEST(ApplicationInfoTest, ReportsTheBuildsVersion) {
    const World world;
    EXPECT_TRUE(ApplicationInfo::CheckIfValidVersion(ApplicationInfo::Version()));
    EXPECT_EQ(BuildInfo::Current()->BuildBranch, "Live");
    EXPECT_EQ(FromJson<BuildInfo>(Json::Parse("{}")).BuildNumber, 999U);
    EXPECT_EQ(BuildManifest::Current().buildLocation, BuildLocation::Local);
    EXPECT_EQ(BuildManifest::Current().commit.size(), 40U);
}

TEST(ApplicationInfoTest, StoresTheFirstStartInServerTime) {
    const World world;
    ApplicationInfo::Initialize();
    EXPECT_EQ(ApplicationInfo::FirstTimeOpenApp(), DateTime{});
    // Five hours ahead, so a date taken from the unshifted clock would miss the 5-second tolerance
    // below.
    const DateTime first = CustomDate::ServerNow() + TimeSpan::FromHours(5);
    CustomDate::UpdateServerTime(first);
    ServerDateTime::DateTimeSynced();
    const DateTime kept = ApplicationInfo::FirstTimeOpenApp();
    EXPECT_NEAR((kept - first).TotalSeconds(), 0, 5);
    CustomDate::UpdateServerTime(first + TimeSpan::FromHours(5));
    ServerDateTime::DateTimeSynced();
    EXPECT_EQ(ApplicationInfo::FirstTimeOpenApp(), kept);
}

}
}
