#pragma once

#include "tools/furniture/Machine.h"
#include "tools/training/Way.h"

namespace tolvex {

// A way to train, and the machine for it.
struct Lesson {
    Way way;
    std::string machine;

    std::string Name() const { return machine + "_" + way.name; }
};

// Everything that can be done at the machines. Each file of `machines` is named after its machine.
std::vector<Lesson> ReadLessons(const std::filesystem::path& ways);
Machine ReadMachine(const std::filesystem::path& items, const std::string& name);

}
