#pragma once

#include "server/Player.h"
#include "shared/data/ItemIdCount.h"
#include "shared/enums/CurrencyType.h"
#include "shared/messages/FighterRecords.h"
#include "shared/messages/Gym.h"
#include "shared/messages/Items.h"
#include "shared/messages/Quests.h"

#include <cstdint>
#include <string>
#include <vector>

namespace tolvex::server {

// The parts of a player's state that several features share. Each is kept as JSON under its own name; operations change
// them through the functions below, which also write the change into the answer.

struct AccountState {
    std::string ManagerName;
    std::string GymName;
    std::uint8_t NationalityId = 1;
    std::optional<std::int32_t> AvatarId;
    bool ShowVipStatus = false;
    bool FightersArePrivate = false;
    std::vector<std::uint8_t> ClientData; // the client's own notes: the step of the first lessons
    std::int64_t OnboardingCompletedTicks = 0;
    std::vector<std::string> Cohorts;
    std::vector<std::int32_t> Unlocks; // features
    DESCRIBED(AccountState)
};

struct WalletState {
    std::vector<CountableItemDTO> Items;
    DESCRIBED(WalletState)
};

struct GymState {
    std::uint8_t Current = 0;
    std::vector<std::uint8_t> Owned;
    std::vector<GymItemDTO> Items;
    std::vector<GymTrainerDTO> Trainers;
    std::int64_t LastItemId = 0;
    DESCRIBED(GymState)
};

struct RosterState {
    std::vector<Record<FighterSimpleDTO>> Fighters;
    std::int64_t LastFighterId = 0;
    DESCRIBED(RosterState)
};

struct QuestState {
    std::vector<UserQuestDTO> Quests;
    DESCRIBED(QuestState)
};

// Fills a new account: with what everybody begins with, or with a career for a seasoned player to look at.
enum class Beginning : bool { New, Seasoned };
void BeginAccount(Player& player, Beginning beginning, bool tutorialDone);

namespace Wallet {

std::int32_t Count(Player& player, std::int16_t item);
inline std::int32_t Count(Player& player, CurrencyType item) {
    return Count(player, static_cast<std::int16_t>(item));
}
void Give(Player& player, const ItemIdCounts& items);
// All of it or, with a Refusal, nothing.
void Pay(Player& player, const ItemIdCounts& price);

}

namespace Gyms {

// An item of the table, placed or in the store room.
GymItemDTO& AddItem(Player& player, std::int16_t storageItemId);
void Changed(Player& player, const GymItemDTO& item);

}

namespace Roster {

Record<FighterSimpleDTO> AddFighter(Player& player, std::uint8_t weightClass, int skillPoints);
void Changed(Player& player, const Record<FighterSimpleDTO>& fighter);
// Throws a Refusal when he is none of the player's.
Record<FighterSimpleDTO>& Find(Player& player, std::int64_t fighterId);

}

}
