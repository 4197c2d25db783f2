#pragma once

#include "shared/protocol/Nullable.h"

#include <memory>
#include <stdexcept>
#include <utility>
#include <vector>

namespace tolvex {

// A nested record: it is sent as parameters, and read as the class that describes them. It can be missing; using a
// missing one throws. Code that only passes it on needs just a forward declaration of the class.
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
