#include "server/social/Managers.h"

#include "base/core/Process.h"
#include "base/core/Seconds.h"
#include "server/fighters/Roster.h"
#include "server/foundation/GameServer.h"
#include "server/foundation/Operations.h"
#include "server/foundation/Report.h"
#include "server/gym/Furniture.h"
#include "server/gym/Gym.h"
#include "server/people/Career.h"
#include "server/player/Deeds.h"
#include "server/player/Relations.h"
#include "server/player/Wallet.h"
#include "server/player/Worlds.h"
#include "server/social/Friends.h"
#include "server/social/ManagerScore.h"
#include "server/tables/Manager.h"
#include "server/tables/Relation.h"
#include "server/teams/Teams.h"
#include "server/training/Training.h"
#include "shared/data/Storage.h"
#include "shared/messages/Account.h"
#include "shared/messages/ManagerProfile.h"
#include "shared/messages/Operations.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/tables/AvatarsGSI.h"
#include "shared/tables/ItemGSI.h"
#include "shared/tables/VipLevelGSI.h"

#include <algorithm>

namespace tolvex::server {

std::int32_t Managers::LastSeen(const Transaction& tx, const Manager& manager) {
    if (tx.Server().Online().Has(manager.Id)) return tx.Now();
    return manager.IsMadeUp ? std::max(Career::LastSeen(manager.Seed, tx.Now()), manager.LastSeen) : manager.LastSeen;
}

std::int32_t Managers::VipBadge(Transaction& tx, const Manager& manager) {
    if (!manager.ShowVipStatus || manager.IsMadeUp) return 0;
    return Storage::GetGrid<VipLevelGSI>()->GetVipLevel(
        Wallet::Count(tx.PlayerOf(manager.Id), CurrencyType::VipPoints));
}

int Managers::CountFighters(Transaction& tx, std::int64_t manager) {
    auto row = tx.GetDatabase().Query("SELECT COUNT(*) FROM fighters WHERE UserId = ? AND Role = ?", manager,
                                      FighterRole::User);
    return row.Next() ? static_cast<int>(row.Number(0)) : 0;
}

std::int32_t Managers::ChangeTrophies(Transaction& tx, std::int64_t manager, std::int32_t change) {
    if (!tx.Read<Manager>(manager)->IsMadeUp) return ManagerScore::Tell(tx.PlayerOf(manager));
    Manager& profile = *tx.Change<Manager>(manager);
    change = std::max(change, -profile.Trophies);
    profile.Trophies += change;
    return change;
}

void Managers::ProfileChanged(Player& player) {
    player.Tx.Push(player.Id(), CustomEventCode::PropertiesChanged, UpdateUserInfoResponse());
    Friends::ShowChanges(player.Tx, player.Id());
    Teams::ShowChanges(player.Tx, player.Id());
}

namespace {

int CountCommonFriends(Transaction& tx, std::int64_t one, std::int64_t other) {
    auto row = tx.GetDatabase().Query("SELECT COUNT(*) FROM relations a JOIN relations b ON a.OtherId = b.OtherId"
                                      " WHERE a.UserId = ? AND b.UserId = ? AND a.Status = ?3 AND b.Status = ?3",
                                      one, other, FriendStatusType::Accepted);
    return row.Next() ? static_cast<int>(row.Number(0)) : 0;
}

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
    profile->Trophies = profile->MaxTrophies = manager.Trophies;
    profile->Fighters = Managers::CountFighters(tx, manager.Id);
    profile->WorldName = Worlds::NameOf(tx.Server().GetStore(), asker.Id());
    Teams::Show(tx, manager.TeamId, *profile);
    if (manager.Id != asker.Id()) profile->MutualFriends = CountCommonFriends(tx, asker.Id(), manager.Id);
    if (manager.IsMadeUp) {
        // Some managers save more than others.
        profile->Cash = static_cast<std::int32_t>(manager.Points * (20 + manager.Seed % 45));
        return profile;
    }
    Player& player = tx.PlayerOf(manager.Id);
    profile->Cash = Wallet::Count(player, CurrencyType::Cash);
    profile->MaxTrophies = std::max(profile->Trophies, Wallet::Count(player, CurrencyType::MaxTrophies));
    profile->VipBadgeId = Managers::VipBadge(tx, manager);
    return profile;
}

// Finds managers whose own name or gym name begins with this text.
std::vector<std::int64_t> FindByName(Transaction& tx, const std::string& beginning) {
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
    const auto add = [&](std::int64_t id) {
        const Manager* manager = player.Tx.Read<Manager>(id);
        if (manager && manager->Gym != 0) profiles.push_back(ProfileOf(player, *manager));
    };
    if (request.UserId) add(*request.UserId);
    if (!request.Query.empty())
        for (const std::int64_t named : FindByName(player.Tx, request.Query))
            if (named != request.UserId) add(named);
    response = ManagerProfileInfoResponse::For(std::move(profiles));
}

void ChangeAvatar(Player& player, const UpdateUserAvatarRequest& request, UpdateUserAvatarResponse&) {
    Manager& manager = player.Profile();
    const auto avatars = Storage::GetGrid<AvatarsGSI>()->Keys();
    if (manager.AvatarId == request.AvatarId || std::ranges::count(avatars, request.AvatarId) == 0)
        throw Refusal(CustomErrorCode::UpdateUserAvatarsFailed);
    Wallet::Pay(player, {{CurrencyType::Credits, ConfigHelper::GetInt(ConfigTypes::avatar_change_price)}});
    manager.AvatarId = request.AvatarId;
    Managers::ProfileChanged(player);
    Deeds::Report(player, QuestAction::SetAvatar);
}

// Server-made managers don't really train, so this shows up to half of their fighters at the machines and changes them
// every hour.
void PutToWork(std::int32_t now, GymInfoResponse& gym) {
    auto turn = static_cast<std::size_t>(now / hour);
    const std::size_t most = gym.Fighters.size() / 2;
    for (const auto& item : gym.GymItems) {
        const auto row = Storage::GetGrid<ItemGSI>()->Get(item->StorageItemId);
        if (!row || row->TrainingTypeIds.empty() || gym.Trainings.size() >= most || ++turn % 2 == 0) continue;
        const auto& fighter = gym.Fighters[(turn / 2 + gym.Trainings.size()) % gym.Fighters.size()];
        const auto isBusy = [&](const auto& training) { return training->FighterId == fighter->Id; };
        if (std::ranges::any_of(gym.Trainings, isBusy)) continue;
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
    if (!Relations::HidesFightersFrom(player, *manager))
        for (const Fighter* fighter :
             player.Tx.ReadAll<Fighter>("WHERE UserId = ? AND Role = ? ORDER BY Id", manager->Id, FighterRole::User))
            response.Fighters.push_back(Roster::Show(player.Tx, *fighter));
    response.GymTrainers.Emplace();
    response.Trainings.Emplace();
    response.RestingFighters.Emplace();
    response.GymItems = Records(Process::Get<Furniture>().Of(manager->Gym));
    if (manager->IsMadeUp) return PutToWork(player.Tx.Now(), response);
    Player& owner = player.Tx.PlayerOf(manager->Id);
    response.GymItems = Records(owner.Get<GymState>().Items);
    response.GymTrainers = Records(owner.Get<GymState>().Trainers);
    response.Trainings = Records(owner.Get<TrainingState>().Trainings);
}

}

static const Handles profiles(Operations::ManagerProfileInfoOp, GetProfiles);
static const Handles avatar(Operations::UpdateUserAvatarsOp, ChangeAvatar);
static const Handles gymInfo(Operations::GymInfoOp, GetGymInfo);

}
