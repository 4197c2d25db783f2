/*
 * Tests how texts from the server are merged into local ones and how translations are looked up
 * and filled in. One fixture replaces the download with a function that answers at once, so a test
 * decides which texts arrive. The other starts a local server and a real client, and steps the
 * world until the handler reports a result. In both, the report says whether new texts were
 * applied.
 */
#include "base/core/Log.h"
#include "base/engine/World.h"
#include "client/foundation/Service.h"
#include "client/language/LocKitLocalizationHandler.h"
#include "client/link/EngineVekClient.h"
#include "support/LocalServer.h"

#include <gtest/gtest.h>
#include <thread>

namespace tolvex {
namespace {

class TranslationsTest : public testing::Test {
protected:
    // Sets the same term in both languages and reads it in French. The English text is needed too,
    // because the values to insert are listed at its end.
    std::string Translate(const std::string& english, const std::string& french) {
        const std::string term = "Storage/Quests/Name/test";
        Receive("en", {{term, english}});
        Receive("fr-FR", {{term, french}});
        handler.SetLanguage("French", "fr");
        return handler.TranslationsHandler.GetTranslation(term, {}, true);
    }

    // Returns what the handler reported, or nothing if it never called back. The tests compare
    // with false, so a missing report fails them. With `arrives` false the download drops its
    // answer without calling `done`.
    std::optional<bool> Receive(const std::string& code, const LanguageSource::TextsByTerm& texts,
                                bool arrives = true) {
        std::optional<bool> reported;
        const auto observer = std::make_shared<Trackable>();
        handler.loadTranslations = {&server, [&](const std::string& asked, const Completion<ServerTranslations>& done) {
                                        askedCode = asked;
                                        if (arrives) done(std::make_shared<LanguageSource::TextsByTerm>(texts));
                                    }};
        handler.UpdateFromServer({{observer, [&](bool applied) { reported = applied; }}, false}, code);
        return reported;
    }

    Process process;
    Trackable server;
    std::string askedCode;
    LocKitLocalizationHandler handler{"English (Australia)"};
};

TEST_F(TranslationsTest, ServerTextsReplaceLocalOnes) {
    EXPECT_EQ(Receive("en", {{"Screens/Popup/common_ok", "Fine"}, {"New/Term", "New"}}), true);
    EXPECT_EQ(Texts::Get("Screens/Popup/common_ok"), "Fine");
    EXPECT_EQ(Texts::Get("New/Term"), "New");
    Receive("pt-br", {{"New/Term", "Novo"}});
    // The code is brought to its usual spelling before the server is asked.
    EXPECT_EQ(askedCode, "pt-BR");
    EXPECT_EQ(Texts::Find("New/Term", "pt-BR"), "Novo");
}

TEST_F(TranslationsTest, KeepsTextsWhenADownloadIsIncompleteOrBroken) {
    const std::string before = Texts::Get("Screens/Popup/common_cancel");
    // An empty text counts as received but must not replace the local one, which is still "OK" at
    // the end of the test.
    EXPECT_EQ(Receive("en", {{"Screens/Popup/common_ok", ""}}), true);
    EXPECT_EQ(Receive("en", {}), false);
    EXPECT_EQ(Receive("en", {}, false), false);
    // The game has no texts of its own for this language, so what the server sends is refused.
    EXPECT_EQ(Receive("sv", {{"Screens/Popup/common_ok", "Okej"}}), false);
    EXPECT_EQ(Receive("", {{"Screens/Popup/common_ok", "Fine"}}), false);
    EXPECT_EQ(Texts::Get("Screens/Popup/common_cancel"), before);
    EXPECT_EQ(Texts::Get("Screens/Popup/common_ok"), "OK");
}

struct Link : EngineVekClient {
    // Static because the service is registered by class and built without arguments. Set the
    // options before registering.
    static inline Options options;
    Link() : EngineVekClient(options) {}
};

struct ServerTranslationsTest : testing::Test {
    World world{World::Clock::Device};
    LocalServer server;

