/*
 * Declares the loading of arenas, a gym scene and a void scene, where the caller passes one
 * delegate for success and one for failure. Arena requests are kept with their delegates in a list
 * whose first entry is the one loading.
 */
#pragma once

#include "client/foundation/Service.h"
#include "client/startup/ISceneService.h"

#include <memory>
#include <string>
#include <vector>

namespace tolvex {

class SceneService : public ISceneService, public IServiceBase {
public:
    void Initialise() override;
    SceneType currentSceneType() const override;
    void LoadFightArena(int arenaId, const Delegate<>& onSuccess, const Delegate<>& onFail, bool forceReload) override;
    void LoadGymScene(int sceneId, const Delegate<>& onSuccess, const Delegate<>& onFail) override;
    void LoadFightClubVoid(const Delegate<>& onSuccess, const Delegate<>& onFail) override;

private:
    enum class Result : std::uint8_t { Loaded, Failed, Cancelled };
    struct ArenaLoadData {
        int arenaId;
        std::string arenaName;
        Delegate<> onSuccess;
        Delegate<> onFail;
    };
    struct Load;

    void LoadScene(const std::string& sceneName, const Delegate<>& onSuccess, const Delegate<>& onFail);
    void LoadAsyncScene(const std::string& sceneName, const Delegate<Result>& onComplete);
    void Finish(Load& load, Result result);
    void Cancel(Load& load);
    void LoadArena(const ArenaLoadData& arena);
    void HandleArena(const ArenaLoadData& arena, Result result);

    // `Finish` and `Cancel` take a `Load&`; the pointers keep each load at its address when the
    // vector grows. `Load` is only declared here, so code that destroys the service needs its
    // definition.
    std::vector<std::unique_ptr<Load>> loads;
    std::vector<ArenaLoadData> fightSceneLoadCallbacks; // the first one is loading now
    std::vector<std::string> fightSceneNames;
};

}
