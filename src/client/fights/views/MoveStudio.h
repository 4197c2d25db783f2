#pragma once

#include "base/engine/Component.h"
#include "client/fights/FakeFight.h"
#include "client/fights/FightMoveDataContainer.h"
#include "client/fights/views/FightAnimationController.h"

#include <array>

namespace tolvex {

namespace ui {
class DropDownGrid;
struct DropDownItemData;
class Label;
class ProgressBar;
}

// Any move of a fight on two fighters, whole or up to one moment, alone or after others, to look at it:
// `./play --template Studio/Moves`.
class MoveStudio : public Component {
public:
    void OnPlayMove();
    // Until the moment at which the slider stands.
    void OnPlayToMoment();
    void OnAddToPlaySequence();
    void OnPlaySequence();
    void ChangeGender();
    void ChangeWeightClass();
    void ChangeSkinType();
    // Or back to the one that films fights.
    void ToggleFreeCamera();

    void Started() override;
    void LateFrame() override;

    DESCRIBED(MoveStudio)

private:
    void HandleChoice(const ui::DropDownItemData& value, bool byPlayer);
    void FillChoices();
    std::string PickedKey() const;
    FightMove GetCurrentMove() const;
    void DressFighters();
    Routine PlayMoves(std::vector<FightMove> moves);

    std::vector<Ref<ui::DropDownGrid>> parts; // of a move's key, and which of its motions
    Ref<ui::ProgressBar> moment;
    Ref<ui::Label> played;
    Ref<SceneObject> freeCamera;
    Ref<FightAnimationController> fightController;
    FighterPointer left, right;
    std::vector<FightMove> sequence;
    RoutineHandle playing;
    std::optional<float> stopsAt;
};

}
