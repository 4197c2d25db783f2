#pragma once

#include "base/ui/Sprite.h"
#include "client/disciplines/widgets/DisciplineDisplay.h"

namespace tolvex {

// A card that was drawn. It lies on its face until somebody turns it over: the better it is the longer that takes, and the
// more light comes out from below.
class UnlockedDiscipline : public Component {
public:
    enum class State : std::uint8_t { Hidden, Secret, Turning, Revealed };

    Event<UnlockedDiscipline&> OnTapped;
    Event<UnlockedDiscipline&> OnRevealed;

    void Init(const DisciplinePointer& drawn);
    const DisciplinePointer& Card() const { return card; }
    State CurrentState() const { return state; }
    // Flies to its place from there, in the world.
    void Deal(Vector3 from);
    // The last one of a hand is always worth some patience.
    void Turn(bool isLast);
    // Many at once make one sound.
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
