/*
 * Plays the life of a drawn card from deal to reveal. Init gives it the card and its colours, Deal
 * makes it visible and ready to turn, and Turn starts the routine that shakes it, flips it and
 * finally sends OnRevealed. The state guards this order: Turn works only from Secret, so a second
 * call can't start a second routine.
 */
#include "client/disciplines/views/UnlockedDiscipline.h"

#include "base/engine/World.h"
#include "base/ui/Ink.h"
#include "base/ui/TweenAlpha.h"
#include "base/ui/TweenPosition.h"
#include "base/ui/TweenScale.h"
#include "client/device/audio/AudioManager.h"

#include <cmath>

namespace tolvex {

DESCRIBE(UnlockedDiscipline, Component) {
    FIELDS(body, display, glow, rays);
    HANDLERS(Press);
}

namespace {

constexpr float flight = 0.35F;
constexpr float halfTurn = 0.12F;
constexpr float tremor = 0.035F; // fraction of a turn, at the end

}

void UnlockedDiscipline::Init(const DisciplinePointer& drawn) {
    card = drawn;
    display->DisplayBack();
    glow->SetColor(ui::Ink::Named(RarityColor(card->Rarity)));
    rays->SetColor(ui::Ink::Named(RarityColor(card->Rarity)));
    glow->SetAlpha(0);
    rays->SetAlpha(0);
    body->SetActive(false);
}

void UnlockedDiscipline::Deal(Vector3 from) {
    state = State::Secret;
    body->SetActive(true);
    // The object stays at its place and only the body is moved, from the given position to the
    // local origin.
    body->SetLocalPosition(Object().ToLocal(from));
    ui::TweenPosition::Begin(*body, flight, {});
    AudioManager::Instance().PlaySound(UISound::Swipe);
}

// If the player leaves before the card is revealed, it has to be turned again.
void UnlockedDiscipline::Hidden() {
    if (state != State::Turning) return;
    state = State::Secret;
    display->DisplayBack();
    glow->SetAlpha(0);
    body->SetLocalRotation({});
    body->SetLocalScale({1, 1, 1});
}

double UnlockedDiscipline::Suspense(bool isLast) const {
    // A last epic card waits 0.5 + 0.7 = 1.2 seconds, a common one that isn't last 0.
    const double patience = isLast ? 0.7 : 0;
    switch (card->Rarity) {
    case DisciplineRarity::Legendary:
        return 1.6 + patience;
    case DisciplineRarity::Epic:
        return 0.5 + patience;
    default:
        return patience;
    }
}

void UnlockedDiscipline::Turn(bool isLast) {
    if (state != State::Secret) return;
    state = State::Turning;
    StartRoutine(TurnOver(Suspense(isLast)));
}

Routine UnlockedDiscipline::TurnOver(double suspense) {
    if (!isMuted) AudioManager::Instance().PlaySound(UISound::Talent);
    const auto& time = World::Current().GetTime();
    // With a suspense of 0 the loop never runs, so the division below can't be by zero. Otherwise
    // part climbs from 0 towards 1.
    for (const double begins = time.Now(); time.Now() < begins + suspense;) {
        const auto part = static_cast<float>((time.Now() - begins) / suspense);
        // Common cards shake like the others; only the light shows the rarity.
        if (card->Rarity != DisciplineRarity::Common) glow->SetAlpha(part * part);
        // Squaring part keeps the shaking faint at first; near the end the angle reaches at most
        // about 57.3 * 0.035 = 2.
        const float swing = tremor * part * part * std::sin(60 * static_cast<float>(time.Now() - begins));
        body->SetLocalRotation(Quaternion::FromEuler({0, 0, 57.3F * swing}));
        const float size = 1 + 0.12F * part;
        body->SetLocalScale({size, size, 1});
        co_await NextFrame();
    }
    body->SetLocalRotation({});
    // The width shrinks to 0, so the face can be swapped while the card can't be seen.
    ui::TweenScale::Begin(*body, halfTurn, {0, 1.1F, 1});
    co_await Seconds(halfTurn);
    display->Display(*card);
    ui::TweenScale::Begin(*body, 2 * halfTurn, {1, 1, 1})->method = ui::TweenMethod::Overshoot;
    if (card->Rarity != DisciplineRarity::Common) {
        glow->SetAlpha(1);
        ui::TweenAlpha::Begin(glow->Object(), 0.8F, 0.45F);
    }
    if (card->Rarity == DisciplineRarity::Legendary) {
        rays->SetAlpha(1);
        ui::TweenAlpha::Begin(rays->Object(), 1.5F, 0.35F);
    }
    if (!isMuted) AudioManager::Instance().PlaySound(UISound::QuestCollected);
    // Half of the 0.24 second tween above, so the card is still settling when OnRevealed is sent.
    co_await Seconds(halfTurn);
    state = State::Revealed;
    OnRevealed(*this);
}

}
