#pragma once

#include "base/core/Event.h"
#include "base/core/OrderedMap.h"
#include "base/core/Process.h"
#include "client/link/Ask.h"
#include "client/social/inbox/InboxMessageWrapper.h"

namespace tolvex {

using InboxMessagePointer = std::shared_ptr<InboxMessageWrapper>;

// The player's letters. They are asked for when he first looks; new ones come by themselves.
class InboxController : public Trackable {
public:
    static InboxController& Instance() { return Session::Get<InboxController>(); }
    InboxController();

    Event<const InboxMessagePointer&> OnNewMessageReceived;
    Event<> OnChanged; // something is new, or no longer

    // The letter that a link leads to, and what is told when it is gone; for the next time that the player looks.
    struct Wanted {
        std::optional<std::int64_t> messageId;
        std::string missingMessage;
    };
    Wanted PendingFocus;

    // All of them, however many there are; at once when they are here. Hears whether they are.
    void LoadAllInboxMessages(const Delegate<bool>& onComplete);
    // Those to show: new ones first, and of these the newest.
    std::vector<InboxMessagePointer> GetAllValidMessages() const;
    InboxMessagePointer GetMessage(std::int64_t id) const; // null when there is none

    // Each hears whether it went well; the player has been told when it did not.
    using Done = Delegate<bool>;
    void MarkMessageReaded(std::int64_t id, const Done& onComplete);
    void ClaimMessageReward(std::int64_t id, const Done& onComplete);
    void DeleteMessage(std::int64_t id, const Done& onComplete);

    // As the server counts them until they are here.
    std::int32_t GetNewInboxMessagesCount() const;
    bool HasNewInboxMessages() const { return GetNewInboxMessagesCount() > 0; }

    // The player's state comes anew, as after a lost connection, and letters may have come meanwhile.
    void Forget();

private:
    void HandleChanged();
    void LoadPage(std::int32_t from);
    void EndLoading(bool succeeded);
    void ReceiveNewInboxMessagesEvent(const ParameterDictionary& parameters);
    template<class Request, class Response>
    void Do(const Operation<Request, Response>& operation, std::int64_t id, const Delegate<>& then, const Done& done);

    OrderedMap<std::int64_t, InboxMessagePointer> messages;
    bool hasLoadedFullData = false;
    Event<bool> loadingEnded;
    bool isLoading = false;
};

}
