#pragma once

#include "base/core/Event.h"
#include "shared/data/StorageImplementation.h"

namespace tolvex {

// The static data that is in use. Main thread only.
//
//   const auto tier = Storage::GetGrid<GymTierGSI>()->Get(3);
//   if (tier) cost = tier->Price;
class Storage {
public:
    // Never null: before the first load every table is empty.
    static const std::shared_ptr<StorageImplementation>& Implementation();
    // Puts another state in the place of the current one and tells everybody.
    static void Set(std::shared_ptr<StorageImplementation> loaded);
    // The same from a stored stream. Throws when that is damaged; the current data then stays.
    static void LoadStorageData(std::string stream, int version);
    static Event<>& OnLoaded();

    static int Version() { return Implementation()->Version(); }
    static bool IsLoaded() { return Implementation()->IsLoaded(); }

    template<class TGrid>
    static std::shared_ptr<TGrid> GetGrid(const Cohorts& cohorts = {}) {
        return Implementation()->GetGrid<TGrid>(cohorts);
    }
};

}
