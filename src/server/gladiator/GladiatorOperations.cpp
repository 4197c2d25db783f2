// A manager's operations for their gladiator, and the rewards of the seasons.
#include "base/core/CustomDate.h"
#include "base/core/RandomGenerator.h"
#include "server/disciplines/Disciplines.h"
#include "server/events/GameEvents.h"
#include "server/fighters/Looks.h"
#include "server/fighters/Roster.h"
#include "server/foundation/Adds.h"
#include "server/foundation/DiceOf.h"
#include "server/foundation/Operations.h"
#include "server/foundation/Report.h"
#include "server/foundation/Transaction.h"
#include "server/gladiator/Gladiators.h"
#include "server/people/People.h"
#include "server/player/Account.h"
#include "server/player/Wallet.h"
#include "shared/data/Storage.h"
#include "shared/enums/ActivityStateType.h"
#include "shared/messages/ChangeProperties.h"
#include "shared/messages/FighterProgress.h"
#include "shared/messages/Operations.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/rules/GladiatorHelper.h"
#include "shared/tables/CustomRecruitSkillsPresetsGSI.h"
#include "shared/tables/DisciplineGSI.h"
#include "shared/tables/DisciplineStatGSI.h"
#include "shared/tables/GameEventGSI.h"
#include "shared/tables/GladiatorStoreItemGSI.h"
#include "shared/tables/SkillGSI.h"
#include "shared/tables/TalentV2GSI.h"
#include "shared/tables/TalentV2RarityGSI.h"

#include <algorithm>

