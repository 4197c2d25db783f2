/*
 * Builds fighters who can be recruited and works out their weight class and points. Recruits from
 * the server and fighters made on the client go through different constructors, but both end with
 * UpdateSkills, so Skills has its entries from the start. The two factories differ only in the
 * bonus flag.
 */
#include "client/recruiting/RecruitableFighter.h"

#include "shared/data/Storage.h"
#include "shared/messages/Recruiting.h"
#include "shared/tables/SkillGSI.h"
#include "shared/tables/WeightClassGSI.h"

#include <algorithm>

namespace tolvex {

RecruitableFighter::RecruitableFighter(const RecruitableFighterDTO& record)
    : CustomizationWrapper(record), Id(record.Id), StartingSkillPoints(record.StartingSkillPoints) {
    UpdateSkills({});
}

RecruitableFighter::RecruitableFighter(const tolvex::AppearanceData& look, std::int32_t startSkillPoints, bool isBonus)
    : CustomizationWrapper(look, look.Height, look.Age, 0, 0, {}, {}),
      StartingSkillPoints(startSkillPoints),
      IsBonusFighter(isBonus),
      IsCustomFighter(true) {
    UpdateSkills({});
}

RecruitableFighter RecruitableFighter::CreateStandardFighterBase(tolvex::AppearanceData look,
                                                                 std::int32_t startSkillPoints) {
    return {look, startSkillPoints, false};
}

RecruitableFighter RecruitableFighter::CreateBonusFighterBase(tolvex::AppearanceData look,
                                                              std::int32_t startSkillPoints) {
    return {look, startSkillPoints, true};
}

std::uint8_t RecruitableFighter::WeightClassId() const {
    // Looked up on each call, so it follows an edited weight.
    return WeightClassGSIExt::GetWeightClassId(*Storage::GetGrid<WeightClassGSI>(), Weight);
}

std::int32_t RecruitableFighter::GetTotalSkillPoints(bool fightSkillsOnly) const {
    const auto fightSkills = SkillGSIExt::FightSkills(*Storage::GetGrid<SkillGSI>());
    std::int32_t sum = 0;
    for (const auto& [skill, points] : Skills)
        if (!fightSkillsOnly || std::ranges::find(fightSkills, skill) != fightSkills.end()) sum += points;
    return sum;
}

void RecruitableFighter::UpdateSkills(const SkillPoints& points) {
    // Skills missing from points end up at 0, from 1 up to but not including Generic. The argument
    // must not be this recruit's own Skills, which are emptied before it is read.
    Skills.Clear();
    for (std::uint8_t skill = 1; skill < static_cast<std::uint8_t>(AllSkillsEnum::Generic); ++skill)
        Skills[skill] = 0;
    for (const auto& [skill, value] : points)
        Skills[skill] = value;
}

}
