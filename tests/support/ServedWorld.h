#pragma once

#include "client/foundation/VekServiceRegistar.h"
#include "support/ServerTest.h"

namespace tolvex {

// A game whose link and web requests go to the server.
struct ServedWorld : ServerTest {
    ServedWorld() { Restart(); }

    void Restart() {
        OpenWorld();
        VekServiceRegistar::RegisterAndRunNetworkServices();
    }
};

}
