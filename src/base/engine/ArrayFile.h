#pragma once

#include <cstring>
#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

namespace tolvex {

// A file that is a row of named arrays: meshes, skeletons and motions. Readers skip names that they do not know.
class ArrayFile {
public:
    struct Entry {
        std::string name;
        std::string_view bytes; // of the content that was read

        template<class T>
        std::vector<T> As() const {
            std::vector<T> values(bytes.size() / sizeof(T));
            if (!values.empty())
                std::memcpy(static_cast<void*>(values.data()), bytes.data(), values.size() * sizeof(T));
            return values;
        }
    };
    // Throws when the content ends too early.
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
