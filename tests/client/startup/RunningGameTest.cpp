/*
 * Checks that only one game runs per data folder. A later start finds the first one, hands over
 * its link and ends, and the first game announces the link when it listens.
 */
#include "client/startup/RunningGame.h"

#include "base/engine/Application.h"
#include "base/engine/World.h"
#include "support/TempFolder.h"

#include <gtest/gtest.h>
#include <optional>
#include <vector>

namespace tolvex {
namespace {

TEST(RunningGameTest, ReceivesTheLinksOfLaterStarts) {
    const World world;
    const TempFolder folder;
    const std::filesystem::path deep = folder / std::string(120, 'a'); // longer than a socket address may be
    std::filesystem::create_directory(deep);
    std::vector<std::string> links;
    Trackable listener;
    Application::Get().OnLink += {&listener, [&](const std::string& link) { links.push_back(link); }};

    std::optional<RunningGame> first(std::in_place, deep, "");
    EXPECT_FALSE(first->WasThere());
    // Each temporary is a later start that is gone before Listen is called, so its link must wait.
    // An empty link is passed on as well.
    for (const char* link : {"hollowgrip://shop", ""})
        EXPECT_TRUE(RunningGame(deep, link).WasThere());
    first->Listen();
    EXPECT_EQ(links, (std::vector<std::string>{"hollowgrip://shop", ""}));

    EXPECT_FALSE(RunningGame(folder.Path(), "").WasThere()) << "another folder, another player";
    // Once the first game has ended, its folder is free again.
    first.reset();
    EXPECT_FALSE(RunningGame(deep, "").WasThere());
}

}
}
