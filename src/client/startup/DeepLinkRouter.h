#pragma once

namespace tolvex {

// Opens the link that started the game as soon as the player may leave the current screen. Until then it tries again
// each time a screen opens.
class DeepLinkRouter {
public:
    // Covers the screen if a pending link can be opened now.
    static bool TryShowLoadingForPendingLink();
    static void TryHandlePendingDeferred();
    static bool CanNavigate();
};

}
