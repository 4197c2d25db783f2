#pragma once

#include "base/ui/Button.h"
#include "base/ui/Label.h"
#include "client/gym/views/ItemView.h"
#include "client/screens/views/PopupPanel.h"

namespace tolvex {

// Shows a bought item, given by its item table row, and a button to place it.
class SuccessPopupWithRenderTexture : public PopupOf<std::int16_t> {
public:
    void Refresh() override;
    void PutUp();

    DESCRIBED(SuccessPopupWithRenderTexture)

private:
    Ref<ItemView> itemTexture;
    Ref<ui::Label> description;
    Ref<ui::Button> okay;
    Ref<SceneObject> putUp;
};

}
