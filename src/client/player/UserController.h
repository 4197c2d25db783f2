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

// The way to the state of the logged-in player: UserController::UserEconomy().Gold(). It is there from the first
// UserInformationReceivedGM on, and follows each further one.
class UserController {
public:
    static bool HasUserData();
    // Null before there is a player.
    static UserInfo* User();
    static tolvex::UserGymData* UserGymData();
    static tolvex::UserAdsEcpm* UserAdsEcpm();
    // These throw then.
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

    // There from the start, for whoever is the player.
    static tolvex::UserCohort& UserCohort();

    static Event<UserData&>& OnUserChanged(); // another player took the place of one
    static Event<UserData&>& OnUserUpdated(); // after each user information, and when he has taken another name
    static Event<>& OnUserUnlocksUpdated();   // of whoever is the player then

    // The player, or before a login the one who was last here.
    static std::int64_t CurrentOrLastUserID();
    static std::string CurrentOrLastUserWorld();

    // Once the server has accepted them. An empty one stays as it is.
    static void ChangeNames(const std::string& managerName, const std::string& gymName);

    // As he gave it himself; 0 when he did not.
    static std::int32_t UserAge();
    static void SetUserAge(std::int32_t age);

    // The world that the next login names; the next user information empties it.
    static std::string AuthWorld();
    static void ChangeAuthWorld(const std::string& world);
    // Goes before it for as long as it is not empty.
    static void SetAuthWorldOverride(const std::string& world);

    // Null when there is no player or the worlds could not be had.
    using Worlds = std::vector<Record<WorldDTO>>;
    static void GetAvailableWorldsList(const Delegate<const Worlds*>& onComplete);
};

}
