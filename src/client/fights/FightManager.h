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

HOOK(CampaignFightWon, campaign, void(const FighterPointer& winner)); // he does not know it yet
// The next one on the ladder, or the same again after a defeat.
HOOK(StartNextCampaignFight, campaign, void(const FighterPointer& fighter));
HOOK(ReturnToFightClub, fightclubs, void());                      // into the club of the last fight
// Another one for the championship, for whoever has a ticket left or may buy one.
HOOK(MayFightOnForChampionship, arena, bool(const FighterPointer& fighter));
HOOK(FightOnForChampionship, arena, void(const FighterPointer& fighter));
HOOK(IsAtTopOfCampaign, campaign, bool(std::int64_t opponentId)); // nobody comes after him

// Who shall meet whom, and why.
struct Pairing {
    FighterPointer Fighter; // the player's
    FighterPointer Opponent;
    FightCategory Category = FightCategory::QuickFightUnranked;
    bool IsRematch = false;
};

// The one place that asks the server for fights. It remembers the last one and how often two have beaten each other, and
// knows what may follow.
class FightManager : public Trackable {
public:
    static FightManager& Instance();

    // For a fight that the server computes just now.
    static constexpr float SecondsUntilAskedAgain = 3;

    Event<std::int64_t, std::int64_t> OnQuickFightStarted; // the player's fighter and his opponent

    // False for who still has skill points to hand out; the player is told.
    static bool IsReady(const FighterPointer& fighter);
    // First the player looks at his opponent and sets his plan. Some fights then begin by themselves after a while.
    void PrepareFight(const Pairing& pairing);
    // His own fight that is held at a moment of its own, whose plans are closed: until then he looks at his opponent.
    void AwaitFight(const Pairing& pairing, DateTime date, const Delegate<>& watch);
    // The player waits while the server computes it; then it is shown.
    void StartFight(const Pairing& pairing);
    // A fight that was held before, as it was then.
    void LoadReplay(std::int64_t fightID, FightCategory category);
    // The latest fight of a tournament's bracket. When it begins just now, the player waits until the server has it or he
    // goes back. `fighter` stands on the left.
    void ViewBracket(std::int64_t bracketID, std::int64_t fighter, FightCategory category, bool isReplay);
    // One that was held at an hour of its own, as in the arena or between two teams, and that he sees for the first time.
    // `fighter` stands on the left.
    void LoadFight(std::int64_t fightID, std::int64_t fighter, FightCategory category);
    // Nobody meets, and a screen says so.
    void ShowInPlaceOfFight(VekScreen_Type screen);
    // The film of a fight with which the game begins, in the arena that is loaded. `completed` comes after its end, and not
    // at all when another scene takes its place before.
    static void ActivateTutorialFight(const Delegate<>& completed);

    // Other features show arenas, too: the player waits while one is made ready, and leaves it for a screen that he has
    // come from, or for the hub.
    void WaitForArena();
    void LeaveArena();
    void LeaveArenaFor(VekScreen_Type screen);

    const std::shared_ptr<FightWrapper>& LatestFightWrapper() const { return latest; }
    void ClearLatestFightWrapper() { latest.reset(); }
    bool IsInArena() const; // the player sees a fight, or how it went
    bool ShowingAReplay() const { return latest && latest->IsReplay; }
    FightCategory CurrentFightType() const;
    // For trophies, below the highest division.
    bool IsArenaFight() const;

    // How often each of two has won, seen from the first one. Null before anybody has told it.
    Record<FightScoreDTO> GetFightScore(std::int64_t fighter, std::int64_t opponent) const;
    void SetFightScore(std::int64_t fighter, std::int64_t opponent, const Record<FightScoreDTO>& score);
    void SetLatestRankedOpponent(std::int64_t fighter, const OpponentFoundWrapper& found);
    // Null when the last fight was for none of the championship's trophies, or against somebody else.
    const OpponentFoundWrapper* LatestRankedOpponent() const;

    bool IsRematchAllowed(const FightWrapper& fight) const;
    bool IsRematchAllowedForLatestFight() const { return latest && IsRematchAllowed(*latest); }
    bool IsNextFightAllowed() const;
    static CurrencyData GetRematchCost(FightCategory category);
    // Asks first when it costs something.
    void StartRematch(const FighterPointer& fighter, const FighterPointer& opponent, FightCategory category);
    void RematchLatestFight();

private:
    void AskForBracket(std::int64_t bracketID, std::int64_t fighter, FightCategory category, bool isReplay);
    static void GiveUp(std::int16_t errorCode);
    void ShowRecord(std::int64_t fightID, std::int64_t fighter, FightCategory category, bool isReplay);
    void WaitForRecord(const Delegate<>& cancel);
    void CancelFetchAndBack();
    Delegate<std::int16_t> UnlessCancelled();
    void HandleFight(const Pairing& pairing, FightWrapper held);
    void HandleFailure(const Pairing& pairing, std::int16_t errorCode);
    void UpdateScoreWithFightResults();
    bool HasLostLast(const FightWrapper& fight) const;
    void ReportFight() const;

    std::shared_ptr<FightWrapper> latest;
    int fetch = 0; // the latest wait for a record; what comes for an earlier one is dropped
    std::optional<OpponentFoundWrapper> latestRankedMatchup;
    std::map<std::pair<std::int64_t, std::int64_t>, FightScoreDTO> scores; // the smaller id comes first
};

}
