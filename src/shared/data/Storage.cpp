/*
 * Keeps the tables in use and their listeners in one state object that Process holds, so replacing
 * the data and notifying work on the same pair.
 */
#include "shared/data/Storage.h"

#include "shared/data/StorageBlob.h"

namespace tolvex {

namespace {

struct StorageState {
    std::shared_ptr<StorageImplementation> implementation = StorageImplementation::Load({});
    Event<> onLoaded;
};

}

const std::shared_ptr<StorageImplementation>& Storage::Implementation() {
    return Process::Get<StorageState>().implementation;
}

void Storage::Set(std::shared_ptr<StorageImplementation> loaded) {
    auto& state = Process::Get<StorageState>();
    state.implementation = std::move(loaded);
    // Comes after the assignment, so listeners that call Implementation() get the new tables.
    state.onLoaded.RaiseEach();
}

void Storage::LoadStorageData(std::string stream, int version) {
    Set(StorageImplementation::Load(StorageBlob::Read(std::move(stream)), version));
}

Event<>& Storage::OnLoaded() {
    return Process::Get<StorageState>().onLoaded;
}

}
