#pragma once

#include "base/core/CheckedPointer.h"
#include "base/core/Describe.h"
#include "shared/data/RecordBytes.h"
#include "shared/data/StorageKey.h"

#include <memory>
#include <span>
#include <string>
#include <vector>

namespace tolvex {

class GridStorageItem;
class RecordLayout;
class StorageImplementation;
struct CohortOverrideGRSI;

// Named groups of players, such as the groups of an A/B test.
using Cohorts = std::vector<std::string>;

// A pointer to a row. It keeps the data of the row alive, even after a newer version is loaded. Using a missing row
// throws.
template<class TRow>
using RowPointer = CheckedPointer<const TRow>;

// The common members of all rows.
struct GridRowStorageItem {
    const GridStorageItem* Gsi = nullptr; // the grid that loaded the row
    std::int64_t SK = 0;                  // the StorageKey as a number

    // The row's key in its table, as a number.
    std::int64_t InnerKey() const { return SK >> 8; }

    // Another table of the same data, without cohorts.
    template<class TGrid>
    std::shared_ptr<TGrid> GetGrid() const {
        return std::static_pointer_cast<TGrid>(FindGrid(TGrid::Table, typeid(TGrid)));
    }

protected:
    // The text that players see for a key of this table; `property` is "Name", "Description", ...
    std::string Localise(std::string_view locKey, std::string_view property) const;
    // The same in English, whatever the player's language.
    std::string LocaliseEN(std::string_view locKey, std::string_view property) const;

private:
    std::shared_ptr<GridStorageItem> FindGrid(StorageKeyType table, const std::type_info& type) const;
};

// A table of the static data, for code that does not know its row type.
class GridStorageItem {
public:
    GridStorageItem() = default;
    GridStorageItem(const GridStorageItem&) = delete;
    GridStorageItem& operator=(const GridStorageItem&) = delete;
    virtual ~GridStorageItem() = default;

    virtual StorageKeyType GridKey() const = 0;
    virtual int Count() const = 0;
    virtual bool IsDynamic() const { return false; } // the table's own record lists its keys
    virtual bool IsStatic() const { return false; }  // the rows are numbered from 1

    // The cohorts whose overrides are applied to the rows.
    const Cohorts& GetCohorts() const { return cohorts; }
    const StorageImplementation* Storage() const { return storage; }
    template<class TGrid>
    std::shared_ptr<TGrid> GetGrid() const {
        return std::static_pointer_cast<TGrid>(FindGrid(TGrid::Table, typeid(TGrid)));
    }

    // Row keys as text are numbers or names of enumeration values. Throws for any other text, unless the table has a
    // row for unknown names.
    virtual StorageKey GetStorageKey(std::string_view key) const = 0;
    virtual std::vector<StorageKey> BaseInnerKeys() const = 0;
    virtual std::string KeyText(const StorageKey& key) const = 0;

    // The row as the type of its Description, or null.
    virtual std::shared_ptr<const void> GetRow(std::string_view key) const = 0;

    // Applies overrides to a row in place, so all holders of the row see them. False when there is no such row; throws
    // when a value does not fit its column.
    virtual bool OverrideRow(std::string_view key, std::span<const CohortOverrideGRSI* const> overrides) = 0;
    // Removes the overrides by reading the row again. False when it was never read.
    virtual bool ResetRowFromBaseStorage(std::string_view key) = 0;

    // Reads all rows now instead of on first use.
    virtual void Preload() const = 0;

    // Reads and writes the keys in the table's own record; the table's extra columns follow them.
    virtual void ReadKeys(RecordReader&) {}
    virtual void WriteKeys(std::span<const StorageKey>, RecordWriter&) const {}

protected:
    // Reads the row's record and gives it this grid and its key.
    void Fill(const RecordLayout& layout, const StorageKey& key, GridRowStorageItem& row, void* record) const;
    std::vector<const CohortOverrideGRSI*> OverridesOf(const StorageKey& key) const;
    // Keeps the data alive that was loaded together with this grid.
    std::shared_ptr<const void> Life() const;
    std::shared_ptr<GridStorageItem> FindGrid(StorageKeyType table, const std::type_info& type) const;

private:
    friend class StorageImplementation;

    Cohorts cohorts;
    const StorageImplementation* storage = nullptr;
};

// The type information of a grid class. GRID(GymTierGSI); in its .cpp file registers it.
class GridClass {
public:
    std::string_view Name;
    StorageKeyType Table;
    const std::type_info* Type;
    const Description& (*Row)();
    const Description* (*OwnColumns)(); // the table's own record without its keys; null for most tables
    std::unique_ptr<GridStorageItem> (*Create)();
    void* (*Object)(GridStorageItem& grid); // the grid as the type that OwnColumns describes
    void (*ReadTexts)(const void* row);     // reads all texts of a row that players may see

    // Ordered by table.
    static const std::vector<const GridClass*>& All();
    static const GridClass* Find(StorageKeyType table);

    struct Registration {
        explicit Registration(const GridClass& grid);
        const GridClass* grid;
        Registration* next;
    };

    template<class TGrid>
    static constexpr GridClass Of(std::string_view name) {
        return {.Name = name,
                .Table = TGrid::Table,
                .Type = &typeid(TGrid),
                .Row = &Description::Of<typename TGrid::Row>,
                .OwnColumns = []() -> const Description* {
                    if constexpr (Described<TGrid>)
                        return &Description::Of<TGrid>();
                    else
                        return nullptr;
                },
                .Create = []() -> std::unique_ptr<GridStorageItem> { return std::make_unique<TGrid>(); },
                .Object = [](GridStorageItem& grid) -> void* { return static_cast<TGrid*>(&grid); },
                .ReadTexts = [](const void* row) { ReadTextsOf(*static_cast<const typename TGrid::Row*>(row)); }};
    }

private:
    template<class TRow>
    static void ReadTextsOf([[maybe_unused]] const TRow& row) {
        if constexpr (requires { row.Name(); }) row.Name();
        if constexpr (requires { row.ShortName(); }) row.ShortName();
        if constexpr (requires { row.LongName(); }) row.LongName();
        if constexpr (requires { row.DisplayName(); }) row.DisplayName();
        if constexpr (requires { row.LocalisedName(); }) row.LocalisedName();
        if constexpr (requires { row.Description(); }) row.Description();
        if constexpr (requires { row.ShortDescription(); }) row.ShortDescription();
        if constexpr (requires { row.LongDescription(); }) row.LongDescription();
        if constexpr (requires { row.LocalisedDescription(); }) row.LocalisedDescription();
        if constexpr (requires { row.ActionVerb(); }) row.ActionVerb();
        if constexpr (requires { row.Biography(); }) row.Biography();
        if constexpr (requires { row.Line(); }) row.Line();
    }
};

#define GRID(CLASS)                                                                                                    \
    static constexpr ::tolvex::GridClass CLASS##Class = ::tolvex::GridClass::Of<CLASS>(#CLASS);                        \
    static const ::tolvex::GridClass::Registration CLASS##Listing(CLASS##Class)

}
