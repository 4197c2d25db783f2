#pragma once

#include "client/foundation/Singleton.h"

namespace tolvex {

// Loads the game for a scene of those who make it: with a player, as always, but the scene stays where his gym would come.
class GameLoader : public Singleton<GameLoader> {
public:
    // Who plays is the last one of this folder, or a seasoned player; with the developers' panel he is chosen first. Calls back
    // when everything about him has come, at once if it has already.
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
