/*
 * Loads minimum lengths and a one-word filter, then checks which status a fighter's or a team's
 * names get.
 */
#include "client/fighters/NameChecks.h"
#include "client/foundation/ProfanityFilter.h"
#include "shared/tables/ConfigGSI.h"
#include "support/TableTest.h"

#include <gtest/gtest.h>

namespace tolvex {
namespace {

using enum NameStatus;

struct NameChecksTest : TableTest {
    NameChecksTest() {
        Add<ConfigGSI>("key | Value", "minTeamName | 3", "minTagName | 2");
        Load();
        ProfanityFilter::Setup([] { return std::vector<std::string>{"idiot"}; });
    }
};

TEST_F(NameChecksTest, TellsTheWorstOfBothNamesOfAFighter) {
    const std::string taken[] = {"Ada Lund", "A B"};
    const struct {
        const char* first;
        const char* last;
        NameStatus status;
    } cases[] = {{"Ada", "Lund", Duplicate}, {"A", "B", Duplicate},  {"A", " ", Empty},
                 {"A", "Idiot", Cursewords}, {"Ada", "L", TooShort}, {"Ada", "lund", Valid}};
    // When several problems apply, one wins: "A B" is a Duplicate although a last name of one
    // letter is TooShort. The comparison with taken names heeds case, so "Ada lund" passes beside
    // "Ada Lund", while the filter finds "Idiot" by "idiot".
    for (const auto& [first, last, status] : cases)
        EXPECT_EQ(NameChecks::ValidFighterNameCheck(first, last, taken), status) << first << ' ' << last;
}

TEST_F(NameChecksTest, MeasuresTeamsByTheTable) {
    EXPECT_EQ(NameChecks::TeamNameValidCheck("Ox"), TooShort);
    EXPECT_EQ(NameChecks::TeamDescriptionCheck("Ox"), TooShort);
    // Two letters reach the tag's minimum of 2 but not the 3 of a team name.
    EXPECT_EQ(NameChecks::TeamTagValidCheck("OX"), Valid);
}

}
}
