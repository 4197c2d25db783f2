#pragma once

#include "base/engine/Component.h"
#include "shared/enums/IronSourceOfferwallPlacement.h"

namespace tolvex {

// Opens the partners' paid offers, while there are any.
class OfferwallButton : public Component {
public:
    void Press();

    void Created() override;

    DESCRIBED(OfferwallButton)

private:
    void UpdateButtonState(bool isOfferwallAvailable);

    IronSourceOfferwallPlacement offerwallPlacement{};
};

}
