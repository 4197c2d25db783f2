#pragma once

#include "base/core/Delegate.h"

#include <filesystem>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

namespace tolvex {

// One thing that was authored or made at build time, found by its path: "GUI/Kit/Button".
struct ResourceFile {
    std::string path;
    std::filesystem::path file;

    std::string Read() const;
};

// A class that can be loaded by path says which files are its own and how it is made of one:
//   static constexpr std::string_view FileEndings = ".yaml";
//   static std::shared_ptr<Template> Load(const ResourceFile& file);
template<class T>
concept ResourceType = requires(const ResourceFile& file) {
    { std::string_view(T::FileEndings) };
    { T::Load(file) } -> std::convertible_to<std::shared_ptr<T>>;
};

// Everything that ships with the program. The index made at build time decides what exists.
class Resources {
public:
    static Resources& Get();

    Resources();
    // Reads an index: a line for each file, its path, a tab, and the file seen from the index.
    void ReadIndex(const std::filesystem::path& index);
    // Takes the place of what had this path before.
    void Add(std::string path, std::filesystem::path file);

    // Paths mind case and have no ending.
    bool Contains(std::string_view path) const { return files.contains(path); }
    std::vector<std::string> PathsBelow(std::string_view folder) const;
    // The first file of that path with one of the endings ".png .jpg"; any file for an empty text.
    std::optional<ResourceFile> Find(std::string_view path, std::string_view endings = {}) const;
    std::optional<std::string> ReadText(std::string_view path) const;

    // The same object for everybody as long as somebody holds it, and until UnloadUnused. Null when there is none;
    // a file that cannot be read is logged.
    template<ResourceType T>
    std::shared_ptr<T> Load(std::string_view path) {
        if (const auto held = Held(typeid(T), path)) return std::static_pointer_cast<T>(held);
        return std::static_pointer_cast<T>(
            Keep(typeid(T), path, T::FileEndings,
                 [](const ResourceFile& file) -> std::shared_ptr<void> { return T::Load(file); }));
    }
    // The same, handed over in a later frame.
    template<ResourceType T>
    void LoadLater(std::string path, Delegate<std::shared_ptr<T>> done);

    void Release(std::string_view path);
    void UnloadUnused();

private:
    std::shared_ptr<void> Held(std::type_index type, std::string_view path) const;
    std::shared_ptr<void> Keep(std::type_index type, std::string_view path, std::string_view endings,
                               std::shared_ptr<void> (*load)(const ResourceFile&));
    static void Later(std::function<void()> action);

    std::map<std::string, std::vector<std::filesystem::path>, std::less<>> files;
    std::map<std::pair<std::string, std::type_index>, std::shared_ptr<void>, std::less<>> loaded;
};

template<ResourceType T>
void Resources::LoadLater(std::string path, Delegate<std::shared_ptr<T>> done) {
    Later([path = std::move(path), done = std::move(done)] { done(Get().Load<T>(path)); });
}

}
