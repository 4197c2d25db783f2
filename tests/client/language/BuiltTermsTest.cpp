/*
 * Checks that text keys used by the game have an English text. One pass joins the prefixes in
 * BuiltTerms with the endings that the game adds at run time, taken from enumerations, storage
 * tables and server sources. The other pass scans the sources for string literals shaped like a
 * term and accepts those that have a text, are a known prefix or are a listed path. Storage data
 * has to be loaded before BuiltTerms runs, because several of its lists are read from the tables.
 */
#include "base/core/Files.h"
#include "base/core/Json.h"
#include "client/language/LocKitLocalizationTranslations.h"
#include "client/quests/NavigationQuestMessageID.h"
#include "client/training/TrainingSession.h"
#include "shared/data/Storage.h"
#include "shared/rules/TacticConstants.h"
#include "shared/tables/GameEventGSI.h"
#include "shared/tables/GameEventToplistRewardGSI.h"
#include "shared/tables/PushMessagesGSI.h"
#include "shared/tables/VipLevelGSI.h"
#include "support/Folders.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <map>
#include <regex>
#include <set>

namespace tolvex {
namespace {

using Endings = std::vector<std::string>;

// Both bounds are included, so Numbers(1, 3) gives "1", "2" and "3". If first is above last the
// list is empty, which BuiltTerms treats as "a missing text is allowed".
Endings Numbers(int first, int last) {
    Endings numbers;
    for (int number = first; number <= last; ++number)
        numbers.push_back(std::to_string(number));
    return numbers;
}

// Lists the numeric values of an enumeration as text. The value 0 is left out, so it needs no
// text.
template<class E>
Endings NumbersOf() {
    Endings numbers;
    for (const E value : Enumeration::Values<E>())
        if (static_cast<int>(value) != 0) numbers.push_back(std::to_string(static_cast<int>(value)));
    return numbers;
}

// Joins each beginning with each ending and keeps the order of the beginnings: {"1", "2"} with
// {"/Question", "/Answer1"} gives "1/Question", "1/Answer1", "2/Question", "2/Answer1". An empty
// list on either side gives an empty result.
Endings Each(const Endings& beginnings, const Endings& endings) {
    Endings all;
    for (const std::string& beginning : beginnings)
        for (const std::string& ending : endings)
            all.push_back(beginning + ending);
    return all;
}

// Turns table rows into endings. `find` gets the key and the row, and skips a row by returning an
// empty string.
template<class Grid, class Find>
Endings FromTable(Find find) {
    Endings all;
    for (const auto& [key, row] : Storage::GetGrid<Grid>()->Values())
        if (const std::string ending = find(key, *row); !ending.empty()) all.push_back(ending);
    return all;
}

Endings Features() {
    Endings names;
    for (const auto feature : Enumeration::Values<LocKitLocalizationFeatureTranslationKey>())
        names.push_back(Enumeration::Name(feature));
    return Each(names, {"/Name", "/Description"});
}

// The code handles all other values by name.
Endings TrainingProblems() {
    using enum TrainingSessionValidity;
    // Each problem outside this set must have a text under "Screens/TrainingScreen/InfoBox/". A
    // new enumerator is therefore checked by default, until it is added here.
    const std::set handled{Valid,
                           BaseStatCapReached,
                           SkillCapReached,
                           BaseStatsNotUnlocked,
                           EquipmentIsNotFreeBecOfUpgrading,
                           SkillRequiresHigherGymTier};
    Endings names;
    for (const auto problem : Enumeration::Values<TrainingSessionValidity>())
        if (!handled.contains(problem)) names.push_back(Enumeration::Name(problem));
    return names;
}

// Text keys of letters: named in the server's code, or after the type of event that they reward.
Endings Letters() {
    // An event needs a reward title only if it has a toplist and its type does not bring its own
    // letter. The key is the type's name with a small first letter, so a type AbcDef would give
    // "Title/abcDef.rewardTitle".
    Endings keys = FromTable<GameEventGSI>([](auto id, const GameEventGRSI& row) -> std::string {
        const bool hasOwnLetter = row.Type == GameEventType::ChampionshipDivision;
        if (hasOwnLetter || !Storage::GetGrid<GameEventToplistRewardGSI>()->HasToplist(static_cast<int>(id))) return "";
        std::string name = Enumeration::Name(row.Type);
        name.front() = static_cast<char>(std::tolower(name.front()));
        return "Title/" + name + ".rewardTitle";
    });
    // The first group becomes the folder and the second the rest of the key: TitleKey = "x" gives
    // "Title/x", and ContentKey = "x" gives "Content/x". The pattern needs exactly one space on
    // each side of the equals sign.
    const std::regex named("(Title|Content)Key = \"([^\"]+)\"");
    for (const auto& file : std::filesystem::recursive_directory_iterator(InSource("src/server"))) {
        if (file.path().extension() != ".cpp") continue;
        const std::string code = Files::Read(file.path()).value();
        // The matches point into `code`, so that string has to outlive the loop. A
        // default-constructed iterator marks the end.
        for (std::sregex_iterator found(code.begin(), code.end(), named), end; found != end; ++found)
            keys.push_back((*found)[1].str() + "/" + (*found)[2].str());
    }
    return keys;
}

// Prefixes of the terms built at run time, with all endings that the game adds. An empty list means that a missing text
// is allowed.
std::map<std::string, Endings> BuiltTerms() {
    const auto plans = TacticConstants::GetAllGameplanNames();
    const Endings planNames(plans.begin(), plans.end());
    // A prefix is joined to its endings as it stands, so it must carry its own slash or
    // underscore: "Tips/splash_" and "18" give "Tips/splash_18". The test also looks up whole
    // literals among these prefixes, so each must match its spelling in the code.
    return {
        {"Currencies/Description/", NumbersOf<CurrencyType>()},
        {"Currencies/Name/", NumbersOf<CurrencyType>()},
        {"ErrorMessages/", {}},
        {"FeatureInformation/", Features()},
        {"Game/Fight/", {"ko", "tko", "submission", "points"}},
        {"Game/GameplanContext/", planNames},
        {"Game/Tactic/", planNames},
        {"Game/VIP/VIPLevel",
         FromTable<VipLevelGSI>([](auto level, const VipLevelGRSI&) { return std::to_string(level); })},
        {"InboxMessages/", Letters()},
        {"Managers/", {}},
        {"Managers/Motto/", Numbers(1, 16)},
        {"Managers/Words/", {}},
        {"PushMessages/",
         FromTable<PushMessagesGSI>([](auto, const PushMessagesGRSI& row) { return row.IsEnabled ? row.LocKey : ""; })},
        {"Screens/Popup/CurrencyInfoTip/", {}},
        {"Screens/TrainingScreen/InfoBox/", TrainingProblems()},
        {"Storage/", {}}, // checked when the tables are compiled
        {"Storage/GameEvents/Name/",
         FromTable<GameEventGSI>([](auto, const GameEventGRSI& row) { return row.LocKey; })},
        {"Support/", Each(Each({"Articles/"}, {"Stamina", "Fights", "Teams", "Purchase", "LostAccount", "Connection",
                                               "Report", "DeleteData"}),
                          {"/Title", "/Text"})},
        {"Survey/", Each(Numbers(1, 3), {"/Question", "/Answer1", "/Answer2", "/Answer3", "/Answer4"})},
        {"Tips/TrainerTipPopup/MJTrigger_", {}},
        {"Tips/splash_", Numbers(1, 18)},
        {"Tutorial/Onboarding/message_", NumbersOf<NavigationQuestMessageID>()},
        {"Tutorial/Unlocks/BaseSkills/Message_", Numbers(1, 7)},
        {"Tutorial/Unlocks/Disciplines/Message_", Numbers(1, 8)},
        {"Tutorial/V2Steps/message_", Numbers(1, 4)},
    };
}

// These look like terms, but are paths.
const std::set<std::string> paths{"Advertisements/", "Advertisements/End", "Advertisements/Load", "Tutorial/",
                                  "Tutorial/TutorialCameraPackage"};

std::set<std::string> EnglishTerms() {
    std::set<std::string> terms;
    for (const auto& file : std::filesystem::recursive_directory_iterator(InSource("assets/texts/en"))) {
        if (!file.is_regular_file()) continue;
        const Json texts = Json::Parse(Files::Read(file.path()).value());
        for (const auto& [term, text] : texts.Members())
            terms.insert(term);
    }
    return terms;
}

TEST(BuiltTermsTest, EveryTermInTheCodeHasAText) {
    const Process process;
    Storage::LoadStorageData(Files::Read(InBuild("share/data/storage.blob")).value(), 1);
    const std::set<std::string> terms = EnglishTerms();
    const auto built = BuiltTerms();
    // A prefix with an empty list checks nothing here, but still counts as a known literal below.
    for (const auto& [beginning, endings] : built)
        for (const std::string& ending : endings)
            EXPECT_TRUE(terms.contains(beginning + ending)) << beginning + ending;

    // A group is the part of a term before its first slash, such as "Screens". A term without a
    // slash is a group as a whole.
    std::set<std::string> groups;
    for (const std::string& term : terms)
        groups.insert(term.substr(0, term.find('/')));
    // Matches quoted text that starts with a capital letter and contains a slash, and splits it at
    // the first one: "Screens/Popup/common_no" becomes "Screens" and "/Popup/common_no". Literals
    // with spaces or hyphens do not match.
    const std::regex literal("\"([A-Z]\\w+)(/[\\w./]*)\"");
    for (const char* part : {"src/client", "src/server", "src/shared"})
        for (const auto& file : std::filesystem::recursive_directory_iterator(InSource(part))) {
            if (file.path().extension() != ".cpp" && file.path().extension() != ".h") continue;
            const std::string code = Files::Read(file.path()).value();
            for (std::sregex_iterator found(code.begin(), code.end(), literal), end; found != end; ++found) {
                const std::string term = (*found)[1].str() + (*found)[2].str();
                // A literal whose first part is no text group is taken for something other than a
                // term and passes.
                EXPECT_TRUE(!groups.contains((*found)[1]) || terms.contains(term) || built.contains(term) ||
                            paths.contains(term))
                    << term << " in " << file.path().filename()
                    << " has no text; if the code extends this term, add it to BuiltTerms";
            }
        }
}

}
}
