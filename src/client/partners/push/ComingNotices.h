#pragma once

#include "base/core/DateTime.h"
#include "base/core/Moment.h"

#include <string>
#include <vector>

namespace tolvex {

// What the game itself knows will end, such as a training: whoever looks at another window by then is told.
struct ComingNotice {
    DateTime when; // by the server's clock
    std::string text;
    std::string link; // to where it is about: hollowgrip://…
};
enum class NoticeOrder { Any };
MOMENT(ListComingNotices, NoticeOrder, std::vector<ComingNotice>&);

}
