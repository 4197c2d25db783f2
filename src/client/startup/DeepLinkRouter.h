#pragma once

namespace tolvex {

// Opens the link that started the game, or that was clicked later. If the player can't leave the current screen yet,
// the router keeps the link. It tries again after each loading screen, and whenever another screen appears.
class DeepLinkRouter {
public:
    // Covers the screen if a pending link can be opened now.
    static bool TryShowLoadingForPendingLink();
    static void TryHandlePendingDeferred();
    static bool CanNavigate();
};

}
