/*
 * Turns a fighter's raw skill points into a sorted list of trainable skills with their costs, and
 * tells whether the player's gym can still train them. The constructor computes the cap, stamina
 * cost and minutes once, so after a change of points or level the list has to be built again with
 * Of. The two gym checks instead read the item table and the player's state on each call.
 */
#include "client/training/TrainingSkill.h"

#include "client/device/assets/AssetEntry.h"
#include "client/fighters/FighterInfo.h"
#include "client/gym/ShopItem.h"
#include "client/player/GameLookups.h"
#include "client/player/UserCohort.h"
#include "client/player/UserController.h"
#include "client/player/UserGymData.h"
#include "shared/data/Storage.h"
#include "shared/tables/CustomRecruitSkillsPresetsGSI.h"
#include "shared/tables/ItemGSI.h"
#include "shared/tables/TrainingCostGSI.h"
#include "shared/tables/TrainingTypeGSI.h"

#include <algorithm>
#include <tuple>

namespace tolvex {

namespace {

// A background without a preset, or a preset that doesn't list the skill or gives it 0 points,
// counts as not recommended.
bool IsRecommendedFor(std::int32_t background, std::uint8_t skill) {
    const auto preset = Storage::GetGrid<CustomRecruitSkillsPresetsGSI>()->Get(static_cast<std::uint8_t>(background));
    const std::int32_t* const points = preset ? preset->SkillIdValue.Find(skill) : nullptr;
    return points && *points > 0;
}

}

TrainingSkill::TrainingSkill(SkillData skill, std::uint8_t fighterLevel, bool isRecommended)
    : skillData(skill), maxCap(skill.CurrentCap(fighterLevel)), isRecommendedSkill(isRecommended) {
    staminaCost = Storage::GetGrid<TrainingCostGSI>()->GetCost(skill.Value, UserController::UserCohort().OfServer());
    // The skill needs a row in this table. Its duration is scaled by a factor that depends on the
    // current points.
    minutes = Storage::GetGrid<TrainingTypeGSI>()->GetGRSIBySkillId(SkillID())->DurationInMinutes *
              Util::GetTrainingTime(skill.Value);
}

std::vector<TrainingSkill> TrainingSkill::Of(const FighterInfo& fighter) {
    std::vector<TrainingSkill> skills;
    const std::int32_t background = fighter.fighterSimpleDTO()->FighterBackgroundId;
    for (const FighterSkillDTO& skill : fighter.Skills()) {
        const auto kind = static_cast<AllSkillsEnum>(skill.SkillId);
        if (kind == AllSkillsEnum::Generic) continue;
        skills.emplace_back(SkillData(kind, skill.SkillPoints), fighter.Level(),
                            IsRecommendedFor(background, skill.SkillId));
    }
    // The best first; equal skills keep the usual order.
    std::ranges::sort(skills, {}, [](const TrainingSkill& skill) {
        // Points are negated so that the ascending sort puts high values first, and false sorts
        // before true. Skills with 30 points, 0 points but recommended, and 0 points unfamiliar
        // get the keys (-30, false), (0, false) and (0, true), in that order.
        return std::tuple(-skill.CurrentSkillPoints(), skill.IsUnfamiliar(), SkillData::PlaceOf(skill.skillData.Skill));
    });
    return skills;
}

bool TrainingSkill::IsSkillRequiresHigherGymTierToUnlock() const {
    return std::ranges::none_of(Storage::GetGrid<ItemGSI>()->Values(), [this](const auto& entry) {
        const auto& trained = entry.second->TrainingTypeIds;
        return std::ranges::find(trained, SkillID()) != trained.end() && !ShopItem::IsEquipmentLocked(*entry.second);
    });
}

bool TrainingSkill::IsSkillMaxedForCurrentGymTier() const {
    const std::uint8_t gymTier = UserController::UserGymData()->HighestGymTier();
    return std::ranges::none_of(Storage::GetGrid<ItemGSI>()->Values(), [&](const auto& entry) {
        const ItemGRSI& item = *entry.second;
        // An item whose limit equals the current points no longer helps: at 50 points, a limit of
        // 50 doesn't count but 60 does.
        return item.Tier <= gymTier && std::ranges::count(item.TrainingTypeIds, SkillID()) > 0 &&
               CurrentSkillPoints() < item.TierGRSI()->MaxSkillPoints;
    });
}

}
