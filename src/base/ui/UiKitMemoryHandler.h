#pragma once

#include <map>
#include <string>

namespace tolvex::ui {

// Counts the sprites that use each atlas, and releases an atlas 2 s after the last one, so that the next screen needn't
// load it again.
class UiKitMemoryHandler {
public:
    static UiKitMemoryHandler& Get();

    void OnAtlasSpriteCreated(const std::string& atlas);
    void OnAtlasSpriteDestroyed(const std::string& atlas);
    // Called once a frame: releases atlases whose time is over.
    void ProceedAtlasReleaseQueue();

    int CountOf(const std::string& atlas) const;

private:
    std::map<std::string, int> atlasReferencesCounter;
    std::map<std::string, double> unusedUntil;
};

}
