/*
 * Finds the program's files by path and shares the objects loaded from them. The index fills
 * files, and Find picks one by its ending. Load first asks Held for an existing object and
 * otherwise lets Keep create and store one. The stored reference keeps an object alive until
 * Release or UnloadUnused.
 */
#include "base/engine/Resources.h"

#include "base/core/Files.h"
#include "base/core/Log.h"
#include "base/core/MainThread.h"
#include "base/core/Process.h"

#include <fstream>
#include <ranges>
#include <sstream>

namespace tolvex {

// Keep catches this exception and logs it, but ReadText passes it on to its caller.
std::string ResourceFile::Read() const {
    auto content = Files::Read(file);
    if (!content) throw std::runtime_error("Cannot read " + file.string());
    return *std::move(content);
}

Resources& Resources::Get() {
    return Process::Get<Resources>();
}

Resources::Resources() {
    std::error_code error;
    // A program at /opt/game/bin/program reads /opt/game/share/resources.index.
    const auto index = std::filesystem::read_symlink("/proc/self/exe", error).parent_path().parent_path() / "share" /
                       "resources.index";
    if (std::filesystem::exists(index, error)) ReadIndex(index);
}

void Resources::ReadIndex(const std::filesystem::path& index) {
    std::ifstream stream(index);
    const std::string folder = index.parent_path().string() + '/'; // faster than joining paths
    for (std::string line; std::getline(stream, line);) {
        const auto tab = line.find('\t');
        // Lines without a tab are skipped.
        if (tab != std::string::npos) Add(line.substr(0, tab), folder + line.substr(tab + 1));
    }
}

void Resources::Add(std::string path, std::filesystem::path file) {
    // Files with different endings can share a path, so the list grows. Find searches it
    // backwards, and a later file with the same ending wins.
    files[std::move(path)].push_back(std::move(file));
}

std::vector<std::string> Resources::PathsBelow(std::string_view folder) const {
    std::vector<std::string> paths;
    // The slash keeps "GUI/Kit" from matching "GUI/Kitchen/Table".
    const std::string start = folder.empty() ? "" : std::string(folder) + "/";
    // The map is sorted, so all paths with this start are neighbours and the loop can stop at the
    // first other one.
    for (auto entry = files.lower_bound(start); entry != files.end() && entry->first.starts_with(start); ++entry)
        paths.push_back(entry->first);
    return paths;
}

std::optional<ResourceFile> Resources::Find(std::string_view path, std::string_view endings) const {
    const auto found = files.find(path);
    if (found == files.end()) return std::nullopt;
    std::istringstream wanted{std::string(endings)};
    // The order of the endings comes first: with ".png .jpg", a PNG file wins even if the JPG file
    // was added later.
    for (std::string ending; wanted >> ending;)
        for (const auto& file : std::views::reverse(found->second))
            if (file.extension() == ending) return ResourceFile{found->first, file};
    if (!endings.empty()) return std::nullopt;
    return ResourceFile{found->first, found->second.front()};
}

std::optional<std::string> Resources::ReadText(std::string_view path) const {
    const auto file = Find(path, ".txt .json .yaml");
    return file ? std::optional(file->Read()) : std::nullopt;
}

std::shared_ptr<void> Resources::Held(std::type_index type, std::string_view path) const {
    const auto found = loaded.find(std::pair(std::string(path), type));
    return found == loaded.end() ? nullptr : found->second;
}

// A failure is not stored, so the next Load tries again.
std::shared_ptr<void> Resources::Keep(std::type_index type, std::string_view path, std::string_view endings,
                                      std::shared_ptr<void> (*load)(const ResourceFile&)) {
    const auto file = Find(path, endings);
    if (!file) return nullptr;
    std::shared_ptr<void> made;
    try {
        made = load(*file);
    } catch (const std::exception& error) {
        Log::ex("The resource " + file->path + " cannot be loaded: " + error.what(), error, LogGroup::Assets);
        return nullptr;
    }
    if (made) loaded[{file->path, type}] = made;
    return made;
}

// Removes the objects of all types with this path. Callers that hold one keep it, but the next
// Load creates another.
void Resources::Release(std::string_view path) {
    std::erase_if(loaded, [path](const auto& entry) { return entry.first.first == path; });
}

void Resources::UnloadUnused() {
    // An unloaded resource may have held the last reference to another one.
    while (std::erase_if(loaded, [](const auto& entry) { return entry.second.use_count() == 1; }) > 0) {
    }
}

// Lets the LoadLater template in the header post its action without including MainThread there.
void Resources::Later(std::function<void()> action) {
    MainThread::Post(std::move(action));
}

}
