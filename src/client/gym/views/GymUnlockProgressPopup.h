#pragma once

#include "base/engine/Template.h"
#include "client/gym/GymUnlocks.h"
#include "client/widgets/BaseUnlockProgressPopup.h"

namespace tolvex {

class TierStars;
namespace ui {
class Sprite;
}

class GymUnlockProgressPopup : public BaseUnlockProgressPopup {
public:
    void SetSubject(const Subject& given) override { shown = given.As<GymProgress>(); }
    void Refresh() override;

    DESCRIBED(GymUnlockProgressPopup)

private:
    Ref<ui::Sprite> prerenderSprite;
    Ref<TierStars> tierStars;
    GymProgress shown;
};

// Shows gyms that the player is now popular enough for, one after another, and the chapter that may still be required.
class GymsUnlockedPopup : public PopupOf<std::vector<std::uint8_t>> {
public:
    void Refresh() override;

    DESCRIBED(GymsUnlockedPopup)

private:
    Ref<ui::Label> titleLabel;
    Ref<TierStars> tierStars;
    Ref<ui::Label> chapterToUnlockLabel;
    Ref<SceneObject> gymGrid;
    TemplateOf<ui::Sprite> gymUnlockedItemTemplate;
    std::vector<Ref<ui::Sprite>> gymElements;
};

}
