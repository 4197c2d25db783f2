#pragma once

namespace tolvex {

// Follows the link with which the game was opened, as soon as the player may leave where he is. Until then it waits, and
// is tried again with every screen that opens.
class DeepLinkRouter {
public:
    // Covers the screen when a link waits that can be followed now.
    static bool TryShowLoadingForPendingLink();
    static void TryHandlePendingDeferred();
    static bool CanNavigate();
};

}
