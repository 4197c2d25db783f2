/*
 * Copies account responses into the player's info and announces the avatar. The constructor copies
 * silently, while UpdateInfo and SetSelectedAvatarID also publish a message. Names that wait for
 * the next login are kept once for the whole process, not in each object.
 */
#include "client/player/UserInfo.h"

#include "base/core/Format.h"
#include "base/core/Log.h"
#include "base/core/Process.h"
#include "shared/data/Storage.h"
#include "shared/messages/Account.h"
#include "shared/messages/Login.h"
#include "shared/rules/UserHelper.h"
#include "shared/tables/AvatarsGSI.h"

#include <algorithm>

namespace tolvex {

std::int32_t UserInfo::DefaultAvatarID() {
    const auto avatars = Storage::GetGrid<AvatarsGSI>()->GetDefaultAvatars();
    // Until the avatar table has a default avatar, the answer is 0.
    return avatars.empty() ? 0 : static_cast<std::int32_t>(avatars.front()->InnerKey());
}

UserInfo::UserInfo(const UserInfoResponse& response) {
    Copy(response);
}

bool UserInfo::IsPurchaseGatingDisabled() const {
    return UserHelper::EquipmentAndItemsUnlocked(Created);
}

void UserInfo::SetSelectedAvatarID(std::int32_t avatarId) {
    selectedAvatarID = avatarId;
    MessageHub::Instance().Publish(TinyAvatarIDChanged(this, avatarId));
}

void UserInfo::SetAvailableWorlds(const Worlds& worlds) {
    availableWorlds = worlds;
    // Stable, so the worlds keep the given order within both groups: recommended A, then B,
    // recommended C and D become B, D, A, C.
    std::ranges::stable_partition(availableWorlds, [](const auto& world) { return !world->Recommended; });
}

void UserInfo::UpdateInfo(const UserInfoResponse& response) {
    Log::i(Format("Id {0}", response.Id));
    Copy(response);
    // Must follow Copy to announce the new avatar. Going through SelectedAvatarID() gives
    // listeners the default one when none is selected.
    MessageHub::Instance().Publish(TinyAvatarIDChanged(this, SelectedAvatarID()));
}

// A field added to the response needs a line here, or UpdateInfo leaves its old value in place.
void UserInfo::Copy(const UserInfoResponse& response) {
    Id = response.Id;
    FirstName = response.FirstName;
    LastName = response.LastName;
    ManagerName = response.ManagerName;
    GymName = response.GymName;
    NationalityID = response.NatonalityId;
    AuthorizationLevel = response.AuthorizationLevel;
    ArenaID = static_cast<std::uint8_t>(response.ArenaId);
    Created = response.Created;
    selectedAvatarID = response.SelectedAvatarId;
    CurrentWorld = response.WorldName;
    ShowVipStatus = response.ShowVipStatus;
    FightersArePrivate = response.FightersArePrivate;
    IsInactive = response.IsInactive;
    IsCodeRewardAvailable = response.IsCodeRewardAvailable;
    CodeRewardStatus = response.CodeRewardStatus;
}

const UserInfo::PendingNames& UserInfo::UpdateNames() {
    return Process::Get<PendingNames>();
}

void UserInfo::SetUpdateNames(const std::string& userName, const std::string& gymName) {
    Process::Get<PendingNames>() = {userName, gymName};
}

}
