#pragma once

namespace tolvex {

// What can lie on top of everything when the player presses the back key.
class ICloseOnBackButton {
public:
    virtual void CloseOnBackButton() = 0;

protected:
    ~ICloseOnBackButton() = default;
};

}
