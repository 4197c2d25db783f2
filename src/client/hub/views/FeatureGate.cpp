#include "client/hub/views/FeatureGate.h"

#include "client/player/UserController.h"
#include "client/player/UserUnlocks.h"

namespace tolvex {

DESCRIBE(FeatureGate) {
    d.Base<Component>().Field("unlock", &FeatureGate::unlock);
}

void FeatureGate::Created() {
    UserController::OnUserUnlocksUpdated() += {this, &FeatureGate::Refresh};
    UserController::OnUserUpdated() += {this, [this](UserData&) { Refresh(); }};
    Refresh();
}

void FeatureGate::Refresh() {
    if (UserController::HasUserData()) Object().SetActive(UserController::UserUnlocks().IsUnlocked(unlock));
}

}
