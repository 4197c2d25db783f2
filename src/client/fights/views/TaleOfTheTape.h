#pragma once

#include "base/engine/Component.h"
#include "shared/messages/FighterRecords.h"

namespace tolvex {

namespace ui {
class Label;
}

// Compares two fighters: their details, and who is better in each value.
class TaleOfTheTape : public Component {
public:
    void Show(const std::string& title, const FighterSimpleDTO& left, const FighterSimpleDTO& right);
    // For an old fight, of which today's numbers would tell the wrong story.
    void HideNumbers();

    DESCRIBED(TaleOfTheTape)

private:
    Ref<ui::Label> occasion, leftName, rightName, leftGym, rightGym, leftBody, rightBody;
    Ref<SceneObject> leftBelt, rightBelt;                                       // for current champions
    Ref<SceneObject> level, skill, strength, knockouts, submissions, decisions; // each a `GUI/Kit/Compare`
};

}
