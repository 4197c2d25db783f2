#pragma once

#include "base/engine/Component.h"

#include <memory>

namespace tolvex {

class Texture;

// The way from the hub to what is sold only during holidays, with their picture.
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
