#include "client/language/ScriptLocalization.h"
#include "base/core/Process.h"
#include "client/language/LanguageSource.h"

#include <fstream>
#include <gtest/gtest.h>
#include <regex>
#include <sstream>

namespace tolvex {
namespace {

using namespace ScriptLocalization;

class ScriptLocalizationTest : public testing::Test {
protected:
    void SetUp() override { Texts::SetProvider(source); }

    Process process;
    std::shared_ptr<LanguageSource> source = std::make_shared<LanguageSource>("LocKitLanguages");
};

TEST_F(ScriptLocalizationTest, HasAnEnglishTextForEveryTermThatCodeNames) {
    std::ifstream header(SOURCE_FOLDER "/src/client/language/ScriptLocalization.h");
    std::ostringstream content;
    content << header.rdbuf();
    const std::string code = content.str();
    const std::regex term(R"re(LocalizedTerm (\w+)\{"([^"]+)"\})re");
    int count = 0;
    for (std::sregex_iterator found(code.begin(), code.end(), term), end; found != end; ++found, ++count)
        EXPECT_TRUE(source->Find((*found)[2].str(), "en")) << (*found)[2];
    EXPECT_GT(count, 1000);
}

TEST_F(ScriptLocalizationTest, ReadsInTheLanguageOfTheMoment) {
    EXPECT_EQ(Screens_Popup::common_yes.Text(), "Yes");
    EXPECT_EQ(Currencies_Name::_1027.Key, "Currencies/Name/1027");
    source->SetCurrent("German", "de");
    EXPECT_EQ(Screens_Popup::common_yes.Text(), "Ja");
    source->Update("de", {{"Screens/Popup/common_yes", "Klar"}});
    EXPECT_EQ(Screens_Popup::common_yes.Text(), "Klar");
}

TEST_F(ScriptLocalizationTest, FillsInValuesAndShowsWhichOneIsMissing) {
    EXPECT_EQ(Game_Dates::DateMonthYearFormatting(7, Game_Dates_Months::May, 2024), "7 May 2024");
    EXPECT_EQ(Game_Dates::DateMonthYearFormatting(7, "May"), "7 May {2}");
    constexpr LocalizedTerm unknown{"Screens/Nowhere/nothing"};
    EXPECT_EQ(unknown.Text(), "");
}

}
}
