#pragma once

#include "base/ui/Label.h"
#include "base/ui/ListRow.h"
#include "base/ui/Slider.h"
#include "base/ui/Sprite.h"

namespace tolvex {

// A tactic for one place of the mat, and its share of the fighter's time there, in tenths.
struct TacticLine {
    std::uint8_t Id = 0;
    std::string name;
    std::uint8_t value = 0;
};

class TacticsSlider : public ui::RowOf<TacticLine> {
public:
    void Started() override;
    void OnValueChanged();

    DESCRIBED(TacticsSlider)

protected:
    void Fill(const TacticLine& line) override;

private:
    void ShowValue(std::uint8_t value);
    void HandleThumb(bool isHeld);
    // `ink` is a named colour.
    void LightUp(const char* ink);

    std::uint8_t tactic = 0;
    std::uint8_t shown = 0;
    bool isThumbHeld = false;
    Ref<ui::Sprite> light; // while the player holds the slider
    Ref<ui::Sprite> icon;
    Ref<ui::Label> name;
    Ref<ui::Slider> slider;
    Ref<ui::Label> number;
};

}
