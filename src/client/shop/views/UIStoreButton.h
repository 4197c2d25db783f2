#pragma once

#include "base/engine/Component.h"

#include <memory>

namespace tolvex {

class Texture;

// The hub's button for holiday products, with a holiday picture.
class UIStoreButton : public Component {
public:
    void Press();

    void Started() override;

    DESCRIBED(UIStoreButton)

private:
    void Refresh();
    void ShowPicture(const std::shared_ptr<Texture>& picture);
};

}
