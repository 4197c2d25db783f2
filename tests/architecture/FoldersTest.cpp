/*
 * Checks the source tree against the rules for its folders by searching the text of the files. The
 * order of the folders is read from docs/architecture.md, so changing that sentence changes what
 * the first test accepts. For each layer, the test gives both ends of an include a place on the
 * map and compares their ranks. A second test checks that hooks name the client folder that fills
 * them.
 */
#include "support/Folders.h"
#include "base/core/Files.h"
#include "base/core/Text.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <map>
#include <regex>

namespace tolvex {
namespace {

// The order of the folders of `src/client` or `src/server` on the map. Folders joined by "and" have the same rank.
std::map<std::string, int> OrderIn(const std::string& layer) {
    const std::string map = Files::Read(InSource("docs/architecture.md")).value();
    // The inner search finds the layer's paragraph, the outer one the list after it. If either
    // phrase is gone, substr throws and the test fails.
    const std::size_t begin = map.find("in this order:", map.find("Within `src/" + layer + "`"));
    // The list ends at the first period, so nothing in it may contain one.
    const std::string list = map.substr(begin, map.find('.', begin) - begin);
    const std::regex word("`([\\w/]+)`( and)?");
    std::map<std::string, int> order;
    int place = 0;
    for (std::sregex_iterator found(list.begin(), list.end(), word), end; found != end; ++found) {
        order[(*found)[1]] = place;
        // The rank stays the same after a name followed by "and": `a`, `b` and `c`, `d` get 0, 1,
        // 1 and 2.
        if (!(*found)[2].matched) ++place;
    }
    return order;
}

struct Place {
    std::string folder;
    bool isView;
};

// Some subfolders have their own place on the map.
Place PlaceOf(const std::string& path, const std::map<std::string, int>& order) {
    const std::size_t end = path.find('/');
    // The first two parts of the path: "a/b/X.h" gives "a/b", which counts if the map lists it;
    // otherwise the folder is "a".
    const std::string inner = path.substr(0, path.find('/', end + 1));
    return {order.contains(inner) ? inner : path.substr(0, end), path.find("/views/") != std::string::npos};
}

// Screens and widgets that every folder may use.
bool IsShared(const std::string& folder) {
    return folder == "screens" || folder == "widgets";
}

// Declarations of screens and popups, which files in every folder may include.
bool DeclaresScreens(const std::string& path) {
    return path.ends_with("Screens.h") || path.ends_with("Popups.h") || path == "screens/Screen.h";
}

// On the server, nobody can use a file that defines nothing for others: it has no header, and no function of another
// file's header. Such files answer requests.
bool IsUsedByNobody(const std::filesystem::path& file, const std::string& text) {
    // Matches a definition that starts a line, such as "void Foo::Bar(". Indented ones do not
    // count, so the result depends on the formatting.
    static const std::regex definition("\n[A-Za-z][\\w:<>,&* ]*::\\w+\\(");
    return !std::filesystem::exists(std::filesystem::path(file).replace_extension(".h")) &&
           !std::regex_search(text, definition);
}

class Folders : public testing::TestWithParam<std::string> {};

TEST_P(Folders, IncludeOnlyLowerFolders) {
    const auto order = OrderIn(GetParam());
    const std::filesystem::path layer = InSource("src/" + GetParam());
    // Captures includes from the same layer; those from other folders of src are not checked here.
    const std::regex include("#include \"" + GetParam() + "/([^\"]+)\"");
    for (const auto& entry : std::filesystem::recursive_directory_iterator(layer)) {
        const std::string path = std::filesystem::relative(entry.path(), layer).string();
        // Files directly in the layer's folder have no rank and may include what they like.
        if (!entry.is_regular_file() || path.find('/') == std::string::npos) continue;
        const Place from = PlaceOf(path, order);
        ASSERT_TRUE(order.contains(from.folder)) << from.folder << " is missing from docs/architecture.md";
        const std::string text = Files::Read(entry.path()).value();
        // Files on top may include later folders, since nothing below can depend on them: on the
        // server those that nobody uses, on the client views outside the shared folders.
        const bool isOnTop =
            GetParam() == "server" ? IsUsedByNobody(entry.path(), text) : from.isView && !IsShared(from.folder);
        for (std::sregex_iterator found(text.begin(), text.end(), include), end; found != end; ++found) {
            const Place to = PlaceOf((*found)[1], order);
            if (to.folder == from.folder || (!to.isView && DeclaresScreens((*found)[1]))) continue;
            const std::string line = path + " includes " + (*found)[1].str();
            // This holds even for files on top. The rank check below lets folders of equal rank
            // include each other.
            if (to.isView && !IsShared(to.folder))
                ADD_FAILURE() << line << ", a view of another feature";
            else if (!isOnTop && order.at(to.folder) > order.at(from.folder))
                ADD_FAILURE() << line << ", which is in a later folder";
        }
    }
}

INSTANTIATE_TEST_SUITE_P(Layers, Folders, testing::Values("client", "server"));

TEST(Hooks, NameTheFolderThatImplementsThem) {
    const std::filesystem::path client = InSource("src/client");
    // HOOK names a hook and the folder expected to fill it; FILL_HOOK marks the file that does.
    // The first group tells them apart.
    const std::regex hook("\n(FILL_)?HOOK\\((\\w+),\\s*(\\w*)");
    std::map<std::string, std::string> named, real;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(client)) {
        if (!entry.is_regular_file()) continue;
        const std::string folder = *std::filesystem::relative(entry.path(), client).begin();
        const std::string text = Files::Read(entry.path()).value();
        for (std::sregex_iterator found(text.begin(), text.end(), hook), end; found != end; ++found)
            if ((*found)[1].matched)
                real[(*found)[2]] = folder;
            else
                named[(*found)[2]] = (*found)[3];
    }
    // Without this, a pattern that no longer matches would let the loop below pass with nothing to
    // check.
    EXPECT_FALSE(real.empty());
    for (const auto& [name, folder] : real)
        EXPECT_EQ(named[name], folder) << name;
}

}
}
