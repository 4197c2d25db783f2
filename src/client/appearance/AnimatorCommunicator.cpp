/*
 * Drives a fighter's Animator through one of several scripts, each with its own controller. The
 * Display methods select the script through Switch and set the controller's parameters. Looped
 * moves, stances and backgrounds then need nothing more, while a queue is advanced by Frame, which
 * sends one move at a time through Depart.
 */
#include "client/appearance/AnimatorCommunicator.h"

#include "base/core/RandomGenerator.h"
#include "base/engine/World.h"
#include "client/device/resources/AssetsLoader.h"

namespace tolvex {

namespace {

using enum UI_Fighter_Moves;
using Moves = std::vector<UI_Fighter_Moves>;

constexpr int BreathsForAMove = 4; // one in so many idle clips is a move, the others are breathing
constexpr double SecondsBetweenDepartures = 2;

// The list must not be empty. Repeated entries raise the odds: CHEER fills three of the nine
// places in the crowd's list.
UI_Fighter_Moves Choose(const Moves& moves) {
    return moves[static_cast<std::size_t>(CustomRandom::RandomRange(0, static_cast<std::int32_t>(moves.size())))];
}

// Runs at each departure, so the same queue entry can give another move every time. A concrete
// move passes unchanged. For IDLE, three of four results are breathing, and each lively move has a
// chance of 1 in 24.
UI_Fighter_Moves Resolve(UI_Fighter_Moves move) {
    static const Moves crowd{CHEER,        CHEER,           CHEER,         DARNIT,          IDLE_BREATHING,
                             IDLE_PUNCHES, IDLE_INTIMIDATE, IDLE_SHAKEOUT, IDLE_WEIGHTSHIFT};
    static const Moves calm{IDLE_ARMSTRETCH, IDLE_BACKSTRETCH, IDLE_SHAKEOUT, IDLE_WEIGHTSHIFT};
    static const Moves lively{IDLE_ARMSTRETCH, IDLE_BACKSTRETCH, IDLE_INTIMIDATE,
                              IDLE_PUNCHES,    IDLE_SHAKEOUT,    IDLE_WEIGHTSHIFT};
    if (move == CROWD_COLLECTION) return Choose(crowd);
    if (move != IDLE && move != IDLE_CALM_COLLECTION) return move;
    if (CustomRandom::RandomRange(0, BreathsForAMove) != 0) return IDLE_BREATHING;
    return Choose(move == IDLE ? lively : calm);
}

}

DESCRIBE(AnimatorCommunicator, Component) {}

Animator& AnimatorCommunicator::Switch(Script wanted) {
    auto* const animator = Object().GetOrAddComponent<Animator>();
    // The same script keeps its controller and speed, so a repeated call doesn't reset the
    // animator.
    if (script == wanted) return *animator;
    script = wanted;
    animator->entry.clear();
    animator->keepStateOnHide = true; // popups choose their fighters' moves before they are visible
    animator->SetController(wanted == Script::Stance ? AssetsLoader::GetStanceAnimator()
                            : wanted == Script::Recruitment
                                ? AssetsLoader::GetUIFighterAnimatorRecruitment()
                                : AssetsLoader::GetUIFighterAnimator(wanted == Script::Looped));
    // Different speeds prevent fighters from moving in sync.
    animator->speed = 0.9F + 0.2F * static_cast<float>(CustomRandom::Random().NextDouble());
    return *animator;
}

void AnimatorCommunicator::DisplayMoves(Moves moves) {
    if (moves.empty()) return;
    Switch(Script::Queued);
    queue = std::move(moves);
    repeatsFrom = 0;
    // The next Frame starts the new queue at once instead of waiting for the current move to end.
    interrupts = true;
}

void AnimatorCommunicator::DisplayMovesOnce(Moves moves) {
    if (moves.empty()) return;
    DisplayMoves(std::move(moves));
    // Overrides the 0 set by DisplayMoves. Three moves play as 0, 1, 2, 2, 2. The size comes from
    // the queue because the parameter has been moved from.
    repeatsFrom = queue.size() - 1;
}

void AnimatorCommunicator::DisplayMove(UI_Fighter_Moves move, bool isCounterMove) {
    Animator& animator = Switch(Script::Looped);
    animator.applyRootMotion = false;
    // Replaces the random speed from Switch, so that two fighters showing both sides of a move
    // keep the same pace.
    animator.speed = 0.8F;
    animator.SetBool("countermove", isCounterMove);
    // Asking for the current move again lets it run on without a restart.
    if (animator.GetInt("move") == static_cast<int>(move)) return;
    animator.SetTrigger("interrupt");
    animator.SetInt("move", static_cast<int>(move));
}

void AnimatorCommunicator::DisplayStanceByDisciplineID(std::int32_t disciplineId) {
    Switch(Script::Stance).SetInt("StanceID", disciplineId);
}

void AnimatorCommunicator::DisplayRecruitmentFighterBackgroundMove(std::int32_t background) {
    Animator& animator = Switch(Script::Recruitment);
    animator.applyRootMotion = false;
    animator.speed = 1;
    animator.SetInt("fighterBackgroundSkill", background);
}

void AnimatorCommunicator::Frame() {
    if (script != Script::Queued) return;
    Animator& animator = *GetComponent<Animator>();
    if (std::exchange(interrupts, false)) {
        // The old index may lie beyond the end of a shorter new queue.
        index = 0;
        animator.SetTrigger("interrupt");
    } else if (animator.CurrentState().tag != "nostate" || World::Current().GetTime().Now() < nextDeparture) {
        return;
    } else {
        // After the last move, a queue of three goes back to 0, or stays at 2 if it was started by
        // DisplayMovesOnce.
        index = index + 1 < queue.size() ? index + 1 : repeatsFrom;
    }
    Depart(animator);
}

void AnimatorCommunicator::Depart(Animator& animator) {
    animator.SetInt("move", static_cast<int>(Resolve(queue[index])));
    animator.SetTrigger("readyToDepart");
    // After a departure at second 10, the next one waits until second 12, even if the animator is
    // in a "nostate" state before that.
    nextDeparture = World::Current().GetTime().Now() + SecondsBetweenDepartures;
}

}