namespace tolvex::server {

namespace {

constexpr std::int32_t slots = 2; // for cards

bool IsOn(Player& player) {
    return RunningEvent(player.Tx, GameEventType::Gladiator) != nullptr;
}

// Refuses upgrades without a price.
void PayUpgrade(Player& player, GladiatorUpgradeType type, std::int32_t id, CustomErrorCode problem) {
    // The meaning of `id` depends on the type: the skill for Skill, and the rarity for Talent,
    // Discipline, Boost and Reroll. Without the check for an empty price, an upgrade that has none
    // would be free.
    const ItemIdCounts price = GladiatorHelper::GetUpgradeCost(type, id);
    if (price.empty()) throw Refusal(problem);
    Wallet::Pay(player, price);
}

// The season

void ShowStatus(Player& player, const GetGladiatorStatusRequest&, GetGladiatorStatusResponse& response) {
    const auto& own = player.Get<GladiatorState>();
    const std::int32_t now = player.Tx.Now();
    response.Gladiators.Emplace();
    // An id of 0 means that the player has no gladiator. The response then has an empty list, not
    // a null one.
    if (const Fighter* gladiator = own.Gladiator != 0 ? player.Tx.Read<Fighter>(own.Gladiator) : nullptr) {
        auto shown = std::make_shared<GladiatorDTO>();
        shown->Fighter = Roster::Show(player.Tx, *gladiator);
        // The count of fights is only valid until `FightsUntil`. Once that time has come, 0 is
        // shown, though the stored number stays as it is.
        shown->Fights = own.FightsUntil > now ? own.Fights : 0;
        shown->Wins = shown->Score = own.Wins;
        shown->Rank = Gladiators::RankOf(player);
        response.Gladiators.push_back(std::move(shown));
    }
    response.IsRegistered = Gladiators::IsRegistered(player);
    response.StoreCycleEnd = GladiatorHelper::GetStoreCycleEnd(now);
    response.GladiatorStoreItems.Emplace();
    // The purchases are stored with the end of the cycle they were made in. Those of an earlier
    // cycle are left out here, and `Buy` clears them at the next purchase.
    if (own.BoughtUntil == response.StoreCycleEnd) response.GladiatorStoreItems = own.Bought;
}

// Players can't join or leave during a season.
void Register(Player& player, const RegisterForGladiatorEventRequest&, RegisterForGladiatorEventResponse&) {
    constexpr auto problem = CustomErrorCode::RegisterForGladiatorEventFailed;
    Features::Require(player, Unlocks::Gladiator, problem);
    const std::int32_t season = GladiatorHelper::GetSeasonStart(player.Tx.Now());
    if (IsOn(player) || season == 0) throw Refusal(problem);
    // Keeps the start of the season instead of a flag, so a registration names one particular
    // season. 0 stands for none, which is why a season start of 0 is refused above.
    player.Get<GladiatorState>().RegisteredFor = season;
}

void Unregister(Player& player, const UnregisterForGladiatorEventRequest&, UnregisterForGladiatorEventResponse&) {
    if (IsOn(player)) throw Refusal(CustomErrorCode::UnregisterForGladiatorEventFailed);
    player.Get<GladiatorState>().RegisteredFor = 0;
}

// Then the gladiator retires.
void ClaimReward(Player& player, const ClaimGladiatorRewardRequest&, ClaimGladiatorRewardResponse&) {
    // The tokens are worked out before the gladiator retires, and retiring comes last. A player
    // whose result is worth no tokens gets a refusal, and the gladiator stays.
    const ItemIdCounts tokens = Gladiators::TokensOf(player);
    if (IsOn(player) || tokens.empty()) throw Refusal(CustomErrorCode::ClaimGladiatorRewardFailed);
    Wallet::Give(player, tokens);
    Gladiators::Retire(player);
}

void ShowHistory(Player& player, const GetGladiatorHistoryRequest&, GetGladiatorHistoryResponse& response) {
    response.GladiatorHistory = Records(player.Get<GladiatorState>().History);
}

void Buy(Player& player, const BuyGladiatorStoreItemRequest& request, BuyGladiatorStoreItemResponse&) {
    constexpr auto problem = CustomErrorCode::BuyGladiatorStoreItemFailed;
    const auto row = Storage::GetGrid<GladiatorStoreItemGSI>()->Get(request.ItemId);
    auto& own = player.Get<GladiatorState>();
    const std::int32_t cycle = GladiatorHelper::GetStoreCycleEnd(player.Tx.Now());
    // Nothing resets the counts when a cycle ends. Instead, the first purchase attempt with a
    // different cycle end starts with empty counts.
    if (own.BoughtUntil != cycle) {
        own.Bought = {};
        own.BoughtUntil = cycle;
    }
    // The row is checked first, so an unknown item never gets an entry in the counts. With a
    // `MaxCount` of 3, the purchase goes through at counts 0, 1 and 2 and is refused at 3.
    if (!row || own.Bought[request.ItemId] >= row->MaxCount) throw Refusal(problem);
    Wallet::Pay(player, {{CurrencyType::TokensOfGlory, row->Cost}});
    Wallet::Give(player, row->Resources);
    ++own.Bought[request.ItemId];
}

// The gladiator

// A new gladiator has only basic stats.
Fighter Beginner(const Player& player, const RecruitGladiatorRequest& request, std::uint8_t style) {
    constexpr std::int32_t firstStats = 10;
    Fighter gladiator;
    gladiator.Role = FighterRole::Gladiator;
    gladiator.Info = Looks::BodyOf(request);
    gladiator.Info->AssetIds = request.CustomisationAssetIds;
    gladiator.Info->AssetColors = request.CustomAssetColors;
    gladiator.Info->CityId = request.CityId;
    // The nation follows from the chosen city; the request has no say in it.
    gladiator.Info->NatonalityId = Looks::NationOf(request.CityId);
    gladiator.Info->FirstName = request.FirstName;
    gladiator.Info->LastName = request.LastName;
    gladiator.IsRecruited = true;
    gladiator.UserId = player.Id();
    gladiator.ActivityState = static_cast<std::int32_t>(ActivityStateType::Free);
    gladiator.FighterBackgroundId = style;
    gladiator.Records.Emplace();
    OrderedMap<std::uint8_t, std::int32_t> skills;
    // Fight skills start at 0 and basic stats at 10. The basic stats are set second, so they would
    // win if a skill were in both groups.
    for (const std::uint8_t skill : SkillGSIExt::FightSkills(*Storage::GetGrid<SkillGSI>()))
        skills[skill] = 0;
    for (const std::uint8_t stat : SkillGSIExt::BaseSkills(*Storage::GetGrid<SkillGSI>()))
        skills[stat] = firstStats;
    gladiator.Teach(std::move(skills));
    return gladiator;
}

// The places for cards and talents, all empty.
void AddPlaces(Fighter& gladiator) {
    // Copies the gladiator's id into each place, so the row must have its id before this is
    // called. The card places get the slot ids 0 and 1. `AssignDiscipline` and `AssignTalent` only
    // fill places that exist and refuse a slot that they can't find.
    for (std::int32_t slot = 0; slot < slots; ++slot)
        gladiator.FighterDisciplines.Emplace().push_back(
            std::make_shared<FighterDisciplineDTO>(FighterDisciplineDTO{.FighterId = gladiator.Id, .SlotId = slot}));
    // There is one talent place per rarity, and the rarity itself serves as the slot number.
    // `AssignTalent` relies on this when it searches for the slot by the requested rarity.
    for (const std::int32_t rarity : Storage::GetGrid<TalentV2RarityGSI>()->Keys()) {
        auto place = std::make_shared<FighterTalentDTO>();
        place->FighterId = gladiator.Id;
        place->TalentSlot = static_cast<std::uint8_t>(rarity);
        gladiator.FighterTalents.Emplace().push_back(std::move(place));
    }
}

// One per season.
void Recruit(Player& player, const RecruitGladiatorRequest& request, RecruitGladiatorResponse& response) {
    constexpr auto problem = CustomErrorCode::RecruitGladiatorFailed;
    const EventInstance* season = RunningEvent(player.Tx, GameEventType::Gladiator);
    auto& own = player.Get<GladiatorState>();
    // A request without a style counts as style 0, which needs no preset. Any other style must
    // have a row in the presets.
    const auto style = static_cast<std::uint8_t>(request.FightStyle.value_or(0));
    // `own.Season` keeps the season of the last recruit, so a second gladiator in the same season
    // is refused, even if the first is gone.
    if (!season || !Gladiators::IsRegistered(player) || own.Season == season->Id) throw Refusal(problem);
    if (style != 0 && !Storage::GetGrid<CustomRecruitSkillsPresetsGSI>()->Get(style)) throw Refusal(problem);
    // The request can carry skills, but `Beginner` sets the values itself. Only zeros are
    // accepted, so that nobody asks for points that they wouldn't get.
    if (std::ranges::any_of(request.Skills, [](const auto& skill) { return skill.second != 0; }))
        throw Refusal(problem);
    Looks::CheckName(player, request.FirstName, request.LastName, 0, FighterRole::Gladiator);
    Looks::CheckClothes(player, request.CustomisationAssetIds, {});
    // `Add` gives the row its id, which `AddPlaces` and the state below need. `added` refers to
    // the object that the transaction holds, so the places added afterwards are stored with it.
    Fighter& added = player.Tx.Add(Beginner(player, request, style));
    AddPlaces(added);
    own.Season = season->Id;
    own.Gladiator = response.FighterId = added.Id;
    // The new gladiator starts with a blank record; otherwise the results of the previous one
    // would count for this season.
    own.Wins = own.Losses = own.Draws = own.Rank = own.Fights = own.FightsUntil = 0;
    own.Rating = Gladiators::firstRating;
}

void Train(Player& player, const TrainGladiatorRequest& request, TrainGladiatorResponse&) {
    constexpr auto problem = CustomErrorCode::TrainGladiatorFailed;
    Fighter& gladiator = Gladiators::Find(player, request.FighterId, problem);
    const auto skill = static_cast<std::uint8_t>(request.Skill);
    const std::int32_t step = GladiatorHelper::GetUpgradePoints(GladiatorUpgradeType::Skill, request.Skill);
    const std::int32_t cap = GladiatorHelper::GetSkillCap(skill);
    // Works on a copy, so the gladiator keeps the old values until the request is accepted and
    // paid.
    auto skills = gladiator.Skills;
    // The client must name exactly the step that the server would add. This way, nobody pays for a
    // different gain than the one they were shown.
    if (step <= 0 || request.Points != step || skills[skill] >= cap) throw Refusal(problem);
    PayUpgrade(player, GladiatorUpgradeType::Skill, request.Skill, problem);
    // The last step may be shorter, at the full price: with a step of 5 and a cap of 100, a skill
    // of 98 becomes 100.
    skills[skill] = std::min(skills[skill] + step, cap);
    // Reports the new value of the skill, not the gain. This must come before `Teach`, which takes
    // over the contents of `skills`.
    player.Changes.ChangedFighterSkills.Emplace().push_back(
        std::make_shared<FighterSkillFullDTO>(FighterSkillFullDTO{{skill, skills[skill]}, gladiator.Id}));
    gladiator.Teach(std::move(skills));
    Roster::Changed(player, gladiator);
}

// Allows every talent, even those that the player hasn't unlocked.
void AssignTalent(Player& player, const AssignGladiatorTalentRequest& request, AssignGladiatorTalentResponse&) {
    constexpr auto problem = CustomErrorCode::AssignGladiatorTalentFailed;
    Fighter& gladiator = Gladiators::Find(player, request.FighterId, problem);
    const auto talent = Storage::GetGrid<TalentV2GSI>()->Get(request.TalentId);
    // The rarity decides both the price and the slot, so it has to match the talent's real level.
    // Otherwise a talent could be had at the price of another rarity.
    if (!talent || talent->TalentLevel != request.Rarity) throw Refusal(problem);
    const auto& talents = gladiator.FighterTalents;
    const auto slot = std::ranges::find(talents, request.Rarity, &FighterTalentDTO::TalentSlot);
    // Choosing the talent that is already in the slot is refused before the payment, as it would
    // change nothing.
    if (slot == talents.end() || (*slot)->TalentId == request.TalentId) throw Refusal(problem);
    PayUpgrade(player, GladiatorUpgradeType::Talent, request.Rarity, problem);
    (*slot)->TalentId = request.TalentId;
    Roster::Changed(player, gladiator);
}

// The gladiator's cards: they belong to no manager and start at the top level of their rarity

void AssignDiscipline(Player& player, const AssignGladiatorDisciplineRequest& request,
                      AssignGladiatorDisciplineResponse& response) {
    constexpr auto problem = CustomErrorCode::AssignGladiatorDisciplineFailed;
    Fighter& gladiator = Gladiators::Find(player, request.FighterId, problem);
    auto& places = gladiator.FighterDisciplines;
    const auto slot = std::ranges::find(places, std::int32_t{request.Slot}, &FighterDisciplineDTO::SlotId);
    const auto rarity = static_cast<DisciplineRarity>(request.Rarity);
    const std::int32_t level = Disciplines::TopLevel(rarity);
    // A top level of 0 means that there are no cards of this rarity. The slot must be checked
    // here, because the loop below already uses it.
    if (slot == places.end() || level == 0 || !Storage::GetGrid<DisciplineGSI>()->Get(request.DisciplineId))
        throw Refusal(problem);
    // Two slots can't hold the same discipline. The slot to be filled is exempt, so the player may
    // pay to replace a card with a newly drawn one of the same discipline.
    for (const auto& other : places)
        if (other != *slot && other->DisciplineStorageId == request.DisciplineId) throw Refusal(problem);
    PayUpgrade(player, GladiatorUpgradeType::Discipline, request.Rarity, problem);
    // The draw settles the stats for this rarity and level, and the discipline is then set to the
    // one that the player chose.
    Card card = Disciplines::Draw(CustomRandom::Random(), rarity, level);
    card.DisciplineId = request.DisciplineId;
    const Card& learned = Disciplines::Add(player.Tx, std::move(card));
    // The old card is used nowhere else, so its row goes too. This has to happen while the slot
    // still has the old id; 0 marks an empty slot.
    if ((*slot)->DisciplineId != 0) player.Tx.Remove<Card>((*slot)->DisciplineId);
    (*slot)->DisciplineId = learned.Id;
    (*slot)->DisciplineStorageId = learned.DisciplineId;
    (*slot)->Rarity = learned.Rarity;
    // Open offers may belong to a stat of the card that was just replaced. They are dropped
    // whichever slot was filled, so the next reroll is paid again.
    player.Get<GladiatorState>().Offers.clear();
    response.Discipline = std::make_shared<DisciplineDTO>(learned);
    Roster::Changed(player, gladiator);
}

// Refers to objects that the transaction holds, so whatever is assigned through it is stored at
// the end.
struct OwnStat {
    Card& card;
    DisciplineStatDTO& stat;
};

// Looks for the stat only on the cards in the gladiator's own slots, so the id of a stat on
// another card is refused.
OwnStat FindStat(Player& player, std::int64_t statId, CustomErrorCode problem) {
    const Fighter& gladiator = Gladiators::Find(player, player.Get<GladiatorState>().Gladiator, problem);
    for (const auto& slot : gladiator.FighterDisciplines)
        if (const Card* seen = player.Tx.Read<Card>(slot->DisciplineId))
            if (std::ranges::count(seen->Stats, statId, &DisciplineStatDTO::Id) > 0) {
                // Only the card with the stat is marked as changed; the others were just read.
                // Both calls return the same object, so the second search is sure to find the
                // stat.
                Card& card = *player.Tx.Change<Card>(seen->Id);
                return {card, **std::ranges::find(card.Stats, statId, &DisciplineStatDTO::Id)};
            }
    throw Refusal(problem);
}

void ShowDiscipline(Player& player, const GetGladiatorDisciplineRequest& request,
                    GetGladiatorDisciplineResponse& response) {
    const auto card = Disciplines::FindCard(player.Tx, request.DisciplineId);
    if (!card) throw Refusal(CustomErrorCode::GetGladiatorDisciplineFailed);
    response.Discipline = std::make_shared<DisciplineDTO>(*card);
}

void Boost(Player& player, const BoostGladiatorDisciplineRequest& request, BoostGladiatorDisciplineResponse&) {
    constexpr auto problem = CustomErrorCode::BoostGladiatorDisciplineFailed;
    // The binding is const, but its members are references, so the assignment below changes the
    // held card.
    const auto [card, stat] = FindStat(player, request.DisciplineStatId, problem);
    const auto row = Storage::GetGrid<DisciplineStatGSI>()->Get(stat.DisciplineStatId);
    const auto rarity = static_cast<DisciplineRarity>(card.Rarity);
    if (!row || stat.Value >= row->Max(rarity)) throw Refusal(problem);
    PayUpgrade(player, GladiatorUpgradeType::Boost, card.Rarity, problem);
    // The step is a share of the range for this rarity, not of the current value. With a range of
    // 2 to 10 and a modifier of 0.25, the step is 2, and a value of 9 ends at the maximum of 10.
    const double step =
        (row->Max(rarity) - row->Min(rarity)) * ConfigHelper::Get(ConfigTypes::discipline_stat_boost_modifier);
    stat.Value = std::min(row->Max(rarity), stat.Value + step);
}

// Offers three other stats, of which the player may keep one. Until then they have negative ids. The response begins
// with the old stat.
void Reroll(Player& player, const RerollGladiatorDisciplineRequest& request,
            RerollGladiatorDisciplineResponse& response) {
    constexpr auto problem = CustomErrorCode::RerollGladiatorDisciplineFailed;
    const auto [card, stat] = FindStat(player, request.DisciplineStatId, problem);
    // All offers belong to the same stat, so the first one tells which. A request for a different
    // stat is paid again and replaces them.
    auto& offers = player.Get<GladiatorState>().Offers;
    // The player pays once, even if the response was lost or the game was closed before the choice.
    if (offers.empty() || offers.front().UserDisciplineId != stat.Id) {
        PayUpgrade(player, GladiatorUpgradeType::Reroll, card.Rarity, problem);
        offers.clear();
        for (const auto& drawn : Disciplines::DrawOtherStats(card)) {
            DisciplineStatDTO offer = *drawn;
            // The size grows with each offer, which gives the ids -1, -2 and so on. `KeepStat`
            // recognizes an offer by the negative sign.
            offer.Id = -static_cast<std::int64_t>(offers.size()) - 1;
            offer.UserDisciplineId = stat.Id; // the stat that it would replace
            offers.push_back(offer);
        }
    }
    response.Stats = Records(offers);
    // The old stat is only added to the response, not to the stored offers. It keeps its own id,
    // and sending that to `KeepStat` declines the offers.
    response.Stats.insert(response.Stats.begin(), std::make_shared<DisciplineStatDTO>(stat));
}

void KeepStat(Player& player, const ConfirmGladiatorDisciplineRerollRequest& request,
              ConfirmGladiatorDisciplineRerollResponse&) {
    constexpr auto problem = CustomErrorCode::ConfirmGladiatorDisciplineRerollFailed;
    auto& offers = player.Get<GladiatorState>().Offers;
    if (request.DisciplineStatId >= 0) return offers.clear(); // the old stat stays
    const auto kept = std::ranges::find(offers, request.DisciplineStatId, &DisciplineStatDTO::Id);
    if (kept == offers.end()) throw Refusal(problem);
    // `kept` points into the offers, so they may only be cleared after its values have been
    // copied.
    const auto [card, stat] = FindStat(player, kept->UserDisciplineId, problem);
    // The stat takes over the kind and value of the offer but keeps its own id, so the client can
    // go on using that id for boosts and rerolls.
    stat.DisciplineStatId = kept->DisciplineStatId;
    stat.Value = kept->Value;
    offers.clear();
}

// A seasoned player has had some gladiators and has tokens left for the next.
const Adds<AccountBegun> career([](Player& player, AccountBegun& begun) {
    if (!begun.IsSeasoned) return;
    constexpr int seasons = 3;
    const auto row = Storage::GetGrid<GameEventGSI>()->First(&GameEventGRSI::Type, GameEventType::Gladiator);
    DateTime season = CustomDate::ToDateTime(GladiatorHelper::GetSeasonStart(player.Tx.Now()));
    for (int past = 1; past <= seasons; ++past) {
        // Goes back by one whole period, the season and the hidden time around it. With 7 days
        // each, the three entries would lie 14, 28 and 42 days before the starting point.
        season = season - row->Duration - row->HiddenDuration;
        // Stops before the event's very first season, so a young event gives fewer entries. The
        // currencies below are given all the same.
        if (season < row->StartTime) break;
        RandomGenerator random = DiceOf({past});
        // The weight classes are 3, 4 and 5, so the oldest gladiator is the heaviest.
        const auto who = People::Invent(random, {.weightClass = static_cast<std::uint8_t>(2 + past)});
        GladiatorHistoryDTO entry;
        entry.Name = who->FullName();
        // Each record has 35 fights, and more wins mean a better rank. A roll of 8 gives 20 wins,
        // 15 losses and rank 300.
        entry.Wins = 12 + random.Below(18);
        entry.Loss = 35 - entry.Wins;
        entry.Rank = 700 - 20 * entry.Wins;
        entry.Season = row->GetPastEventsCount(season) + 1;
        // Dates the entry to the end of the season, without the hidden time. The latest season is
        // added first.
        entry.CreatedAt = CustomDate::ToCustomDate(season + row->Duration);
        player.Get<GladiatorState>().History.push_back(entry);
    }
    Wallet::Give(player, {{CurrencyType::GladiatorSerum, 100}, {CurrencyType::TokensOfGlory, 45}});
});

// Creating these objects connects each operation with its function. A new operation needs such a
// line too, as nothing here calls the functions directly.
const Handles status(Operations::GetGladiatorStatusOp, &ShowStatus);
const Handles signUp(Operations::RegisterForGladiatorEventOp, &Register);
const Handles signOff(Operations::UnregisterForGladiatorEventOp, &Unregister);
const Handles claim(Operations::ClaimGladiatorRewardOp, &ClaimReward);
const Handles history(Operations::GetGladiatorHistoryOp, &ShowHistory);
const Handles buyGladiatorItem(Operations::BuyGladiatorStoreItemOp, &Buy);
const Handles recruit(Operations::RecruitGladiatorOp, &Recruit);
const Handles train(Operations::TrainGladiatorOp, &Train);
const Handles talent(Operations::AssignGladiatorTalentOp, &AssignTalent);
const Handles assign(Operations::AssignGladiatorDisciplineOp, &AssignDiscipline);
const Handles show(Operations::GetGladiatorDisciplineOp, &ShowDiscipline);
const Handles boostGladiator(Operations::BoostGladiatorDisciplineOp, &Boost);
const Handles rerollGladiator(Operations::RerollGladiatorDisciplineOp, &Reroll);
const Handles keepGladiatorStat(Operations::ConfirmGladiatorDisciplineRerollOp, &KeepStat);

}

}
