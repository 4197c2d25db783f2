/*
 * Checks the texts that players see for durations, clock times, ranks, stages and colors. The
 * fixture installs a small table of texts in which an unlisted term comes back as itself. A result
 * therefore shows either the filled-in text or the exact term that was looked up.
 */
#include "client/player/DisplayTexts.h"

#include "base/core/Process.h"
#include "base/core/Text.h"
#include "base/core/Texts.h"

#include <gmock/gmock.h>
#include <map>

namespace tolvex {
namespace {

using testing::ElementsAre;

// Texts for some terms; the others are returned unchanged.
struct ShortTexts : Texts::Provider {
    std::optional<std::string> Find(std::string_view term, std::string_view) const override {
        static const std::map<std::string_view, const char*> texts{
            {"Game/Common/weeks", "w"},
            {"Game/Common/days", "d"},
            {"Game/Common/hours", "h"},
            {"Game/Common/minutes", "m"},
            {"Game/Common/seconds", "s"},
            {"Game/Common/Day", "{0} day"},
            {"Game/Common/Hour", "{0} hour"},
            {"Screens/EventsCenter/GameEventPosterElement/Days", "{0} days"},
            {"Screens/EventsCenter/GameEventPosterElement/Hours", "{0} hours"},
            {"Screens/EventsCenter/GameEventPosterElement/Seconds", "{0} seconds"},
            {"Game/Common/TimeTwoUnits", "{0} and {1}"},
            {"Game/Common/RankPositionHash", "#{0}"},
            {"Game/Common/OverMax", "{0}+"},
            {"Screens/Tournament/RoundLong", "Round of {0}"},
        };
        const auto text = texts.find(term);
        return text == texts.end() ? std::string(term) : text->second;
    }
};

struct DisplayTextsTest : testing::Test {
    Process process;
    DisplayTextsTest() { Texts::SetProvider(std::make_shared<ShortTexts>()); }
};

TEST_F(DisplayTextsTest, Durations) {
    struct Case {
        std::int32_t seconds;
        Util::TimeParts parts;
        const char* text;
    };
    // 700000 seconds are 1 week (604800), 1 day (86400), 2 hours (7200), 26 minutes and 40
    // seconds. Without weeks the same time starts with 8 days. The length counts only units that
    // are shown: 2 days and 1800 seconds skip the zero hours and give "2d 30m". Seconds appear
    // even when switched off if nothing else is left.
    const Case cases[] = {
        {0, {}, "0s"},
        {-5, {}, "-5s"},
        {45, {}, "45s"},
        {3725, {.length = 2}, "1h 2m"},
        {700000, {}, "1w 1d 2h 26m 40s"},
        {700000, {.length = 2}, "1w 1d"},
        {700000, {.length = 2, .weeks = false}, "8d 2h"},
        {604800, {}, "1w"},
        {2 * 86400 + 1800, {.length = 2}, "2d 30m"},
        {90000, {.days = false}, "25h"},
        {30, {.length = 2, .seconds = false}, "30s"},
    };
    for (const Case& duration : cases) {
        // The cases use plain spaces for legibility, but the real text has non-breaking ones,
        // which keep a duration on one line.
        const std::string onOneLine = Text::Replace(duration.text, " ", "\u00A0");
        EXPECT_EQ(Util::IntToTimeString(duration.seconds, duration.parts), onOneLine);
    }

    // The flag adds a second unit, unless it is zero: 51 hours are 2 days and 3 hours, 24 hours
    // just "1 day". An empty time span gives an empty text.
    EXPECT_EQ(Util::RoundTimeSpanToClosestTimeUnit(TimeSpan::FromHours(24), true), "1 day");
    EXPECT_EQ(Util::RoundTimeSpanToClosestTimeUnit(TimeSpan::FromHours(51), true), "2 days and 3 hours");
    EXPECT_EQ(Util::RoundTimeSpanToClosestTimeUnit(TimeSpan::FromHours(51)), "2 days");
    EXPECT_EQ(Util::RoundTimeSpanToClosestTimeUnit(TimeSpan::FromSeconds(59), true), "59 seconds");
    EXPECT_EQ(Util::RoundTimeSpanToClosestTimeUnit({}), "");

    // Fractions are cut, not rounded, so 59.99 doesn't become a minute. Minutes run past 59: 6005
    // = 100 * 60 + 5.
    EXPECT_EQ(Util::IntToMMSS(59.99F), "00:59");
    EXPECT_EQ(Util::IntToMMSS(75.9F), "01:15");
    EXPECT_EQ(Util::IntToMMSS(6005), "100:05");
}

TEST_F(DisplayTextsTest, RanksAndStages) {
    // 9999 is the last rank shown exactly; 10000 already gets the capped text with a plus.
    EXPECT_EQ(Util::ToRankPosString(9999), "#9,999");
    EXPECT_EQ(Util::ToRankPosString(10000), "#9,999+");
    EXPECT_EQ(Util::ToRankPosString({}), "Game/Common/Unranked");
    EXPECT_EQ(Util::GetLocalizedStageName(TournamentStage::Round32), "Round of 64") << "32 matches";
    EXPECT_EQ(Util::GetDynamicFightClubStage(2, 1), FightClubStageName::Exclusion);
    EXPECT_EQ(Util::GetDynamicFightClubStage(2, 2), FightClubStageName::Ascension);
    EXPECT_EQ(Util::GetDisplayName(FightCategory::Ascension), "Ascension") << "without a title, the name is used";
    // The two functions treat the same result differently: only the second has a term of its own
    // for it.
    EXPECT_EQ(Util::LocalizedWinType(FightResultTypesEnum::Forfiet), "Game/Fight/unknown");
    EXPECT_EQ(Util::GetFightResultString(FightResultTypesEnum::Forfiet), "Game/Fight/forfeit");
}

TEST_F(DisplayTextsTest, ColorsSurviveTheConversion) {
    // Four different bytes would reveal swapped channels, and the last value has the sign bit set.
    for (const std::int32_t color : {0, -1, 0x01020304, static_cast<std::int32_t>(0x80FF7F00)})
        EXPECT_EQ(Util::ColorToInt(Util::IntToColor(color)), color);
    // The leading byte, 7F, moves to the end.
    EXPECT_EQ(Util::ForLabel(Util::IntToColor(0x7F0A0B0C)), "[0A0B0C7F]");
}

}
}