    // Updates a language. `factor` shortens the time until the game gives up.
    std::optional<bool> Update(const std::string& code, double factor) {
        Link::options.deployment.localHost = server.Url();
        Link::options.deployment.trusted = server.Certificate();
        Link::options.branch = Branch::LocalHost;
        Link::options.dataFolder = server.Folder() / "client";
        Link::options.times.factor = factor;
        // Comes after all options are set, since Link hands them to its base class when it is
        // built.
        Service::RegisterService<INetworkService>().ServiceClass<Link>().Register();

        LocKitLocalizationHandler handler("English (Australia)");
        std::optional<bool> reported;
        Trackable screen;
        handler.UpdateFromServer({{&screen, [&](bool applied) { reported = applied; }}, false}, code);
        // Allows 60,000 frames with a pause of at least 1 ms each, so at least a minute of real
        // time, before it gives up and returns nothing.
        for (int i = 0; i < 60'000 && !reported; ++i) {
            world.Step(1.0 / 60);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return reported;
    }
};

TEST_F(ServerTranslationsTest, ComeFromTheGameServer) {
    EXPECT_EQ(Update("pt-BR", 1), true);
    EXPECT_TRUE(std::filesystem::exists(Link::options.dataFolder / "lang_pt-BR.version"));
}

TEST_F(ServerTranslationsTest, ComeFromTheGameItselfWithoutAServer) {
    server.Kill();
    // The factor cuts the waiting times to a hundredth, so the client soon gives up on the stopped
    // server. False means that nothing was applied, and the game's own text still answers.
    EXPECT_EQ(Update("de", 0.01), false);
    EXPECT_EQ(Texts::Find("Screens/Popup/common_cancel", "de"), "Abbrechen");
}

TEST_F(TranslationsTest, InsertsTheValuesListedInTheEnglishText) {
    struct Case {
        std::string english, french, expected;
    };
    // The list in brackets at the end of the English text fills the placeholders by position:
    // [3;5] puts 3 into {0} and 5 into {1}. A list at the end of the French text is removed but
    // not used. If a placeholder has no value in the list, as {2} here, the last part of the term
    // is shown instead. Colour tags are not lists and stay.
    const Case cases[] = {
        {"Reach level {0} [5]", "Atteins le niveau {0}", "Atteins le niveau 5"},
        {"Win {0} of {1} [3;5]", "Gagne {0} sur {1}", "Gagne 3 sur 5"},
        {"Win {0} of {1} [3;5] ", "Gagne {0} sur {1} [9]", "Gagne 3 sur 5 "},
        {"Win {0} of {1} [3;5]", "Gagne {0} sur {2}", "test"},
        {"Earn {0} [100000]", "Gagne {0}", "Gagne 100000"},
        {"Be [ffff00]brave[-]", "Sois [ffff00]brave[-]", "Sois [ffff00]brave[-]"},
        {"Nothing []", "Rien {0}", "Rien {0}"},
    };
    for (const Case& each : cases)
        EXPECT_EQ(Translate(each.english, each.french), each.expected) << each.english;
}

TEST_F(TranslationsTest, BuildsTermsAndReplacesMissingOnes) {
    const auto& translations = handler.TranslationsHandler;
    EXPECT_EQ(translations.GetClientCurrencyTranslation(CurrencyType::Cash,
                                                        LocKitLocalizationCurrencyTranslationProperty::Name),
              "Cash");
    EXPECT_EQ(translations.GetFeatureNameTranslation(LocKitLocalizationFeatureTranslationKey::Gladiator), "Gladiator");
    // The key ends with a space, which must not reach the result.
    EXPECT_EQ(translations.GetStorageLocKitLocTranslation(StorageKeyType::Skills, "Agility ", "Unknown", {}, false),
              "Agility");
    // A term without a group is returned as it is.
    EXPECT_EQ(translations.GetTranslation("plain", {}, false), "plain");

    handler.SetLanguage("Klingon", "tlh");
    // An unknown language falls back to English instead of keeping the previous one.
    EXPECT_EQ(handler.CurrentLanguage(), "English");
    handler.SetLanguage("Portuguese (Portugal)", "pt-PT");
    EXPECT_EQ(handler.CurrentLanguage(), "Portuguese (Portugal)");
}

}
}
