#pragma once

#include <filesystem>
#include <stdexcept>
#include <yaml-cpp/yaml.h>

namespace tolvex {

// The library's own errors don't name the file.
inline YAML::Node LoadYaml(const std::filesystem::path& file) {
    try {
        return YAML::LoadFile(file.string());
    } catch (const YAML::Exception& error) {
        throw std::runtime_error(file.string() + ": " + error.what());
    }
}

}
