#include "tools/training/Catalogue.h"
#include "tools/training/Clips.h"
#include "tools/training/Strips.h"

#include <iostream>

constexpr std::string_view help = R"(training clips ITEMS WAYS FOLDER
training catalogue DATA ITEMS WAYS FILE
training strips ITEMS WAYS SHARE PICTURE [NAME | women | turned=-80 | columns=8 | across=1 | size=200 | high=2.3 | tier=4] ...
Makes the motions of those who train, and of their machines; or a list of them for the game; or shows them, drawn with the meshes in SHARE.
)";

int main(int count, char** words) {
    using namespace tolvex;
    const std::vector<std::string> all(words + 1, words + count);
    const std::string what = all.empty() ? "" : all[0];
    try {
        if (what == "clips" && all.size() == 4) {
            MakeClips(all[1], all[2], all[3]);
        } else if (what == "catalogue" && all.size() == 5) {
            WriteCatalogue(all[1], all[2], all[3], all[4]);
        } else if (what == "strips" && all.size() >= 5) {
            Strips({all.begin() + 5, all.end()}).Draw(all[1], all[2], all[3], all[4]);
        } else {
            std::cerr << help;
            return 2;
        }
        return 0;
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
        return 1;
    }
}
