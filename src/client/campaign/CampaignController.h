#pragma once

#include "client/campaign/CampaignFighterWrapper.h"
#include "client/player/MilestoneData.h"

#include <map>
#include <optional>
#include <vector>

namespace tolvex {

// The ladder of campaign opponents for each weight class, as sent by the server: the defeated opponents, the next one,
// and the chests on the way.
class CampaignController : public Trackable {
public:
    static CampaignController& Instance();

    // Receives false when loading failed; the player has then seen the error. Without `refresh`, cached data is enough.
    void LoadAllCampaignFighters(const Delegate<bool>& onComplete, bool refresh);
    // The next call loads everything.
    void Forget() { hasLoadedFullData = false; }

    static std::int32_t GetTotalStagesCount();
    // The lowest stage that the player hasn't beaten in all weight classes, or else the last stage.
    std::int32_t GetCurrentActiveStage() const;
    // The loaded opponents, the lowest stage first.
    std::vector<CampaignFighterWrapper> GetFightersForWeightClass(std::uint8_t weightClass) const;
    std::optional<CampaignFighterWrapper> GetLowestUnbeatenFighterForWeightClass(std::uint8_t weightClass) const;
    std::optional<CampaignFighterWrapper> GetHighestBeatenFighterForWeightClass(std::uint8_t weightClass) const;
    // The current or last opponent of each weight class; those that the player can fight come first.
    std::vector<CampaignFighterWrapper> GetCurrentStageFighterForEachWeightClassSorted() const;
    bool HasBeatenAll(std::uint8_t weightClass) const;
    bool HasBeatenAllCampaignFighters() const;
    static bool UserHasFighterInWeightClass(std::uint8_t weightClass);

    // Prepares the fight against the first opponent whom the player hasn't beaten in the fighter's weight class.
    void StartNextFight(const FighterPointer& fighter);
    // The weight class of the last fight; 0 if there is none or the player can't fight there any more.
    std::uint8_t GetWeightClassToContinue() const;
    // Call after a campaign victory, wherever the fight was started.
    void FightWasWonInWeightClass(std::uint8_t weightClass);
    // The weight class of the player's last victory; reading it clears it.
    static std::optional<std::uint8_t> GetLastBeatenFighterWeightClass();

    // Each weight class earns its own coins and opens every chest once.
    static const std::vector<MilestoneData>& Milestones();
    std::int32_t AmountOfEarnedCampaignCoinsInWeightClass(std::uint8_t weightClass) const;
    bool IsClaimable(std::uint8_t weightClass, std::int32_t milestone) const;
    // The chest that can be claimed, or else the next one; null when all were claimed.
    const MilestoneData* GetDisplayedWeightClassMilestone(std::uint8_t weightClass) const;
    // Progress from the previous milestone, 0 to 1.
    float GetWeightClassMilestoneProgressNormalized(std::uint8_t weightClass) const;
    void ClaimRewardForMilestone(std::uint8_t weightClass, std::int32_t milestone, const Delegate<bool>& onComplete);
    bool HasAnyCampaignRewards() const;

private:
    // Loads the missing opponents of the active stage.
    void LoadActiveStage(const Delegate<bool>& onComplete);
    void Merge(const RecordList<CampaignFighter2SimpleDTO>& fighters);

    std::map<std::uint8_t, std::map<std::int32_t, Record<CampaignFighter2SimpleDTO>>> ladder; // by class and stage
    OrderedMap<std::uint8_t, std::int32_t> progress;                                          // highest defeated stage
    OrderedMap<std::uint8_t, std::vector<std::uint8_t>> claimable;
    bool hasLoadedFullData = false;
    std::int32_t coinsWhenLoaded = 0;
};

}
