#pragma once

namespace tolvex {

// Anything that the back key can close while it is on top.
class ICloseOnBackButton {
public:
    virtual void CloseOnBackButton() = 0;

protected:
    ~ICloseOnBackButton() = default;
};

}
