/*
 * Changes the state that several features share: wallet, gym, roster, quests and account. The
 * functions edit the parts held by the Player, and those for items, gym items and fighters also
 * put a copy of the changed thing into the answer's list of changes. Such a copy doesn't follow
 * later edits, so code that changes a gym item or a fighter again has to report it again. Filling
 * a new account uses the same functions, so its beginnings are reported in the same way.
 */
#include "server/PlayerState.h"

#include "server/GameServer.h"
#include "server/Operations.h"
#include "shared/data/Storage.h"
#include "shared/messages/ChangeProperties.h"
#include "shared/rules/FighterSkillHelper.h"
#include "shared/rules/GameBalanceHandler.h"
#include "shared/tables/CustomRecruitSkillsPresetsGSI.h"
#include "shared/tables/DefaultCountableItemDGSI.h"
#include "shared/tables/GymNameGeneratorGSI.h"
#include "shared/tables/ItemGSI.h"
#include "shared/tables/NameGeneratorGSI.h"
#include "shared/tables/NationalityGSI.h"
#include "shared/tables/QuestGSI.h"
#include "shared/tables/StaminaLevelCapGSI.h"
#include "shared/tables/UnlocksGSI.h"
#include "shared/tables/WeightClassGSI.h"

#include "base/core/RandomGenerator.h"

#include <algorithm>
#include <numeric>

