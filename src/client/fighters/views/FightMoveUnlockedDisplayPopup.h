/*
 * Declares the row for one move and the popup that holds the list of rows beside an animated
 * preview. The row only displays its MoveLine; the popup handles the presses and decides which
 * move plays.
 */
#pragma once

#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "base/ui/Sprite.h"
#include "client/fighters/MovesOfSkill.h"
#include "client/fighters/MovesShown.h"
#include "client/fighters/views/MovePreview.h"
#include "client/screens/views/PopupPanel.h"

namespace tolvex {

class MoveItemElement : public ui::RowOf<MoveLine> {
public:
    DESCRIBED(MoveItemElement)

protected:
    void Fill(const MoveLine& move) override;

private:
    Ref<ui::Label> name;
    Ref<ui::Label> state;
    // Holds the damage figure and is hidden for moves that deal none.
    Ref<SceneObject> damageFact;
    Ref<ui::Label> damage;
    Ref<ui::Label> points;
    Ref<ui::Sprite> check;
};

// Shows the moves of a skill as animations. A newly learned move is shown first.
class FightMoveUnlockedDisplayPopup : public PopupOf<MovesShown> {
public:
    void Refresh() override;

    DESCRIBED(FightMoveUnlockedDisplayPopup)

private:
    void MovePressed(ui::ListRow& row);
    // Sets the chosen row, the name and the preview together, so they can't show different moves.
    void SetAndPlayAnimationsForMove(const MoveLine& move);

    Ref<MovePreview> preview;
    Ref<SceneObject> gold; // effect for new moves
    Ref<ui::Label> occasion;
    Ref<ui::Label> moveName;
    Ref<ui::Sprite> icon;
    Ref<ui::Label> skillName;
    Ref<ui::Label> points;
    Ref<ui::ListView> moves;
};

}
