#pragma once

#include "base/core/Delegate.h"
#include "base/core/ServerDateTime.h"

#include <optional>

namespace tolvex {

// A cached value. It is computed again when it is read after MarkOutdated().
template<class T>
class CachedValue {
public:
    CachedValue() = default;
    explicit CachedValue(T value) { Update(std::move(value)); }

    CachedValue& AddUpdateCallback(Question<T> callback) {
        cacheValueGetter = std::move(callback);
        isDirty = true;
        return *this;
    }
    // How long IsUpToDate() stays true. An older value isn't computed again by itself.
    CachedValue& AddUpToDateTime(TimeSpan span) {
        upToDateTime = span;
        return *this;
    }

    const T& Value() {
        if (isDirty && cacheValueGetter) Refresh();
        return cachedValue;
    }
    void Update(T value) {
        cachedValue = std::move(value);
        isDirty = false;
        updateDateTime = CustomDate::ServerNow();
    }
    void Refresh() { Update(cacheValueGetter()); }
    void MarkOutdated() { isDirty = true; }
    bool IsUpToDate() const {
        return !isDirty && upToDateTime && ServerDateTime::PassedFrom(updateDateTime) < *upToDateTime;
    }

private:
    T cachedValue{};
    Question<T> cacheValueGetter;
    std::optional<TimeSpan> upToDateTime;
    DateTime updateDateTime;
    bool isDirty = false;
};

}
