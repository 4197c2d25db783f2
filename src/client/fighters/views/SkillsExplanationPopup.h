#pragma once

#include "base/ui/Label.h"
#include "base/ui/Sprite.h"
#include "client/fighters/SkillExplained.h"
#include "client/fighters/views/MovePreview.h"
#include "client/screens/views/PopupPanel.h"

namespace tolvex {

// What a skill is good for. The fighter shows it, and whoever wants to sees its moves.
class SkillsExplanationPopup : public PopupOf<SkillExplained> {
public:
    void Refresh() override;
    void OnMovesClicked();

    DESCRIBED(SkillsExplanationPopup)

private:
    Ref<MovePreview> preview;
    Ref<ui::Sprite> icon;
    Ref<ui::Label> name;
    Ref<ui::Label> points;
    Ref<ui::Label> description;
    Ref<SceneObject> moves;
    Ref<SceneObject> noMoves;
};

}
