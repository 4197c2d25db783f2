#pragma once

#include "client/screens/views/VekScreen.h"

namespace tolvex {

// Placeholder for a part of the game that isn't available yet.
class NotReady : public VekScreen {
public:
    void Open() override;
    void OnClose();

    DESCRIBED(NotReady)
};

}
