#pragma once

#include "base/ui/Label.h"
#include "client/gym/views/ItemView.h"
#include "client/screens/views/PopupPanel.h"

namespace tolvex {

// What the player has just bought, a row of the table of items, and the way to put it up.
class SuccessPopupWithRenderTexture : public PopupOf<std::int16_t> {
public:
    void Refresh() override;
    void PutUp();

    DESCRIBED(SuccessPopupWithRenderTexture)

private:
    Ref<ItemView> itemTexture;
    Ref<ui::Label> description;
    Ref<SceneObject> putUp;
};

}
