#pragma once

#include "base/engine/Resources.h"

namespace tolvex {

// A resource that templates set by path and code can also set directly. It is loaded on first use.
template<ResourceType T>
class Asset {
public:
    Asset() = default;
    Asset(std::nullptr_t) {}
    Asset(std::shared_ptr<T> held) : held(std::move(held)) {}
    explicit Asset(std::string path) : path(std::move(path)) {}

    // Null if there is no resource.
    const std::shared_ptr<T>& Get() const {
        if (!held && !path.empty()) held = Resources::Get().Load<T>(path);
        return held;
    }
    explicit operator bool() const { return Get() != nullptr; }
    T* operator->() const { return Get().get(); }

    const std::string& Path() const { return path; }
    std::string ToText() const { return path; }
    static std::optional<Asset> FromText(std::string_view text) { return Asset(std::string(text)); }
    std::string Problem() const {
        return path.empty() || Resources::Get().Find(path, T::FileEndings) ? "" : "there is no resource " + path;
    }

private:
    std::string path;
    mutable std::shared_ptr<T> held;
};

}
