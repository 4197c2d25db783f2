/*
 * Decides which tools the player may use, from the user's rights, the platform and the build. It
 * also keeps the arena override, which is read through that same decision but stored without it.
 */
#include "client/player/AdminTools.h"

#include "client/foundation/Constant.h"
#include "client/foundation/PlayerPrefs.h"
#include "client/player/UserController.h"
#include "client/player/UserInfo.h"

namespace tolvex {

namespace {

const IntPlayerPrefs fightArenaOverride("FightArenaOverride");

}

bool AdminTools::AdminToolsAllowed(AdminToolsType type) {
    const UserInfo* const user = UserController::User();
    // Without a user even the editor gets no tools.
    if (!user) return false;
    // Strictly above Admin: that level itself doesn't count here.
    const bool isDeveloper = user->AuthorizationLevel > UserAuthorizationLevel::Admin;
    const bool isEditor = Constant::Platform().currentPlatform == TargetPlatform::Editor;
    switch (type) {
    case AdminToolsType::Tournament:
    case AdminToolsType::Aging:
        // In a production build, developers lose these two as well.
        return isEditor || (isDeveloper && !Constant::Build().isProduction);
    case AdminToolsType::Campaign:
    case AdminToolsType::HiddenPanels:
    case AdminToolsType::TimedSpecialDealSpeedUp:
        return isEditor || isDeveloper;
    }
    return false;
}

std::int32_t AdminTools::FightArenaOverride() {
    // A stored arena stays in the preferences while the rights are missing, but has no effect.
    return AdminToolsAllowed(AdminToolsType::HiddenPanels) ? fightArenaOverride.GetValue() : 0;
}

void AdminTools::SetFightArenaOverride(std::int32_t arenaId) {
    if (arenaId == 0)
        fightArenaOverride.Remove();
    else
        fightArenaOverride.SetValue(arenaId);
}

}
