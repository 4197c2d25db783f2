#pragma once

#include "base/engine/Component.h"
#include "base/ui/ListRow.h"
#include "client/fights/FakeFight.h"
#include "client/fights/FightAudioHandler.h"
#include "client/fights/FightMoveDataContainer.h"
#include "client/fights/views/FightAnimationController.h"

#include <array>

namespace tolvex {

namespace ui {
class Button;
class DropDownGrid;
struct DropDownItemData;
class Label;
class ListView;
class ProgressBar;
class Toggle;
}

// A move key in a list.
class MoveKeyRow : public ui::RowOf<std::string> {
public:
    DESCRIBED(MoveKeyRow)

protected:
    void Fill(const std::string& key) override;

private:
    Ref<ui::Label> key;
};

class MoveKeyList : public Component {
public:
    void Show(const std::string& about, const std::vector<std::string>& moves);

    DESCRIBED(MoveKeyList)

private:
    Ref<ui::Label> title;
    Ref<ui::ListView> keys;
};

// Plays any fight move on two fighters for inspection, completely or up to one moment, alone or in a sequence: `./play
// --template Studio/Moves`.
class TestFightScreen : public Component {
public:
    void OnPlayMove();
    // Plays up to the moment of the slider.
    void OnPlayFirstFrame();
    void OnAddToPlaySequence();
    void OnPlaySequence();
    // Saves the slider's moment as the impact time of this animation.
    void OnSaveImpact();
    // Finds moves without an animation, and animations without a move.
    void OnGetAllMoveCombinations();
    void OnBackFromAnimationsScreen();
    // Switches between blending as in fights and immediate starts.
    void OnToggleBlendTimes();
    void OnPlayMoveToSliderChanged();
    // Men and women have different animations, so this changes both fighters.
    void ChangeGender();
    // Selects whose weight and skin change next: both fighters or one.
    void ChangeFighter();
    void ChangeWeightClass();
    void ChangeSkinType();
    // Switches between the free camera and the fight camera.
    void ToggleFreeCamera();

    void Started() override;
    void LateFrame() override;

    DESCRIBED(TestFightScreen)

private:
    struct ChosenMove {
        FightMove motion;
        std::shared_ptr<const FightStep> step; // in the format of a fight record
    };
    void HandleChoice(const ui::DropDownItemData& value, bool byPlayer);
    void CheckValidation();
    void RefreshSavedImpactText();
    std::string GetFullMoveName() const;
    ChosenMove GetCurrentMove() const;
    std::vector<FighterPointer> Changed() const;
    void ResetFighters();
    Routine PlayMoves(std::vector<ChosenMove> moves);

    std::vector<Ref<ui::DropDownGrid>> parts; // the parts of a move's key, and the variation
    Ref<ui::ProgressBar> moment;
    Ref<ui::Label> playMoveToValue, animationLength;
    Ref<ui::Label> played;
    Ref<ui::Toggle> useRealFightBlendTimes;
    Ref<ui::Label> savedImpactTimeText;
    Ref<SceneObject> coverage;
    std::vector<Ref<MoveKeyList>> coverageLists;
    Ref<SceneObject> freeCamera;
    Ref<FightAnimationController> fightController;
    FighterPointer left, right;
    enum class Who : std::uint8_t { Both, Left, Right } who{};
    Ref<ui::Button> whoButton;
    std::optional<FightAudioHandler> sounds;
    std::vector<ChosenMove> sequence;
    RoutineHandle playing;
    std::optional<float> stopsAt;
};

}
