#pragma once

#include "base/core/Event.h"
#include "base/ui/Label.h"
#include "base/ui/Slider.h"
#include "client/appearance/AppearanceData.h"
#include "client/screens/views/TutorialHighlight.h"

namespace tolvex {

// What somebody new is like: his skin and his weight class, which also says whether it is a man. He joins only where the gym has
// the fewest.
class SkinAndWeight : public Component {
public:
    // Somebody who may join.
    static AppearanceData DrawSomebody();
    void Show(const AppearanceData& somebody);
    const AppearanceData& Look() const { return look; }
    bool IsAllowed() const;
    // Frames what he may choose.
    void Light(bool isLit);
    Event<> OnChanged;

    void OnSkintypeChanged();
    void OnWeightclassChanged();

    DESCRIBED(SkinAndWeight)

private:
    std::uint8_t WeightClass() const;
    void ShowClass();

    AppearanceData look;
    bool isReady = false; // the sliders are set by the player from now on
    Ref<ui::Slider> skintypeSlider;
    Ref<ui::Slider> weightclassSlider;
    Ref<ui::Label> weightclassLabel;
    Ref<SceneObject> notAllowed;
    std::vector<Ref<TutorialHighlight>> lights;
};

}
