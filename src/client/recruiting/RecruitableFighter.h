#pragma once

#include "client/appearance/CustomizationWrapper.h"
#include "client/fighters/FighterInfo.h"

namespace tolvex {

// A fighter who isn't in the gym yet: a recruit from the server, one created by the player, or a gift.
class RecruitableFighter : public CustomizationWrapper {
public:
    using SkillPoints = OrderedMap<std::uint8_t, std::int32_t>; // by skill

    RecruitableFighter() = default;
    explicit RecruitableFighter(const RecruitableFighterDTO& record);
    static RecruitableFighter CreateStandardFighterBase(tolvex::AppearanceData look, std::int32_t startSkillPoints);
    static RecruitableFighter CreateBonusFighterBase(tolvex::AppearanceData look, std::int32_t startSkillPoints);

    std::int64_t Id = 0; // 0 if not from the server
    std::int32_t StartingSkillPoints = 0;
    bool IsBonusFighter = false;
    bool IsCustomFighter = false;
    bool IsGladiator = false;                                  // for one season
    std::optional<FighterRecruitBackground> FighterBackground; // nothing if the player assigns the points manually
    SkillPoints Skills;

    std::uint8_t WeightClassId() const;
    std::int32_t GetTotalSkillPoints(bool fightSkillsOnly) const;
    // Replaces all skills.
    void UpdateSkills(const SkillPoints& points);
    void UpdateFromCustomization(const CustomizationWrapper& edited) { CustomizationWrapper::operator=(edited); }

private:
    RecruitableFighter(const tolvex::AppearanceData& look, std::int32_t startSkillPoints, bool isBonus);
};

// One recruitment: its screens pass the fighter on and edit name, look, past and points.
using RecruitPointer = std::shared_ptr<RecruitableFighter>;
}
