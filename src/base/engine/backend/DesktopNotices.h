#pragma once

#include "base/core/Delegate.h"
#include "base/core/ThreadPool.h"

#include <memory>
#include <string>

namespace tolvex {

// Notices that the desktop shows over everything, for a player who looks at another window. Where there is no desktop that
// does so, it says no and shows nothing. Nobody waits for it.
class DesktopNotices {
public:
    DesktopNotices();
    ~DesktopNotices();

    // Whether the desktop shows notices; answers in a later frame.
    void Ask(const Delegate<bool>& done);
    // `clicked` is called in a later frame, once at most.
    void Show(const std::string& title, const std::string& text, const Delegate<>& clicked = {});

private:
    void Listen();

    struct Bus;
    std::shared_ptr<Bus> bus;
    ThreadPool thread{1};
};

}
