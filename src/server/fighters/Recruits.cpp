// Fighters who want to join a gym, and how to sign them.
#include "server/fighters/Recruits.h"

#include "base/core/RandomGenerator.h"
#include "server/fighters/Looks.h"
#include "server/fighters/Roster.h"
#include "server/foundation/Operations.h"
#include "server/foundation/Report.h"
#include "server/foundation/Transaction.h"
#include "server/gym/Gym.h"
#include "server/people/People.h"
#include "server/player/Account.h"
#include "server/player/Advertising.h"
#include "server/player/Bonuses.h"
#include "server/player/Deeds.h"
#include "server/player/Vip.h"
#include "server/player/Wallet.h"
#include "shared/data/Storage.h"
#include "shared/enums/ActivityStateType.h"
#include "shared/messages/Operations.h"
#include "shared/messages/Recruiting.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/rules/FighterSkillHelper.h"
#include "shared/rules/RecruitHelper.h"
#include "shared/rules/WeightClassHelper.h"
#include "shared/tables/BonusFighterSetupGSI.h"
#include "shared/tables/CustomRecruitSkillsPresetsGSI.h"
#include "shared/tables/GymTierGSI.h"
#include "shared/tables/GymTypeGSI.h"
#include "shared/tables/LeagueDivisionsGSI.h"
#include "shared/tables/SkillGSI.h"
#include "shared/tables/WeightClassGSI.h"

#include <algorithm>

