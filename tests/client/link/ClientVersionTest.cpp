/*
 * Checks that parsing stops at the first unreadable number, such as x or 256, keeping the numbers
 * before it, and that three parts alone give a default version.
 */
#include "client/link/ClientVersion.h"

#include <gtest/gtest.h>

namespace tolvex {
namespace {

TEST(ClientVersionTest, ReadsAsFarAsItCan) {
    struct Case {
        const char* text;
        ClientVersion version;
    };
    for (const Case& one : {Case{"1.2.3.Android_7", {1, 2, 3, DevicePlatformType::Android}}, Case{"1.2.3", {}},
                            Case{"1.x.3.Ios", {1, 0, 0}}, Case{"1.2.256.Ios", {1, 2, 0}}, Case{" ", {0, 6, 15}}})
        EXPECT_EQ(ClientVersion::Parse(one.text), one.version) << one.text;
}

}
}
