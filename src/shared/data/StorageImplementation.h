#pragma once

#include "base/core/Process.h"
#include "shared/data/GridStorageItem.h"
#include "shared/data/StorageData.h"

#include <array>
#include <map>

namespace tolvex {

// One loaded version of the static data. Its records never change; tables and rows are decoded on first use. A newer
// version replaces it as a whole (see Storage), but it stays alive while parts of it are in use.
class StorageImplementation : public std::enable_shared_from_this<StorageImplementation> {
public:
    // Can run on any thread; all other functions must run on the thread that reads the tables. Throws when cohort
    // overrides contradict each other.
    static std::shared_ptr<StorageImplementation> Load(StorageData data, int version = 0);

    bool IsLoaded() const { return !data.Empty(); }
    int Version() const { return version; }
    // For loaders that learn the version only after loading.
    void SetVersion(int value) { version = value; }
    const StorageData& Data() const { return data; }

    // The table with the overrides of the given cohorts, applied in alphabetical order. Cohorts without overrides for
    // the table are ignored.
    template<class TGrid>
    std::shared_ptr<TGrid> GetGrid(const Cohorts& cohorts = {}) const {
        return std::static_pointer_cast<TGrid>(GetGrid(TGrid::Table, typeid(TGrid), cohorts));
    }
    std::shared_ptr<GridStorageItem> GetGrid(StorageKeyType table, const Cohorts& cohorts = {}) const;
    std::shared_ptr<GridStorageItem> GetGrid(StorageKeyType table, const std::type_info& type,
                                             const Cohorts& cohorts) const;

    // Decodes the large tables now, without cohorts and for each cohort that has overrides for them.
    void Preload() const;

    // A cache for values that the rules calculate from these tables. It lives as long as the tables.
    template<class T>
    T& Derived() const {
        return derived.Get<T>();
    }

    std::vector<const CohortOverrideGRSI*> OverridesOf(const GridStorageItem& grid, const StorageKey& key) const;

private:
    using OverrideList = std::vector<const CohortOverrideGRSI*>;
    // The overrides of one cohort for one table, indexed by the row's key as text.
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
