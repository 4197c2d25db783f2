// The game plans and talents of a manager's fighters.
#include "base/core/RandomGenerator.h"
#include "server/fighters/Roster.h"
#include "server/fights/Fights.h"
#include "server/foundation/Adds.h"
#include "server/foundation/Operations.h"
#include "server/player/Account.h"
#include "server/player/Bonuses.h"
#include "server/player/Possession.h"
#include "server/player/Wallet.h"
#include "shared/data/Storage.h"
#include "shared/messages/ChangeProperties.h"
#include "shared/messages/FighterProgress.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"
#include "shared/messages/UserBonuses.h"
#include "shared/rules/FighterActivityHelper.h"
#include "shared/rules/FighterSkillHelper.h"
#include "shared/rules/TacticConstants.h"
#include "shared/tables/TacticGSI.h"
#include "shared/tables/TalentV2GSI.h"
#include "shared/tables/TalentV2RarityGSI.h"

#include <algorithm>
#include <set>

namespace tolvex::server {

// Stores a manager's game plans and talents. Of a plan, only the disciplines that differ from what
// the skills suggest are kept, so the others go on following the skills. Unlock draws talents at
// random into the player's list, and Equip puts a talent from that list into the slot of its
// rarity. Quest counters and the user info read the same list. A talent must therefore be unlocked
// before a fighter can wear it, and several fighters may wear the same one.
struct TalentState {
    std::vector<std::int16_t> Unlocked;
    DESCRIBED(TalentState)
};

DESCRIBE(TalentState) {
    FIELDS(Unlocked);
}

namespace {

// Removes the parts that are as the skills suggest.
void KeepChanges(Schooling::Plan& plan, const Fighter& fighter) {
    const Schooling::Plan usual = Schooling::PlanFor(fighter.Skills);
    const auto tactics = Storage::GetGrid<TacticGSI>()->Values();
    // A discipline is kept or dropped as a whole. If the skills suggest 50, 30 and 20 for its
    // three tactics and the player sends 60, 20 and 20, all three stay, even the unchanged 20.
    std::set<std::uint8_t> changed;
    for (const auto& [tactic, row] : tactics)
        if (plan.At(tactic) != usual.At(tactic)) changed.insert(row->DisciplineId);
    // This needs a second pass, because a discipline's last tactic may be the one that differs.
    // The loop runs over the table and not over the plan, so erasing doesn't disturb it.
    for (const auto& [tactic, row] : tactics)
        if (!changed.contains(row->DisciplineId)) plan.Erase(tactic);
}

void UpdateTactics(Player& player, const UpdateFighterTacticRequest& request, UpdateFighterTacticResponse&) {
    // FindAny and not Find, so that the gladiator's plans can be changed too.
    Fighter& fighter = Roster::FindAny(player, request.FighterId);
    OrderedMap<std::uint8_t, std::uint8_t> plan = Fights::PlanFrom(request.Tactics);
    const auto names = TacticConstants::GetGameplanNames(fighter.Role);
    const std::string name =
        request.Gameplan.empty() ? std::string(TacticConstants::Default) : std::string(request.Gameplan);
    // Only names that belong to the fighter's role are accepted, so a request can't add other keys
    // to GamePlans. An empty plan is refused here, before KeepChanges runs. A plan that becomes
    // empty there is fine: it matched the suggestion and is stored as one that follows the skills
    // entirely.
    if (std::ranges::find(names, name) == names.end() || plan.Empty())
        throw Refusal(CustomErrorCode::UpdateFighterTacticFailed);
    KeepChanges(plan, fighter);
    // The same plan goes under each name of the role. The name in the request must still be a
    // valid one, although it no longer matters which.
    if (request.ReplaceAll)
        for (const std::string_view every : names)
            fighter.GamePlans[std::string(every)] = plan;
    else
        fighter.GamePlans[name] = std::move(plan);
}

// Talents of this rarity that the player hasn't unlocked.
std::vector<std::int16_t> Missing(const std::vector<std::int16_t>& unlocked, TalentType rarity) {
    std::vector<std::int16_t> missing;
    for (const auto& [id, row] : Storage::GetGrid<TalentV2GSI>()->Values())
        if (row->TalentLevel == static_cast<std::int32_t>(rarity) &&
            std::ranges::find(unlocked, static_cast<std::int16_t>(id)) == unlocked.end())
            missing.push_back(static_cast<std::int16_t>(id));
    return missing;
}

// The first unlock of a rarity is free and gives up to five talents; each later one costs
// UnlockCost and gives one. If a rarity has only three talents, the first unlock gives all three
// and the next is refused, as none is missing.
void Unlock(Player& player, const UnlockTalentRequest& request, UnlockTalentResponse& response) {
    constexpr std::size_t firstGift = 5;
    Features::Require(player, Unlocks::Talents, CustomErrorCode::UnlockTalentFailed);
    const TalentType rarity = request.Rarity;
    auto& unlocked = player.Get<TalentState>().Unlocked;
    const auto row = Storage::GetGrid<TalentV2RarityGSI>()->Get(static_cast<std::int32_t>(rarity));
    std::vector<std::int16_t> missing = Missing(unlocked, rarity);
    if (!row || missing.empty()) throw Refusal(CustomErrorCode::UnlockTalentFailed);
    // This looks at one rarity only, so a player with many common talents still gets the free gift
    // for rare ones. It must be worked out before the loop adds to the list.
    const bool isFirst = std::ranges::none_of(unlocked, [&](std::int16_t id) {
        return Storage::GetGrid<TalentV2GSI>()->Get(id)->TalentLevel == static_cast<std::int32_t>(rarity);
    });
    // Asked only for the free gift: at least one fighter must have the level that this rarity
    // requires.
    const auto hasPlace = [&](const Fighter* one) {
        return FighterSkillHelper::GetFighterLevel(one->MaxSumSkills) >= row->FighterLevel;
    };
    if (!isFirst)
        Wallet::Pay(player, row->UnlockCost);
    else if (std::ranges::none_of(Roster::All(player), hasPlace))
        throw Refusal(CustomErrorCode::UnlockTalentFailed);
    for (std::size_t count = isFirst ? firstGift : 1; count > 0 && !missing.empty(); --count) {
        // The loop condition makes sure that something is left to draw. The upper bound has to be
        // exclusive: with four missing talents the offsets are 0 to 3.
        const auto drawn = missing.begin() + CustomRandom::Random().Between(0, static_cast<int>(missing.size()));
        response.TalentIds.push_back(*drawn);
        unlocked.push_back(*drawn);
        // Erasing makes the iterator invalid, so it comes after both uses of it. It also keeps one
        // request from drawing the same talent twice.
        missing.erase(drawn);
    }
    // The client gets the whole list, not just the new talents.
    Bonuses::Changed(player).UserTalents = unlocked;
}

void Equip(Player& player, const EquipTalentRequest& request, EquipTalentResponse&) {
    constexpr auto problem = CustomErrorCode::EquipTalentFailed;
    Fighter& fighter = Roster::Find(player, request.FighterId);
    if (FighterActivityHelper::IsLockedInTvTFight(fighter.ActivityState)) throw Refusal(problem);
    const auto& unlocked = player.Get<TalentState>().Unlocked;
    const auto talent = Storage::GetGrid<TalentV2GSI>()->Get(request.TalentId);
    const TalentType rarity = request.Rarity;
    // The slot is chosen by the requested rarity, so that must be the talent's own rarity.
    // Otherwise a talent could end up in the slot of another one.
    if (!talent || talent->TalentLevel != static_cast<std::int32_t>(rarity) ||
        std::ranges::find(unlocked, request.TalentId) == unlocked.end())
        throw Refusal(problem);
    // Must come before the search, so that a slot the fighter's level has just earned is found.
    Roster::OpenTalentSlots(fighter);
    const auto slot = std::ranges::find_if(
        fighter.FighterTalents, [&](const auto& one) { return one->TalentSlot == static_cast<std::uint8_t>(rarity); });
    // Without a slot the level is still too low. Choosing the talent that is already there is
    // refused, so that nobody pays for no change.
    if (slot == fighter.FighterTalents.end() || (*slot)->TalentId == request.TalentId) throw Refusal(problem);
    // The first talent in a slot is free.
    if ((*slot)->TalentId != 0) {
        // Free changes are used up before anything is paid. With FreeChange at 2, two swaps are
        // free and the third costs RollCost.
        if ((*slot)->FreeChange > 0)
            --(*slot)->FreeChange;
        else
            Wallet::Pay(player,
                        Storage::GetGrid<TalentV2RarityGSI>()->Get(static_cast<std::int32_t>(rarity))->RollCost);
    }
    (*slot)->TalentId = request.TalentId;
    // The message gets a copy, so a later change to the slot doesn't alter it.
    player.Changes.ChangedFighterTalents.Emplace().push_back(std::make_shared<FighterTalentDTO>(**slot));
}

// The rarity is a template parameter because the table below takes plain function pointers, which
// can't carry a value of their own.
template<TalentType Rarity>
std::int32_t CountUnlocked(Player& player, std::int32_t) {
    return static_cast<std::int32_t>(std::ranges::count_if(player.Get<TalentState>().Unlocked, [](std::int16_t id) {
        const auto talent = Storage::GetGrid<TalentV2GSI>()->Get(id);
        // An id that the talent table doesn't have is left out of the count.
        return talent && talent->TalentLevel == static_cast<std::int32_t>(Rarity);
    }));
}

const Possession unlocked[]{
    {QuestAction::UnlockXCommonTalents, &CountUnlocked<TalentType::common>},
    {QuestAction::UnlockXRareTalents, &CountUnlocked<TalentType::rare>},
    {QuestAction::UnlockXEpicTalents, &CountUnlocked<TalentType::epic>},
    {QuestAction::UnlockXLegendaryTalents, &CountUnlocked<TalentType::legendary>},
};

const Handles updateTactics(Operations::UpdateFighterTacticOp, &UpdateTactics);
const Handles unlockTalent(Operations::UnlockTalentOp, &Unlock);
const Handles equip(Operations::EquipTalentOp, &Equip);
const Adds<UserInfoResponse> talents([](Player& player, UserInfoResponse& response) {
    response.UserTalents = player.Get<TalentState>().Unlocked;
});

}

}
