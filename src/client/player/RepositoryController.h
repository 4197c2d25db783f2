#pragma once

#include "base/core/Process.h"
#include "client/player/BaseRepository.h"
#include "client/player/UserInfo.h"

namespace tolvex {

class RepositoryController {
public:
    // Everybody whose user information this program has received.
    static BaseRepository<UserInfo>& UserInfoRepository() { return Process::Get<BaseRepository<UserInfo>>(); }
};

}
