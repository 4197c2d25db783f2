/*
 * Checks which names for fighters and teams are accepted and which status a refused one gets. The
 * fixture loads the minimum lengths and a single curse word in its constructor, so the tests call
 * the checks directly. Forbidden characters and oversized names share the status Cursewords with
 * real curse words.
 */
#include "shared/rules/NameGuru.h"
#include "shared/tables/ConfigGSI.h"
#include "shared/tables/CurseWordGSI.h"
#include "support/TableTest.h"

#include <gtest/gtest.h>

namespace tolvex {
namespace {

using enum NameStatus;

struct NameGuruTest : TableTest {
    NameGuruTest() {
        Add<ConfigGSI>("key | Value", "minTeamName | 3", "minTagName | 2");
        Add<CurseWordGSI>("key | Word", "1 | idiot");
        Load();
    }
};

TEST_F(NameGuruTest, ReportsTheWorstProblemOfBothFighterNames) {
    // The check compares first and last name joined by a space with these entries.
    const std::string taken[] = {"Ada Lund", "A B"};
    // One status is reported even when several apply. The first name A is too short by itself, yet
    // Duplicate, Empty and Cursewords each take precedence over that. Taken names are compared
    // with their case, so lund is free, while curse words are found in any case.
    const struct {
        const char* first;
        const char* last;
        NameStatus status;
    } cases[] = {{"Ada", "Lund", Duplicate},       {"A", "B", Duplicate},  {"A", " ", Empty},
                 {"A", "Idiot", Cursewords},       {"Ada", "L", TooShort}, {"Ada", "lund", Valid},
                 {"Ada", "Lund\nLund", Cursewords}};
    for (const auto& [first, last, status] : cases)
        EXPECT_EQ(NameGuru::ValidFighterNameCheck(first, last, taken), status) << first << ' ' << last;
}

// Other characters garble text for other players, or imitate another name.
TEST_F(NameGuruTest, NamesHoldOnlyWhatEverybodyCanRead) {
    using namespace std::string_literals;
    // Letters of any script pass, as do single spaces, hyphens and apostrophes inside a name.
    for (const std::string& name : {"Ada Lund"s, "Jean-Luc O'Neill"s, "Żółć"s, "محمد علي"s, "ありさ"s}) {
        EXPECT_EQ(NameGuru::FullValidCheck(name, {}), Valid) << name;
        EXPECT_EQ(NameGuru::ValidFighterNameCheck("Ada", name, {}), Valid) << name;
    }
    // The s suffix matters: it keeps the text behind the embedded null character, which a plain C
    // string would cut off. The others include a right-to-left override, a zero-width space, a
    // no-break space, a doubled and a leading space, markup, a byte that is invalid in UTF-8, and
    // excessive length.
    for (const std::string& name :
         {"Ada\nLund"s, "Ada\tLund"s, "Ada\0Lund"s, "Ada\u202ELund"s, "Ada\u200BLund"s, "Ada\u00A0Lund"s, "Ada  Lund"s,
          " Ada"s, "[b]Ada"s, "Ada\xFF"s, std::string(30'000, 'a')}) {
        EXPECT_EQ(NameGuru::FullValidCheck(name, {}), Cursewords) << name.substr(0, 20);
        EXPECT_EQ(NameGuru::ValidFighterNameCheck("Ada", name, {}), Cursewords) << name.substr(0, 20);
    }
}

TEST_F(NameGuruTest, LimitsTeamNamesByTheConfiguration) {
    EXPECT_EQ(NameGuru::TeamNameValidCheck("Ox"), TooShort);
    EXPECT_EQ(NameGuru::TeamDescriptionCheck("Ox"), TooShort);
    EXPECT_EQ(NameGuru::TeamTagValidCheck("OX"), Valid);
    // Curse words match as whole words only, so Idiota's in the next line is allowed.
    EXPECT_EQ(NameGuru::TeamNameValidCheck("Idiot Club"), Cursewords);
    EXPECT_EQ(NameGuru::TeamNameValidCheck("Idiota's Club"), Valid);
}

}
}
