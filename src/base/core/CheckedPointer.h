#pragma once

#include <memory>
#include <stdexcept>
#include <utility>

namespace tolvex {

// For objects that can be missing, such as those of which only a newer server knows. Using a missing one throws, which
// ends one callback and is logged, where a std::shared_ptr would crash.
template<class T>
class CheckedPointer : public std::shared_ptr<T> {
public:
    using std::shared_ptr<T>::shared_ptr;
    CheckedPointer() = default;
    CheckedPointer(std::shared_ptr<T> object) : std::shared_ptr<T>(std::move(object)) {}

    T& operator*() const {
        if (T* const object = this->get()) return *object;
        throw std::logic_error("Use of a missing object.");
    }
    T* operator->() const { return &**this; }
};

}