namespace tolvex::server {

// The fighters currently on offer to one player. Invite replaces the list, and Recruit takes out
// the one who was signed.
struct RecruitsState {
    std::vector<RecruitableFighterDTO> Candidates;
    // Goes on counting when the list is replaced, so an id from an earlier list cannot match a new
    // candidate.
    std::int64_t LastId = 0;
    // The time of the last invitation, from which their stay is measured.
    std::int32_t CameAt = 0;
    DESCRIBED(RecruitsState)
};

DESCRIBE(RecruitsState) {
    FIELDS(Candidates, LastId, CameAt);
}

namespace {

template<class T>
bool Holds(const std::vector<T>& values, const T& value) {
    return std::ranges::find(values, value) != values.end();
}

// The class is worked out from the weight each time; candidates do not store it.
std::uint8_t ClassOf(float weight) {
    return WeightClassGSIExt::GetWeightClassId(*Storage::GetGrid<WeightClassGSI>(), weight);
}

// Depends on the fighters that the player has right now, so a signing can close a class while
// candidates from it are still on offer. That is why SignUp checks the class again.
std::vector<std::uint8_t> OpenClasses(Player& player) {
    return WeightClassHelper::OpenToRecruits(Roster::AmountsByClass(player));
}

// The best gym tier decides. Without a row for that tier there are 0 points, and CheckSkills then
// accepts only zeros.
std::int32_t StartingPoints(Player& player) {
    const auto tier = Storage::GetGrid<GymTierGSI>()->Get(Gyms::HighestTier(player));
    return tier ? tier->RecuitedFighterSkillPoints : 0;
}

RecruitableFighterDTO Candidate(Player& player, std::uint8_t weightClass) {
    const auto info = People::Invent(CustomRandom::Random(), {.weightClass = weightClass, .isRecruit = true});
    RecruitableFighterDTO candidate;
    // Raised before use, so a player's first candidate gets id 1.
    candidate.Id = ++player.Get<RecruitsState>().LastId;
    candidate.UserId = player.Id();
    // Fixed at the invitation: a better gym helps the next candidates, not the ones already
    // waiting.
    candidate.StartingSkillPoints = StartingPoints(player);
    candidate.Age = info->Age;
    candidate.CityId = info->CityId;
    candidate.FirstName = info->FirstName;
    candidate.LastName = info->LastName;
    candidate.Gender = info->Gender;
    candidate.Height = info->Height;
    candidate.NationalityId = info->NatonalityId;
    candidate.SkinType = info->SkinType;
    candidate.Weight = info->Weight;
    candidate.CustomisationAssetIds = info->AssetIds;
    candidate.CustomAssetColors = info->AssetColors;
    return candidate;
}

// Every second candidate is from an open weight class and can be signed; the others are from any class.
void Invite(Player& player) {
    auto& random = CustomRandom::Random();
    // Needs a list with at least one class, as there is no element to pick from an empty one.
    const auto pick = [&](const auto& classes) {
        return classes[static_cast<std::size_t>(random.Below(static_cast<std::int32_t>(classes.size())))];
    };
    auto& recruits = player.Get<RecruitsState>();
    const auto open = OpenClasses(player);
    const auto all = Storage::GetGrid<WeightClassGSI>()->Keys();
    const auto count = ConfigHelper::GetInt(ConfigTypes::max_recruitable_fighters);
    recruits.Candidates.clear();
    // Counted from 0, the odd positions are the open ones: of 4 candidates, the second and the
    // fourth.
    for (int i = 0; i < count; ++i)
        recruits.Candidates.push_back(Candidate(player, i % 2 == 1 ? pick(open) : pick(all)));
    // Starts the stay anew, after a forced refresh too.
    recruits.CameAt = player.Tx.Now();
}

void Refresh(Player& player, const RefreshRecruitsRequest&, RefreshRecruitsResponse& response) {
    auto& recruits = player.Get<RecruitsState>();
    const auto open = OpenClasses(player);
    const auto isOpen = [&](const auto& candidate) { return Holds(open, ClassOf(candidate.Weight)); };
    // Asking again returns the same candidates until their stay is over. They are also replaced
    // early when none of them could be signed, which includes an empty list, so a new player gets
    // candidates at the first request.
    if (player.Tx.Now() - recruits.CameAt >= RecruitHelper::recruitsStay ||
        std::ranges::none_of(recruits.Candidates, isOpen))
        Invite(player);
    response.Fighters = Records(recruits.Candidates);
}

void ForceRefresh(Player& player, const ForceRefreshRecruitsRequest& request, ForceRefreshRecruitsResponse& response) {
    // Paid for with credits or with a watched video, in both cases before the new candidates are
    // drawn.
    if (request.SpentCredits) {
        // The price can differ between test groups. Fractions are dropped by the cast: 4.9 would
        // cost 4 credits.
        const float price =
            ConfigHelper::Get(ConfigTypes::refresh_recruit_fee_credits, player.Get<AccountState>().Cohorts);
        Wallet::Pay(player, {{CurrencyType::Credits, static_cast<std::int32_t>(price)}});
    } else {
        Advertising::Redeem(player, VideoAd::RecruitRefresh, CustomErrorCode::ForceRefreshRecruitsFailed);
    }
    Invite(player);
    response.Fighters = Records(player.Get<RecruitsState>().Candidates);
}

void CheckRoom(Player& player) {
    const auto gym = Storage::GetGrid<GymTypeGSI>()->Get(player.Get<GymState>().Current);
    const auto tier = gym ? gym->GymTierGRSI() : nullptr;
    const auto more = static_cast<std::ptrdiff_t>(PerksOf(player).ValueOf(VipRewardType::RosterSize));
    // Gladiators take no place here, because Roster::All leaves them out. With a maximum of 10 and
    // 2 more from VIP perks, a player with 11 fighters can sign one more and a player with 12
    // cannot. An unknown gym or tier is refused before its maximum is read.
    if (!tier || std::ssize(Roster::All(player)) >= tier->MaxRoster + more)
        throw Refusal(CustomErrorCode::RecruitFighterFailed);
}

void CheckClass(Player& player, float weight) {
    if (!Holds(OpenClasses(player), ClassOf(weight))) throw Refusal(CustomErrorCode::RecruitFighterFailed);
}

// The player must spend all points, only on fight skills, and within the limit for the fighter's level.
void CheckSkills(const OrderedMap<std::uint8_t, std::int32_t>& skills, std::int32_t points) {
    const auto fightSkills = SkillGSIExt::FightSkills(*Storage::GetGrid<SkillGSI>());
    // The cap belongs to the level that these points give, so it must be taken before the loop
    // counts `points` down.
    const std::int32_t cap = FighterSkillHelper::GetFightSkillCap(FighterSkillHelper::GetFighterLevel(points));
    for (const auto& [skill, value] : skills) {
        // Negative values have to be refused one by one: -5 in one skill would otherwise pay for 5
        // extra points in another, and the sum would still fit. A value of 0 passes for any skill.
        if (value < 0 || value > cap || (value > 0 && !Holds(fightSkills, skill)))
            throw Refusal(CustomErrorCode::RecruitableFighterIncorrectSkillCount);
        points -= value;
    }
    // Too few and too many are both wrong. Of 40 points, 25 and 15 leave 0 and pass, while 25 and
    // 10 leave 5 and are refused.
    if (points != 0) throw Refusal(CustomErrorCode::RecruitableFighterIncorrectSkillCount);
}

// The common part of all three ways to sign a fighter. `own` are the clothes that the fighter already has.
template<class Request>
std::int64_t SignUp(Player& player, const Request& request, Record<FighterInfoDTO> info, std::int32_t points,
                    std::int32_t background, const std::vector<std::int32_t>& own, std::int32_t statPoints = 10) {
    // `info` must arrive with body and clothes; name and city are filled in below. All checks come
    // before Recruits::Sign, so a refused request adds no fighter.
    CheckRoom(player);
    CheckClass(player, info->Weight);
    Looks::CheckName(player, request.FirstName, request.LastName);
    Looks::CheckClothes(player, info->AssetIds, own);
    CheckSkills(request.Skills, points);
    // 0 means no background and needs no row in the table.
    if (background != 0 &&
        !Storage::GetGrid<CustomRecruitSkillsPresetsGSI>()->Get(static_cast<std::uint8_t>(background)))
        throw Refusal(CustomErrorCode::RecruitFighterFailed);
    // Name and city come from the request in all three ways, so the player can rename a candidate
    // while signing them.
    info->CityId = request.CityId;
    info->NatonalityId = Looks::NationOf(request.CityId);
    info->FirstName = request.FirstName;
    info->LastName = request.LastName;
    const Fighter& signedOne =
        Recruits::Sign(player, std::move(info), request.Skills, static_cast<std::uint8_t>(background), statPoints);
    // Reported here and not in Recruits::Sign, so fighters that the server adds through
    // Roster::AddFighter do not count as recruited for quests.
    Deeds::Report(player, QuestAction::RecruitFighter);
    return signedOne.Id;
}

void Recruit(Player& player, const RecruitFighterRequest& request, RecruitFighterResponse& response) {
    auto& candidates = player.Get<RecruitsState>().Candidates;
    // Searches the player's own list, so an id that is already signed or replaced is refused.
    const auto candidate = std::ranges::find(candidates, request.Id, &RecruitableFighterDTO::Id);
    if (candidate == candidates.end()) throw Refusal(CustomErrorCode::RecruitFighterFailed);
    // The body comes from the stored candidate and not from the request, so the player cannot
    // alter it. The clothes do come from the request, and SignUp compares them with the
    // candidate's own.
    Record<FighterInfoDTO> info(std::make_shared<FighterInfoDTO>());
    info->Age = candidate->Age;
    info->Gender = candidate->Gender;
    info->Height = candidate->Height;
    info->SkinType = candidate->SkinType;
    info->Weight = candidate->Weight;
    info->AssetIds = request.CustomisationAssetIds;
    info->AssetColors = request.CustomAssetColors;
    response.FighterId = SignUp(player, request, std::move(info), candidate->StartingSkillPoints,
                                request.FighterBackgroundId, candidate->CustomisationAssetIds);
    // Comes last, so a candidate stays on offer when SignUp refuses. SignUp must not touch the
    // list, or this iterator would no longer be valid.
    candidates.erase(candidate);
}

// Only players in the test group can create custom fighters.
void AddCustom(Player& player, const AddNewCustomRecruitRequest& request, AddNewCustomRecruitResponse& response) {
    const auto& cohorts = player.Get<AccountState>().Cohorts;
    // Compares the beginning only, so every variant of the group's name counts.
    const auto tries = [](const std::string& cohort) { return cohort.starts_with("ab_new_recruiting_flow_test"); };
    if (std::ranges::none_of(cohorts, tries)) throw Refusal(CustomErrorCode::AddNewCustomRecruitFailed);
    // The body is the player's choice here, so BodyOf checks it against the limits.
    Record<FighterInfoDTO> info = Looks::BodyOf(request);
    info->AssetIds = request.CustomisationAssetIds;
    info->AssetColors = request.CustomAssetColors;
    // The points are those of an ordinary candidate. The empty list means that the fighter owns no
    // clothes yet, so only free and unlocked ones pass.
    response.FighterId =
        SignUp(player, request, std::move(info), StartingPoints(player), request.FightStyle.value_or(0), {});
}

// The bonus fighter can be claimed once, with the strength from the table. The player keeps the clothes.
void ClaimBonus(Player& player, const ClaimBonusFighterRequest& request, ClaimBonusFighterResponse& response) {
    if (player.Get<BonusState>().BonusFighter != BonusFighterClaimState::Claimable)
        throw Refusal(CustomErrorCode::ClaimBonusFighterFailed);
    const auto gift = Storage::GetGrid<BonusFighterSetupGSI>()->Offered();
    Record<FighterInfoDTO> info = Looks::BodyOf(request);
    info->AssetIds = request.AssetIds;
    info->AssetColors = request.AssetColors;
    const auto stats = static_cast<std::int32_t>(SkillGSIExt::BaseSkills(*Storage::GetGrid<SkillGSI>()).size());
    // The table gives a total for all base stats, divided evenly with the rest dropped: 65 points
    // over 6 stats give 10 each. The lower limit of 1 avoids a division by zero if there are no
    // base stats.
    response.FighterId = SignUp(player, request, std::move(info), gift->SkillPoints, request.FighterBackgroundId,
                                gift->Assets, gift->BaseStatPoints / std::max(stats, 1));
    // Set after SignUp has succeeded, so a refused name or skill choice does not use up the gift.
    Bonuses::SetBonusFighter(player, BonusFighterClaimState::Claimed);
    Bonuses::UnlockAssets(player, gift->Assets);
}

const Handles refreshRecruits(Operations::RefreshRecruitsOp, &Refresh);
const Handles forceRefresh(Operations::ForceRefreshRecruitsOp, &ForceRefresh);
const Handles recruitFighter(Operations::RecruitFighterOp, &Recruit);
const Handles addCustom(Operations::AddNewCustomRecruitOp, &AddCustom);
const Handles claimBonus(Operations::ClaimBonusFighterOp, &ClaimBonus);
}

// Makes no checks of room, weight class, name or points; requests from players pass them in SignUp
// first.
Fighter& Recruits::Sign(Player& player, Record<FighterInfoDTO> info, OrderedMap<std::uint8_t, std::int32_t> skills,
                        std::uint8_t style, std::int32_t statPoints) {
    const auto& table = *Storage::GetGrid<SkillGSI>();
    // Adding 0 creates a missing skill with 0 points and leaves a chosen value alone.
    for (const std::uint8_t skill : SkillGSIExt::FightSkills(table))
        skills[skill] += 0; // fighters can only train skills that they have
    // Overwrites whatever the caller passed for a base stat, so a request cannot set these.
    for (const std::uint8_t stat : SkillGSIExt::BaseSkills(table))
        skills[stat] = statPoints;

    Fighter fighter;
    fighter.Info = std::move(info);
    fighter.IsRecruited = true;
    fighter.UserId = player.Id();
    fighter.ActivityState = static_cast<std::int32_t>(ActivityStateType::Free);
    fighter.FighterBackgroundId = style;
    fighter.Division = Storage::GetGrid<LeagueDivisionsGSI>()->Lowest();
    fighter.Records.Emplace();
    // The set of skills must be complete by now, since it is moved into the fighter.
    fighter.Teach(std::move(skills));
    // Recovery counts from this date, so a new fighter has no earlier time to make up for.
    fighter.StaminaRecalculationDate = player.Tx.Now();
    Fighter& added = player.Tx.Add(std::move(fighter));
    // Uses the row that was added; `fighter` has been moved from and must not be read any more.
    Roster::Changed(player, added);
    return added;
}
}
