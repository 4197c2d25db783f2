#pragma once

#include "base/core/Describe.h"

#include <string>
#include <string_view>

namespace tolvex {

// The binary format of the asset catalog. A record begins with its size, the highest index of its members and an offset
// for each index, all as 32-bit little-endian numbers; the offset 0 marks a missing member. A list is the number of its
// records, followed by the records.
namespace IndexedObject {

std::string Write(const Type& record, const void* object);
template<Described T>
std::string Write(const T& object) {
    return Write(TypeOf<T>, &object);
}

// Throws when a size or an offset points outside the data. Ignores unknown indexes.
void Read(std::string_view bytes, const Type& record, void* object);
template<Described T>
T Read(std::string_view bytes) {
    T object;
    Read(bytes, TypeOf<T>, &object);
    return object;
}

}

}
