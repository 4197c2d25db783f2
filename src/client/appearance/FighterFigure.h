#pragma once

#include "base/ui/StudioView.h"
#include "client/appearance/AnimatorCommunicator.h"
#include "client/appearance/AppearanceData.h"

namespace tolvex {

// Shows a fighter alive, from head to foot. He stands there until he is told to do something else:
//   figure->Show(fighter.GetAppearanceData());
//   figure->Moves()->DisplayMove(UI_Fighter_Moves::HIGHKICK);
class FighterFigure : public ui::StudioView {
public:
    float facing = 160; // in degrees; at 180 he looks at us

    using ui::StudioView::Show;
    // Whoever stands there already puts on what has changed.
    void Show(const AppearanceData& look);
    // Null while nobody is there.
    AnimatorCommunicator* Moves() const;

    DESCRIBED(FighterFigure)

private:
    bool isMale = false;
};

}
