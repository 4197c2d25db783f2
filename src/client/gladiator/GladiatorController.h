#pragma once

#include "client/events/GameEventController.h"
#include "client/fighters/FighterInfo.h"
#include "client/player/UserDiscipline.h"
#include "client/recruiting/RecruitableFighter.h"
#include "shared/messages/Gladiator.h"

#include <map>
#include <vector>

namespace tolvex {

// A gladiator of the player, and how he does in his season.
struct GladiatorFighter {
    FighterPointer Fighter;
    std::int32_t Fights = 0; // that count for today
    std::int32_t Wins = 0;
    std::int64_t Rank = 0;
    std::int32_t Score = 0; // what his season pays in tokens

    bool IsUnranked() const;
};

// Fighters for one season, who stand in no roster: the player signs up, builds one from nothing with serum, and sends him into a
// few fights a day. The server decides; what it told last is kept until another player logs in.
class GladiatorController : public Trackable {
public:
    static constexpr std::int64_t NullRankEquivalent = 9999;

    static GladiatorController& Instance();

    Event<> OnStatusUpdated;
    Event<const GladiatorFighter&> OnFighterDataUpdated; // his record, his skills or his cards

    // The season. Its times are those of the table, so they are known before the server has told anything.
    static bool IsSeasonOn();
    static constexpr TimeSpan AfterTurn{5 * TimeSpan::TicksPerSecond}; // until the server has handled it
    static std::optional<DateTime> NextTurn(); // when it ends, or the next one begins; nothing when none will come
    static DateTime ResetFightsDate();
    static std::int32_t FightsADay();
    static bool IsBetaTestSeason();
    // The one that is on, or else the last, even if the next is announced; null when the player sees none.
    static GameEventController::Pointer gladiatorData();
    // A red dot tells of one that is announced until he has looked.
    static bool IsSeasonNew();
    static void MarkSeasonSeen();

    bool KnowsStatus() const { return knowsStatus; } // has heard once whether the player takes part
    bool IsUserRegisteredInGladiatorEvent() const { return isRegistered; }
    bool IsOngoingAndRegistered() const { return isRegistered && IsSeasonOn(); }
    bool UserHasRewards() const; // and none of them is on his way any more

    const std::vector<GladiatorFighter>& GladiatorFighters() const { return fighters; }
    const GladiatorFighter* GetGladiatorFighter(std::int64_t fighterID) const;
    DisciplinePointer GetDiscipline(std::int64_t disciplineID) const;
    std::int32_t GetStoreItemPurchaseCount(std::int32_t itemID) const;
    DateTime StoreCycleEnd() const { return storeCycleEnd; }

    // Each calls back once, and the player hears why something failed.
    using Done = Delegate<bool>;
    void GetGladiatorStatus(const Done& onComplete = {});
    void FetchStatusOnce(); // as soon as the player has gladiators at all
    void RegisterForGladiatorEvent(const Done& onComplete);
    void UnregisterForGladiatorEvent(const Done& onComplete);
    void RecruitGladiator(const RecruitableFighter& recruit, const Done& onComplete);
    void TrainFighter(std::int64_t fighterID, std::uint8_t skill, const Done& onComplete);
    void AssignGladiatorDiscipline(std::int64_t fighterID, std::int32_t slot, std::int32_t discipline,
                                   DisciplineRarity rarity, const Done& onComplete);
    void GetGladiatorDiscipline(std::int64_t disciplineID, const Done& onComplete = {});
    void BuyGladiatorStoreItem(std::int32_t itemID, const Done& onComplete);
    void ClaimGladiatorReward(const Done& onComplete);
    void GetGladiatorHistory(const Delegate<const RecordList<GladiatorHistoryDTO>&>& onLoaded);
    // Finds an opponent; then the player looks at him and sets his plan.
    void StartFight(const FighterPointer& fighter);

    // Serum is of use only to those who take part.
    ItemIdCounts FilterGladiatorSerumFromRewards(const ItemIdCounts& rewards) const;

    void UpdateFighterData(const Record<FighterSimpleDTO>& record);
    void UpdateFighterSkills(const FighterSkillFullDTO& skill);
    void AddOrUpdateDiscipline(const DisciplineDTO& record);

private:
    // For what changes the status: who waits for it sees the new one.
    Done ThenStatus(const Done& onComplete);
    void HandleStatus(const GetGladiatorStatusResponse& response);
    void SetRegisteredStatus(bool registered);

    bool hasFetchedStatus = false;
    bool knowsStatus = false;
    bool isRegistered = false;
    std::vector<GladiatorFighter> fighters;
    std::map<std::int64_t, DisciplinePointer> disciplines; // what they wear, by card
    OrderedMap<std::int32_t, std::int32_t> bought;         // in this cycle, by row of the store
    DateTime storeCycleEnd;
};

}
