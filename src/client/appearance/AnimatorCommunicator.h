#pragma once

#include "base/engine/animation/Animator.h"
#include "client/appearance/UI_Fighter_Moves.h"

#include <vector>

namespace tolvex {

// Tells a fighter on a screen what to do. It stands beside his Animator, and gives that the controller that it needs.
class AnimatorCommunicator : public Component {
public:
    // One after the other, from the beginning again if they repeat; else he stays with the last one. IDLE and the
    // collections are something else each time.
    void DisplayMoves(std::vector<UI_Fighter_Moves> moves, bool repeat, bool useRootMotion = false);
    // One again and again; as a counter move he is the one who suffers it.
    void DisplayMove(UI_Fighter_Moves move, bool isCounterMove = false, bool useRootMotion = false);
    void DisplayStanceByDisciplineID(std::int32_t disciplineId);
    // What he trained before he came, by the numbers of such backgrounds.
    void DisplayRecruitmentFighterBackgroundMove(std::int32_t background, bool isCounterMove);

    void Frame() override;

    DESCRIBED(AnimatorCommunicator)

private:
    enum class Script : std::uint8_t { None, Queued, Looped, Stance, Recruitment };

    Animator& Switch(Script wanted);
    void Depart(Animator& animator);

    Script script = Script::None;
    std::vector<UI_Fighter_Moves> queue;
    std::size_t index = 0;
    bool repeats = false;
    bool interrupts = false;
    double nextDeparture = 0; // two in a row would cut each other off
};

}
