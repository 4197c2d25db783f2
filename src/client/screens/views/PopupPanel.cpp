/*
 * Runs the life of a popup: opening, entrance animation, closing and an optional fly-out. The
 * first Show or fly-out saves the initial look, and each Show restores it, so animations can
 * change the popup freely. The ways of closing meet in Close, which runs the onClose callback and
 * then reports to PopupSystem. That callback may show the same popup again, and isClosing is how
 * Show tells Close about it.
 */
#include "client/screens/views/PopupPanel.h"

#include "base/core/Guarded.h"
#include "base/core/Log.h"
#include "base/ui/Area.h"
#include "base/ui/FocusHolder.h"
#include "base/ui/TweenAlpha.h"
#include "base/ui/TweenPosition.h"
#include "base/ui/TweenScale.h"
#include "client/device/audio/AudioManager.h"
#include "client/screens/PopupSystem.h"

namespace tolvex {

DESCRIBE(PopupPanel, Component) {
    FIELDS(notifyPopupSystemWhenOpenedAndClosed, shouldBlockOverlays, soundOnOpening);
    HANDLERS(Hide, CloseOnBackButton);
}

void PopupPanel::Show(const Delegate<>& action) {
    onClose = action;
    Show();
}

void PopupPanel::Show() {
    if (!IsAlive()) {
        Log::e("Trying to show destroyed popup " + Object().Name());
        return;
    }
    // Tells a Close that is still running its callback that the popup is open again.
    isClosing = false;
    if (!initialState) SaveInitialPopupState();
    // Enter must not press what the player has selected for the previous subject of an open popup.
    if (IsActive())
        for (auto* const focus : Object().GetComponentsInChildren<ui::FocusHolder>()) {
            focus->SetEnabled(false);
            focus->SetEnabled(true);
        }
    // Fills the popup while it is still inactive on a fresh opening, so old content doesn't show.
    Refresh();
    // The popup shown last covers the others.
    if (Object().Parent()) Object().SetIndexInParent(Object().Parent()->Children().size() - 1);
    Object().SetActive(true);
    RestoreInitialPopupState();
    PlayEntrance();
    AudioManager::Instance().PlaySound(soundOnOpening);
    PopupSystem::Instance().OnShowPopup(*this);
}

void PopupPanel::SaveInitialPopupState() {
    const auto* area = GetComponent<ui::Area>();
    // The anchors stay at their defaults here; HideToTargetPosition fills them in before it
    // detaches the area.
    initialState = State{Object().LocalPosition(), Object().LocalScale(), area ? area->Alpha() : 1, {}};
    for (ui::Tween* tween : Object().GetComponentsInChildren<ui::Tween>(Inactive::Include))
        if (tween->Enabled()) entrance.emplace_back(tween);
}

void PopupPanel::RestoreInitialPopupState() {
    // Read before the cleanup empties the list. Without a fly-out the saved anchors were never
    // filled in, and applying them would spoil the layout.
    const bool hadLeft = !hideTweeners.empty();
    CleanTweenAnimations();
    Object().SetLocalPosition(initialState->position);
    Object().SetLocalScale(initialState->scale);
    auto* area = GetComponent<ui::Area>();
    if (!area) return;
    area->SetAlpha(initialState->alpha);
    if (!hadLeft) return;
    for (std::size_t side = 0; side < initialState->anchors.size(); ++side)
        area->SetAnchor(static_cast<ui::Side>(side), initialState->anchors[side]);
}

void PopupPanel::PlayEntrance() {
    for (const Ref<ui::Tween>& tween : entrance) {
        // A tween that is still enabled, as on the first opening, runs by itself; the others are
        // rewound and replayed.
        if (!tween || tween->Enabled()) continue;
        tween->SetFactor(0);
        tween->PlayForward();
    }
}

void PopupPanel::CleanTweenAnimations() {
    for (const Ref<Component>& tween : hideTweeners)
        if (tween) tween->Destroy();
    hideTweeners.clear();
}

void PopupPanel::Hide() {
    // Deactivating may destroy the popup, so the reference is checked before going on.
    const Ref<PopupPanel> self = this;
    if (IsAlive()) Object().SetActive(false);
    if (self) HideWithoutDisabling();
}

void PopupPanel::HideWithoutDisabling() {
    Close();
}

void PopupPanel::HideWithDestroy() {
    if (Close() && IsAlive()) Object().Destroy();
}

// False if a callback has shown it again with its next subject.
bool PopupPanel::Close() {
    isClosing = true;
    // The callback is taken out before it runs, so it runs once even if it hides the popup again.
    Guarded("what follows a popup", std::exchange(onClose, {}));
    // Show, or a nested Close, has cleared the flag in the meantime. Reporting a close now would
    // contradict a popup that is open, or report the same close twice.
    if (!std::exchange(isClosing, false)) return false;
    PopupSystem::Instance().OnHidePopup(*this);
    return true;
}

void PopupPanel::HideToTargetPosition(Vector3 position, float hideTime) {
    CleanTweenAnimations();
    // Must come before the fly-out tweens are added, or they would be saved as entrance
    // animations.
    if (!initialState) SaveInitialPopupState();
    // Anchors must be off during the fly-out animation.
    if (auto* area = GetComponent<ui::Area>()) {
        for (std::size_t side = 0; side < initialState->anchors.size(); ++side)
            initialState->anchors[side] = area->GetAnchor(static_cast<ui::Side>(side));
        area->Detach();
    }
    auto* way = Object().AddComponent<ui::TweenPosition>();
    way->to = Object().ToLocal(position);
    auto* size = Object().AddComponent<ui::TweenScale>();
    size->to = {};
    auto* fade = Object().AddComponent<ui::TweenAlpha>();
    fade->from = 1;
    fade->to = 0;
    // One tween is enough to trigger Hide, as all three get the same duration.
    way->onFinished += {this, &PopupPanel::Hide};
    for (ui::Tween* tween :
         {static_cast<ui::Tween*>(way), static_cast<ui::Tween*>(size), static_cast<ui::Tween*>(fade)}) {
        tween->duration = hideTime;
        tween->PlayForward();
        // Kept so that a Show during the fly-out can destroy the tweens, and with them the pending
        // Hide.
        hideTweeners.emplace_back(tween);
    }
}

}
