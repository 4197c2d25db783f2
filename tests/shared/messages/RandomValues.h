#pragma once

#include "base/core/Describe.h"

#include <random>

namespace tolvex {

// Fills any described value with random content. About one in eight optional values is missing.
class RandomValues {
public:
    explicit RandomValues(std::uint32_t seed) : random(seed) {}

    void Fill(const Type& type, void* value);
    void FillRecord(const Description& description, void* record);

private:
    void FillElement(const Type& type, void* element);
    void* AddKey(const Type& map, void* value);
    std::size_t Below(std::size_t limit) { return random() % limit; }

    std::mt19937 random;
};

}
