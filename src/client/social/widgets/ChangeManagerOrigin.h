#pragma once

#include "base/engine/Component.h"

#include <string>

namespace tolvex {

class SingleCurrencyDisplay;
namespace ui {
class DropDownGrid;
}

// The player chooses anew where he comes from, for credits. Whoever shows this hears what he has chosen, and pays for it.
class ChangeManagerOrigin : public Component {
public:
    using Chosen = Delegate<std::uint8_t, const std::string&>;

    void Init(Chosen callback);
    void OnChange();
    void Close();

    DESCRIBED(ChangeManagerOrigin)

private:
    Ref<ui::DropDownGrid> originDropdown;
    Ref<SingleCurrencyDisplay> currentCredits;
    Ref<SingleCurrencyDisplay> creditPrice;
    Chosen callback;
};

}
