/*
 * Declares the popup that explains a skill and the rows of its skill list. The list reports
 * presses to the popup, which redraws itself for the pressed skill and tells the list which row to
 * mark.
 */
#pragma once

#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "base/ui/Sprite.h"
#include "client/fighters/SkillExplained.h"
#include "client/fighters/views/MovePreview.h"
#include "client/screens/views/PopupPanel.h"

namespace tolvex {

// A skill in the list.
class SkillsExplanationElement : public ui::RowOf<AllSkillsEnum> {
public:
    DESCRIBED(SkillsExplanationElement)

protected:
    void Fill(const AllSkillsEnum& skill) override;
    // The popup passes the same number to Choose, so both conversions must stay alike.
    std::int64_t IdOf(const AllSkillsEnum& skill) const override { return static_cast<std::int64_t>(skill); }
    void ShowChosen(bool isChosen) override;

private:
    Ref<ui::Sprite> icon;
};

// Explains a skill. The fighter demonstrates it, and the player can open its moves.
class SkillsExplanationPopup : public PopupOf<SkillExplained> {
public:
    void Started() override;
    void Refresh() override;
    void OnMovesClicked();

    DESCRIBED(SkillsExplanationPopup)

private:
    void OnElementSelected(AllSkillsEnum selected);

    // Set by OnElementSelected, so it can differ from the skill the popup was opened with.
    AllSkillsEnum shown{};
    Ref<ui::ListView> elements;
    Ref<MovePreview> preview;
    Ref<ui::Sprite> icon;
    Ref<ui::Label> name;
    Ref<ui::Label> points;
    Ref<ui::Label> description;
    Ref<SceneObject> moves;
    Ref<SceneObject> noMoves;
};

}
