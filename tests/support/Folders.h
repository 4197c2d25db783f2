#pragma once

#include <filesystem>
#include <string>

namespace tolvex {

// Places of the checkout that a test was built from, told by where its program lies. Compiled in, they would make every
// clone compile all tests anew.
inline std::string InBuild(const std::string& path) {
    return (std::filesystem::read_symlink("/proc/self/exe").parent_path().parent_path() / path).string();
}
inline std::string InSource(const std::string& path) {
    return InBuild("../../" + path);
}

}
