#pragma once

#include "base/engine/ParticleEffect.h"
#include "client/fights/FightAudioHandler.h"
#include "client/fights/FightFlowSequenceGuru.h"
#include "client/fights/FightWrapper.h"
#include "client/fights/ParticipantData.h"
#include "client/fights/views/AutoArenaCameraControl.h"
#include "client/fights/views/CrowdEnvironment.h"
#include "client/fights/views/CrowdHype.h"
#include "client/screens/Screen.h"

namespace tolvex {

class FightArenaFight;
class FightIntroHandler;
struct FighterSimpleDTO;

// Shows a fight in the loaded arena, from the first screen over the rounds to the last screen. It is placed in the
// arena; the camera, the round engine and both fighters are its children.
class Fight : public Component {
public:
    struct RoundNumbers {
        std::int32_t currentRound = 0; // starts at 0
        std::int32_t maxRounds = 0;
    };

    // The current fight, or null.
    static Fight* Current();
    // Creates the fight in the loaded arena and hides the arena's extras.
    static Fight& Enter();

    // Throws when the record can't be played.
    void SetFight(std::shared_ptr<FightWrapper> fight);
    void Init();
    // Use instead of `Init`: plays one round as a film, without screens. `completed` runs after the winner's
    // celebration.
    void StartTutorialMovie(const Delegate<>& completed);
    // Call when the current screen is finished.
    void ProceedScreenFlow();
    void SkipScreen() { skip = true; }
    // Ends the break between rounds.
    void NextRound() { isResting = false; }
    // Skips to the end of the fight.
    void ResultAfterSkip();
    // Hides and mutes the fight, and restores the normal game speed.
    void Hide();
    // Closes all screens over an arena, open or not.
    static void CloseScreens();
    void SetFightSpeed(float speed);
    float FightSpeed() const { return fightSpeed; }

    // The step that leads out of the arena.
    FightFlowModuleType WayOut() const;
    const std::shared_ptr<FightWrapper>& Wrapper() const { return fightWrapper; }
    const FightData& Data() const { return fightData; }
    const ParticipantData& Left() const { return leftFighterData; }
    const ParticipantData& Right() const { return rightFighterData; }
    FightSimulationEngine& Simulation() const { return *simulation; }
    AutoArenaCameraControl& Cameras() const { return *cameras; }
    CrowdHype& Hype() const { return *crowdHype; }
    // Surrounds a fighter with sparks for a moment.
    void LightUpFighter(bool left, Color color);
    SceneObject* FighterObject(bool player) const;
    RoundNumbers Round() const;
    bool IsLastRound() const { return roundNum + 1 >= fightData.FightRounds.size(); }
    std::int32_t GetMaxRoundDuration() const;
    std::int32_t MaxRounds() const;

    Event<FightFlowModuleType> OnFlowEnded; // receives the way out
    bool showsBreaks = true;                // shows statistics between the rounds until the player continues

    void Created() override;
    void Destroyed() override;
    void LateFrame() override;

    DESCRIBED(Fight)

private:
    FightFlowSequenceType DecideFightFlow() const;
    Routine Flow(std::vector<FightFlowModule> sequence);
    void Run(const FightFlowModule& module);
    // If the screen does not exist yet, the next step follows at once.
    void ShowScreen(VekScreen_Type screen);
    void Prepare();
    Routine ShowMovie(Delegate<> completed);
    void OpenFightScreen();
    Routine Introduce();
    Routine PlayRounds();
    Routine Rest();
    Routine Blink();
    Routine Celebrate();
    void Present(AutoArenaCameraControl::Scene scene);
    bool IsPlayersDefeat() const; // a defeat isn't celebrated
    void SetupFighters();
    void HandleImpact(const FightStep& step);
    void Spray(const FightStep& step);
    void HandleHype(float hype);
    void HandleReaction(CrowdReaction reaction);
    void HandleLastMove(std::optional<FightResultTypesEnum> result);

    Ref<FightSimulationEngine> simulation;
    Ref<FightAnimationController> fightController;
    Ref<AutoArenaCameraControl> cameras;
    Ref<CrowdHype> crowdHype;
    Ref<CrowdEnvironment> crowd;
    Ref<ParticleEffect> sweat, callEffect, glitter;
    Ref<FightArenaFight> fightScreen;
    Ref<FightIntroHandler> intro;

    std::shared_ptr<FightWrapper> fightWrapper;
    FightData fightData;
    ParticipantData leftFighterData, rightFighterData;
    std::optional<FightAudioHandler> audioHandler;
    RoutineHandle flow, introduction, rounds;
    std::size_t roundNum = 0;
    bool isResting = false;
    bool isMovie = false;
    bool readyToProceedScreenFlow = false;
    bool skip = false;
    float fightSpeed = 1;
    Time::ScaleHold speed;
};

}
