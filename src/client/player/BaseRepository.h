/*
 * Shares its items with the callers, so one that is replaced, deleted or cleaned out lives on for
 * whoever still holds it.
 */
#pragma once

#include "base/core/Errors.h"
#include "client/foundation/RepositoryItem.h"

#include <concepts>
#include <map>
#include <memory>

namespace tolvex {

// Keeps the latest item of each id.
template<std::derived_from<RepositoryItem> T>
class BaseRepository {
public:
    void AddOrUpdate(std::shared_ptr<T> item) {
        if (!item) throw MissingArgumentError("item");
        items[item->GetID()] = item;
    }
    // Goes by the id alone: it also removes a different object with that id, and does nothing when
    // none is kept.
    void Delete(const T& item) { items.erase(item.GetID()); }
    // Null when there is none.
    std::shared_ptr<T> GetByID(std::int64_t id) const {
        const auto found = items.find(id);
        return found == items.end() ? nullptr : found->second;
    }
    void Clean() { items.clear(); }

private:
    std::map<std::int64_t, std::shared_ptr<T>> items;
};

}
