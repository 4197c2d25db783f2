/*
 * Collects the grid classes that register themselves during static initialisation and finds them
 * by table, and connects rows and grids to the storage they came from. Registrations form a linked
 * list, which the first call of All turns into a sorted vector that is kept, so a class registered
 * later would be absent. Rows and grids look up other tables in their own storage and use the
 * global one when they have none.
 */
#include "shared/data/GridStorageItem.h"

#include "shared/data/RecordLayout.h"
#include "shared/data/Storage.h"
#include "shared/rules/StorageHelper.h"

#include <algorithm>
#include <array>

namespace tolvex {

namespace {

// Constant initialisation sets this before the constructors of static objects run, so
// registrations in other source files can come in any order.
constinit GridClass::Registration* firstRegistration = nullptr;

}

GridClass::Registration::Registration(const GridClass& grid) : grid(&grid), next(firstRegistration) {
    firstRegistration = this;
}

const std::vector<const GridClass*>& GridClass::All() {
    static const std::vector<const GridClass*> all = [] {
        std::vector<const GridClass*> found;
        for (const Registration* entry = firstRegistration; entry; entry = entry->next)
            found.push_back(entry->grid);
        // The order of registration across source files is not fixed. Sorting makes it stable and
        // puts equal tables side by side, where adjacent_find can see them.
        std::ranges::sort(found, {}, &GridClass::Table);
        const auto twice = std::ranges::adjacent_find(found, {}, &GridClass::Table);
        if (twice != found.end())
            throw std::logic_error("Two classes read the table " + Enumeration::Name((*twice)->Table) + ".");
        return found;
    }();
    return all;
}

const GridClass* GridClass::Find(StorageKeyType table) {
    // Indexed by the table's number as a byte; tables without a registered class stay null.
    static const std::array<const GridClass*, 256> byTable = [] {
        std::array<const GridClass*, 256> grids{};
        for (const GridClass* grid : All())
            grids[static_cast<std::uint8_t>(grid->Table)] = grid;
        return grids;
    }();
    return byTable[static_cast<std::uint8_t>(table)];
}

std::string GridRowStorageItem::Localise(std::string_view locKey, std::string_view property) const {
    // The lowest byte of SK is the table and the bits above it are the row's key.
    return StorageHelper::Localise(static_cast<StorageKeyType>(SK & 0xFF), locKey, property);
}

std::string GridRowStorageItem::LocaliseEN(std::string_view locKey, std::string_view property) const {
    return StorageHelper::Localise(static_cast<StorageKeyType>(SK & 0xFF), locKey, property,
                                   StorageHelper::EnglishLanguage());
}

std::shared_ptr<GridStorageItem> GridRowStorageItem::FindGrid(StorageKeyType table, const std::type_info& type) const {
    const StorageImplementation* const own = Gsi ? Gsi->Storage() : nullptr;
    return (own ? *own : *Storage::Implementation()).GetGrid(table, type, {});
}

std::shared_ptr<GridStorageItem> GridStorageItem::FindGrid(StorageKeyType table, const std::type_info& type) const {
    return (storage ? *storage : *tolvex::Storage::Implementation()).GetGrid(table, type, {});
}

void GridStorageItem::Fill(const RecordLayout& layout, const StorageKey& key, GridRowStorageItem& row,
                           void* record) const {
    // The grid must already belong to a storage, because the record is looked up there by the key
    // just set.
    row.Gsi = this;
    row.SK = key.Key();
    RecordReader reader(storage->Data().Find(row.SK));
    layout.Decode(reader, record);
}

std::vector<const CohortOverrideGRSI*> GridStorageItem::OverridesOf(const StorageKey& key) const {
    // Returns before the storage is used, so this also works for a grid that has none.
    if (cohorts.empty()) return {};
    return storage->OverridesOf(*this, key);
}

std::shared_ptr<const void> GridStorageItem::Life() const {
    // Shares ownership of the whole storage, not only of this grid.
    return storage ? storage->shared_from_this() : nullptr;
}

}
