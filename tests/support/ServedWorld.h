#pragma once

#include "client/foundation/VekServiceRegistar.h"
#include "support/ServerTest.h"

namespace tolvex {

// A game whose connection and web requests use the test's server.
struct ServedWorld : ServerTest {
    ServedWorld() { Restart(); }

    void Restart() {
        OpenWorld();
        VekServiceRegistar::RegisterAndRunNetworkServices();
    }
};

}
