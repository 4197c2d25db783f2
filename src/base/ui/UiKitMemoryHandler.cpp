/*
 * Keeps a count of sprites for each atlas and a queue of deadlines for those that fell to zero.
 * Creating a sprite doesn't touch the queue; the count is checked again when the deadline comes.
 */
#include "base/ui/UiKitMemoryHandler.h"

#include "base/core/Process.h"
#include "base/engine/Component.h"
#include "base/engine/Resources.h"
#include "base/engine/World.h"

namespace tolvex::ui {

namespace {

constexpr double ReleaseDelay = 2;

}

UiKitMemoryHandler& UiKitMemoryHandler::Get() {
    return Process::Get<UiKitMemoryHandler>();
}

void UiKitMemoryHandler::OnAtlasSpriteCreated(const std::string& atlas) {
    if (!atlas.empty()) ++atlasReferencesCounter[atlas];
}

void UiKitMemoryHandler::OnAtlasSpriteDestroyed(const std::string& atlas) {
    const auto counted = atlasReferencesCounter.find(atlas);
    // Unknown atlases and counts already at zero are ignored, so a count can't become negative.
    // Just the step from 1 to 0 starts the wait.
    if (counted == atlasReferencesCounter.end() || counted->second == 0 || --counted->second > 0) return;
    unusedUntil[atlas] = World::Current().GetTime().RealNow() + ReleaseDelay;
}

void UiKitMemoryHandler::ProceedAtlasReleaseQueue() {
    const double now = World::Current().GetTime().RealNow();
    std::erase_if(unusedUntil, [&](const auto& waiting) {
        const auto& [atlas, until] = waiting;
        if (now < until) return false;
        const auto counted = atlasReferencesCounter.find(atlas);
        // If the last sprite goes at 10 s and a new one comes at 11 s, the count is 1 at 12 s: the
        // entry is dropped and the atlas stays.
        if (counted != atlasReferencesCounter.end() && counted->second == 0) {
            Resources::Get().Release(atlas);
            atlasReferencesCounter.erase(counted);
        }
        return true;
    });
}

int UiKitMemoryHandler::CountOf(const std::string& atlas) const {
    const auto counted = atlasReferencesCounter.find(atlas);
    return counted == atlasReferencesCounter.end() ? 0 : counted->second;
}

}
