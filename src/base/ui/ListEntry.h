#pragma once

#include "base/core/Describe.h"

#include <memory>
#include <typeinfo>
#include <vector>

namespace tolvex::ui {

// The data of a list row: an object of any class.
class ListEntry {
public:
    template<class T>
    explicit ListEntry(std::shared_ptr<T> object) : object(std::move(object)), type(&typeid(T)) {}

    // Null if it isn't a T. Described objects can also be read as their base class.
    template<class T>
    const T* As() const {
        if (*type == typeid(T)) return static_cast<const T*>(object.get());
        if constexpr (Described<T>)
            if (const Description* own = Description::Of(*type))
                return static_cast<const T*>(own->Cast(const_cast<void*>(object.get()), Description::Of<T>()));
        return nullptr;
    }
    const std::type_info& Type() const { return *type; }

    // Shares the records of a message and stores other objects together; skips missing ones.
    template<class T>
    static std::vector<ListEntry> Of(std::vector<T> objects) {
        std::vector<ListEntry> entries;
        entries.reserve(objects.size());
        if constexpr (requires(const T& held) { std::shared_ptr<typename T::element_type>(held); }) {
            for (T& held : objects)
                if (held) entries.emplace_back(std::shared_ptr<typename T::element_type>(std::move(held)));
        } else {
            const auto all = std::make_shared<const std::vector<T>>(std::move(objects));
            for (const T& one : *all)
                entries.emplace_back(std::shared_ptr<const T>(all, &one));
        }
        return entries;
    }

private:
    std::shared_ptr<const void> object;
    const std::type_info* type;
};

}
