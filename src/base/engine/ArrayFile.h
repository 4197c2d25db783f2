#pragma once

#include <cstring>
#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

namespace tolvex {

// A file with named arrays: meshes, skeletons and motions. Readers skip unknown names.
class ArrayFile {
public:
    struct Entry {
        std::string name;
        std::string_view bytes; // refers to the content passed to Read

        template<class T>
        std::vector<T> As() const {
            std::vector<T> values(bytes.size() / sizeof(T));
            if (!values.empty())
                std::memcpy(static_cast<void*>(values.data()), bytes.data(), values.size() * sizeof(T));
            return values;
        }
    };
    // Throws if the content is incomplete.
    static std::vector<Entry> Read(std::string_view content);

    template<class T>
    void Add(std::string_view name, const std::vector<T>& values) {
        static_assert(std::is_trivially_copyable_v<T>);
        AddBytes(name, {reinterpret_cast<const char*>(values.data()), values.size() * sizeof(T)});
    }
    void AddBytes(std::string_view name, std::string_view bytes);
    void Save(const std::filesystem::path& file) const;

private:
    std::string content;
};

}