namespace tolvex::server {

DESCRIBE(AccountState) {
    d.Field("ManagerName", &AccountState::ManagerName)
        .Field("GymName", &AccountState::GymName)
        .Field("NationalityId", &AccountState::NationalityId)
        .Field("AvatarId", &AccountState::AvatarId)
        .Field("ShowVipStatus", &AccountState::ShowVipStatus)
        .Field("FightersArePrivate", &AccountState::FightersArePrivate)
        .Field("ClientData", &AccountState::ClientData)
        .Field("OnboardingCompletedTicks", &AccountState::OnboardingCompletedTicks)
        .Field("Cohorts", &AccountState::Cohorts)
        .Field("Unlocks", &AccountState::Unlocks);
}
DESCRIBE(WalletState) {
    d.Field("Items", &WalletState::Items);
}
DESCRIBE(GymState) {
    d.Field("Current", &GymState::Current)
        .Field("Owned", &GymState::Owned)
        .Field("Items", &GymState::Items)
        .Field("Trainers", &GymState::Trainers)
        .Field("LastItemId", &GymState::LastItemId);
}
DESCRIBE(RosterState) {
    d.Field("Fighters", &RosterState::Fighters).Field("LastFighterId", &RosterState::LastFighterId);
}
DESCRIBE(QuestState) {
    d.Field("Quests", &QuestState::Quests);
}

namespace {

// Puts the newest state of something into the list of what an answer changes, once.
template<class T, class Key>
void Report(RecordList<T>& list, const T& record, Key T::* key) {
    // Entries are matched by the given key member. A second change to the same thing overwrites
    // the entry already in the list, so the client gets one entry with the latest values.
    const auto held = std::ranges::find_if(list, [&](const Record<T>& other) { return (*other).*key == record.*key; });
    if (held != list.end())
        **held = record;
    else
        list.Give().push_back(std::make_shared<T>(record));
}

// Finds the player's entry for an item or adds one with no count, so even asking for the count of
// an unknown item leaves an entry in the wallet. The reference holds only until another entry is
// added, since the vector may then move.
CountableItemDTO& ItemOf(Player& player, std::int16_t id) {
    auto& items = player.Get<WalletState>().Items;
    const auto held = std::ranges::find(items, id, &CountableItemDTO::BaseItemId);
    if (held != items.end()) return *held;
    CountableItemDTO& added = items.emplace_back();
    added.BaseItemId = id;
    return added;
}

void Add(Player& player, std::int16_t id, std::int32_t count) {
    CountableItemDTO& item = ItemOf(player, id);
    // The sum is made in 64 bits, because 2,000,000,000 + 500,000,000 doesn't fit into 32. It is
    // then held between 0 and 2,147,483,647, which would be the result here.
    item.Count = static_cast<std::int32_t>(std::clamp<std::int64_t>(std::int64_t{item.Count} + count, 0, INT32_MAX));
    Report(player.Changes.ChangedCountableItems, item, &CountableItemDTO::BaseItemId);
}

}

std::int32_t Wallet::Count(Player& player, std::int16_t item) {
    return ItemOf(player, item).Count;
}

void Wallet::Give(Player& player, const ItemIdCounts& items) {
    for (const ItemIdCount& item : items)
        Add(player, item.ItemId, item.Count);
}

// The price is summed by item first. If it names the same item twice at 60 each, a player with 100
// would pass two single checks but not the one for 120. Everything is checked before anything is
// taken, so a refusal leaves the wallet's counts as they were.
void Wallet::Pay(Player& player, const ItemIdCounts& price) {
    ItemIdCounts sums;
    ItemIdCountArrayExt::AddTo(sums, price);
    for (const ItemIdCount& item : sums)
        if (Count(player, item.ItemId) < item.Count) throw Refusal(CustomErrorCode::InsufficientFunds);
    for (const ItemIdCount& item : sums)
        Add(player, item.ItemId, -item.Count);
}

// The last id is kept with the gym's state instead of being worked out from the items, so an id
// doesn't come back when an item is gone. The item is reported as it is here; a caller who then
// changes it has to call Changed. The reference holds until the next item is added.
GymItemDTO& Gyms::AddItem(Player& player, std::int16_t storageItemId) {
    auto& gym = player.Get<GymState>();
    GymItemDTO& item = gym.Items.emplace_back();
    item.Id = ++gym.LastItemId;
    item.StorageItemId = storageItemId;
    item.Changed = item.Generated = player.Server().CustomNow();
    Changed(player, item);
    return item;
}

void Gyms::Changed(Player& player, const GymItemDTO& item) {
    Report(player.Changes.ChangedGymItems, item, &GymItemDTO::Id);
}

namespace {

// Somebody who might have come in from the street.
std::shared_ptr<FighterInfoDTO> Invent(std::uint8_t weightClass) {
    auto& random = CustomRandom::Random();
    const auto& nationalities = *Storage::GetGrid<NationalityGSI>();
    const auto& names = *Storage::GetGrid<NameGeneratorGSI>();
    const auto& classes = *Storage::GetGrid<WeightClassGSI>();
    const auto weights = WeightClassGSIExt::GetWeightClassRange(classes, weightClass);

    auto info = std::make_shared<FighterInfoDTO>();
    // Draws again until the nationality is a valid one, so the table needs at least one. Its ids
    // have to run from 1 without gaps, since a drawn id is looked up and used directly.
    do
        info->NatonalityId = static_cast<std::uint8_t>(random.Between(1, nationalities.Count() + 1));
    while (!nationalities.Get(info->NatonalityId)->IsValidNationality());
    // Nationality and gender have to be settled before the names, which are chosen by both.
    info->Gender = classes.Get(weightClass)->GenderGroupId;
    info->FirstName = names.GeneratePartialName(info->NatonalityId, info->Gender, 1);
    info->LastName = names.GeneratePartialName(info->NatonalityId, info->Gender, 3);
    info->Age = static_cast<std::uint8_t>(random.Between(19, 31));
    info->Weight = static_cast<float>(random.Between(weights.FromWeight + 1, weights.ToWeight + 1));
    // Height follows from weight: 70 gives 150 + 35 = 185. The result has to fit into a byte,
    // which it does for weights below 212.
    info->Height = static_cast<std::uint8_t>(150 + info->Weight / 2);
    info->SkinType = static_cast<std::uint8_t>(random.Between(1, 7));
    return info;
}

}

Record<FighterSimpleDTO> Roster::AddFighter(Player& player, std::uint8_t weightClass, int skillPoints) {
    constexpr int baseStat = 10; // of agility, condition and strength
    const std::uint8_t level = FighterSkillHelper::GetFighterLevel(skillPoints);
    const auto stamina = Storage::GetGrid<StaminaLevelCapGSI>()->First(&StaminaLevelCapGRSI::FighterLevel, level);
    auto& roster = player.Get<RosterState>();
    // Each player has his own range of ids. Player 7 with an empty roster gets max(0, 70000) + 1 =
    // 70001, and then max(70001, 70001) + 1 = 70002. Because the last id is remembered, a smaller
    // roster doesn't bring old ids back. The ranges of neighbouring players stay apart for the
    // first 10,000 fighters.
    roster.LastFighterId = std::max(roster.LastFighterId, player.Id() * 10'000 + std::ssize(roster.Fighters)) + 1;

    auto fighter = Record<FighterSimpleDTO>(std::make_shared<FighterSimpleDTO>());
    fighter->Id = roster.LastFighterId;
    fighter->Info = Invent(weightClass);
    fighter->IsRecruited = true;
    fighter->UserId = player.Id();
    fighter->ActivityState = 1;
    fighter->SumSkills = fighter->MaxSumSkills = skillPoints;
    fighter->SumBaseStats = 3 * baseStat;
    fighter->MaxHealth = GameBalanceHandler::GetFighterMaxHealth(level, baseStat);
    fighter->MaxEnergy = 100;
    // A level without a row in the table gets a cap of 100. The fighter begins with his stamina
    // full, counted from now.
    fighter->MaxStaminaCap = fighter->LastStaminaValue = stamina ? stamina->MaxStamina : 100;
    fighter->StaminaRecalculationDate = player.Server().CustomNow();
    fighter->Records.Give();
    roster.Fighters.push_back(fighter);
    Changed(player, fighter);
    return fighter;
}

void Roster::Changed(Player& player, const Record<FighterSimpleDTO>& fighter) {
    Report(player.Changes.ChangedFighters, *fighter, &FighterSimpleDTO::Id);
}

// Searches only the player's own roster, so an id sent by a client can't reach somebody else's
// fighter. The reference is into the roster's vector and holds only until fighters are added or
// removed.
Record<FighterSimpleDTO>& Roster::Find(Player& player, std::int64_t fighterId) {
    auto& fighters = player.Get<RosterState>().Fighters;
    const auto found = std::ranges::find_if(fighters, [&](const auto& fighter) { return fighter->Id == fighterId; });
    if (found == fighters.end()) throw Refusal(CustomErrorCode::InvalidFighterParameters);
    return *found;
}

namespace {

// Players choose their names in their first lessons; whoever skips them is given some.
void GiveNames(AccountState& account) {
    const auto& names = *Storage::GetGrid<NameGeneratorGSI>();
    const auto& words = *Storage::GetGrid<GymNameGeneratorGSI>();
    const auto gender = static_cast<std::uint8_t>(CustomRandom::Random().Between(1, 3));
    // Names are drawn for nationality 1, which is also the one a new AccountState begins with.
    account.ManagerName = names.GeneratePartialName(1, gender, 1) + " " + names.GeneratePartialName(1, gender, 3);
    account.GymName = words.Get(CustomRandom::Random().Between(1, words.Count() + 1))->Name + " Gym";
}

// A chapter of the manager's story goes on with all its quests.
void BeginChapter(Player& player, std::int16_t chapter, bool halfWay) {
    const auto& rows = *Storage::GetGrid<QuestGSI>();
    // A copy, because the chapter's own id is added to the list and the shared table must stay as
    // it is.
    std::vector<std::int16_t> ids = rows.Get(chapter)->QuestIds;
    ids.push_back(chapter);
    for (const std::int16_t id : ids) {
        UserQuestDTO& quest = player.Get<QuestState>().Quests.emplace_back();
        quest.StorageQuestId = id;
        quest.QuestStatus = QuestStatus::InProgress;
        // Whole-number division: a quest of 5 actions begins at 2. The chapter's own entry keeps
        // its initial progress.
        if (halfWay && id != chapter) quest.Progress = rows.Get(id)->ActionCount / 2;
    }
}

}

// Expects an account that is still empty: quests, unlocks, trainers, items and fighters are all
// appended, so a second call would double them. A seasoned player skips the first lessons whatever
// `tutorialDone` says, and his fixed names replace any that were drawn.
void BeginAccount(Player& player, Beginning beginning, bool tutorialDone) {
    const bool seasoned = beginning == Beginning::Seasoned;
    auto& account = player.Get<AccountState>();
    if (tutorialDone) GiveNames(account);
    if (seasoned) {
        account.ManagerName = "Old Hand";
        account.GymName = "The Iron Room";
    }
    if (tutorialDone || seasoned) {
        BeginChapter(player, seasoned ? 400 : 100, seasoned);
        account.OnboardingCompletedTicks = player.Server().Now().Ticks;
        account.ClientData = {255};
    }
    const auto& unlocks = *Storage::GetGrid<UnlocksGSI>();
    // A seasoned player gets every feature in the table, others only those marked as default.
    for (const auto key : unlocks.Keys())
        if (seasoned || unlocks.Get(key)->Default) account.Unlocks.push_back(static_cast<std::int32_t>(key));

    // The default items go to everybody. The seasoned player's amounts below are added to them and
    // don't replace them.
    const auto& defaults = *Storage::GetGrid<DefaultCountableItemDGSI>();
    for (const auto item : defaults.Keys())
        Wallet::Give(player, {{item, defaults.Get(item)->Count}});
    if (seasoned)
        Wallet::Give(player, {{CurrencyType::Cash, 2'500'000},
                              {CurrencyType::Credits, 4'200},
                              {CurrencyType::Prestige, 61'000},
                              {CurrencyType::Keys, 12}});

    auto& gym = player.Get<GymState>();
    gym.Owned = seasoned ? std::vector<std::uint8_t>{1, 2, 3, 4, 5} : std::vector<std::uint8_t>{1};
    // The last gym owned becomes the current one: 5 for a seasoned player, 1 for a new one.
    gym.Current = gym.Owned.back();
    for (std::int16_t item = 1; item <= (seasoned ? 12 : 2); ++item)
        Gyms::AddItem(player, item);
    for (std::int16_t trainer = 1; trainer <= (seasoned ? 5 : 2); ++trainer)
        gym.Trainers.push_back({.Created = player.Server().CustomNow(), .StorageTrainerId = trainer});
    // New players get two fighters, in weight classes 3 and 4, with 60 skill points each. The
    // seasoned player's nine go through classes 1 to 8 and then 1 again, with points rising from
    // 900 to 900 + 140 * 8 = 2020.
    for (int i = 0; i < (seasoned ? 9 : 2); ++i)
        Roster::AddFighter(player, static_cast<std::uint8_t>(seasoned ? 1 + i % 8 : 3 + i),
                           seasoned ? 900 + 140 * i : 60);
}

}
