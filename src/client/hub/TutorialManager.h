#pragma once

#include "client/foundation/Singleton.h"
#include "client/player/UserGymData.h"

#include <cstdint>
#include <optional>

namespace tolvex {

// The first minutes of a new player: a knockout, the gym where it began, and then his own, which is empty.
class TutorialManager : public Singleton<TutorialManager> {
public:
    // How far he is: 0 before them, 255 at their end. Whoever has seen the fight does not see it again.
    static std::uint8_t LocalTutorialStep();
    static void SetLocalTutorialStep(std::uint8_t step);
    static bool HasTutorialPassed();
    static bool BeginsWithFight();
    // Somebody who knows the game from another world does without them.
    static void ClearTutorial();
    // Until their end he counts as being here, whatever he has seen, and nothing that happens is kept. For developers.
    static void Force(std::optional<std::uint8_t> step);
    // Which remembers the end for other devices.
    static void AgreeWithServer(std::uint8_t known);

    bool IsTutorial() const { return isTutorial; }
    // Another gym than the player's own, while it is shown.
    std::optional<GymTemplateType> CurrentGymScene() const { return gymScene; }

    // When everything is loaded, and the arena is there. The hub follows at the end.
    void ContinueTutorialFromLoading();
    // Goes on with what comes next, now.
    void Skip() { isFilmOver = true; }

    DESCRIBED(TutorialManager)

private:
    Routine Play();
    Routine PlaySteps();
    template<class Film>
    void Begin(const Film& film);
    Routine WatchFight();
    Routine WatchGym();
    Routine Say(std::uint8_t step);
    Routine Enter(std::optional<GymTemplateType> gym);
    void FinishTutorial();
    static void SendTutorialStepToServer();

    bool isTutorial = false;
    bool isFilmOver = false;
    std::optional<GymTemplateType> gymScene;
};

}
