#pragma once

#include "base/ui/Sprite.h"
#include "client/disciplines/widgets/DisciplineDisplay.h"

namespace tolvex {

// A drawn card that lies face down until it is turned. Better cards take longer and give more light.
class UnlockedDiscipline : public Component {
public:
    enum class State : std::uint8_t { Hidden, Secret, Turning, Revealed };

    Event<UnlockedDiscipline&> OnTapped;
    Event<UnlockedDiscipline&> OnRevealed;

    void Init(const DisciplinePointer& drawn);
    const DisciplinePointer& Card() const { return card; }
    State CurrentState() const { return state; }
    // Moves the card to its place from a world position.
    void Deal(Vector3 from);
    // The last card of a draw always takes longer.
    void Turn(bool isLast);
    // Cards that turn together play only one sound.
    void MuteAudio() { isMuted = true; }
    void Press() { OnTapped(*this); }
    void Hidden() override;

    DESCRIBED(UnlockedDiscipline)

private:
    double Suspense(bool isLast) const;
    Routine TurnOver(double suspense);

    DisciplinePointer card;
    State state = State::Hidden;
    bool isMuted = false;
    Ref<SceneObject> body;
    Ref<DisciplineDisplay> display;
    Ref<ui::Sprite> glow;
    Ref<ui::Sprite> rays;
};

}
