#pragma once

#include "base/engine/Component.h"
#include "client/fighters/FighterInfo.h"

namespace tolvex {

class FighterPortrait;
namespace ui {
class Label;
}

// A championship slot for a fighter. Empty slots show whether a fighter could take them.
class GrandChampionSlot : public Component {
public:
    // Null for an empty slot.
    void Setup(const FighterPointer& fighter, std::uint8_t weightClass);

    DESCRIBED(GrandChampionSlot)

protected:
    FighterPointer shown;
    Ref<SceneObject> redDot;

private:
    Ref<FighterPortrait> fighterPortrait;
    Ref<SceneObject> lockObject, tick, suggested;
};

// An enlarged slot with buttons for its actions.
class GrandChampionSlotBig : public GrandChampionSlot {
public:
    struct Actions {
        Delegate<const FighterPointer&> Confirm, Switch, Remove, Fight;
        Delegate<> Add;
    };
    void Setup(const FighterPointer& fighter, std::uint8_t weightClass, const Actions& offered);

    void OnConfirmClicked() { actions.Confirm(shown); }
    void OnSwitchClicked() { actions.Switch(shown); }
    void OnRemovedClicked() { actions.Remove(shown); }
    void OnFightClicked() { actions.Fight(shown); }
    void OnAddClicked() { actions.Add(); }

    DESCRIBED(GrandChampionSlotBig)

private:
    Actions actions;
    Ref<ui::Label> fighterName;
    Ref<SceneObject> confirmButton, switchButton, confirmedLabel, addButton, removeButton, fightButton, noFighterLabel;
};

}
