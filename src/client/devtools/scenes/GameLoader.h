#pragma once

#include "client/foundation/Singleton.h"

namespace tolvex {

// Loads the game for a developer scene: with a player as usual, but the scene stays instead of the player's gym.
class GameLoader : public Singleton<GameLoader> {
public:
    // Uses the account chosen by a developer, or else an advanced player; `showDevTools` opens the panel to choose
    // first. Calls back when everything is loaded.
    void StartFullLoading(bool showDevTools, const Delegate<>& onFinishLoading);
    bool IsLoading() const { return isLoading; }

    DESCRIBED(GameLoader)

private:
    void LoadGame();
    void HandleLoaded();

    Event<> onFinishLoading;
    bool isLoading = false;
};

}
