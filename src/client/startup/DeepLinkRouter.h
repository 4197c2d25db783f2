#pragma once

namespace tolvex {

// Opens the link that started the game, or that was clicked later, as soon as the player can leave the current screen.
class DeepLinkRouter {
public:
    // Covers the screen if a pending link can be opened now.
    static bool TryShowLoadingForPendingLink();
    static bool CanNavigate();
};

}
