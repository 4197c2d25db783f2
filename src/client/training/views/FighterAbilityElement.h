#pragma once

#include "base/engine/Template.h"
#include "base/ui/Label.h"
#include "base/ui/ListRow.h"
#include "base/ui/Sprite.h"

#include <vector>

namespace tolvex {

// A fighter's progress in one mental ability.
struct FighterAbility {
    std::int32_t Id = 0;
    std::int32_t level = 0;
    std::int32_t cap = 0;  // at the fighter's level
    std::int32_t most = 0; // for any fighter
    bool isAffordable = false;
    std::int32_t opensAt = 0; // fighter level that allows the next one; 0 if the fighter's level is no obstacle
    bool isMaxedOut = false;  // nothing is left to learn
};

// A mental ability in a list: its name, its effect and bonus, and a dot for each level.
class FighterAbilityElement : public ui::RowOf<FighterAbility> {
public:
    DESCRIBED(FighterAbilityElement)

protected:
    void Fill(const FighterAbility& ability) override;

private:
    void ShowDots(const FighterAbility& ability);

    FighterAbility shown;
    TemplateOf<ui::Sprite> dot;
    std::vector<Ref<ui::Sprite>> dots;
    Ref<SceneObject> dotsPlace;
    Ref<ui::Label> title;
    Ref<ui::Label> effect;
    Ref<ui::Label> bonus;
    Ref<SceneObject> affordable;
    Ref<SceneObject> lockedByLevel;
    Ref<ui::Label> nextFighterLevel;
    Ref<SceneObject> maxedOut;
};

}
