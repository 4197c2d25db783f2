#pragma once

#include "base/core/Hooks.h"
#include "shared/enums/LoginInfoKind.h"

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace tolvex {

// Data about the player for reports, from the features above.

struct ReportedPlayer {
    std::optional<std::int64_t> id; // none before the login
    std::int64_t lastId = 0;
    std::string managerName;
    std::string world;
};
HOOK(PlayerForReport, player, ReportedPlayer());

struct ReportedLogin {
    LoginInfoKind kind = LoginInfoKind::Guest;
    std::string id;
};
HOOK(LoginForReport, startup, ReportedLogin());

// A message that the player sees in a chat; the newest one is the last.
struct ReportedMessage {
    std::int64_t author = 0;
    std::string authorName;
    std::string text; // as it was written
};
HOOK(ChatForReport, social, std::vector<ReportedMessage>());
HOOK(LastShownManager, social, std::int64_t());

}
