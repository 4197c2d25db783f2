/*
 * Shows fighters in a skill's pose or loops a fight move with an attacker and a defender.
 * DisplayMove picks the clips, takes over both animators and starts Repeat, or leaves the start to
 * Shown if the object isn't active yet. Filled clips are the sign that there is a move to repeat.
 */
#include "client/fighters/views/MovePreview.h"

#include "base/core/RandomGenerator.h"
#include "base/ui/TweenAlpha.h"
#include "client/fighters/ShownMoves.h"
#include "shared/tables/MoveGSI.h"

namespace tolvex {

namespace {

constexpr float Slowness = 3;
constexpr float Pause = 0.2F;
constexpr float FadeTime = 0.2F;

}

DESCRIBE(MovePreview, FighterFigure) {}

void MovePreview::DisplaySkill(const AppearanceData& look, AllSkillsEnum skill) {
    StopAllRoutines();
    // Empty clips keep Shown from starting the loop again for a skill.
    clips = {};
    // A stopped Repeat may have left the figure faded out.
    SetAlpha(1);
    ShowMove(look, GetMoveFromSkill(skill));
}

void MovePreview::DisplayMove(const AppearanceData& look, const MoveGRSI& move) {
    const auto ways = AnimationMoveList::GetFightMoveDataByMoveAndOutcome(move.LocKey, "success");
    if (ways.empty()) return DisplaySkill(look, AllSkillsEnum::Generic);
    StopAllRoutines();
    clips = ways[static_cast<std::size_t>(CustomRandom::RandomRange(0, static_cast<std::int32_t>(ways.size())))]
                ->GetAnimationVariation(0);
    ShowToMove(look, true);
    for (std::size_t i = 0; i < pair.size(); ++i) {
        AnimatorCommunicator* const idle = Moves(i);
        if (!idle) return;
        // Take the animator first, as its communicator is destroyed on the next line.
        pair[i] = idle->GetComponent<Animator>();
        idle->Destroy();
        pair[i]->SetController(
            AnimatorController::Get(look.IsMale ? "Animators/FightingMan" : "Animators/FightingWoman"));
    }
    if (ActiveAndEnabled()) StartRoutine(Repeat());
}

void MovePreview::Shown() {
    FighterFigure::Shown();
    if (!clips.Name.empty()) StartRoutine(Repeat());
}

// Restarts the move each time, with the reset hidden.
Routine MovePreview::Repeat() {
    while (pair[0] && pair[1]) {
        for (const Ref<Animator>& fighter : pair)
            fighter->speed = 1 / Slowness;
        pair[0]->Play(clips.AttackerAnimName());
        pair[1]->Play(clips.DefenderAnimName());
        ui::TweenAlpha::Begin(Object(), FadeTime, 1);
        // The animators run at a third of their speed, so a clip of 2 seconds needs 6, plus the
        // pause: 6.2 seconds.
        co_await Seconds(clips.Length * Slowness + Pause);
        ui::TweenAlpha::Begin(Object(), FadeTime, 0);
        co_await Seconds(FadeTime);
    }
}

}
