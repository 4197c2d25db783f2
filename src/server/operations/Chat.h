#pragma once

#include "server/Transaction.h"

#include <string>
#include <string_view>

namespace tolvex::server {

// What managers say to one another. Channels of many are everybody's, one for each region and country, one for each team,
// and the one in which teams look for members.
namespace Chat {

inline constexpr std::string_view Everybody = "Global";
inline constexpr std::int64_t LongestMessage = 300; // letters

std::string RecruitmentChannel();
std::string TeamChannel(std::int64_t team);

// To all who are in the channel, the speaker too. `args` are those of a team that looks for members. `when` is now unless
// somebody tells what was said while nobody listened.
void Say(Transaction& work, std::int64_t manager, const std::string& channel, std::string text, std::string args = {},
         std::int32_t when = 0);
// To one other manager; he does not hear it if he ignores the writer.
void Write(Transaction& work, std::int64_t from, std::int64_t to, std::string text, std::string args = {});

bool Ignores(Transaction& work, std::int64_t who, std::int64_t whom);
// Where somebody who is here now listens.
std::vector<std::string> ChannelsInUse(Transaction& work);

}

}
