#include "client/player/AdminTools.h"

#include "client/foundation/Constant.h"
#include "client/player/UserController.h"
#include "client/player/UserInfo.h"

namespace tolvex {

bool AdminTools::AdminToolsAllowed(AdminToolsType type) {
    const UserInfo* const user = UserController::User();
    if (!user) return false;
    const bool isDeveloper = user->AuthorizationLevel > UserAuthorizationLevel::Admin;
    const bool isEditor = Constant::Platform().currentPlatform == TargetPlatform::Editor;
    switch (type) {
    case AdminToolsType::Tournament:
    case AdminToolsType::Aging:
        return isEditor || (isDeveloper && !Constant::Build().isProduction);
    case AdminToolsType::Campaign:
    case AdminToolsType::HiddenPanels:
    case AdminToolsType::TimedSpecialDealSpeedUp:
        return isEditor || isDeveloper;
    }
    return false;
}

}
