/*
 * Decodes the server's feed events into entries and holds them in one backlog until a display
 * takes them. Tell stores an entry before it raises OnEntryAdded, so a listener can already find
 * it. Whether an entry may be shown depends on the current screen and is asked again at each call.
 */
#include "client/social/feed/FeedManager.h"

#include "base/core/Log.h"
#include "client/link/CustomNetwork.h"
#include "client/screens/ScreensManager.h"
#include "client/screens/views/VekScreen.h"

#include <algorithm>

namespace tolvex {

FeedManager::FeedManager() {
    CustomNetwork::SubscribeEvent(CustomEventCode::FeedEvent, {this, &FeedManager::ProcessIncomingFeedEvent});
}

void FeedManager::ProcessIncomingFeedEvent(const ParameterDictionary& parameters) {
    const auto event = FeedEventDTO::Read(parameters);
    const FeedEntryPointer entry = event ? FeedEntryData::CreateFromDTO(*event) : nullptr;
    if (!entry) {
        Log::e("The server sent a notice that this version of the game does not know.", LogGroup::Social);
        return;
    }
    Tell(entry);
}

void FeedManager::Tell(const FeedEntryPointer& entry) {
    AddToBackLog({entry});
    OnEntryAdded();
}

// Raises no event, unlike Tell, so entries can be put back without calling the display at once.
void FeedManager::AddToBackLog(std::vector<FeedEntryPointer> entries) {
    std::ranges::move(entries, std::back_inserter(feedBackLog));
}

bool FeedManager::FeedMessageAllowed(const FeedEntryData& entry) {
    const VekScreen* const screen = ScreensManager::Instance().CurrentScreen();
    return screen && screen->FeedMessageAllowed(entry.FeedEntryType);
}

bool FeedManager::HasSomethingToShow() const {
    return std::ranges::any_of(feedBackLog, [](const auto& entry) { return FeedMessageAllowed(*entry); });
}

std::vector<FeedEntryPointer> FeedManager::TakeWhatMayBeShown() {
    // Entries that were put back may stand behind newer ones.
    std::ranges::stable_sort(feedBackLog, {}, &FeedEntryData::Created);
    const auto worth = FeedIntelligence::ProcessList(feedBackLog);
    std::vector<FeedEntryPointer> taken;
    std::erase_if(feedBackLog, [&](const FeedEntryPointer& entry) {
        // Refused entries stay for another screen. Permitted ones leave in any case: outdated ones
        // and repeats of an ID are dropped here.
        if (!FeedMessageAllowed(*entry)) return false;
        const auto isSame = [&](const FeedEntryPointer& other) { return other->GetID() == entry->GetID(); };
        if (std::ranges::count(worth, entry) > 0 && std::ranges::none_of(taken, isSame)) taken.push_back(entry);
        return true;
    });
    return taken;
}

}
