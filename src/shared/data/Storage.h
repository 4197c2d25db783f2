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
    // Replaces the current data and notifies all listeners.
    static void Set(std::shared_ptr<StorageImplementation> loaded);
    // Loads the data from a stored stream. Throws when the stream is damaged, and then keeps the current data.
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
