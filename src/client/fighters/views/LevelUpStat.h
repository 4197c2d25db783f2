#pragma once

#include "base/ui/Label.h"
#include "base/ui/ListRow.h"
#include "base/ui/Sprite.h"

#include <functional>

namespace tolvex {

// Something that grew: what it was, and what it is now. Without an old value it is new.
struct GainLine {
    std::string icon;
    std::string word;
    std::string before;
    std::string after;
    std::function<std::string(float)> between{}; // what stands there while it grows, from 0 to 1

    // A number that runs from the old value to the new one.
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
    float part = 0; // of its way
    Ref<ui::Sprite> icon;
    Ref<ui::Label> word;
    Ref<ui::Label> before;
    Ref<SceneObject> arrow;
    Ref<ui::Label> after;
};

}
