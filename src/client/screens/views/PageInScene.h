#pragma once

#include "base/core/Delegate.h"

namespace tolvex {

// A page that shows a 3D scene, such as a gym, behind its buttons. If another scene is loaded when the page opens or the
// player returns to it, ScreensManager first loads the page's own one behind the loading screen.
class IPageInScene {
public:
    virtual bool IsSceneLoaded() const = 0;
    virtual void LoadScene(const Delegate<>& onLoaded) = 0;

protected:
    ~IPageInScene() = default;
};

// The player's own gym with its items and fighters.
void LoadOwnGym(const Delegate<>& onLoaded);

class PageInGym : public IPageInScene {
public:
    bool IsSceneLoaded() const override;
    void LoadScene(const Delegate<>& onLoaded) override { LoadOwnGym(onLoaded); }

protected:
    ~PageInGym() = default;
};

}
