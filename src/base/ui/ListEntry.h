#pragma once

#include "base/core/Describe.h"

#include <memory>
#include <typeinfo>
#include <vector>

namespace tolvex::ui {

// What one row of a list shows: an object of any class, which the row takes for what it is.
class ListEntry {
public:
    template<class T>
    explicit ListEntry(std::shared_ptr<T> object) : object(std::move(object)), type(&typeid(T)) {}

    // Null when it is no T. A described object may also be read as what it derives from.
    template<class T>
    const T* As() const {
        if (*type == typeid(T)) return static_cast<const T*>(object.get());
        if constexpr (Described<T>)
            if (const Description* own = Description::Of(*type))
                return static_cast<const T*>(own->Cast(const_cast<void*>(object.get()), Description::Of<T>()));
        return nullptr;
    }
    const std::type_info& Type() const { return *type; }

    // Records that a message brought are shared, others lie together; missing ones are left out.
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
