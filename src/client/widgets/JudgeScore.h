#pragma once

#include "base/engine/Component.h"
#include "base/ui/Ink.h"

#include <vector>

namespace tolvex {

namespace ui {
class Label;
class Sprite;
}

// One judge's points for both fighters, in the judge's colour.
class JudgeScore : public Component {
public:
    void Init(std::size_t judgeID, std::int32_t left, std::int32_t right);

    DESCRIBED(JudgeScore)

private:
    Ref<ui::Label> judgeNameLabel;
    Ref<ui::Label> scoreLabel;
    Ref<ui::Sprite> backgroundSprite;
    std::vector<ui::Ink> judgeColors; // by id
};

}
