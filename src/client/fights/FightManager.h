#pragma once

#include "base/core/Event.h"
#include "base/core/Hooks.h"
#include "client/fights/FightWrapper.h"
#include "client/fights/OpponentFoundWrapper.h"
#include "client/player/CurrencyData.h"
#include "client/screens/Screen.h"

#include <map>
#include <memory>
#include <optional>

namespace tolvex {

HOOK(CampaignFightWon, campaign, void(const FighterPointer& winner)); // called before the campaign knows the result
// Starts the next campaign fight, or repeats the last one after a defeat.
HOOK(StartNextCampaignFight, campaign, void(const FighterPointer& fighter));
// Another championship fight, for players who have a ticket or can buy one.
HOOK(MayFightOnForChampionship, arena, bool(const FighterPointer& fighter));
HOOK(IsAtTopOfCampaign, campaign, bool(std::int64_t opponentId)); // the last opponent

class LoadingScene;

// The two opponents of a fight, and its kind.
struct Pairing {
    FighterPointer Fighter; // the player's
    FighterPointer Opponent;
    FightCategory Category = FightCategory::QuickFightUnranked;
    bool IsRematch = false;
};

// Sends all requests for fights. Remembers the latest fight and the scores between fighters, and knows which fights may
// follow.
class FightManager : public Trackable {
public:
    static FightManager& Instance();

    // For a fight that the server is still computing.
    static constexpr float SecondsUntilAskedAgain = 3;

    Event<std::int64_t, std::int64_t> OnQuickFightStarted; // the player's fighter and the opponent

    // False for a fighter with unassigned skill points; the player is told.
    static bool IsReady(const FighterPointer& fighter, FightCategory category);
    // Shows the opponent and the fight plan first. Some fights then start automatically after a while.
    void PrepareFight(const Pairing& pairing);
    // For the player's own scheduled fight with locked plans: shows the opponent until it begins.
    void AwaitFight(const Pairing& pairing, DateTime date, const Delegate<>& watch);
    // Blocks the screen while the server computes the fight, then shows it.
    void StartFight(const Pairing& pairing);
    // Shows a past fight with the fighters as they were then.
    void LoadReplay(std::int64_t fightID, FightCategory category);
    // Shows the latest fight of a tournament bracket. If it is just starting, waits until the server has it or the
    // player goes back. `fighter` is on the left.
    void ViewBracket(std::int64_t bracketID, std::int64_t fighter, FightCategory category, bool isReplay);
    // Shows a scheduled fight, as in the arena or between two teams, for the first time. `fighter` is on the left.
    void LoadFight(std::int64_t fightID, std::int64_t fighter, FightCategory category);
    // Opens a screen instead of a fight that doesn't take place.
    void ShowInPlaceOfFight(VekScreen_Type screen);
    // Plays the intro fight in the loaded arena. `completed` runs after its end, but not if another scene replaces it
    // first.
    static void ActivateTutorialFight(const Delegate<>& completed);

    // For other features with an arena: leaves it for the hub or a given screen.
    void LeaveArena();
    void LeaveArenaFor(VekScreen_Type screen);

    const std::shared_ptr<FightWrapper>& LatestFightWrapper() const { return latest; }
    void ClearLatestFightWrapper() { latest.reset(); }
    bool IsInArena() const; // the player watches a fight or its results
    bool ShowingAReplay() const { return latest && latest->IsReplay; }
    FightCategory CurrentFightType() const;
    // For trophies, below the highest division.
    bool IsArenaFight() const;

    // The wins of both fighters, from the view of the first. Null when the score is unknown.
    Record<FightScoreDTO> GetFightScore(std::int64_t fighter, std::int64_t opponent) const;
    void SetFightScore(std::int64_t fighter, std::int64_t opponent, const Record<FightScoreDTO>& score);
    void SetLatestRankedOpponent(std::int64_t fighter, const OpponentFoundWrapper& found);
    // Null when the last fight was not for championship trophies, or had another opponent.
    const OpponentFoundWrapper* LatestRankedOpponent() const;

    bool IsRematchAllowed(const FightWrapper& fight) const;
    bool IsRematchAllowedForLatestFight() const { return latest && IsRematchAllowed(*latest); }
    bool IsNextFightAllowed() const;
    static CurrencyData GetRematchCost(FightCategory category);
    // Asks for confirmation if it costs something.
    void StartRematch(const FighterPointer& fighter, const FighterPointer& opponent, FightCategory category);
    void RematchLatestFight();

private:
    void ShowRecord(LoadingScene* waiting, std::int64_t fightID, std::int64_t fighter, FightCategory category,
                    bool isReplay);
    void HandleFight(const Pairing& pairing, FightWrapper held);
    void HandleFailure(const Pairing& pairing, std::int16_t errorCode);
    void UpdateScoreWithFightResults();
    bool HasLostLast(const FightWrapper& fight) const;
    void ReportFight() const;

    std::shared_ptr<FightWrapper> latest;
    std::optional<OpponentFoundWrapper> latestRankedMatchup;
    std::map<std::pair<std::int64_t, std::int64_t>, FightScoreDTO> scores; // key: the smaller id first
};

}
