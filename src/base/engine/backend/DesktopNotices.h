#pragma once

#include "base/core/Delegate.h"
#include "base/core/ThreadPool.h"

#include <memory>
#include <string>

namespace tolvex {

// Desktop notifications for players who use another window. If the desktop doesn't support them, Ask reports false and
// Show does nothing. Never blocks the game.
class DesktopNotices {
public:
    DesktopNotices();
    ~DesktopNotices();

    // Reports in a later frame whether the desktop supports notifications.
    void Ask(const Delegate<bool>& done);
    // `clicked` is called in a later frame, at most once.
    void Show(const std::string& title, const std::string& text, const Delegate<>& clicked = {});

private:
    void Listen();

    struct Bus;
    std::shared_ptr<Bus> bus;
    ThreadPool thread{1};
};

}
