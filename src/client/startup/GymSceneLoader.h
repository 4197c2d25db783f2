#pragma once

#include "base/core/Delegate.h"
#include "shared/enums/GymTemplateType.h"

#include <deque>

namespace tolvex {

class LoadingManager;

// Loads a gym's scene. All waiting requests get their callback when the scene is ready or has failed.
class GymSceneLoader : public Trackable {
public:
    explicit GymSceneLoader(LoadingManager& loading) : loading(loading) {}

    void Load(GymTemplateType gym, Delegate<> completed, Delegate<> failed, bool showGymResetPopup);
    // Whether the player's own gym is shown.
    static bool IsShown();

private:
    struct Request {
        GymTemplateType gym;
        Delegate<> completed;
        Delegate<> failed;
    };

    void Start(const Request& request, bool showGymResetPopup);
    void LoadScene(const Request& request, bool showGymResetPopup);
    void HandleLoaded(const Request& request, bool showGymResetPopup);
    void HandleFailure(const Request& request, bool showGymResetPopup);
    void ShowCatalogue(const Request& request);
    void ResetToFirstGym();
    void MoveToFirstGym(bool isNobodyTraining);

    LoadingManager& loading;
    std::deque<Request> requests; // after a failed load they stay until the player has chosen what to do
    bool isLoading = false;
};

}
