/*
 * Reads each file named Screens.h below src/client as text and compares the name and number of its
 * screens with VekScreen_Type, collecting the numbers of all files in one map so that duplicates
 * across features show up.
 */
#include "base/core/Files.h"
#include "client/screens/VekScreen_Type.h"
#include "support/Folders.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <map>
#include <regex>

namespace tolvex {
namespace {

// The features' Screens.h files repeat the numbers, so that a new screen rebuilds only a few files.
TEST(ScreenNumbers, AreThoseOfTheEnumeration) {
    const std::regex declaration(R"(Screen<[^;{]*>\s+(\w+)\{(\d+)\})");
    std::map<std::int32_t, std::string> declared;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(InSource("src/client"))) {
        if (entry.path().filename() != "Screens.h") continue;
        const std::string text = Files::Read(entry.path()).value();
        for (std::sregex_iterator found(text.begin(), text.end(), declaration), end; found != end; ++found) {
            const std::string name = (*found)[1];
            const std::int32_t number = std::stoi((*found)[2]);
            const auto screen = Enumeration::Parse<VekScreen_Type>(name);
            // A name that the enumeration lacks becomes -1 and so differs from each number the
            // pattern can find.
            EXPECT_EQ(screen ? static_cast<std::int32_t>(*screen) : -1, number) << name << " in " << entry.path();
            const auto [other, isFirst] = declared.emplace(number, name);
            EXPECT_TRUE(isFirst) << name << " and " << other->second << " have the same number";
        }
    }
    // Without a minimum, a pattern that matches nothing would let the test pass.
    EXPECT_GT(declared.size(), 100U) << "the declarations have another form now";
}

}
}
