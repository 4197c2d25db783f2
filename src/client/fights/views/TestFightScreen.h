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

// The key of a move in a list.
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

// Any move of a fight on two fighters, whole or up to one moment, alone or after others, to look at it:
// `./play --template Studio/Moves`.
class TestFightScreen : public Component {
public:
    void OnPlayMove();
    // Until the moment at which the slider stands.
    void OnPlayFirstFrame();
    void OnAddToPlaySequence();
    void OnPlaySequence();
    // The slider's moment is when this motion's blow lands.
    void OnSaveImpact();
    // Which moves have no motion, and which motions no move.
    void OnGetAllMoveCombinations();
    void OnBackFromAnimationsScreen();
    // Motions go over into one another as in fights, or each begins at once.
    void OnToggleBlendTimes();
    void OnPlayMoveToSliderChanged();
    // Men and women have motions of their own, so both change.
    void ChangeGender();
    // Whose weight and skin change next: of both, or of one.
    void ChangeFighter();
    void ChangeWeightClass();
    void ChangeSkinType();
    // Or back to the one that films fights.
    void ToggleFreeCamera();

    void Started() override;
    void LateFrame() override;

    DESCRIBED(TestFightScreen)

private:
    struct ChosenMove {
        FightMove motion;
        std::shared_ptr<const FightStep> step; // as a record would tell it
    };
    void HandleChoice(const ui::DropDownItemData& value, bool byPlayer);
    void CheckValidation();
    void RefreshSavedImpactText();
    std::string GetFullMoveName() const;
    ChosenMove GetCurrentMove() const;
    std::vector<FighterPointer> Changed() const;
    void ResetFighters();
    Routine PlayMoves(std::vector<ChosenMove> moves);

    std::vector<Ref<ui::DropDownGrid>> parts; // of a move's key, and which of its motions
    Ref<ui::ProgressBar> moment;
    Ref<ui::Label> playMoveToValue;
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
