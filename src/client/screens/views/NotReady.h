#pragma once

#include "client/screens/views/VekScreen.h"

namespace tolvex {

// Stands in the place of a part of the game that is not open yet.
class NotReady : public VekScreen {
public:
    void Open() override;
    void OnClose();

    DESCRIBED(NotReady)
};

}
