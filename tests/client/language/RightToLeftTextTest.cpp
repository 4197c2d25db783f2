#include "client/language/RightToLeftText.h"

#include <gtest/gtest.h>

namespace tolvex::RightToLeftText {
namespace {

TEST(RightToLeftTextTest, JoinsLettersAndReadsFromTheEnd) {
    const std::pair<std::string, std::string> cases[] = {
        {"باب", "\uFE8F\uFE8E\uFE91"},         // isolated, final and initial forms, last letter first
        {"لا", "\uFEFB"},                      // two letters that share one shape
        {"بَابٌ", "\uFE8F\uFE8E\uFE91"},         // vowel marks are not drawn
        {"باب 25%", "%25 \uFE8F\uFE8E\uFE91"}, // numbers keep their direction, signs follow
        {"باب KO باب", "\uFE8F\uFE8E\uFE91 KO \uFE8F\uFE8E\uFE91"}, // so do Latin words
        {"(باب)", "(\uFE8F\uFE8E\uFE91)"},                          // brackets still open and close
        {"باب\nلا", "\uFEFB\n\uFE8F\uFE8E\uFE91"},                  // the last line comes first
        {"", ""},
    };
    for (const auto& [text, expected] : cases)
        EXPECT_EQ(Shape(text), expected) << text;
}

TEST(RightToLeftTextTest, PutsColoursAroundTheSameLetters) {
    const std::pair<std::string, std::string> cases[] = {
        {"[ff0000]abc[-]", "[-]abc[ff0000]"},
        {"باب [ff0000]12[-] باب", "\uFE8F\uFE8E\uFE91 [-]12[ff0000] \uFE8F\uFE8E\uFE91"},
        {"لا [ff0000ff]لا[-]", "[-]\uFEFB[ff0000ff] \uFEFB"},
        {"[3] لا", "\uFEFB [3]"}, // no tag
    };
    for (const auto& [text, expected] : cases)
        EXPECT_EQ(Shape(text), expected) << text;
}

TEST(RightToLeftTextTest, ReversesOnlyArabic) {
    EXPECT_EQ(Reverse("abc"), "abc");
    EXPECT_EQ(Reverse("  "), "  ");
    EXPECT_EQ(Reverse("aب🥊"), "🥊بa");
    EXPECT_TRUE(HasArabicLetter("KO \uFE8F"));
    EXPECT_FALSE(HasArabicLetter("KO"));
}

}
}
