/*
 * Lets the player call to the supported fighter through buttons, while a routine calls for the
 * other corner. A pressed button reports to the manager, which shows the bubble, lights up the
 * fighter, starts the cooldowns of all buttons and raises the hype of the crowd. The opponent's
 * calls go straight to Say, so they affect neither cooldowns nor hype. Cooldowns and bubbles count
 * in real time, not in game time.
 */
#include "client/fights/views/CallButtonManager.h"

#include "base/core/RandomGenerator.h"
#include "base/core/Texts.h"
#include "base/engine/World.h"
#include "client/fights/views/Fight.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(CallButton, Component) {
    FIELDS(portrait, curtain, word);
    HANDLERS(Press);
}
DESCRIBE(SpeechBubble, Component) {
    FIELDS(label, light, pop);
}
DESCRIBE(CallButtonManager, Component) {
    FIELDS(buttonTemplate, grid, leftBubble, rightBubble);
}

namespace {

constexpr float globalCoolDown = 1; // one call at a time

const std::vector<CallData>& AvailableCalls() {
    const Color rage = Color::FromBytes(255, 74, 46), calm = Color::FromBytes(90, 162, 255);
    // Title, sprite, light and cooldown in seconds. The empty light of the second call means that
    // neither the bubble nor the fighter is lit.
    static const std::vector<CallData> calls{{"Game/Fight/Call/Growl", "Call_icon_1", rage, 4},
                                             {"Game/Fight/Call/Shove", "Call_icon_2", {}, 3},
                                             {"Game/Fight/Call/Guard", "Call_icon_3", calm, 2},
                                             {"Game/Fight/Call/Headache", "Call_icon_4", calm, 3},
                                             {"Game/Fight/Call/Ecstasy", "Call_icon_5", rage, 10}};
    return calls;
}

}

void CallButton::Init(const CallData& data, CallButtonManager& owner) {
    call = data;
    manager = &owner;
    portrait->SetSpriteName(call.spriteName);
    curtain->SetFillAmount(0);
    word->SetText(Texts::Get(call.title));
}

void CallButton::Press() {
    if (!OnCoolDown()) manager->CallCalled(*this);
}

void CallButton::CoolDown(float seconds) {
    // Keeps a longer wait: if a button has 2 of its 3 seconds left when another is pressed, the
    // shared 1 second doesn't shorten it. It also rejects zero, so coolDownTime stays a valid
    // divisor for the curtain.
    if (seconds <= cdLeft) return;
    coolDownTime = cdLeft = seconds;
    portrait->SetAlpha(0.5F);
}

void CallButton::Frame() {
    if (!OnCoolDown()) return;
    // Stops at exactly 0, so the last step clears the curtain completely before the portrait
    // becomes opaque again.
    cdLeft = std::max(cdLeft - World::Current().GetTime().RealDelta(), 0.F);
    curtain->SetFillAmount(cdLeft / coolDownTime);
    if (!OnCoolDown()) portrait->SetAlpha(1);
}

void SpeechBubble::Init(const CallData& call, float seconds) {
    label->SetText(Texts::Get(call.title));
    light->Object().SetActive(call.light.has_value());
    if (call.light) light->SetColor(*call.light);
    lifetime = seconds;
    Object().SetActive(true);
    // A call may arrive while the bubble is still visible; the animation then starts over, just as
    // the lifetime does.
    pop->ResetToBeginning();
    pop->PlayForward();
}

void SpeechBubble::Frame() {
    lifetime -= World::Current().GetTime().RealDelta();
    if (lifetime <= 0) Object().SetActive(false);
}

// Players can't shout at fighters that they don't support.
void CallButtonManager::Started() {
    const Fight* const fight = Fight::Current();
    const FighterPointer own = fight ? fight->Wrapper()->GetSupportedFighter() : nullptr;
    if (!own) return Object().SetActive(false);
    // Decides which bubble and fighter belong to the player's calls; the opponent's calls use the
    // other side.
    ownsLeft = own == fight->Wrapper()->LeftFighter;
    for (const CallData& call : AvailableCalls()) {
        buttons.emplace_back(buttonTemplate.Make(grid.Get()));
        buttons.back()->Init(call, *this);
    }
}

// Again after each break between rounds, which hides the fight.
void CallButtonManager::Shown() {
    StartRoutine(EnemyCaller());
}

void CallButtonManager::CallCalled(CallButton& called) {
    Say(called.GetCallData(), ownsLeft);
    // The pressed button gets its own cooldown, the others the short shared one.
    for (const Ref<CallButton>& button : buttons)
        button->CoolDown(button == &called ? called.GetCallData().coolDown : globalCoolDown);
    if (Fight* const fight = Fight::Current()) fight->Hype().AddHype(CrowdHypeAmount::Tiny);
}

void CallButtonManager::Say(const CallData& call, bool onLeft) {
    (onLeft ? leftBubble : rightBubble)->Init(call, globalCoolDown);
    Fight* const fight = Fight::Current();
    if (fight && call.light) fight->LightUpFighter(onLeft, *call.light);
}

Routine CallButtonManager::EnemyCaller() {
    RandomGenerator& random = CustomRandom::Random();
    const auto& calls = AvailableCalls();
    while (true) {
        // Waits 2, 3 or 4 seconds, longer than a bubble stays, so the opponent's calls don't
        // overlap.
        co_await RealSeconds(2 + random.Below(3));
        // One value more than there are calls: with 5 calls the result is 0 to 5, and 5 means
        // silence, one time in six.
        const auto chosen = static_cast<std::size_t>(random.Below(static_cast<std::int32_t>(calls.size()) + 1));
        if (chosen < calls.size()) Say(calls[chosen], !ownsLeft); // otherwise the opponent's corner says nothing
    }
}

}
