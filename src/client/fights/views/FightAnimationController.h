#pragma once

#include "base/core/RandomGenerator.h"
#include "client/fights/FightData.h"
#include "client/fights/views/FighterController.h"

#include <map>

namespace tolvex {

struct FightMoveVariationData;

// A step with its animations.
struct FightMove {
    std::string offensiveMoveName; // animation states of both fighters
    std::string defensiveMoveName;
    float animationDuration = 0; // in seconds, of the clips
    float duration = 0;          // on the server's clock
    float impactTime = 0;        // fraction of the duration; 0 when unknown
    std::int32_t aggressor = 0;  // 0: the player's fighter
    std::uint8_t startSituation = 0;
    std::uint8_t endSituation = 0;
    bool isStrike = false;
    bool knocksOut = false; // the clip includes the fall and plays at its own speed

    bool ContainsMovesAnimations() const { return !offensiveMoveName.empty() && !defensiveMoveName.empty(); }
    // In seconds after the start of the move.
    float Impact() const;
};

// Plays a fight with two fighters. They are children of its object, and move around the canvas together.
class FightAnimationController : public Component {
public:
    void Initialize(SceneObject& playerFighter, SceneObject& opponentFighter);
    // Both stand ready in the middle.
    void Reset();
    // Both stand in the middle and breathe.
    void Rest();
    // Chooses the animations of the whole fight; the same seed gives the same ones.
    void SetupRounds(const FightData& data, std::int64_t clientId, RandomGenerator& random);
    const FightMove& GetMove(std::size_t round, std::size_t move) const { return rounds.at(round).at(move); }
    void PerformMove(const FightMove& move);
    // The fighter gives up a hold, which is a situation of the table. Returns how many seconds it takes.
    float TapOut(bool player, std::uint8_t situation);

    // After a knockout, the winner lowers their guard. False if they struck from below and still lie.
    bool Relax(bool player);
    void PlayWinAnimation(bool playerWins, bool atOnce);
    // One fighter walks from their side of the cage to the middle; the other is hidden.
    void WalkIn(bool player);
    // Shows the fighters while the player reads about them: side by side, `apart` meters from each other, or with the
    // winner in front.
    void Present(std::optional<bool> playerWon, float apart);
    // Changes both fighters if `player` is empty.
    void ToggleFighterVisibility(std::optional<bool> player, bool visible);

    bool HasFighters() const { return fighter1 && fighter2; } // true after `Initialize`
    FighterController& Fighter(bool player) const { return player ? *fighter1 : *fighter2; }
    Vector3 Middle() const { return (fighter1->Hips() + fighter2->Hips()) * 0.5F; }
    Vector3 MiddleBetweenChests() const { return (fighter1->Chest() + fighter2->Chest()) * 0.5F; }
    bool IsOnGround() const { return !fighter1->Stands() || !fighter2->Stands(); }

    void Frame() override;

    DESCRIBED(FightAnimationController)

private:
    FightMove CreateFightMove(const FightStep& step, std::int32_t aggressor, std::uint8_t startSituation,
                              bool knocksOut, RandomGenerator& random);
    void Drift(float seconds);
    void Walk(float seconds);
    void Place();
    float ScaleOf(bool player) const;

    std::vector<std::vector<FightMove>> rounds;
    std::map<std::string, std::int32_t> lastVariations; // key: name of the entry
    Ref<FighterController> fighter1, fighter2;
    Ref<SceneObject> entranceLight;
    Ref<SceneObject> stageLights;
    Ref<SceneObject> matLight;
    RandomGenerator chance{1};
    Vector3 middle;                 // on the canvas
    float heading = 0;              // direction from the player's fighter to the opponent; 0 is to the right
    std::optional<bool> celebrates; // true for the player's fighter; the winner turns away from the loser
    bool isPresented = false;
    std::optional<bool> walking; // true for the player's fighter
    float walked = 0;            // seconds
    bool holdEachOther = false;
    float closeness = 0; // 1: their sizes have adapted to a hold
    float slide = 0, wantedSlide = 0;
    float turn = 0, wantedTurn = 0;
};

}
