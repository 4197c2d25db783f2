#pragma once

#include "base/core/DateTime.h"
#include "base/core/Moment.h"
#include "shared/enums/PushMessage.h"

#include <string>
#include <vector>

namespace tolvex {

// What the game itself knows will end, such as a training: whoever looks at another window by then is told.
struct ComingNotice {
    DateTime when;         // by the server's clock
    PushMessage message{}; // its row tells the words, how long before or after, and whether he is told at all
    std::string link;      // to where it is about: hollowgrip://…; empty for just the game
};
enum class NoticeOrder { Any };
MOMENT(ListComingNotices, NoticeOrder, std::vector<ComingNotice>&);

}
