#pragma once

#include "base/core/Delegate.h"
#include "shared/enums/GymTemplateType.h"

#include <deque>

namespace tolvex {

class LoadingManager;

// Leads into a gym's scene. Waiting requests are answered together when the scene stands, or cannot be had.
class GymSceneLoader : public Trackable {
public:
    explicit GymSceneLoader(LoadingManager& loading) : loading(loading) {}

    void Load(GymTemplateType gym, Delegate<> completed, Delegate<> failed, bool showGymResetPopup);
    // Whether the player looks at his own gym.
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
    std::deque<Request> requests; // also those of a load that has failed, until the player knows what to do
    bool isLoading = false;
};

}
