#pragma once

#include "base/core/DateTime.h"
#include "client/foundation/MessageHub.h"
#include "shared/enums/CodeRewardStatus.h"
#include "shared/enums/UserAuthorizationLevel.h"
#include "shared/protocol/Record.h"

#include <optional>
#include <string>
#include <vector>

namespace tolvex {

struct UserInfoResponse;
struct WorldDTO;

struct TinyAvatarIDChanged : HubMessage {
    TinyAvatarIDChanged(Trackable* sender, std::int32_t avatarId) : HubMessage(sender), avatarId(avatarId) {}
    std::int32_t avatarId;
};

// The manager's account, as the server last sent it.
class UserInfo : public Trackable {
public:
    using Worlds = std::vector<Record<WorldDTO>>;

    UserInfo() = default;
    explicit UserInfo(const UserInfoResponse& response);

    std::int64_t Id = 0;
    std::string FirstName;
    std::string LastName;
    std::string ManagerName;
    std::string GymName;
    std::uint8_t NationalityID = 0;
    std::uint8_t ArenaID = 0;
    std::int32_t Created = 0; // server time
    bool ShowVipStatus = false;
    std::string CurrentWorld;
    bool FightersArePrivate = false;
    UserAuthorizationLevel AuthorizationLevel{};
    bool OnboardingCompletedInCurrentSession = false;
    std::optional<DateTime> OnboardCompletionTime;
    tolvex::CodeRewardStatus CodeRewardStatus{};
    bool IsInactive = false;
    bool IsCodeRewardAvailable = false;

    std::string Name() const { return FirstName + " " + LastName; }
    bool IsDeveloperAuthorizationLevel() const { return AuthorizationLevel == UserAuthorizationLevel::Developer; }
    // The account can use all equipment and trainers, whatever its gym or purchases.
    bool IsPurchaseGatingDisabled() const;

    // The static data may arrive after the player.
    static std::int32_t DefaultAvatarID();
    std::int32_t SelectedAvatarID() const { return selectedAvatarID ? *selectedAvatarID : DefaultAvatarID(); }
    // Publishes TinyAvatarIDChanged even if the avatar is the same.
    void SetSelectedAvatarID(std::int32_t avatarId);

    // The worlds that the account can switch to; recommended ones are last.
    const Worlds& AvailableWorlds() const { return availableWorlds; }
    void SetAvailableWorlds(const Worlds& worlds);

    // The worlds and the onboarding state stay, since they come with other responses.
    void UpdateInfo(const UserInfoResponse& response);

    // Names that wait to be sent to the server with the next login.
    struct PendingNames {
        std::string UpdateUserName;
        std::string UpdateGymName;
    };
    static const PendingNames& UpdateNames();
    static void SetUpdateNames(const std::string& userName, const std::string& gymName);

private:
    void Copy(const UserInfoResponse& response);

    Worlds availableWorlds;
    std::optional<std::int32_t> selectedAvatarID;
};

}
