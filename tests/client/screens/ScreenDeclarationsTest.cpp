/*
 * Checks the text of the client's headers with regular expressions instead of including them. One
 * test compares the declared numbers with VekScreen_Type, the other looks for includes of screen
 * or popup lists. Both take their input from ForEachHeader, which walks src/client, so a new
 * header is covered without being named here.
 */
#include "base/core/Enumeration.h"
#include "base/core/Files.h"
#include "client/screens/Screen.h"
#include "support/Folders.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <map>
#include <regex>

namespace tolvex {
namespace {

// Calls `read` with the path and the text of each of the client's headers.
template<class F>
void ForEachHeader(F read) {
    for (const auto& entry : std::filesystem::recursive_directory_iterator(InSource("src/client")))
        if (entry.path().extension() == ".h") read(entry.path(), Files::Read(entry.path()).value());
}

TEST(ScreenDeclarations, HaveTheNumbersOfTheList) {
    // The leading \n admits only declarations that begin a line, so indented ones are skipped.
    const std::regex declaration(R"(\ninline constexpr Screen<[^;{]*>\s+(\w+)\{(\d+)\})");
    std::map<std::int32_t, std::string> declared;
    ForEachHeader([&](const std::filesystem::path& path, const std::string& text) {
        for (std::sregex_iterator found(text.begin(), text.end(), declaration), end; found != end; ++found) {
            const std::string name = (*found)[1];
            const std::int32_t number = std::stoi((*found)[2]);
            const auto screen = Enumeration::Parse<VekScreen_Type>(name);
            // An unknown name counts as -1, which \d+ can't match, so it fails as well.
            EXPECT_EQ(screen ? static_cast<std::int32_t>(*screen) : -1, number) << name << " in " << path;
            const auto [other, isFirst] = declared.emplace(number, name);
            EXPECT_TRUE(isFirst) << name << " and " << other->second << " have the same number";
        }
    });
    EXPECT_GT(declared.size(), 100U) << "the declarations have another form now";
}

TEST(ScreenDeclarations, AreOnlyIncludedWhereScreensAreOpened) {
    // No folder on the path may be views: "client/screens/Screens.h" matches,
    // "client/screens/views/VekBundleScreens.h" doesn't.
    const std::regex declarations(R"(#include "client/((?!views/)\w+/)+(\w*Screens|\w*Popups)\.h")");
    ForEachHeader([&](const std::filesystem::path& path, const std::string& text) {
        std::smatch found;
        EXPECT_FALSE(std::regex_search(text, found, declarations))
            << path << ": " << found.str() << " lets a new screen rebuild everything that uses this header";
    });
}

}
}
