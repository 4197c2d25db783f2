#pragma once

#include "base/engine/Component.h"

namespace tolvex {

// The vault's button at the hub. Visible after the onboarding, until the vault is empty.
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
