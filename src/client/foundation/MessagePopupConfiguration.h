#pragma once

#include "base/core/Delegate.h"
#include "shared/data/ItemIdCount.h"

#include <optional>
#include <string>

namespace tolvex {

// All that a message popup shows and does. A button is there when it has a callback, a text, or is forced.
struct MessagePopupConfiguration {
    std::string Text;
    std::string SubText;
    std::string CheckboxText;

    Delegate<> OnConfirmCallback;
    Delegate<> OnOkayCallback;
    Delegate<> OnCancelCallback;
    Delegate<bool> CheckboxAction; // with one there is a check box

    bool HighLightConfirmButton = false;
    bool HighLightOkayButton = false;
    bool HighLightCancelButton = false;
    bool ForceShowConfirmButton = false;
    bool ForceShowOkayButton = false;
    bool ForceShowCancelButton = false;
    bool InitialCheckboxValue = false;

    // A blank one is the button's usual text.
    std::string OnConfirmText;
    std::string OnOkayText;
    std::string OnCancelText;

    std::optional<ItemIdCounts> Cost;
};

}
