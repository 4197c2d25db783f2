/*
 * Checks how the words of the command line become LaunchOptions. Options take the word after them
 * as their value, a word without dashes is the link, and anything that can't be understood throws.
 */
#include "client/startup/LaunchOptions.h"

#include <gtest/gtest.h>

namespace tolvex {
namespace {

LaunchOptions Read(const std::vector<std::string>& words) {
    return LaunchOptions::Read(words);
}

TEST(LaunchOptionsTest, ReadsOptionsAndALink) {
    // "1024x768" is split at the x into width and height, and "fr-FR" is reduced to its language
    // "fr".
    const LaunchOptions options =
        Read({"--size", "1024x768", "--shot", "a.png", "--at", "2.5", "--language", "fr-FR", "hollowgrip://invite/7"});
    EXPECT_EQ(options.size, Vector2(1024, 768));
    EXPECT_EQ(options.shot, "a.png");
    EXPECT_EQ(options.shotAt, 2.5);
    EXPECT_EQ(options.language, "fr");
    // An option that isn't given stays empty.
    EXPECT_FALSE(options.quitAt);
    EXPECT_FALSE(options.wantsHelp);
    EXPECT_TRUE(Read({"--help"}).wantsHelp);
    EXPECT_EQ(options.link, "hollowgrip://invite/7");
}

TEST(LaunchOptionsTest, RefusesInvalidOptions) {
    // In order: an unknown name, a missing value, a size without a height, a size out of range, a
    // time that is no number, an unknown short option and a language the game doesn't have.
    for (const std::vector<std::string>& words : std::vector<std::vector<std::string>>{{"--sise", "1x1"},
                                                                                       {"--size"},
                                                                                       {"--size", "1280"},
                                                                                       {"--size", "10x9999"},
                                                                                       {"--at", "soon"},
                                                                                       {"-x"},
                                                                                       {"--language", "tlh"}})
        EXPECT_THROW(Read(words), std::invalid_argument) << words.front();
}

}
}
