#pragma once

#include "base/core/Hooks.h"
#include "shared/enums/LoginInfoKind.h"

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace tolvex {

// What reports tell of the player, which features above know.

struct ReportedPlayer {
    std::optional<std::int64_t> id; // none before there is a player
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

// What he sees of a chat, the last message at the end.
struct ReportedMessage {
    std::int64_t author = 0;
    std::string authorName;
    std::string text; // as it was written
};
HOOK(ChatForReport, social, std::vector<ReportedMessage>());
HOOK(LastShownManager, social, std::int64_t());

}
