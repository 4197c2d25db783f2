#pragma once

#include "base/core/Process.h"
#include "shared/data/GridStorageItem.h"
#include "shared/data/StorageData.h"

#include <array>
#include <map>

namespace tolvex {

// One loaded state of the static data. Its records never change; tables and rows are decoded when they are first asked
// for. A newer state takes its place as a whole (see Storage), and this one lives on for those who hold something of it.
class StorageImplementation : public std::enable_shared_from_this<StorageImplementation> {
public:
    // May run on any thread; everything else belongs to the thread that reads the tables. Throws when the cohort
    // overrides contradict themselves.
    static std::shared_ptr<StorageImplementation> Load(StorageData data, int version = 0);

    bool IsLoaded() const { return !data.Empty(); }
    int Version() const { return version; }
    // For a loader that hears of the version only afterwards.
    void SetVersion(int value) { version = value; }
    const StorageData& Data() const { return data; }

    // The table with the overrides of those cohorts that have any for it, applied in alphabetical order.
    template<class TGrid>
    std::shared_ptr<TGrid> GetGrid(const Cohorts& cohorts = {}) const {
        return std::static_pointer_cast<TGrid>(GetGrid(TGrid::Table, typeid(TGrid), cohorts));
    }
    std::shared_ptr<GridStorageItem> GetGrid(StorageKeyType table, const Cohorts& cohorts = {}) const;
    std::shared_ptr<GridStorageItem> GetGrid(StorageKeyType table, const std::type_info& type,
                                             const Cohorts& cohorts) const;

    // Decodes the large tables now, without cohorts and for each cohort that has overrides for them.
    void Preload() const;

    // What the rules work out from these tables and want to keep for as long as the tables are valid.
    template<class T>
    T& Derived() const {
        return derived.Get<T>();
    }

    std::vector<const CohortOverrideGRSI*> OverridesOf(const GridStorageItem& grid, const StorageKey& key) const;

private:
    using OverrideList = std::vector<const CohortOverrideGRSI*>;
    // The overrides of one cohort for one table, by the row's key as text.
    struct TableOverrides {
        std::string cohort;
        std::map<std::string, OverrideList, std::less<>> rows;
    };

    void IndexOverrides();
    Cohorts Narrow(StorageKeyType table, const Cohorts& cohorts) const;
    std::unique_ptr<GridStorageItem> MakeGrid(const GridClass& grid, Cohorts cohorts) const;

    StorageData data;
    int version = 0;
    std::map<StorageKeyType, std::vector<TableOverrides>> overrides;
    mutable std::array<std::unique_ptr<GridStorageItem>, 256> plainGrids;
    mutable std::map<std::pair<StorageKeyType, Cohorts>, std::unique_ptr<GridStorageItem>> cohortGrids;
    mutable StateStore derived;
};

}
