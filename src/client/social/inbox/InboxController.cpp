/*
 * Keeps the player's letters in step with the server. A full load fetches them in pages, while
 * events bring single letters at any time; those that arrive during a load are also set aside and
 * laid over its result. Changes to the letters end in HandleChanged, which sets the timer for the
 * next letter to run out, renews the red dot and tells the listeners. Reading, collecting and
 * deleting change the local letters after the server has agreed. Until a load has succeeded, the
 * number of new letters comes from the server's own count.
 */
#include "client/social/inbox/InboxController.h"

#include "base/core/Guarded.h"
#include "client/link/CustomNetwork.h"
#include "client/link/EventsConnected.h"
#include "client/player/GameMoments.h"
#include "client/screens/NotificationManager.h"
#include "shared/messages/Operations.h"
#include "shared/protocol/ServerOperationMapper.h"

#include <algorithm>

namespace tolvex {

namespace {

constexpr std::int32_t PageSize = 100;

// The player has deleted it on another device, or its invitation has ended.
bool IsGone(const InboxMessageWrapper& message) {
    // A removal comes as a letter that ends no later than it was sent: sent at 500 and ending at
    // 500 is gone, ending at 501 isn't.
    return message.Expires <= message.Sent;
}

}

InboxController::InboxController() {
    CustomNetwork::SubscribeEvent(CustomEventCode::NewInboxMessage,
                                  {this, &InboxController::ReceiveNewInboxMessagesEvent});
    OnEventsConnected() += {this, &InboxController::Reload}; // letters may have arrived meanwhile
}

void InboxController::HandleChanged() {
    // Call HandleChanged when the letters are in their final state, because the timer, the red dot
    // and the listeners work from them.
    WaitForNextEnd();
    NotificationManager::Instance().RequestRefreshNotification(NotificationTypes::Inbox);
    OnChanged.RaiseEach();
}

// The server refuses to open or collect letters that have run out.
void InboxController::WaitForNextEnd() {
    // Of letters that end at 300 and 200, the timer waits for 200; RemoveEnded then comes back
    // here for 300. Without letters, no timer is started.
    const auto next = std::ranges::min_element(messages, {}, [](const auto& entry) { return entry.second->Expires; });
    if (next != messages.end()) nextEnd.Start((*next).second->Expires, {this, &InboxController::RemoveEnded});
}

void InboxController::RemoveEnded() {
    // Gathered first and removed afterwards, because Remove changes the map that this loop walks
    // through.
    std::vector<InboxMessagePointer> ended;
    for (const auto& [id, message] : messages)
        if (ServerDateTime::TimeHasExpired(message->Expires)) ended.push_back(message);
    for (const InboxMessagePointer& message : ended)
        Remove(message);
    HandleChanged();
}

void InboxController::Remove(const InboxMessagePointer& message) {
    // Erased before the event, so a listener that calls GetMessage gets null and can tell that the
    // letter is gone.
    messages.Erase(message->Id);
    OnNewMessageReceived(message);
}

void InboxController::Forget() {
    // The letters themselves stay until the next load replaces them.
    hasLoadedFullData = false;
}

void InboxController::Reload() {
    // The mark must be cleared before the call, or LoadAllInboxMessages would return at once with
    // the old letters.
    if (std::exchange(hasLoadedFullData, false)) LoadAllInboxMessages({});
}

void InboxController::LoadAllInboxMessages(const Delegate<bool>& onComplete) {
    if (hasLoadedFullData) return onComplete(true);
    // Added before LoadPage, which looks at the waiting callbacks to decide whether a failure is
    // shown. Callers that come during a load wait for the same one, as only the first starts it.
    if (onComplete) loadingEnded += onComplete;
    if (!std::exchange(isLoading, true)) LoadPage(0);
}

void InboxController::LoadPage(std::int32_t from) {
    const auto answered = [this, from](const GetInboxResponse& response) {
        // Cleared when the first page arrives, not when it is requested, so the old letters remain
        // if that request fails.
        if (from == 0) messages.Clear();
        for (const auto& record : response.Messages)
            Guarded("a message", [&] { messages[record->Id] = std::make_shared<InboxMessageWrapper>(*record); });
        const auto received = static_cast<std::int32_t>(response.Messages.size());
        // A page that isn't full is the last. 250 letters take requests from 0, 100 and 200;
        // exactly 200 take the same three, the last one empty. The records received are counted,
        // not those stored, so the offset keeps step with the server.
        if (received < PageSize) return EndLoading(true);
        LoadPage(from + received);
    };
    Ask(Operations::GetInboxOp, {.Count = PageSize, .Offset = from},
        {.answered = {this, answered},
         .failed = {this, [this](std::int16_t) { EndLoading(false); }},
         .failure = loadingEnded.Empty() ? Failure::IsSilent : Failure::IsTold}); // nobody waits in the background
}

void InboxController::EndLoading(bool succeeded) {
    isLoading = false;
    // Applied in the order of arrival, so the latest word on a letter wins over both the pages and
    // earlier events.
    for (const InboxMessagePointer& message : std::exchange(toldMeanwhile, {}))
        if (IsGone(*message))
            messages.Erase(message->Id);
        else
            messages[message->Id] = message;
    // Set before HandleChanged, since the count for the red dot depends on it.
    hasLoadedFullData = succeeded;
    HandleChanged();
    // Emptied before the callbacks run, so one that asks for another load is kept for that load
    // and not called twice.
    std::exchange(loadingEnded, {}).RaiseEach(succeeded);
}

std::vector<InboxMessagePointer> InboxController::GetAllValidMessages() const {
    std::vector<InboxMessagePointer> valid;
    for (const auto& [id, message] : messages)
        if (message->IsValidMessage()) valid.push_back(message);
    // New letters sent at 10 and 30 and an old one sent at 50 come out as 30, 10, 50.
    std::ranges::stable_sort(
        valid, [](const auto& a, const auto& b) { return a->IsNew() != b->IsNew() ? a->IsNew() : a->Sent > b->Sent; });
    return valid;
}

InboxMessagePointer InboxController::GetMessage(std::int64_t id) const {
    const InboxMessagePointer* const held = messages.Find(id);
    return held ? *held : nullptr;
}

template<class Request, class Response>
void InboxController::SendRequest(const Operation<Request, Response>& operation, std::int64_t id,
                                  const Delegate<>& then, const Done& done) {
    // Nothing changes locally until the server has agreed. The letter is changed first, so that
    // the listeners and the caller both find its new state.
    const auto answered = [this, then, done](const Response&) {
        then();
        HandleChanged();
        done(true);
    };
    Ask(operation, {.MessageId = id},
        {.answered = {this, answered},
         .failed = {this, [done](std::int16_t) { done(false); }},
         .during = InBackground}); // `done` holds a cover if the player waits
}

void InboxController::MarkMessageReaded(std::int64_t id, const Done& onComplete) {
    // Looks the letter up when the answer comes, as an event or a load may have removed or
    // replaced it since the request.
    const auto mark = [this, id] {
        if (const auto message = GetMessage(id)) message->Read = true;
    };
    SendRequest(Operations::MarkInboxMessageReadOp, id, {this, mark}, onComplete);
}

void InboxController::ClaimMessageReward(std::int64_t id, const Done& onComplete) {
    const auto mark = [this, id] {
        if (const auto message = GetMessage(id)) message->Collected = true;
    };
    SendRequest(Operations::MarkInboxMessageCollectedOp, id, {this, mark}, onComplete);
}

void InboxController::DeleteMessage(std::int64_t id, const Done& onComplete) {
    // Doesn't raise OnNewMessageReceived, unlike Remove; listeners learn of it through OnChanged.
    SendRequest(Operations::DeleteInboxMessageOp, id, {this, [this, id] { messages.Erase(id); }}, onComplete);
}

void InboxController::ReceiveNewInboxMessagesEvent(const ParameterDictionary& parameters) {
    const auto message = std::make_shared<InboxMessageWrapper>(ServerOperationMapper::Get<InboxMessageDTO>(parameters));
    // Kept in addition to the change below, which the first page of the running load would wipe
    // out.
    if (isLoading) toldMeanwhile.push_back(message);
    if (IsGone(*message)) {
        Remove(message);
        return HandleChanged();
    }
    // Read or collected on another device, or it now brings more.
    if (const InboxMessagePointer known = GetMessage(message->Id)) {
        // A repeated event with the same status and rewards ends here, without telling anyone.
        if (known->Status() == message->Status() && known->Rewards == message->Rewards) return;
        *known = *message;
        OnNewMessageReceived(known);
        return HandleChanged();
    }
    messages[message->Id] = message;
    OnNewMessageReceived(message);
    HandleChanged();
    if (!hasLoadedFullData) LoadAllInboxMessages({}); // the login's count doesn't include this letter
}

std::int32_t InboxController::GetNewInboxMessagesCount() const {
    // Leaves out letters that GetAllValidMessages wouldn't list, so the red dot doesn't announce
    // something the player can't find.
    const auto isNew = [](const auto& entry) { return entry.second->IsNew() && entry.second->IsValidMessage(); };
    return hasLoadedFullData ? static_cast<std::int32_t>(std::ranges::count_if(messages, isNew))
                             : NotificationManager::GetNumberOfUnseenEvents(RedDotType::Inbox);
}

// With this response the server sends letters about the player's absence. They may come before the game receives events.
TAKE_PART(LoginBatchReceived, FeatureStage::Social, [](const LoginBatchResponse&) {
    // Both steps are needed: Forget makes the count fall back on the server's number, and the
    // download renews that number.
    InboxController::Instance().Forget();
    NotificationManager::Instance().DownloadRedDotData(RedDotType::Inbox);
});

static const RedDotRule newLetters(NotificationTypes::Inbox,
                                   [] { return InboxController::Instance().HasNewInboxMessages(); });

}
