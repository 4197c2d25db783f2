#pragma once

#include "client/events/GameEventController.h"
#include "client/fighters/FighterInfo.h"
#include "client/player/UserDiscipline.h"
#include "client/recruiting/RecruitableFighter.h"
#include "shared/messages/Gladiator.h"

#include <map>
#include <vector>

namespace tolvex {

// One of the player's gladiators, and the results of the season.
struct GladiatorFighter {
    FighterPointer Fighter;
    std::int32_t Fights = 0; // fights of today
    std::int32_t Wins = 0;
    std::int64_t Rank = 0;
    std::int32_t Score = 0; // the tokens that the season will pay

    bool IsUnranked() const;
};

// Gladiators are fighters for one season outside the roster: the player registers, creates one with serum, and starts a
// few fights per day. The server decides; its data is cached until another player logs in.
class GladiatorController : public Trackable {
public:
    static constexpr std::int64_t NullRankEquivalent = 9999;

    static GladiatorController& Instance();

    Event<> OnStatusUpdated;
    Event<const GladiatorFighter&> OnFighterDataUpdated; // the record, skills or cards have changed

    // The season's dates come from the table, so they are known before the server responds.
    static bool IsSeasonOn();
    static constexpr TimeSpan AfterTurn{5 * TimeSpan::TicksPerSecond}; // time for the server to change seasons
    static std::optional<DateTime> NextTurn(); // end of the season, or start of the next; empty when none is planned
    static DateTime ResetFightsDate();
    static std::int32_t FightsADay();
    static bool IsBetaTestSeason();
    // The running season, or else the last one, even if the next is announced; null when the player can't see any.
    static GameEventController::Pointer gladiatorData();
    // Shows a red dot for an announced season until the player has seen it.
    static bool IsSeasonNew();
    static void MarkSeasonSeen();

    bool KnowsStatus() const { return knowsStatus; } // true once the player's registration status was loaded
    bool IsUserRegisteredInGladiatorEvent() const { return isRegistered; }
    bool IsOngoingAndRegistered() const { return isRegistered && IsSeasonOn(); }
    bool UserHasRewards() const; // also requires that the season is over

    const std::vector<GladiatorFighter>& GladiatorFighters() const { return fighters; }
    const GladiatorFighter* GetGladiatorFighter(std::int64_t fighterID) const;
    DisciplinePointer GetDiscipline(std::int64_t disciplineID) const;
    std::int32_t GetStoreItemPurchaseCount(std::int32_t itemID) const;
    DateTime StoreCycleEnd() const { return storeCycleEnd; }

    // Each callback runs once; errors are shown to the player.
    using Done = Delegate<bool>;
    void GetGladiatorStatus(const Done& onComplete = {});
    void CatchUp();         // with what the player did on another device; shows no errors
    void FetchStatusOnce(); // as soon as the player has unlocked gladiators
    void RegisterForGladiatorEvent();
    void UnregisterForGladiatorEvent();
    void RecruitGladiator(const RecruitableFighter& recruit, const Done& onComplete);
    void TrainFighter(std::int64_t fighterID, std::uint8_t skill, const Done& onComplete);
    void AssignGladiatorDiscipline(std::int64_t fighterID, std::int32_t slot, std::int32_t discipline,
                                   DisciplineRarity rarity, const Done& onComplete);
    void GetGladiatorDiscipline(std::int64_t disciplineID, const Done& onComplete = {});
    void BoostStat(std::int64_t disciplineID, std::int64_t statID, const Done& onComplete);
    void RerollStat(const UserDiscipline& card, std::int64_t statID,
                    const Delegate<const std::vector<DisciplineStat>&>& onOffered); // receives the stats to choose from
    void KeepStat(std::int64_t disciplineID, std::int64_t statID, const Done& onComplete);
    void BuyGladiatorStoreItem(std::int32_t itemID, const Done& onComplete);
    void ClaimGladiatorReward(const Done& onComplete);
    void GetGladiatorHistory(const Delegate<const RecordList<GladiatorHistoryDTO>&>& onLoaded);
    // Finds an opponent; then the player sees them and sets the game plan.
    void StartFight(const FighterPointer& fighter);

    // Removes serum unless the player takes part, because it would be useless.
    ItemIdCounts FilterGladiatorSerumFromRewards(const ItemIdCounts& rewards) const;

    void UpdateFighterData(const Record<FighterSimpleDTO>& record);
    void UpdateFighterSkills(const FighterSkillFullDTO& skill);
    void AddOrUpdateDiscipline(const DisciplineDTO& record);

private:
    // For requests that change the status: reloads it before the callback runs.
    Done ThenStatus(const Done& onComplete);
    // For requests that change a card: reloads it before the callback runs.
    Done ThenDiscipline(std::int64_t disciplineID, const Done& onComplete);
    void HandleStatus(const GetGladiatorStatusResponse& response);
    void LoadNewDisciplines(const FighterInfo& fighter);
    void SetRegisteredStatus(bool registered);

    bool hasFetchedStatus = false;
    bool knowsStatus = false;
    bool isRegistered = false;
    std::vector<GladiatorFighter> fighters;
    std::map<std::int64_t, DisciplinePointer> disciplines; // the equipped cards, by card id
    OrderedMap<std::int32_t, std::int32_t> bought;         // number of purchases in this cycle, by row of the store
    DateTime storeCycleEnd;
};

}
