/*
 * Tests that generated terms read their text from the current provider, follow its language and
 * updates, and insert values into placeholders.
 */
#include "base/core/Process.h"
#include "client/language/LanguageSource.h"
#include "texts/Common.h"
#include "texts/Currencies.h"
#include "texts/Popups.h"

#include <gtest/gtest.h>

namespace tolvex {
namespace {

using namespace ScriptLocalization;

class ScriptLocalizationTest : public testing::Test {
protected:
    // Terms hold only a key, so they need a provider. A new source for each test keeps updated
    // texts out of the next one.
    void SetUp() override { Texts::SetProvider(source); }

    Process process;
    std::shared_ptr<LanguageSource> source = std::make_shared<LanguageSource>("LocKitLanguages");
};

TEST_F(ScriptLocalizationTest, UsesTheCurrentLanguage) {
    EXPECT_EQ(Screens_Popup::common_yes.Text(), "Yes");
    EXPECT_EQ(Currencies_Name::_1027.Key, "Currencies/Name/1027");
    source->SetCurrent("German");
    EXPECT_EQ(Screens_Popup::common_yes.Text(), "Ja");
    source->Update("de", {{"Screens/Popup/common_yes", "Klar"}});
    EXPECT_EQ(Screens_Popup::common_yes.Text(), "Klar");
}

TEST_F(ScriptLocalizationTest, InsertsValuesAndShowsMissingOnes) {
    EXPECT_EQ(Game_Dates::DateMonthYearFormatting(7, Game_Dates_Months::May, 2024), "7 May 2024");
    // The year is not given, so its placeholder stays visible.
    EXPECT_EQ(Game_Dates::DateMonthYearFormatting(7, "May"), "7 May {2}");
    constexpr LocalizedTerm unknown{"Screens/Nowhere/nothing"};
    EXPECT_EQ(unknown.Text(), "");
}

}
}
