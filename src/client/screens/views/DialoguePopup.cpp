/*
 * Runs one dialogue line from its display to its completion. Show fills the widgets, stores the
 * completion callback and opens the bubble, at once or after the hold time. The timer, a tap or
 * the button ends in HidePopup, which closes the bubble and calls the callback. Cover only hides
 * it and saves the remaining time, which ShowPopup starts again.
 */
#include "client/screens/views/DialoguePopup.h"

#include "base/engine/World.h"
#include "base/ui/Label.h"
#include "base/ui/MultiTweener.h"
#include "base/ui/Row.h"
#include "base/ui/Sprite.h"
#include "client/screens/ScreenElementsHelper.h"
#include "client/screens/ScreensManager.h"

#include <algorithm>

namespace tolvex {

namespace {

// The hub's columns, which stay visible beside a bubble at the top.
constexpr float CardsWidth = 490;
constexpr float SignsWidth = 130;
constexpr float Margin = 30;
constexpr float LeastWidth = 650; // minimum for readable text
}

DESCRIBE(DialoguePopup, Component) {
    FIELDS(bounds, textLabel, avatarSprite, shineSprite, confirmButton, backgroundBlock, backgroundButton,
           transitionTweener);
    HANDLERS(OnTapped);
    d.Handler("OnButtonClicked", &DialoguePopup::HidePopup);
}

void DialoguePopup::Show(const DialogueData& data, const Delegate<>& onClose) {
    completeAction = onClose;
    place = data.position;
    canHideOnTap = data.canHideOnTap;
    const std::string text = data.DialogueText();
    textLabel->SetText(text);
    avatarSprite->SetSpriteName(data.AvatarSprite());
    shineSprite->Object().SetActive(data.ShowShine());
    backgroundBlock->SetActive(data.blockOtherActions);
    backgroundButton->SetActive(canHideOnTap);
    confirmButton->Object().SetActive(data.isConfirmBtnActive);
    data.onStartAction();

    const Delegate<> show{this, &DialoguePopup::ShowPopup};
    const Delegate<> hide{this, &DialoguePopup::HidePopup};
    // Calls left from the previous line would otherwise open or close this one.
    CancelCall(show);
    CancelCall(hide);
    timeLeft.reset();
    Object().SetActive(false);
    if (text.empty()) return Complete();
    // The duration counts from here, not from the moment the bubble appears: with a duration of 5
    // and a hold of 2 seconds, it is visible for 3.
    if (data.duration > 0) HideAfter(data.duration);
    if (data.holdDuration > 0) return CallLater(show, data.holdDuration);
    ShowPopup();
}

void DialoguePopup::HideAfter(double seconds) {
    endTime = World::Current().GetTime().Now() + seconds;
    CallLater({this, &DialoguePopup::HidePopup}, seconds);
}

// The player can't read a covered line, so its timer stops.
void DialoguePopup::Cover() {
    const Delegate<> hide{this, &DialoguePopup::HidePopup};
    // If the line ends at 20 and is covered at 14, 6 seconds remain. A line without a running
    // timer saves nothing.
    if (IsCallPending(hide)) timeLeft = endTime - World::Current().GetTime().Now();
    CancelCall(hide);
    CancelCall({this, &DialoguePopup::ShowPopup}); // it may still be pending
    Object().SetActive(false);
}

void DialoguePopup::ShowPopup() {
    // Taking the value out keeps a further ShowPopup from starting the timer again.
    if (const auto left = std::exchange(timeLeft, {})) HideAfter(*left);
    Object().SetActive(true);
    // Cover leaves isShowing set, so an uncovered bubble returns without its opening animation.
    if (!std::exchange(isShowing, true)) {
        transitionTweener->ResetAll();
        transitionTweener->TweenAllForward();
    }
    KeepOnScreen();
    if (!confirmButton->Object().ActiveSelf()) return;
    if (confirmBtnHighlight) return confirmBtnHighlight->Show();
    confirmBtnHighlight = ScreenElementsHelper::GetWidgetHighlight(*confirmButton);
}

// A bubble at one side is aligned to that edge, because it explains something at the other side.
void DialoguePopup::KeepOnScreen() {
    const float half = static_cast<float>(ScreensManager::Instance().ActiveWidth()) / 2;
    const bool isAbove = place == DialogueData::GetPosition(DialoguePosition::Top);
    const float left = (isAbove ? CardsWidth : Margin) - half;
    const float right = half - (isAbove ? SignsWidth : Margin);
    // Read before the first SetWidth, because later widths may already be narrowed.
    if (usualWidth == 0) usualWidth = bounds->Width();
    // A bubble at the side leaves room for what it explains. With an active width of 1920, half is
    // 960 and the limit 960 - 90 = 870. LeastWidth raises that limit on narrow screens, but the
    // free space still comes first.
    const float width =
        std::min({usualWidth, right - left, place.x == 0 ? usualWidth : std::max(half - 3 * Margin, LeastWidth)});
    bounds->place = place.x < 0 ? ui::StackPlace::Start : place.x > 0 ? ui::StackPlace::End : ui::StackPlace::Center;
    bounds->SetWidth(width);
    // A centred bubble moves only as far as the columns force it. At the top of a 1920 wide
    // screen, left is -470 and right 830, so a width of 1000 allows 30 to 330 and x becomes 30.
    const float x = place.x < 0   ? left + width / 2
                    : place.x > 0 ? right - width / 2
                                  : std::clamp(0.F, left + width / 2, right - width / 2);
    bounds->Object().SetLocalPosition({x, place.y});
    bounds->Reposition();
}

void DialoguePopup::OnTapped() {
    if (canHideOnTap) HidePopup();
}

void DialoguePopup::HidePopup() {
    CancelCall({this, &DialoguePopup::ShowPopup}); // it may still be pending
    CancelCall({this, &DialoguePopup::HidePopup});
    Object().SetActive(false);
    if (confirmBtnHighlight) confirmBtnHighlight->Hide();
    // The callback may show the next line at once. The bubble is closed before that, so if it is
    // active afterwards, it belongs to the new line.
    Complete();
    isShowing = Object().ActiveSelf(); // the next line reuses the open bubble without an animation
}

void DialoguePopup::Complete() {
    // The field is emptied first, because the callback may call Show and store its successor
    // there.
    std::exchange(completeAction, {})();
}

}
