#pragma once

#include "base/engine/Component.h"

namespace tolvex {

// The way from the hub to the vault, after the first steps and for as long as there is something left in it.
class MainScreenKeyPackButton : public Component {
public:
    void OnClick();

    void Started() override;

    DESCRIBED(MainScreenKeyPackButton)

private:
    void AskAnew();
    void Refresh();
};

}
