/*
 * Checks an analytics event name, the range of the VIP colours and a platform flag.
 */
#include "client/foundation/Constant.h"
#include "base/core/Process.h"

#include <gtest/gtest.h>

namespace tolvex {
namespace {

TEST(ConstantTest, ComposesNames) {
    const Process process;
    EXPECT_EQ(Constant::AnalyticsEvent::GetFightTypeEventString(FightCategory::Campaign), "StartFightCampaign");
    EXPECT_EQ(Constant::VIPColors::GetColor(2), Color::FromBytes(225, 255, 254));
    // Levels 0 and 11 lie just outside the coloured range and give the default colour, as do -1
    // and 10.
    for (const int level : {-1, 0, 10, 11})
        EXPECT_EQ(Constant::VIPColors::GetColor(level), Color());
    EXPECT_FALSE(Constant::Platform().IsWebGLMobile());
}

}
}
