#pragma once

#include "tools/furniture/Machine.h"
#include "tools/training/Way.h"

namespace tolvex {

// An exercise, and its machine.
struct Lesson {
    Way way;
    std::string machine;

    std::string Name() const { return machine + "_" + way.name; }
};

// All exercises on the machines. Each file in `machines` is named after its machine.
std::vector<Lesson> ReadLessons(const std::filesystem::path& ways);
Machine ReadMachine(const std::filesystem::path& items, const std::string& name);

}
