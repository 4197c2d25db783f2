#pragma once

#include "base/core/Event.h"
#include "base/core/OrderedMap.h"
#include "base/core/Process.h"
#include "client/foundation/CountDownTimer.h"
#include "client/link/Ask.h"
#include "client/social/inbox/InboxMessageWrapper.h"

namespace tolvex {

using InboxMessagePointer = std::shared_ptr<InboxMessageWrapper>;

// The player's letters. They are loaded when the player first opens the inbox; new ones arrive by themselves.
class InboxController : public Trackable {
public:
    static InboxController& Instance() { return Session::Get<InboxController>(); }
    InboxController();

    Event<const InboxMessagePointer&> OnNewMessageReceived; // also when a letter has changed or is gone
    Event<> OnChanged;                                      // a letter is new, or no longer new

    // The letter that a link opens, and the message to show if it is gone. Used the next time the player opens the
    // inbox.
    struct Wanted {
        std::optional<std::int64_t> messageId;
        std::string missingMessage;
    };
    Wanted PendingFocus;

    // Loads all letters, or calls back at once when they are loaded. The callback gets false on failure.
    void LoadAllInboxMessages(const Delegate<bool>& onComplete);
    // The letters to show: new ones first, each group sorted from the newest.
    std::vector<InboxMessagePointer> GetAllValidMessages() const;
    InboxMessagePointer GetMessage(std::int64_t id) const; // null when there is none

    // The callbacks get false on failure, after the player has seen the error.
    using Done = Delegate<bool>;
    void MarkMessageReaded(std::int64_t id, const Done& onComplete);
    void ClaimMessageReward(std::int64_t id, const Done& onComplete);
    void DeleteMessage(std::int64_t id, const Done& onComplete);

    // Uses the server's count until the letters are loaded.
    std::int32_t GetNewInboxMessagesCount() const;
    bool HasNewInboxMessages() const { return GetNewInboxMessagesCount() > 0; }

    // Call this when the player's data is reloaded, as after a lost connection: letters may have arrived.
    void Forget();
    // Call this when the server may have added or removed letters. Does nothing if none are loaded.
    void Reload();

private:
    void HandleChanged();
    void WaitForNextEnd();
    void RemoveEnded();
    void Remove(const InboxMessagePointer& message);
    void LoadPage(std::int32_t from);
    void EndLoading(bool succeeded);
    void ReceiveNewInboxMessagesEvent(const ParameterDictionary& parameters);
    template<class Request, class Response>
    void SendRequest(const Operation<Request, Response>& operation, std::int64_t id, const Delegate<>& then,
                     const Done& done);

    OrderedMap<std::int64_t, InboxMessagePointer> messages;
    bool hasLoadedFullData = false;
    CountDownTimer nextEnd; // of the letter that runs out first
    Event<bool> loadingEnded;
    bool isLoading = false;
    std::vector<InboxMessagePointer> toldMeanwhile; // while the list loads; the response may be older
};

}
