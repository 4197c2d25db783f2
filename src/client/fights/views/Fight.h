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

// Shows one fight in the arena that is loaded: both walk the way from the first screen to the last one, the rounds among
// them. It lies in the arena, with the camera, the engine of the rounds and both fighters below it.
class Fight : public Component {
public:
    struct RoundNumbers {
        std::int32_t currentRound = 0; // from 0 on
        std::int32_t maxRounds = 0;
    };

    // The one in the arena, or null.
    static Fight* Current();
    // Into the arena that is loaded, whose extras give way.
    static Fight& Enter();

    // Throws when the record cannot be played.
    void SetFight(std::shared_ptr<FightWrapper> fight);
    void Init();
    // In place of `Init`: one round as a film, without screens. `completed` comes when the winner has celebrated.
    void StartTutorialMovie(const Delegate<>& completed);
    // The screen that is shown has done its part.
    void ProceedScreenFlow();
    void SkipScreen() { skip = true; }
    // They rest until both corners are ready.
    void NextRound() { isResting = false; }
    // To the end of the fight.
    void ResultAfterSkip();
    // Nothing of it is seen or heard any more, and time runs as usual.
    void Hide();
    // Whatever lies over an arena, open or not.
    static void CloseScreens();
    void SetFightSpeed(float speed);
    float FightSpeed() const { return fightSpeed; }

    const std::shared_ptr<FightWrapper>& Wrapper() const { return fightWrapper; }
    const FightData& Data() const { return fightData; }
    const ParticipantData& Left() const { return leftFighterData; }
    const ParticipantData& Right() const { return rightFighterData; }
    FightSimulationEngine& Simulation() const { return *simulation; }
    AutoArenaCameraControl& Cameras() const { return *cameras; }
    CrowdHype& Hype() const { return *crowdHype; }
    SceneObject* FighterObject(bool player) const;
    RoundNumbers Round() const;
    bool IsLastRound() const { return roundNum + 1 >= fightData.FightRounds.size(); }
    std::int32_t GetMaxRoundDuration() const;
    std::int32_t MaxRounds() const;

    Event<FightFlowModuleType> OnFlowEnded; // with the way out
    bool showsBreaks = true;                // with what each has tried, until somebody goes on

    void Created() override;
    void Destroyed() override;
    void Frame() override;

    DESCRIBED(Fight)

private:
    FightFlowSequenceType DecideFightFlow() const;
    Routine Flow(std::vector<FightFlowModule> sequence);
    void Run(const FightFlowModule& module);
    // The next module follows at once when the screen does not exist yet.
    void ShowScreen(VekScreen_Type screen);
    void Prepare();
    Routine ShowMovie(Delegate<> completed);
    void OpenFightScreen();
    Routine Introduce();
    Routine PlayRounds();
    Routine Rest();
    Routine Celebrate();
    void Present(AutoArenaCameraControl::Scene scene);
    bool IsPlayersDefeat() const; // which is no feast
    void SetupFighters();
    void HandleImpact(const FightStep& step);
    void Spray(const FightStep& step);
    void HandleCrit();
    void HandleHype(float hype);
    void HandleReaction(CrowdReaction reaction);
    void HandleLastMove(std::optional<FightResultTypesEnum> result);

    Ref<FightSimulationEngine> simulation;
    Ref<FightAnimationController> fightController;
    Ref<AutoArenaCameraControl> cameras;
    Ref<CrowdHype> crowdHype;
    Ref<CrowdEnvironment> crowd;
    Ref<ParticleEffect> sweat, glitter;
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
