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

TEST_F(NameGuruTest, TellsTheWorstOfBothNamesOfAFighter) {
    const std::string taken[] = {"Ada Lund", "A B"};
    const struct {
        const char* first;
        const char* last;
        NameStatus status;
    } cases[] = {{"Ada", "Lund", Duplicate}, {"A", "B", Duplicate},  {"A", " ", Empty},
                 {"A", "Idiot", Cursewords}, {"Ada", "L", TooShort}, {"Ada", "lund", Valid}};
    for (const auto& [first, last, status] : cases)
        EXPECT_EQ(NameGuru::ValidFighterNameCheck(first, last, taken), status) << first << ' ' << last;
}

TEST_F(NameGuruTest, MeasuresTeamsByTheTable) {
    EXPECT_EQ(NameGuru::TeamNameValidCheck("Ox"), TooShort);
    EXPECT_EQ(NameGuru::TeamDescriptionCheck("Ox"), TooShort);
    EXPECT_EQ(NameGuru::TeamTagValidCheck("OX"), Valid);
    EXPECT_EQ(NameGuru::TeamNameValidCheck("Idiot Club"), Cursewords);
    EXPECT_EQ(NameGuru::TeamNameValidCheck("Idiota's Club"), Valid);
}

}
}
