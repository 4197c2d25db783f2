#pragma once

#include "base/core/Delegate.h"
#include "client/gym/visit/GymVisitScreenInfo.h"

#include <deque>

namespace tolvex {

class LoadingManager;

// Loads a gym's scene. All waiting requests get their callback when the latest gym is ready.
class GymSceneLoader : public Trackable {
public:
    explicit GymSceneLoader(LoadingManager& loading) : loading(loading) {}

    // If the player's own gym can't be loaded, they choose what to do.
    void Load(GymTemplateType gym, Delegate<> completed);
    void Load(const GymVisitPointer& visit, Delegate<> completed, Delegate<> failed);

private:
    struct Request {
        GymTemplateType gym;
        GymVisitPointer visit; // null for the player's own gym
        Delegate<> completed;
        Delegate<> failed;
    };

    void Add(const Request& request);
    void Start(const Request& request);
    void LoadScene(const Request& request);
    void HandleLoaded(const Request& request);
    void HandleFailure(const Request& request);
    void EndVisit(const GymVisitPointer& visit);
    void ShowCatalogue(const Request& request);
    void ResetToFirstGym();
    void MoveToFirstGym(bool isNobodyTraining);

    LoadingManager& loading;
    std::deque<Request> requests; // after a failed load they stay until the player has chosen what to do
    bool isLoading = false;
};

}
