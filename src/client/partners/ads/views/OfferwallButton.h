#pragma once

#include "base/engine/Component.h"
#include "shared/enums/IronSourceOfferwallPlacement.h"

namespace tolvex {

// Leads to what partners pay for, while they have something to offer.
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
