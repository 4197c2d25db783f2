#pragma once

#include <filesystem>
#include <string>

namespace tolvex {

// Paths in the checkout that contains the test program. They are found at run time, because compiled-in paths would
// force every clone to rebuild all tests.
inline std::string InBuild(const std::string& path) {
    return (std::filesystem::read_symlink("/proc/self/exe").parent_path().parent_path() / path).string();
}
inline std::string InSource(const std::string& path) {
    return InBuild("../../" + path);
}

}
