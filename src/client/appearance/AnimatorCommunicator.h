#pragma once

#include "base/engine/animation/Animator.h"
#include "client/appearance/UI_Fighter_Moves.h"

#include <vector>

namespace tolvex {

// Controls what a fighter on a screen does. Sits beside the fighter's Animator and sets its controller.
class AnimatorCommunicator : public Component {
public:
    // Plays the moves in order, again and again. IDLE and the collections choose a random move each time.
    void DisplayMoves(std::vector<UI_Fighter_Moves> moves);
    // Plays the moves in order, then repeats only the last one.
    void DisplayMovesOnce(std::vector<UI_Fighter_Moves> moves);
    // Repeats one move. With `isCounterMove`, the fighter is the one who receives it.
    void DisplayMove(UI_Fighter_Moves move, bool isCounterMove = false);
    void DisplayStanceByDisciplineID(std::int32_t disciplineId);
    // Shows a move of the fighter's background, given by its number.
    void DisplayRecruitmentFighterBackgroundMove(std::int32_t background);

    void Frame() override;

    DESCRIBED(AnimatorCommunicator)

private:
    enum class Script : std::uint8_t { None, Queued, Looped, Stance, Recruitment };

    Animator& Switch(Script wanted);
    void Depart(Animator& animator);

    Script script = Script::None;
    std::vector<UI_Fighter_Moves> queue;
    std::size_t index = 0;
    std::size_t repeatsFrom = 0; // the move that follows the last one
    bool interrupts = false;
    double nextDeparture = 0; // two transitions in a row would interrupt each other
};

}
