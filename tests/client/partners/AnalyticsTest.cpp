/*
 * Checks which events reach which analytics partner, in what form and order, by reading the
 * reports written to the game's data folder. Events are sent while the world runs. ToldTo ends the
 * world before it reads, so a test sends everything before its first call.
 */
#include "base/core/Files.h"
#include "base/core/Text.h"
#include "base/engine/Application.h"
#include "base/engine/Preferences.h"
#include "base/engine/World.h"
#include "client/foundation/VekServiceRegistar.h"
#include "client/partners/DataCollection.h"
#include "client/partners/VekAnalytics.h"
#include "support/TempFolder.h"

#include <gmock/gmock.h>

namespace tolvex {
namespace {

using testing::HasSubstr;
using testing::Not;

struct AnalyticsTest : testing::Test {
    TempFolder folder;
    // Optional so that ToldTo can end it early; ending it again in later calls does nothing.
    std::optional<World> world{std::in_place};

    AnalyticsTest() {
        Application::Get().dataFolder = folder.Path();
        Preferences::Get().SetInt("UserAgreement", 1);
        VekServiceRegistar::RegisterAndRunAllServices();
        Service::EnableScope(Scope::DeviceFeatures);
    }

    // Everything that a partner received until the game ended.
    std::string ToldTo(const std::string& partner) {
        world.reset();
        std::string told;
        std::error_code ignored;
        // A missing folder gives an empty loop instead of an exception, and so an empty text. The
        // order of files is unspecified, so positions in the text can be compared only within one
        // file.
        for (const auto& file : std::filesystem::directory_iterator(folder.Path() / "reports", ignored))
            if (file.path().filename().string().starts_with(partner + "-"))
                told += Files::Read(file.path()).value_or("");
        return told;
    }
};

TEST_F(AnalyticsTest, EachPartnerGetsItsOwnEvents) {
    VekAnalytics::SendLoadingStep("network_connect", 0.5F, true);
    // AppsFlyer gets every value as text, such as "7" and "True", while devtodev keeps the number
    // and drops the truth value. Neither gets the missing value or the one without a name.
    VekAnalytics::SendEvent("Mixed", {{"number", 7}, {"truth", true}, {"missing", std::optional<int>()}, {"", 1}});
    const std::string attribution = ToldTo("AppsFlyer");
    EXPECT_THAT(attribution, HasSubstr(R"("name":"Mixed","values":{"number":"7","truth":"True"})"));
    EXPECT_THAT(attribution, Not(HasSubstr("network_connect"))) << "not for this partner";
    EXPECT_THAT(ToldTo("devtodev"), HasSubstr(R"("name":"Mixed","parameters":{"number":7})"));
    EXPECT_THAT(ToldTo("Firebase"), HasSubstr(R"("loading_time":"0.5")"));
    const std::string all = ToldTo("devtodev");
    EXPECT_LT(all.find("AnalyticsStarted"), all.find("network_connect"));
    EXPECT_LT(all.find("network_connect"), all.find("Mixed"));
}

TEST_F(AnalyticsTest, WithdrawingConsentDeletesTheData) {
    VekAnalytics::SendEvent("Before", {});
    DataCollection::SetAllowed(false);
    VekAnalytics::SendEvent("After", {});
    // The event sent before the withdrawal must be gone too, not just the one after it.
    EXPECT_EQ(ToldTo("devtodev"), "");
}

}
}
