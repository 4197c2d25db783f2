#pragma once

#include "shared/protocol/Nullable.h"

#include <memory>
#include <stdexcept>
#include <utility>
#include <vector>

namespace tolvex {

// A record within a record, and its typed form in one: it travels as parameters, and reads as the class that
// describes them. It can be missing; using a missing one throws. Whoever only passes it on needs no more than the
// class's declaration.
template<class T>
class Record : public std::shared_ptr<T> {
public:
    using std::shared_ptr<T>::shared_ptr;
    Record() = default;
    Record(std::shared_ptr<T> record) : std::shared_ptr<T>(std::move(record)) {}

    T& operator*() const {
        if (T* const record = this->get()) return *record;
        throw std::logic_error("Use of a record that the message did not bring.");
    }
    T* operator->() const { return &**this; }
};

// Records in a list, where each says its own type on the wire.
template<class T>
using RecordList = Nullable<std::vector<Record<T>>>;

// Records in an array, which says their type once for all.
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
