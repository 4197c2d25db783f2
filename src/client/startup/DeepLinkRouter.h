#pragma once

namespace tolvex {

// Opens the link that started the game, or that was clicked later, as soon as the player may leave the current screen.
// Until then, the router tries again after each loading, and each time the player opens a screen or returns to one.
class DeepLinkRouter {
public:
    // Covers the screen if a pending link can be opened now.
    static bool TryShowLoadingForPendingLink();
    static void TryHandlePendingDeferred();
    static bool CanNavigate();
};

}
