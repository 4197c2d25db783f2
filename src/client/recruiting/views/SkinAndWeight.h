#pragma once

#include "base/core/Event.h"
#include "base/ui/Label.h"
#include "base/ui/Slider.h"
#include "client/appearance/AppearanceData.h"
#include "client/screens/views/TutorialHighlight.h"

namespace tolvex {

// Chooses a new fighter's skin, and weight class, which also decides the sex. Only the weight classes with the fewest
// fighters are allowed.
class SkinAndWeight : public Component {
public:
    // A random fighter who is allowed to join.
    static AppearanceData DrawRandomFighter();
    void Show(const AppearanceData& somebody);
    const AppearanceData& Look() const { return look; }
    bool IsAllowed() const;
    // Highlights the choices.
    void Light(bool isLit);
    Event<> OnChanged;

    void OnSkintypeChanged();
    void OnWeightclassChanged();

    DESCRIBED(SkinAndWeight)

private:
    std::uint8_t WeightClass() const;
    void ShowClass();

    AppearanceData look;
    bool isReady = false; // from now on, slider changes come from the player
    Ref<ui::Slider> skintypeSlider;
    Ref<ui::Slider> weightclassSlider;
    Ref<ui::Label> weightclassLabel;
    Ref<SceneObject> notAllowed;
    std::vector<Ref<TutorialHighlight>> lights;
};

}
