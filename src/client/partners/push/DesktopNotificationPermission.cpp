/*
 * Joins two facts: whether the desktop shows notices, learned through Refresh, and the player's
 * consent, stored in the prefs. Request stores consent only if notices are offered, so Refresh
 * must have answered before it.
 */
#include "client/partners/push/DesktopNotificationPermission.h"

#include "client/foundation/PlayerPrefs.h"

namespace tolvex {

namespace {

const BoolPlayerPrefs granted("DesktopNoticesGranted");

}

bool DesktopNotificationPermission::Granted() const {
    // False until Refresh has answered, even when consent is stored.
    return isOffered && granted.GetValue();
}

void DesktopNotificationPermission::Refresh(const Delegate<>& done) {
    if (isChecked) return done();
    notices.Ask({this, [this, done](bool isShown) {
                     isChecked = true;
                     isOffered = isShown;
                     done();
                 }});
}

void DesktopNotificationPermission::Request(const Delegate<bool>& done) {
    if (isOffered) granted.SetValue(true);
    done(isOffered);
}

}
