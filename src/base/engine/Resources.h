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

// A file of the program, found by its path: "GUI/Kit/Button".
struct ResourceFile {
    std::string path;
    std::filesystem::path file;

    std::string Read() const;
};

// A class that can be loaded by path defines its file endings and how to load it:
//   static constexpr std::string_view FileEndings = ".yaml";
//   static std::shared_ptr<Template> Load(const ResourceFile& file);
template<class T>
concept ResourceType = requires(const ResourceFile& file) {
    { std::string_view(T::FileEndings) };
    { T::Load(file) } -> std::convertible_to<std::shared_ptr<T>>;
};

// All files that ship with the program, as listed in the index created by the build.
class Resources {
public:
    static Resources& Get();

    Resources();
    // Reads an index. Each line has a path, a tab, and the file relative to the index.
    void ReadIndex(const std::filesystem::path& index);
    // Replaces an existing file with the same path.
    void Add(std::string path, std::filesystem::path file);

    // Paths are case-sensitive and have no file ending.
    bool Contains(std::string_view path) const { return files.contains(path); }
    std::vector<std::string> PathsBelow(std::string_view folder) const;
    // The first file with this path and one of the endings, such as ".png .jpg"; without endings, any file.
    std::optional<ResourceFile> Find(std::string_view path, std::string_view endings = {}) const;
    std::optional<std::string> ReadText(std::string_view path) const;

    // Returns the same object to all callers while it is in use, and until UnloadUnused. Null if there is no such file;
    // read errors are logged.
    template<ResourceType T>
    std::shared_ptr<T> Load(std::string_view path) {
        if (const auto held = Held(typeid(T), path)) return std::static_pointer_cast<T>(held);
        return std::static_pointer_cast<T>(
            Keep(typeid(T), path, T::FileEndings,
                 [](const ResourceFile& file) -> std::shared_ptr<void> { return T::Load(file); }));
    }
    // The same, but calls back in a later frame.
    template<ResourceType T>
    void LoadLater(std::string path, Delegate<std::shared_ptr<T>> done);
    // True if Load returns an existing object.
    template<ResourceType T>
    bool IsLoaded(std::string_view path) const {
        return Held(typeid(T), path) != nullptr;
    }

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
