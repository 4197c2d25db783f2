#pragma once

#include "client/foundation/Singleton.h"
#include "client/player/UserGymData.h"

#include <cstdint>
#include <optional>

namespace tolvex {

// The tutorial for new players: a knockout, a busy gym, and then the player's own empty gym.
class TutorialManager : public Singleton<TutorialManager> {
public:
    // The current step: 0 before the tutorial, 255 at its end. A player who has seen the fight doesn't see it again.
    static std::uint8_t LocalTutorialStep();
    static void SetLocalTutorialStep(std::uint8_t step);
    static bool HasTutorialPassed();
    static bool BeginsWithFight();
    // Skips the tutorial for a player who knows the game from another world.
    static void ClearTutorial();
    // For developers: the tutorial continues from this step, whatever the player has seen, and saves nothing until its
    // end.
    static void Force(std::optional<std::uint8_t> step);
    // The server stores the end for other devices.
    static void AgreeWithServer(std::uint8_t known);

    bool IsTutorial() const { return isTutorial; }
    // The gym that is shown instead of the player's own.
    std::optional<GymTemplateType> CurrentGymScene() const { return gymScene; }

    // Call this when everything, including the arena, is loaded. Opens the hub at the end.
    void ContinueTutorialFromLoading();
    // Ends the running film.
    void Skip() { isFilmOver = true; }
    // The game reloads: the loading decides where the player continues.
    void Abandon();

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

    RoutineHandle steps;
    bool isTutorial = false;
    bool isFilmOver = false;
    std::optional<GymTemplateType> gymScene;
};

}
