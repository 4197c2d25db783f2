/*
 * Shows or hides its object by the player's unlocks, and decides again on each change of unlocks,
 * user data or quests.
 */
#include "client/hub/views/FeatureGate.h"

#include "base/ui/Ink.h"
#include "base/ui/Sprite.h"
#include "client/foundation/GameNotificationMessages.h"
#include "client/foundation/MessageHub.h"
#include "client/player/UserController.h"
#include "client/player/UserUnlocks.h"

namespace tolvex {

DESCRIBE(FeatureGate, Component) {
    FIELDS(place, unlock);
}

void FeatureGate::Created() {
    UserController::OnUserUnlocksUpdated() += {this, &FeatureGate::Refresh};
    UserController::OnUserUpdated() += {this, [this](UserData&) { Refresh(); }};
    MessageHub::Instance().Subscribe<QuestsUpdatedGM>({this, [this](const QuestsUpdatedGM&) { Refresh(); }});
    Refresh();
}

void FeatureGate::Refresh() {
    // Until the player's data is there, the object stays as it is; the user update calls this
    // again.
    if (!UserController::HasUserData()) return;
    // The unlock field counts only without a place, and the icon then keeps its colour.
    if (place == Place::None) return Object().SetActive(UserController::UserUnlocks().IsUnlocked(unlock));
    Object().SetActive(Places::IsUnlocked(place));
    if (const SceneObject* const icon = Object().Find("icon"))
        icon->GetComponent<ui::Sprite>()->SetColor(
            ui::Ink::Named(Places::IsRequiredByChapter(place) ? "accent" : "text"));
}

}
