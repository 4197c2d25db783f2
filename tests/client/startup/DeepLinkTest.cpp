/*
 * Checks how a link becomes a target with parameters, how DeepLinkHandler keeps it until it is
 * followed, and how the data of an advertisement becomes such a link. Links arrive through
 * Application, at the start or while the game runs, or are queued by an advert. The handler tests
 * need a World, and a link queued in one handler is found by the next one.
 */
#include "base/engine/Application.h"
#include "base/engine/World.h"
#include "client/startup/ApplicationController.h"
#include "client/startup/AppsFlyerDeepLinkParser.h"

#include <gtest/gtest.h>

namespace tolvex {
namespace {

TEST(DeepLinkTest, ReadsTheTargetOfALink) {
    struct Case {
        const char* url;
        // Empty if the link must be invalid.
        std::optional<DeepLinkType> type;
        const char* parameter = "";
    };
    // Spaces around the link and the case of scheme and target don't matter. In the second case
    // "/old/" is dropped and the parameter starts after the first question mark, so "?a?b" gives
    // "a?b". The link may also stand inside a web address, and a number can name a target.
    for (const auto& [url, type, parameter] : {
             Case{"hollowgrip://fighthistory?fightId=42", DeepLinkType::fighthistory, "fightId=42"},
             Case{" HOLLOWGRIP://FightHistory/old/?a?b ", DeepLinkType::fighthistory, "a?b"},
             Case{"https://page.example/?to=hollowgrip://shop", DeepLinkType::shop},
             Case{"hollowgrip:///friend/?userId=7", DeepLinkType::friend_, "userId=7"},
             Case{"hollowgrip://12", DeepLinkType::disciplines},
             Case{"hollowgrip://nowhere", {}},
             Case{"hollowgrip://?code=1", {}},
             Case{"hollowgrip://", {}},
             Case{"shop", {}},
             Case{"", {}},
         }) {
        const DeepLinkData link(url);
        EXPECT_EQ(link.IsValid(), type.has_value()) << url;
        if (type) EXPECT_EQ(link.LinkType(), *type) << url;
        EXPECT_EQ(link.DeepLinkParameter(), parameter) << url;
    }
}

TEST(DeepLinkTest, DecodesParameters) {
    // %20, %3D and %26 become a space, "=" and "&", but "+" stays a plus. Names ignore case and
    // the last duplicate wins, so "tab" is 2. Broken escapes such as %zz stay as they are, and a
    // name without "=" has no value.
    const DeepLinkData link("hollowgrip://redeem?code=A%20b%3D%26+1&=x&lone&Tab=1&tab=2&odd=5%zz%4");
    EXPECT_EQ(link.GetQueryParameter("CODE"), "A b=&+1");
    EXPECT_EQ(link.GetQueryParameter("tab"), "2");
    EXPECT_EQ(link.GetQueryParameter("odd"), "5%zz%4");
    EXPECT_EQ(link.GetQueryParameter("lone"), std::nullopt);
    EXPECT_EQ(link.GetQueryParameter(""), std::nullopt);
}

TEST(DeepLinkTest, KeepsTheNewestLinkUntilItIsFollowed) {
    World world;
    // Set before Initialize, which takes up the link the game was started with.
    Application::Get().launchLink = "hollowgrip://career";
    ApplicationController::Initialize();
    DeepLinkHandler& handler = ApplicationController::DeepLinkHandler();
    EXPECT_TRUE(handler.HasPendingFeatureLink());

    int heard = 0;
    handler.OnDeepLinkUpdated += {&handler, [&](DeepLinkData& link) {
                                      ++heard;
                                      // Marks the link as followed; otherwise it would still be
                                      // pending below.
                                      link.FinishProceeding();
                                  }};
    Application::Get().OnLink("hollowgrip://shop");
    Application::Get().OnLink("hollowgrip://shop");
    EXPECT_EQ(heard, 2) << "a link can be opened again";
    EXPECT_FALSE(handler.HasPendingFeatureLink());
    // An invalid link is not announced and leaves no current link.
    Application::Get().OnLink("hollowgrip://nowhere");
    EXPECT_FALSE(handler.CurrentDeepLink());
    EXPECT_EQ(heard, 2);

    handler.QueueExternalUrl("hollowgrip://gym");
    handler.QueueExternalUrl("hollowgrip://inbox");
    EXPECT_EQ(handler.CurrentDeepLink()->LinkType(), DeepLinkType::gym) << "an advert doesn't replace an open link";
}

TEST(DeepLinkTest, AStoredLinkIsForgottenAfterAnotherOneWasOpened) {
    World world;
    {
        // This handler lives only for one statement, so the link must have been stored for the
        // next one.
        DeepLinkHandler().QueueExternalUrl("hollowgrip://shop");
    }
    {
        const DeepLinkHandler atTheNextStart;
        EXPECT_TRUE(atTheNextStart.HasPendingFeatureLink());
        // Opening another link must also drop the stored one, or the next start would follow it.
        Application::Get().OnLink("hollowgrip://career");
    }
    EXPECT_FALSE(DeepLinkHandler().HasPendingFeatureLink());
}

TEST(DeepLinkTest, FollowsTheLinkOfAnAdvertisement) {
    struct Case {
        const char* told;
        const char* url;
    };
    // In the first case only "TeamInvite" is left of the path, and the nested teamId 7 wins over
    // the later 8. In the second, "a page" is no target, so the host is used, deep_link_sub1
    // becomes the code and the "null" is left out. A team invitation without a team gives no link.
    for (const auto& [told, url] : {
             Case{R"({"deep_link_value": "links/TeamInvite?x=1", "more": {"teamId": 7}, "teamid": 8})",
                  "hollowgrip://TeamInvite?teamId=7"},
             Case{R"({"af_dp": "a page", "host": "redeem", "deep_link_sub1": "A b&ü", "tab": "null", "id": "3"})",
                  "hollowgrip://redeem?code=A%20b%26%c3%bc&id=3"},
             Case{R"({"af_dp": null, "link": " https://page.example/?to=hollowgrip://shop ", "path": "gym"})",
                  "https://page.example/?to=hollowgrip://shop"},
             Case{R"({"deep_link_value": "teaminvite/?x=1"})", ""},
             Case{R"({"deep_link_value": "nowhere", "teamId": 7})", ""},
             Case{"{}", ""},
         })
        EXPECT_EQ(AppsFlyerDeepLinkParser::TryBuildGameUrl(Json::Parse(told)).value_or(""), url) << told;
}

}
}
