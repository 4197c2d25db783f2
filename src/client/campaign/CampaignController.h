#pragma once

#include "client/campaign/CampaignFighterWrapper.h"
#include "client/player/MilestoneData.h"

#include <map>
#include <optional>
#include <vector>

namespace tolvex {

// The ladder of opponents that each weight class climbs, as the server tells it: who was beaten, who comes next, and which
// chests wait on the way.
class CampaignController : public Trackable {
public:
    static CampaignController& Instance();

    // Hears false when it could not be had; the player knows by then. Without `refresh` what is known will do.
    void LoadAllCampaignFighters(const Delegate<bool>& onComplete, bool refresh);

    static std::int32_t GetTotalStagesCount();
    // Those that are known, from the bottom up.
    std::vector<CampaignFighterWrapper> GetFightersForWeightClass(std::uint8_t weightClass) const;
    std::optional<CampaignFighterWrapper> GetLowestUnbeatenFighterForWeightClass(std::uint8_t weightClass) const;
    std::optional<CampaignFighterWrapper> GetHighestBeatenFighterForWeightClass(std::uint8_t weightClass) const;
    // Of each class the one whose turn it is, or the last one: first those whom the player can fight.
    std::vector<CampaignFighterWrapper> GetCurrentStageFighterForEachWeightClassSorted() const;
    bool HasBeatenAll(std::uint8_t weightClass) const;
    bool HasBeatenAllCampaignFighters() const;
    static bool UserHasFighterInWeightClass(std::uint8_t weightClass);

    // Leads to the fight against him.
    static void StartFight(const FighterPointer& fighter, const CampaignFighterWrapper& opponent);
    void StartNextFight(const FighterPointer& fighter);
    // The player has climbed a step, from wherever he was.
    void FightWasWonInWeightClass(std::uint8_t weightClass);
    // The class in which the player has won since somebody last asked.
    static std::optional<std::uint8_t> GetLastBeatenFighterWeightClass();

    // Each class earns coins of its own and opens every chest once.
    static const std::vector<MilestoneData>& Milestones();
    std::int32_t AmountOfEarnedCampaignCoinsInWeightClass(std::uint8_t weightClass) const;
    bool IsClaimable(std::uint8_t weightClass, std::int32_t milestone) const;
    // The one that waits, or else the next one; null when all were taken.
    const MilestoneData* GetDisplayedWeightClassMilestone(std::uint8_t weightClass) const;
    // From the mark before it, 0 to 1.
    float GetWeightClassMilestoneProgressNormalized(std::uint8_t weightClass) const;
    void ClaimRewardForMilestone(std::uint8_t weightClass, std::int32_t milestone, const Delegate<bool>& onComplete);
    bool HasAnyCampaignRewards() const;

private:
    void Merge(const RecordList<CampaignFighter2SimpleDTO>& fighters);

    std::map<std::uint8_t, std::map<std::int32_t, Record<CampaignFighter2SimpleDTO>>> ladder; // by class and stage
    OrderedMap<std::uint8_t, std::int32_t> progress; // the highest that was beaten
    OrderedMap<std::uint8_t, std::vector<std::uint8_t>> claimable;
    bool hasLoadedFullData = false;
};

}
