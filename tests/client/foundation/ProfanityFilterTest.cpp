/*
 * Gives the profanity filter a word list in several scripts and checks which parts of a text
 * become three asterisks. Before Setup a text passes unchanged. In the Latin, Cyrillic and Arabic
 * cases a word must stand alone to be masked, while the Chinese, Korean and Thai words are also
 * found inside longer runs of letters.
 */
#include "client/foundation/ProfanityFilter.h"
#include "base/core/Process.h"

#include <gtest/gtest.h>

namespace tolvex {
namespace {

TEST(ProfanityFilterTest, MasksWordsInEveryScript) {
    const Process process;
    EXPECT_EQ(ProfanityFilter::FilterBadWords("bad"), "bad");
    ProfanityFilter::Setup([] {
        // The dot in "a.b" is literal, so "axb" stays. The empty and the repeated entry must
        // change nothing.
        return std::vector<std::string>{"bad",  "worse", "a.b",      "дурак", "غبي", "笨蛋",
                                        "바보", "ไอ้บ้า",  "bad luck", "",      "bad"};
    });
    const std::pair<const char*, const char*> cases[] = {
        {"Bad day", "*** day"},
        {"badly, unbad, bad_x", "badly, unbad, bad_x"},
        {"so worse, bad!", "so ***, ***!"},
        {"a.b axb", "*** axb"},
        {"Ты ДУРАК!", "Ты ***!"},
        {"дуракам", "дуракам"},
        {"أنت غبي جدا", "أنت *** جدا"},
        {"والغبي", "والغبي"},
        {"你这个笨蛋！", "你这个***！"},
        {"바보야", "***야"},
        {"เขาไอ้บ้ามาก", "เขา***มาก"},
        {"bad luck", "*** luck"},
        {"", ""},
        {"🥊bad🥊", "🥊***🥊"},
    };
    for (const auto& [text, masked] : cases)
        EXPECT_EQ(ProfanityFilter::FilterBadWords(text), masked);
    // Unlike the filter, this compares the whole text with the entries, and case matters.
    EXPECT_TRUE(ProfanityFilter::ContainsBadWords("bad"));
    EXPECT_FALSE(ProfanityFilter::ContainsBadWords("Bad"));
    EXPECT_FALSE(ProfanityFilter::ContainsBadWords("bad day"));
}

}
}
