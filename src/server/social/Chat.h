#pragma once

#include "server/foundation/Transaction.h"

#include <string>
#include <string_view>

namespace tolvex::server {

// Chat between managers. The public channels are one for everybody, one for each region, country and team, and one
// where teams look for members.
namespace Chat {

inline constexpr std::string_view Everybody = "Global";
inline constexpr std::int64_t LongestMessage = 300; // characters

std::string RecruitmentChannel();
std::string TeamChannel(std::int64_t team);

// Sends a message to everybody in the channel, including the sender. `args` belong to a team's recruitment message.
// `when` is now by default; set it for messages from the past.
void Post(Transaction& tx, std::int64_t manager, const std::string& channel, std::string text, std::string args = {},
          std::int32_t when = 0);
// Sends a private message. The recipient doesn't get it if they ignore the sender.
void Write(Transaction& tx, std::int64_t from, std::int64_t to, std::string text, std::string args = {});

// Channels with at least one listener who is online.
std::vector<std::string> ChannelsInUse(Transaction& tx);

}

}
