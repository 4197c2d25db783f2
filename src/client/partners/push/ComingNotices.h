#pragma once

#include "base/core/DateTime.h"
#include "base/core/Moment.h"
#include "shared/enums/PushMessage.h"

#include <string>
#include <vector>

namespace tolvex {

// An event that the game expects, such as the end of a training. Players who use another window then get a notice.
struct ComingNotice {
    DateTime when;         // by the server's clock
    PushMessage message{}; // its row contains the text, the time before or after, and whether it is sent
    std::string link;      // what a click opens: hollowgrip://…; empty for just the game
};
enum class NoticeOrder { Any };
MOMENT(ListComingNotices, NoticeOrder, std::vector<ComingNotice>&);

}
