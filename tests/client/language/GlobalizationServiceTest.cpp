/*
 * Tests how the language service picks a language at the start and what follows from a later
 * change. Most tests set the system's culture, initialise the service through Start and then
 * switch languages, checking the events, number and date formats, fonts, labels and letter case
 * that result. The start tests build their own process or world instead, because they depend on
 * what is stored before the service runs. The last test replaces the download of texts with a
 * local function and counts what the service reports.
 */
#include "client/language/GlobalizationService.h"
#include "base/core/MainThread.h"
#include "base/core/Process.h"
#include "base/engine/Application.h"
#include "base/engine/Preferences.h"
#include "base/engine/World.h"
#include "base/ui/Label.h"
#include "client/foundation/VekServiceRegistar.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "shared/rules/StorageHelper.h"
#include "texts/Popups.h"

#include <gtest/gtest.h>

namespace tolvex {
namespace {

class GlobalizationServiceTest : public testing::Test {
protected:
    // The culture has to be set first, because Initialise chooses the language from it when the
    // player has none stored.
    void Start(const std::string& systemCulture) {
        Application::Get().systemCulture = systemCulture;
        service.Initialise();
    }

    // Declared before the service, so the world is there when the service is built and is
    // destroyed after it.
    World world;
    GlobalizationService service;
};

TEST(GlobalizationStartTest, UsesThePlayersLanguageOrElseTheSystems) {
    struct Case {
        std::string stored, system, expected;
        MeasuringSystem measures;
    };
    // A system culture without its own language goes to a related one, as "fr-CA" to "fr", or to
    // "en-AU" if there is none, as "nl-NL". A stored code that is unknown also ends at "en-AU":
    // with "xx" stored, the German system is not consulted.
    const Case cases[] = {
        {"", "en-US", "en-US", MeasuringSystem::Imperial}, {"", "en-GB", "en-AU", MeasuringSystem::Metric},
        {"", "fr-CA", "fr", MeasuringSystem::Metric},      {"", "pt-AO", "pt-BR", MeasuringSystem::Metric},
        {"", "pt-PT", "pt-BR", MeasuringSystem::Metric},   {"", "zh-TW", "zh-CN", MeasuringSystem::Metric},
        {"", "ar-MA", "ar-EG", MeasuringSystem::Metric},   {"", "nl-NL", "en-AU", MeasuringSystem::Metric},
        {"ru", "de-DE", "ru", MeasuringSystem::Metric},    {"xx", "de-DE", "en-AU", MeasuringSystem::Metric},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.stored + " on " + each.system);
        // Each round stores its chosen language, so the next one needs a fresh process to start
        // without it.
        const Process process;
        GlobalizationService service;
        if (!each.stored.empty()) Preferences::Get().SetText("SelectedLanguage", each.stored);
        Application::Get().systemCulture = each.system;
        service.Initialise();
        EXPECT_EQ(service.CurrentLanguage()->languageCode, each.expected);
        EXPECT_EQ(service.MeasuringSystem(), each.measures);
        // The language in use is written back, not the one asked for: after "xx" the preference
        // holds "en-AU".
        EXPECT_EQ(Preferences::Get().GetText("SelectedLanguage"), each.expected);
        EXPECT_EQ(Preferences::Get().GetInt("CurrentMeasuringSystem"), static_cast<int>(each.measures));
    }
}

TEST(GlobalizationStartTest, StartsWithTheGame) {
    const World world;
    VekServiceRegistar::RegisterAndRunAllServices();
    // Nothing here calls Initialise, so a current language shows that registering and running the
    // services did it.
    EXPECT_TRUE(Service::Get<IGlobalizationService>().CurrentLanguage());
}

TEST_F(GlobalizationServiceTest, ALanguageChangeUpdatesEverything) {
    // Before Start there is no region to format with, and the result is empty.
    EXPECT_FALSE(service.LocalizeToNumber(5, true));
    Start("en-AU");
    std::string order;
    service.OnLanguageChanged += {&service, [&] { order += "language "; }};
    service.OnRegionChanged += {&service, [&] { order += "region "; }};
    // Choosing the language already in use must raise no event.
    service.ChangeLanguage("en-AU");
    EXPECT_EQ(order, "");
    service.ChangeLanguage("de");
    // Listeners to the region can rely on the language event having come first.
    EXPECT_EQ(order, "language region ");
    EXPECT_EQ(ScriptLocalization::Screens_Popup::common_cancel.Text(), "Abbrechen");
    EXPECT_EQ(service.LocalizeToNumber(1234567, false), "1.234.567");
    // With true the separators stay English, whatever the current language is.
    EXPECT_EQ(service.LocalizeToNumber(1234567, true), "1,234,567");
    EXPECT_EQ(&Culture::Current(), Culture::Find("de"));
    // The name of the English texts does not follow the player's language, so tables can still be
    // read in English while the game runs in German.
    EXPECT_EQ(StorageHelper::EnglishLanguage(), "English (Australia)");
    EXPECT_EQ(StorageHelper::Localise(StorageKeyType::TeamVsTeamDivisions, "unranked", "Name",
                                      StorageHelper::EnglishLanguage()),
              "Unranked");
}

TEST_F(GlobalizationServiceTest, EveryScreenFormatsInTheCurrentLanguage) {
    using Formatter = GlobalizationServiceFormatter;
    // Screens may format before the service has started, and then get English separators.
    EXPECT_EQ(Formatter::NumberToString(1234567), "1,234,567");
    Start("de-DE");
    const DateTime date = DateTime::Utc(2024, 12, 7);
    // The texts are formatted while this array is built, so Start has to come before it.
    // Truncating differs from rounding: 2.5678 with two decimals gives "2,56", where rounding
    // would give "2,57".
    const std::pair<std::string, std::string> cases[] = {
        {Formatter::NumberToString(1234567), "1.234.567"},
        {Formatter::NumberToString(2.6F), "3"},
        {Formatter::NumberToString(2.5F, 2), "2,5"},
        {Formatter::TruncatedToString(2.5678, 2), "2,56"},
        {Formatter::PercentToString(0.25F), "25 %"},
        {Formatter::FormatShortDate(date), "07.12.2024"},
        {Formatter::ToDayMonthAndYear(date), "7. Dezember 2024"},
    };
    for (const auto& [text, expected] : cases)
        EXPECT_EQ(text, expected);
    service.ChangeLanguage("fr");
    // French writes the first day of a month as an ordinal, unlike the other days.
    EXPECT_EQ(Formatter::ToDayMonthAndYear(DateTime::Utc(2024, 12, 1)), "1er décembre 2024");
}

TEST_F(GlobalizationServiceTest, LabelsUseTheFontsOfTheLanguage) {
    Start("en-AU");
    const auto reference = UiKitFont::Get("Fonts/UiKitReferenceFonts/ReferenceFontBold");
    // Stops the test here, since the lines below dereference the font.
    ASSERT_TRUE(reference);
    service.ChangeLanguage("ko");
    service.ChangeLanguage("ja"); // before the Korean fonts are loaded
    // Runs the work queued by both changes. The Korean fonts may arrive now, but must not replace
    // those of the later choice.
    MainThread::RunQueued();
    EXPECT_EQ(&reference->Effective(), UiKitFont::Get("Fonts/JapaneseRegular").get());
    EXPECT_EQ(service.CurrentFontCollection().fontScript, FontScript::Japanese);
}

TEST_F(GlobalizationServiceTest, LabelsFollowTheLanguageAndItsTextDirection) {
    Start("en-AU");
    const auto add = [](const char* name) { return SceneObject::Make(name)->AddComponent<ui::Label>(); };
    ui::Label* const button = add("button");
    ui::Label* const name = add("name");
    button->SetTerm("Screens/Popup/common_no");
    // This label takes its direction from the letters in its own text, not from the language.
    name->ForceRTLCheck = true;
    name->SetText("باب");
    EXPECT_EQ(button->Text(), "No");
    EXPECT_FALSE(button->RTLEnabled);
    EXPECT_TRUE(name->RTLEnabled) << "a name may be Arabic in any language";

    // The test does not touch the button again: its text and direction have to follow from its
    // term.
    service.ChangeLanguage("ar-EG");
    EXPECT_EQ(button->Text(), "لا");
    EXPECT_TRUE(button->RTLEnabled);
    name->SetText("Ali");
    EXPECT_EQ(name->Text(), "Ali");
    EXPECT_FALSE(name->RTLEnabled);
    // Text made only of spaces is shown as empty.
    name->SetText("   ");
    EXPECT_EQ(name->Text(), "");

    service.ChangeLanguage("de");
    EXPECT_EQ(button->Text(), "Nein");
    EXPECT_FALSE(button->RTLEnabled);
}

TEST_F(GlobalizationServiceTest, ChangesCaseByTheRulesOfTheLanguage) {
    struct Case {
        std::string language, text;
        CasingRule rule;
        std::string expected;
    };
    // Turkish pairs i with İ and ı with I, so the same word gives "Istanbul" in English and
    // "İstanbul" in Turkish. Repeated spaces and line breaks must survive, and a rule outside the
    // enumeration leaves the text as it is.
    const Case cases[] = {
        {"en-AU", "istanbul", CasingRule::FirstLetterUpper, "Istanbul"},
        {"tr", "istanbul", CasingRule::FirstLetterUpper, "İstanbul"},
        {"tr", "DIŞ", CasingRule::AllLower, "dış"},
        {"fr", "élan vital", CasingRule::EachWordUpper, "Élan Vital"},
        {"en-AU", "a  b\r\nc ", CasingRule::EachWordUpper, "A  B\r\nC "},
        {"en-AU", "", CasingRule::EachWordUpper, ""},
        {"en-AU", "Abc", static_cast<CasingRule>(9), "Abc"},
    };
    Start("en-AU");
    for (const Case& each : cases) {
        service.ChangeLanguage(each.language);
        EXPECT_EQ(service.ChangeCase(each.text, each.rule), each.expected);
    }
}

TEST_F(GlobalizationServiceTest, ReportsTheResultOfEverySync) {
    struct Case {
        std::string language, served, asked;
        int updates;
    };
    // English is asked for first, then the current language if it uses another code. For "fr" with
    // only "en" served, both are asked but no update is reported, because the texts on the screen
    // did not change.
    const Case cases[] = {
        {"en-US", "en", "en ", 1},
        {"en-AU", "", "en ", 0},
        {"fr", "en", "en fr-FR ", 0},
        {"fr", "fr-FR", "en fr-FR ", 1},
    };
    Start("en-AU");
    Trackable server;
    for (const Case& each : cases) {
        std::string asked;
        int completed = 0;
        int updates = 0;
        // Declared after the counters that its handlers change, so it is destroyed before them.
        Trackable screen;
        service.OnLocalizationUpdated += {&screen, [&] { ++updates; }};
        service.LocalizationHandler().loadTranslations = {
            &server, [&](const std::string& code, const Completion<ServerTranslations>& done) {
                asked += code + " ";
                // For a code that is not served, `done` is never called. The sync must complete
                // exactly once all the same.
                if (code == each.served)
                    done(std::make_shared<LanguageSource::TextsByTerm>(
                        LanguageSource::TextsByTerm{{"Screens/Popup/common_ok", "OK!"}}));
            }};
        service.ChangeLanguage(each.language);
        service.SyncLocalization({&screen, [&] { ++completed; }});
        EXPECT_EQ(asked, each.asked);
        EXPECT_EQ(completed, 1);
        EXPECT_EQ(updates, each.updates);
    }
}

}
}
