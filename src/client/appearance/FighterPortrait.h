#pragma once

#include "base/ui/Picture.h"
#include "client/appearance/AppearanceData.h"
#include "client/appearance/IconType.h"

namespace tolvex {

// Shows a rendered picture of a fighter's face or whole body, and a dark silhouette until it is ready:
//   portrait->Show(AppearanceData(fighter.ID(), *fighter.fighterSimpleDTO()->Info));
class FighterPortrait : public ui::Picture {
public:
    IconType kind = IconType::FighterFace;

    void Show(const AppearanceData& look);
    void Clear();

    DESCRIBED(FighterPortrait)

protected:
    void Draw(ui::Pen& pen) const override;

private:
    std::string shown;
};

}
