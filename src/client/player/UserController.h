#pragma once

#include "base/core/Event.h"
#include "shared/protocol/Record.h"

#include <string>
#include <vector>

namespace tolvex {

class UserAdsEcpm;
class UserBonuses;
class UserCohort;
class UserCustomizationAssets;
class UserData;
class UserDisciplines;
class UserEconomy;
class UserGymData;
class UserInfo;
class UserPurchases;
class UserQuests;
class UserSocials;
class UserTeam;
class UserUnlocks;
struct WorldDTO;

// Access to the state of the logged-in player: UserController::UserEconomy().Gold(). It exists from the first
// UserInformationReceivedGM on, and each further one updates it.
class UserController {
public:
    static bool HasUserData();
    // Null before the login.
    static UserInfo* User();
    static tolvex::UserGymData* UserGymData();
    static tolvex::UserAdsEcpm* UserAdsEcpm();
    // These throw before the login.
    static UserData& CurrentUserData();
    static tolvex::UserEconomy& UserEconomy();
    static tolvex::UserBonuses& UserBonuses();
    static tolvex::UserPurchases& UserPurchases();
    static tolvex::UserCustomizationAssets& UserCustomizationAssets();
    static tolvex::UserSocials& UserSocials();
    static tolvex::UserTeam& UserTeam();
    static tolvex::UserQuests& UserQuests();
    static tolvex::UserDisciplines& UserDisciplines();
    static tolvex::UserUnlocks& UserUnlocks();
    static std::vector<std::int16_t>& UserTalents();
    static void AddTalents(const std::vector<std::int16_t>& newTalents);

    // Always exists, whoever the player is.
    static tolvex::UserCohort& UserCohort();

    static Event<UserData&>& OnUserChanged(); // another player has replaced the previous one
    static Event<UserData&>& OnUserUpdated(); // after each user information, and when the player has changed a name
    static Event<>& OnUserUnlocksUpdated();   // for the current player

    // The current player, or before the login the last one on this device.
    static std::int64_t CurrentOrLastUserID();
    static std::string CurrentOrLastUserWorld();

    // Changes the names after the server has accepted them. Empty names are not changed.
    static void ChangeNames(const std::string& managerName, const std::string& gymName);

    // As entered by the player; 0 if they didn't.
    static std::int32_t UserAge();
    static void SetUserAge(std::int32_t age);

    // The world for the next login; the next user information clears it.
    static std::string AuthWorld();
    static void ChangeAuthWorld(const std::string& world);
    // Used instead of AuthWorld() unless it is empty.
    static void SetAuthWorldOverride(const std::string& world);

    // Null when there is no player or the worlds couldn't be loaded.
    using Worlds = std::vector<Record<WorldDTO>>;
    static void GetAvailableWorldsList(const Delegate<const Worlds*>& onComplete);
};

}
