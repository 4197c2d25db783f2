/*
 * Decides on first use whether Firebase may run, and keeps the answer for the whole process. Until
 * Activate() has been called, IsActivated() returns false.
 */
#include "client/partners/FirebaseApplication.h"

#include "base/core/Log.h"
#include "base/core/Process.h"
#include "client/foundation/BlockedFeatures.h"
#include "client/partners/DataCollection.h"

#include <optional>

namespace tolvex {

namespace {

struct Decision {
    std::optional<bool> isUsable;
};

}

bool FirebaseApplication::IsActivated() {
    return Process::Get<Decision>().isUsable.value_or(false);
}

void FirebaseApplication::Activate(const Delegate<bool>& onComplete) {
    auto& isUsable = Process::Get<Decision>().isUsable;
    if (!isUsable) {
        const bool isBlocked = IsDeviceFeatureBlocked(DeviceFeature::Firebase);
        if (isBlocked) Log::i("Firebase feature disabled");
        // Both conditions are read only here. If consent is missing at this moment, false is
        // stored and a later consent has no effect until the next run.
        isUsable = !isBlocked && DataCollection::IsAllowed();
    }
    onComplete(*isUsable);
}

void FirebaseApplication::RunOnActivated(const Delegate<>& onComplete) {
    Activate({});
    if (IsActivated()) onComplete();
}

}
