#pragma once

#include "base/ui/Label.h"
#include "base/ui/Sprite.h"
#include "client/appearance/FighterFigure.h"
#include "client/fighters/FighterInfo.h"
#include "client/screens/views/PopupPanel.h"
#include "client/screens/views/VekScreen.h"

namespace tolvex {

// The new fighter in gold light, showing what he can do.
class RecruitSuccessPopup : public PopupOf<FighterPointer> {
public:
    // From the last step of signing him back to where he came from, and there he stands.
    static void Welcome(const VekScreen& lastStep, const FighterPointer& fighter, bool isGift);

    void Refresh() override;
    void Hide() override;

    DESCRIBED(RecruitSuccessPopup)

private:
    Ref<FighterFigure> figure;
    Ref<ui::Label> nameLabel;
    Ref<ui::Label> note;
    Ref<ui::Sprite> fighterBackgroundSprite;
    Ref<SceneObject> rosterFull;
};

}
