/*
 * Gathers the ways of training from the files in `machines` into lessons, each paired with the
 * name of its machine, and loads a machine by name.
 */
#include "tools/training/Lessons.h"
#include "tools/Yaml.h"

#include <filesystem>
#include <set>

namespace tolvex {

namespace fs = std::filesystem;

std::vector<Lesson> ReadLessons(const std::filesystem::path& ways) {
    std::vector<Lesson> lessons;
    Trainer trainer(ways);
    // The set sorts the files, because a directory is listed in no fixed order.
    std::set<fs::path> files(fs::directory_iterator(ways / "machines"), fs::directory_iterator{});
    for (const std::filesystem::path& file : files)
        for (Way& way : trainer.Read(file)) {
            // Read before `way` is moved from.
            const std::string on = way.on.empty() ? file.stem().string() : way.on;
            lessons.push_back({std::move(way), on});
        }
    return lessons;
}

Machine ReadMachine(const std::filesystem::path& items, const std::string& name) {
    const fs::path file = items / "things" / (name + ".yaml");
    return fs::exists(file) ? Machine(LoadYaml(file)) : Machine();
}

}
