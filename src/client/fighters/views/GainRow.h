#pragma once

#include "base/ui/Label.h"
#include "base/ui/ListRow.h"
#include "base/ui/Sprite.h"

namespace tolvex {

// Something that grew: what it was, and what it is now. Without an old value it is new.
struct GainLine {
    std::string icon;
    std::string word;
    std::string before;
    std::string after;
};

class GainRow : public ui::RowOf<GainLine> {
public:
    DESCRIBED(GainRow)

protected:
    void Fill(const GainLine& line) override;

private:
    Ref<ui::Sprite> icon;
    Ref<ui::Label> word;
    Ref<ui::Label> before;
    Ref<SceneObject> arrow;
    Ref<ui::Label> after;
};

}
