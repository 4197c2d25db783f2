#pragma once

#include "base/ui/Label.h"
#include "base/ui/ListRow.h"
#include "base/ui/Sprite.h"

#include <functional>

namespace tolvex {

// An improved value, before and after. Without an old value, it is new.
struct GainLine {
    std::string icon;
    std::string word;
    std::string before;
    std::string after;
    std::string gain{};                          // the difference; empty if it isn't a number
    std::function<std::string(float)> between{}; // the text during the animation, for a progress from 0 to 1

    // A number that counts from the old to the new value.
    static GainLine Counted(std::string icon, std::string word, float before, float after,
                            std::string (*write)(float value));
};

class LevelUpStat : public ui::RowOf<GainLine> {
public:
    void Frame() override;

    DESCRIBED(LevelUpStat)

protected:
    void Fill(const GainLine& line) override;

private:
    GainLine shown;
    float part = 0; // progress of the animation, from 0 to 1
    Ref<ui::Sprite> icon;
    Ref<ui::Label> word;
    Ref<ui::Label> before;
    Ref<SceneObject> arrow;
    Ref<ui::Label> after;
    Ref<ui::Label> gain;
};

}
