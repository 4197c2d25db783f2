#pragma once

#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "base/ui/Sprite.h"
#include "client/fighters/MovesOfSkill.h"
#include "client/fighters/SkillExplained.h"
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
    Ref<ui::Sprite> check;
};

// What a skill is good for, and the moves that come with it.
class SkillsExplanationPopup : public PopupOf<SkillExplained> {
public:
    void Refresh() override;

    DESCRIBED(SkillsExplanationPopup)

private:
    Ref<ui::Sprite> icon;
    Ref<ui::Label> name;
    Ref<ui::Label> points;
    Ref<ui::Label> description;
    Ref<ui::ListView> moves;
    Ref<SceneObject> noMoves;
};

}
