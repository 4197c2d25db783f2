#pragma once

#include "base/core/Delegate.h"
#include "shared/data/ItemIdCount.h"

#include <functional>
#include <optional>
#include <string>

namespace tolvex {

// Everything that a message popup shows and does. A button appears when it has a callback or a text, or is forced.
struct MessagePopupConfiguration {
    std::string Text;
    std::string SubText;
    std::string CheckboxText;

    Delegate<> OnConfirmCallback;
    Delegate<> OnOkayCallback;
    Delegate<> OnCancelCallback;
    Delegate<bool> CheckboxAction; // shows a check box when set

    bool HighLightConfirmButton = false;
    bool HighLightOkayButton = false;
    bool HighLightCancelButton = false;
    bool ForceShowConfirmButton = false;
    bool ForceShowOkayButton = false;
    bool ForceShowCancelButton = false;

    // If empty, the button has its usual text.
    std::string OnConfirmText;
    std::string OnOkayText;
    std::string OnCancelText;

    std::optional<ItemIdCounts> Cost;
    std::function<ItemIdCounts()> CurrentCost; // for a price that changes while the popup is open
};

}
