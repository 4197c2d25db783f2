/*
 * Runs one of three jobs, chosen by the first word of the command line. The number of words must
 * fit the job; otherwise WrongWords is thrown, as it is when there are no words.
 */
#include "tools/Tool.h"
#include "tools/training/Catalogue.h"
#include "tools/training/Clips.h"
#include "tools/training/Strips.h"

constexpr std::string_view usage = R"(training clips ITEMS TRAINING FOLDER
training catalogue DATA ITEMS TRAINING FILE
training strips ITEMS TRAINING SHARE PICTURE [NAME | women | turned=-80 | columns=8 | across=1 | size=200 | high=2.3 | tier=4] ...
Makes the motions of those who train, and of their machines; or a list of them for the game; or shows them, drawn with the meshes in SHARE.)";

int main(int count, char** given) {
    using namespace tolvex;
    return RunTool(count, given, usage, [](const std::vector<std::string>& words) {
        const std::string what = words.empty() ? "" : words[0];
        // The job itself counts as a word, so three paths make four. Only `strips` takes more, as
        // options after its fifth word.
        if (what == "clips" && words.size() == 4)
            MakeClips(words[1], words[2], words[3]);
        else if (what == "catalogue" && words.size() == 5)
            WriteCatalogue(words[1], words[2], words[3], words[4]);
        else if (what == "strips" && words.size() >= 5)
            Strips({words.begin() + 5, words.end()}).Draw(words[1], words[2], words[3], words[4]);
        else
            throw WrongWords();
        return 0;
    });
}
