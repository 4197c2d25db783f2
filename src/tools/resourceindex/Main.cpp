/*
 * Writes an index that leads from a short name to a file. The lines gather in a set, which puts
 * them in the same order on each run, whatever order the file system gives.
 */
#include "base/core/Files.h"
#include "base/core/Text.h"
#include "tools/Tool.h"

#include <set>
#include <span>

using namespace tolvex;
namespace fs = std::filesystem;

int main(int count, char** given) {
    constexpr auto usage =
        "resourceindex INDEX FOLDER…\n"
        "Lists every file below the folders: its path without the folder and the extension, a tab, and its full path.";
    return RunTool(count, given, usage, [](const std::vector<std::string>& words) {
        if (words.size() < 2) throw WrongWords();
        const fs::path index = words[0];
        std::set<std::string> lines;
        for (const fs::path folder : std::span(words).subspan(1)) {
            if (!fs::exists(folder)) continue;
            for (const auto& entry : fs::recursive_directory_iterator(folder)) {
                if (!entry.is_regular_file() || entry.path().filename().string().starts_with('.')) continue;
                const fs::path inside = fs::relative(entry.path(), folder);
                // With the index out/list.txt and the folder assets, assets/cards/wolf.png gives
                // "cards/wolf", a tab and "../assets/cards/wolf.png".
                lines.insert((inside.parent_path() / inside.stem()).generic_string() + "\t" +
                             fs::relative(entry.path(), index.parent_path()).generic_string() + "\n");
            }
        }
        const std::string text = Text::Join(lines, "");
        // An unchanged index is not written, so its modification time stays the same.
        if (Files::Read(index) != text) Files::Write(index, text);
        return 0;
    });
}
