// Managers' profiles: other managers see them, and each manager changes their own.
#include "base/core/Process.h"
#include "base/core/Seconds.h"
#include "base/core/Text.h"
#include "server/fighters/Roster.h"
#include "server/foundation/GameServer.h"
#include "server/foundation/Operations.h"
#include "server/foundation/Report.h"
#include "server/foundation/Worlds.h"
#include "server/gym/Furniture.h"
#include "server/gym/Gym.h"
#include "server/player/Deeds.h"
#include "server/player/Relations.h"
#include "server/player/Teams.h"
#include "server/player/Wallet.h"
#include "server/social/Friends.h"
#include "server/social/Managers.h"
#include "server/social/Membership.h"
#include "server/tables/Manager.h"
#include "server/training/Training.h"
#include "shared/data/Storage.h"
#include "shared/messages/Fighters.h"
#include "shared/messages/Gym.h"
#include "shared/messages/ManagerProfile.h"
#include "shared/messages/Operations.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/rules/NameGuru.h"
#include "shared/tables/AvatarsGSI.h"
#include "shared/tables/ItemGSI.h"

#include <algorithm>

namespace tolvex::server {

namespace {

// Joins the friend rows of both managers on the person at the other end, so each row of the join
// is someone they share. The two plain marks take the first two arguments, and ?3 is the accepted
// status for both sides: a request that one side hasn't accepted doesn't count.
int CountCommonFriends(Transaction& tx, std::int64_t one, std::int64_t other) {
    auto row = tx.GetDatabase().Query("SELECT COUNT(*) FROM relations a JOIN relations b ON a.OtherId = b.OtherId"
                                      " WHERE a.UserId = ? AND b.UserId = ? AND a.Status = ?3 AND b.Status = ?3",
                                      one, other, FriendStatusType::Accepted);
    return row.Next() ? static_cast<int>(row.Number(0)) : 0;
}

// Builds what the asker sees of a manager. Relative parts, such as mutual friends, depend on the
// asker, the rest on the manager. Server-made managers leave halfway, because their cash is
// computed and not read from a wallet.
Record<ManagerProfileInfoDTO> ProfileOf(Player& asker, const Manager& manager) {
    Transaction& tx = asker.Tx;
    Record<ManagerProfileInfoDTO> profile(std::make_shared<ManagerProfileInfoDTO>());
    profile->UserId = manager.Id;
    profile->ManagerName = manager.ManagerName;
    profile->GymName = manager.GymName;
    profile->Nationality = manager.NationalityId;
    profile->SelectedAvatarId = manager.AvatarId;
    profile->GymType = manager.Gym;
    profile->Prestige = manager.Points;
    // For server-made managers the best number of trophies stays equal to the present one. For
    // players it is replaced below.
    profile->Trophies = profile->MaxTrophies = manager.Trophies;
    profile->Fighters = Managers::CountFighters(tx, manager.Id);
    profile->WorldName = Worlds::NameOf(tx.Server().GetStore(), asker.Id());
    Teams::Show(tx, manager.TeamId, *profile);
    // On their own profile, managers would share all their friends with themselves, so the number
    // is left alone.
    if (manager.Id != asker.Id()) profile->MutualFriends = CountCommonFriends(tx, asker.Id(), manager.Id);
    // The factor runs from 20 to 64 and depends on the seed alone, so a manager keeps it. With
    // 1000 points and seed 50, 50 % 45 is 5 and the cash shown is 1000 * 25 = 25000.
    if (manager.IsMadeUp) {
        // Some managers save more than others.
        profile->Cash = static_cast<std::int32_t>(manager.Points * (20 + manager.Seed % 45));
        return profile;
    }
    Player& player = tx.PlayerOf(manager.Id);
    profile->Cash = Wallet::Count(player, CurrencyType::Cash);
    // The larger number wins, so a profile can't show a best that is lower than the present
    // trophies.
    profile->MaxTrophies = std::max(profile->Trophies, Wallet::Count(player, CurrencyType::MaxTrophies));
    profile->VipBadgeId = Managers::VipBadge(tx, manager);
    return profile;
}

// Finds managers whose own name or gym name begins with this text.
std::vector<std::int64_t> FindByName(Transaction& tx, const std::string& beginning) {
    // The limit counts both halves of the query together. UNION drops duplicates, so a manager
    // whose own name and gym name both match is found once. The upper bound is the text followed
    // by the highest Unicode character: "Ann" finds "Anna", which sorts between the two bounds,
    // but not "Bob".
    constexpr int most = 50;
    std::vector<std::int64_t> found;
    for (auto rows = tx.GetDatabase().Query(
             "SELECT Id FROM managers WHERE ManagerName >= ?1 AND ManagerName < ?1 || ?2"
             " UNION SELECT Id FROM managers WHERE GymName >= ?1 AND GymName < ?1 || ?2 LIMIT ?3",
             beginning, "\U0010FFFF", most);
         rows.Next();)
        found.push_back(rows.Number(0));
    return found;
}

void GetProfiles(Player& player, const ManagerProfileInfoRequest& request, ManagerProfileInfoResponse& response) {
    RecordList<ManagerProfileInfoDTO> profiles;
    profiles.Emplace();
    // Unknown ids and managers without a gym are left out silently, so the answer can be empty
    // without being an error.
    const auto add = [&](std::int64_t id) {
        const Manager* manager = player.Tx.Read<Manager>(id);
        if (manager && manager->Gym != 0) profiles.push_back(ProfileOf(player, *manager));
    };
    if (request.UserId) add(*request.UserId);
    // A request can hold an id and a text at once. The manager asked for by id comes first and is
    // skipped among the names, so that they don't appear twice. An empty text isn't searched, as
    // it would match nearly every name.
    if (!request.Query.empty())
        for (const std::int64_t named : FindByName(player.Tx, request.Query))
            if (named != request.UserId) add(named);
    response = ManagerProfileInfoResponse::For(std::move(profiles));
}

// Server-made managers don't really train, so this shows up to half of their fighters at the machines and changes them
// every hour.
void PutToWork(std::int32_t now, GymInfoResponse& gym) {
    // Everything below follows from the number of the hour and the order of the lists. Visitors
    // who come twice within an hour therefore see the same fighters at the same machines, without
    // anything being stored.
    auto turn = static_cast<std::size_t>(now / hour);
    // With no fighter or just one, this is 0. The loop then skips all items before it reaches the
    // remainder by the number of fighters, which would otherwise divide by zero.
    const std::size_t most = gym.Fighters.size() / 2;
    for (const auto& item : gym.GymItems) {
        const auto row = Storage::GetGrid<ItemGSI>()->Get(item->StorageItemId);
        // The order of the checks matters: turn moves on only at items that offer a training while
        // there is still room. Of these, every second one is used. If turn starts at 100 with five
        // fighters, the first machine gets 101 and the fighter at (50 + 0) % 5 = 0, the second
        // gets 102 and stays free, and the third gets 103 and the fighter at (51 + 1) % 5 = 2.
        if (!row || row->TrainingTypeIds.empty() || gym.Trainings.size() >= most || ++turn % 2 == 0) continue;
        const auto& fighter = gym.Fighters[(turn / 2 + gym.Trainings.size()) % gym.Fighters.size()];
        const auto isBusy = [&](const auto& training) { return training->FighterId == fighter->Id; };
        if (std::ranges::any_of(gym.Trainings, isBusy)) continue;
        // The times are rounded down to the start of the hour, so the training ends exactly when
        // the next choice of fighters takes over.
        gym.Trainings.push_back(std::make_shared<TrainingDTO>(
            TrainingDTO{.Created = now - now % hour,
                        .FighterId = fighter->Id,
                        .GymItemId = item->Id,
                        .StorageTrainingId = row->TrainingTypeIds[turn % row->TrainingTypeIds.size()],
                        .FinishesAt = now - now % hour + hour}));
    }
}

void GetGymInfo(Player& player, const GymInfoRequest& request, GymInfoResponse& response) {
    const Manager* manager = player.Tx.Read<Manager>(request.UserId);
    if (!manager || manager->Gym == 0) throw Refusal(CustomErrorCode::GymInfoFailed);
    response.StorageGymTypeId = manager->Gym;
    response.Fighters.Emplace();
    // If the fighters are hidden, the list stays empty, and PutToWork then finds nobody to show.
    // The order by Id must be stable, because PutToWork picks fighters by their position.
    if (!Relations::HidesFightersFrom(player, *manager))
        for (const Fighter* fighter :
             player.Tx.ReadAll<Fighter>("WHERE UserId = ? AND Role = ? ORDER BY Id", manager->Id, FighterRole::User))
            response.Fighters.push_back(Roster::Show(player.Tx, *fighter));
    response.GymTrainers.Emplace();
    response.Trainings.Emplace();
    response.RestingFighters.Emplace();
    // The furniture that belongs to the gym type is final for server-made managers. For players,
    // their own items replace it below.
    response.GymItems = Records(Process::Get<Furniture>().Of(manager->Gym));
    if (manager->IsMadeUp) return PutToWork(player.Tx.Now(), response);
    Player& owner = player.Tx.PlayerOf(manager->Id);
    response.GymItems = Records(owner.Get<GymState>().Items);
    response.GymTrainers = Records(owner.Get<GymState>().Trainers);
    response.Trainings = Records(owner.Get<TrainingState>().Trainings);
}

// Tells all devices of the player to load the changed profile, and shows it to friends and team members.
void ProfileChanged(Player& player) {
    player.Tx.Push(player.Id(), CustomEventCode::PropertiesChanged, UpdateUserInfoResponse());
    Friends::ShowChanges(player.Tx, player.Id());
    Membership::ShowChanges(player.Tx, player.Id());
}

// The first names are free.
void ChangeNames(Player& player, const UpdateUserInfoRequest& request, UpdateUserInfoResponse&) {
    auto& manager = player.Profile();
    // This is read before any change. Otherwise a new manager who chooses both names in one
    // request would count as named after the first and could be charged for the second.
    const bool isNamed = !manager.ManagerName.empty();
    bool costs = false;
    const auto change = [&](std::string& name, const std::string& wanted, int longest) {
        const auto chosen = Text::Trim(wanted);
        // An empty text means that this name isn't to change. The present name, even with spaces
        // around it, costs nothing either.
        if (wanted.empty() || chosen == name) return;
        const bool isTooLong = Text::Length(chosen) > static_cast<std::size_t>(longest);
        // The old name isn't prohibited here, so that players can correct upper and lower case.
        if (isTooLong || NameGuru::FullValidCheck(chosen, {}) != NameStatus::Valid)
            throw Refusal(CustomErrorCode::UpdateUserInfoFailed);
        // Filling in a name that was still empty stays free, also for managers who already have
        // the other one. As this is a flag and not a sum, changing both names at once costs one
        // price.
        costs = costs || (isNamed && !name.empty());
        name = chosen;
    };
    change(manager.ManagerName, request.ManagerName, NameGuru::longestManagerName);
    change(manager.GymName, request.GymName, NameGuru::longestGymName);
    if (costs) Wallet::Pay(player, {NameGuru::NameChangeCost()});
    ProfileChanged(player);
    Deeds::Report(player, QuestAction::ChangeName);
}

void ChangeAvatar(Player& player, const UpdateUserAvatarRequest& request, UpdateUserAvatarResponse&) {
    Manager& manager = player.Profile();
    const auto avatars = Storage::GetGrid<AvatarsGSI>()->Keys();
    // Choosing the present picture is refused before the payment, so nobody pays for a change that
    // does nothing. Pictures must be in the table.
    if (manager.AvatarId == request.AvatarId || std::ranges::count(avatars, request.AvatarId) == 0)
        throw Refusal(CustomErrorCode::UpdateUserAvatarsFailed);
    Wallet::Pay(player, {{CurrencyType::Credits, ConfigHelper::GetInt(ConfigTypes::avatar_change_price)}});
    manager.AvatarId = request.AvatarId;
    ProfileChanged(player);
    Deeds::Report(player, QuestAction::SetAvatar);
}

void ShowVip(Player& player, const ShowVipStatusRequest& request, ShowVipStatusResponse&) {
    player.Profile().ShowVipStatus = request.ShowVipStatus;
    ProfileChanged(player);
}

void HideFighters(Player& player, const SetFightersToPrivateRequest& request, SetFightersToPrivateResponse&) {
    player.Profile().FightersArePrivate = request.IsPrivate;
    ProfileChanged(player);
}

}

// These objects are there for their constructors, which tie an operation to its function. The
// function's parameters fix the types of request and response.
static const Handles profiles(Operations::ManagerProfileInfoOp, GetProfiles);
static const Handles avatar(Operations::UpdateUserAvatarsOp, ChangeAvatar);
static const Handles gymInfo(Operations::GymInfoOp, GetGymInfo);
static const Handles names(Operations::UpdateUserInfoOp, ChangeNames);
static const Handles vipStatus(Operations::ShowVipStatusOp, ShowVip);
static const Handles hiddenFighters(Operations::SetFightersToPrivateOp, HideFighters);

}
