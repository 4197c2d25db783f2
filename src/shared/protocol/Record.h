#pragma once

#include "base/core/CheckedPointer.h"
#include "shared/protocol/Nullable.h"

#include <vector>

namespace tolvex {

// A nested record: it is sent as parameters, and read as the class that describes them. It can be missing; using a
// missing one throws. Code that only passes it on needs just a forward declaration of the class.
template<class T>
using Record = CheckedPointer<T>;

// A list of records in which each element has its own type code.
template<class T>
using RecordList = Nullable<std::vector<Record<T>>>;

// An array of records with one common type code.
template<class T>
using RecordArray = Nullable<std::vector<T>>;

template<class T>
struct TypeMaker<Record<T>> {
    static constexpr Type Make() {
        return {.kind = Kind::Pointer,
                .size = sizeof(Record<T>),
                .element = &TypeOf<T>,
                .info = &typeid(Record<T>),
                .get = [](const void* holder) -> const void* { return static_cast<const Record<T>*>(holder)->get(); },
                .fill = [](void* holder) -> void* {
                    auto& record = *static_cast<Record<T>*>(holder);
                    record = std::make_shared<T>();
                    return record.get();
                },
                .clear = [](void* holder) { static_cast<Record<T>*>(holder)->reset(); }};
    }
};

}
