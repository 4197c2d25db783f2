#pragma once

#include <map>
#include <string>

namespace tolvex::ui {

// Counts the sprites that draw from each atlas, and lets an atlas go once none has needed it for 2 s, so that screens
// that follow one another do not load it again.
class UiKitMemoryHandler {
public:
    static UiKitMemoryHandler& Get();

    void OnAtlasSpriteCreated(const std::string& atlas);
    void OnAtlasSpriteDestroyed(const std::string& atlas);
    // Once a frame: lets go what has waited long enough.
    void ProceedAtlasReleaseQueue();

    int CountOf(const std::string& atlas) const;

private:
    std::map<std::string, int> atlasReferencesCounter;
    std::map<std::string, double> unusedUntil;
};

}
