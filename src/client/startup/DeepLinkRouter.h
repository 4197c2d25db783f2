#pragma once

namespace tolvex {

// Opens the link that started the game, or that was clicked later, as soon as the player may leave the current screen.
// Until then it tries again after each loading and each time the player enters or returns to a screen.
class DeepLinkRouter {
public:
    // Covers the screen if a pending link can be opened now.
    static bool TryShowLoadingForPendingLink();
    static void TryHandlePendingDeferred();
    static bool CanNavigate();
};

}
