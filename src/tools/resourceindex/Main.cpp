#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <set>
#include <sstream>

namespace fs = std::filesystem;

// resourceindex INDEX FOLDER…
// Lists every file below the folders: its path without the folder and the extension, a tab, and its full path.
int main(int count, char** words) {
    if (count < 3) {
        std::cerr << "resourceindex INDEX FOLDER…\n";
        return 2;
    }
    const fs::path index = words[1];
    std::set<std::string> lines;
    for (int i = 2; i < count; ++i) {
        const fs::path folder = words[i];
        if (!fs::exists(folder)) continue;
        for (const auto& entry : fs::recursive_directory_iterator(folder)) {
            if (!entry.is_regular_file() || entry.path().filename().string().starts_with('.')) continue;
            const fs::path inside = fs::relative(entry.path(), folder);
            lines.insert((inside.parent_path() / inside.stem()).generic_string() + "\t" +
                         fs::relative(entry.path(), index.parent_path()).generic_string());
        }
    }
    std::ostringstream text;
    for (const std::string& line : lines)
        text << line << '\n';

    std::ostringstream before;
    if (std::ifstream old(index); old) before << old.rdbuf();
    if (before.str() == text.str()) return 0;
    fs::create_directories(index.parent_path());
    std::ofstream(index) << text.str();
    return 0;
}
