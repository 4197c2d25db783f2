/*
 * Keeps the inbox: letters are stored by Send, listed page by page, marked as read or collected,
 * and finally deleted by a daily job. The field Expires carries most of the state. A letter with
 * rewards starts with the largest possible value, which marks it as waiting, and an end in the
 * past hides it from the player. Devices learn of each change when the letter is pushed again
 * through Show, and a letter is withdrawn by pushing it with an end that is already over. Reading
 * and collecting both go through FindLetter, which guards ownership and expiry.
 */
#include "server/player/Letters.h"

#include "base/core/Seconds.h"
#include "server/foundation/Adds.h"
#include "server/foundation/GameServer.h"
#include "server/foundation/Operations.h"
#include "server/player/Relations.h"
#include "server/player/Wallet.h"
#include "server/tables/Manager.h"
#include "shared/messages/Operations.h"
#include "shared/messages/RedDots.h"

#include <algorithm>
#include <tuple>

namespace tolvex::server {

namespace {

constexpr std::int64_t MonthInTicks = 30 * TimeSpan::TicksPerDay;
constexpr std::int32_t LongestPage = 100;

// Letters from ignored managers stay hidden as long as they are ignored.
constexpr std::string_view shown = "WHERE UserId = ?1 AND Expires > ?2 AND IFNULL(json_extract(Rest, '$.FromId'), 0)"
                                   " NOT IN (SELECT OtherId FROM ignored WHERE UserId = ?1) ";

// A letter that is missing, belongs to someone else or has expired gives the same error. It is
// opened for changes only after these checks. A letter whose end is exactly now counts as expired,
// as in the inbox query.
Letter& FindLetter(Player& player, std::int64_t id, CustomErrorCode error) {
    const Letter* seen = player.Tx.Read<Letter>(id);
    if (!seen || seen->UserId != player.Id() || seen->Expires <= player.Server().Now().Ticks) throw Refusal(error);
    return *player.Tx.Change<Letter>(id);
}

bool HasRewards(const Letter& letter) {
    return std::ranges::any_of(letter.Rewards, [](const auto& item) { return item->Count > 0; });
}

// A letter with rewards stays new until they are collected, even if it has been read. This decides
// both the red dot and whether the daily job may give a waiting letter an end.
bool IsNew(const Letter& letter) {
    return HasRewards(letter) ? !letter.Collected : !letter.Read;
}

void GetInbox(Player& player, const GetInboxRequest& request, GetInboxResponse& response) {
    response.Messages.Emplace();
    // The limits matter because SQLite takes a negative LIMIT as no limit at all. A count of 500
    // becomes 100, and a count of -1 becomes 0. Sorting by Id as well keeps the order fixed
    // between pages when letters were sent at the same time.
    for (const Letter* letter : player.Tx.ReadAll<Letter>(
             std::string(shown) + "ORDER BY Sent DESC, Id DESC LIMIT ?3 OFFSET ?4", player.Id(),
             player.Server().Now().Ticks, std::clamp(request.Count, 0, LongestPage), std::max(request.Offset, 0)))
        response.Messages.push_back(std::make_shared<InboxMessageDTO>(*letter));
}

// Updates the inbox on all of the manager's devices.
void Show(Transaction& tx, const Letter& letter) {
    tx.Push<InboxMessageDTO>(letter.UserId, CustomEventCode::NewInboxMessage, letter);
}

// The game removes a letter that has expired.
void ShowAsGone(Transaction& tx, Letter& letter) {
    letter.Expires = letter.Sent; // surely over, whatever the game's clock says
    Show(tx, letter);
}

void MarkRead(Player& player, const MarkInboxMessageReadRequest& request, MarkInboxMessageReadResponse&) {
    Letter& letter = FindLetter(player, request.MessageId, CustomErrorCode::MarkInboxMessageReadFailed);
    letter.Read = true;
    Show(player.Tx, letter);
}

void Collect(Player& player, const MarkInboxMessageCollectedRequest& request, MarkInboxMessageCollectedResponse&) {
    Letter& letter = FindLetter(player, request.MessageId, CustomErrorCode::MarkInboxMessageCollectedFailed);
    // This makes a second request fail, so the rewards are given once. Letters without rewards
    // can't be collected.
    if (letter.Collected || !HasRewards(letter)) throw Refusal(CustomErrorCode::MarkInboxMessageCollectedFailed);
    letter.Collected = letter.Read = true;
    ItemIdCounts rewards;
    for (const auto& item : letter.Rewards)
        rewards.push_back({item->BaseItemId, item->Count});
    Wallet::Give(player, rewards);
    Show(player.Tx, letter);
}

// Expired letters can be deleted too, since the player may still see them, and so can letters that are gone already.
void Delete(Player& player, const DeleteInboxMessageRequest& request, DeleteInboxMessageResponse&) {
    Letter* const letter = player.Tx.Change<Letter>(request.MessageId);
    if (!letter) return;
    if (letter->UserId != player.Id()) throw Refusal(CustomErrorCode::DeleteInboxMessageFailed);
    // Has to come before the removal, because it still changes the letter and pushes its content.
    ShowAsGone(player.Tx, *letter);
    player.Tx.Remove<Letter>(request.MessageId);
}

// For each real manager, expired letters are deleted first. Then waiting letters that are no
// longer new get 30 days from now, so a collected letter stays readable for a while and a later
// run deletes it. Rewards not yet collected keep waiting.
const JobKind forgetLetters(
    "ForgetLetters",
    [](Transaction& tx, Job& job) {
        job.ForEach(tx, "SELECT Id FROM managers WHERE Id > ? AND NOT IsMadeUp ORDER BY Id", [&](std::int64_t id) {
            const std::int64_t now = tx.Server().Now().Ticks;
            tx.GetDatabase().Run("DELETE FROM letters WHERE UserId = ? AND Expires <= ?", id, now);
            // Letters that have waited for the player get an end.
            for (const Letter* letter : tx.ReadAll<Letter>("WHERE UserId = ? AND Expires = ?", id, DateTime::MaxTicks))
                if (!IsNew(*letter)) tx.Change<Letter>(letter->Id)->Expires = now + MonthInTicks;
        });
    },
    JobKind::Missed::OnlyTheLast);

}

void Letters::Send(Transaction& tx, std::int64_t manager, Letter letter, const ItemIdCounts& rewards) {
    const Manager* receiver = tx.Read<Manager>(manager);
    // The letter is dropped silently here, together with its rewards.
    if (!receiver || receiver->IsMadeUp || receiver->Gym == 0) return; // without a gym, the account was deleted
    letter.UserId = manager;
    // Zero means that the caller left the field open; other values are kept. Sent must be set
    // first, because the end of a letter without rewards is counted from it.
    if (letter.Sent == 0) letter.Sent = tx.Server().Now().Ticks;
    if (letter.Expires == 0) letter.Expires = rewards.empty() ? letter.Sent + MonthInTicks : DateTime::MaxTicks;
    letter.Rewards = CountableItemDTO::FromItemIdCountArray(rewards);
    const Letter& sent = tx.Add(std::move(letter));
    // A letter from an ignored manager is stored all the same, just not pushed. It can appear in
    // the inbox if the sender is no longer ignored before it expires.
    if (!Relations::Ignores(tx, manager, sent.FromId)) Show(tx, sent);
}

void Letters::SendRest(Player& player, const ItemIdCounts& rewards, const std::string& contentKey,
                       std::vector<std::string> contentArguments) {
    if (rewards.empty()) return;
    Letter letter;
    letter.TitleKey = "gameEvent.restTitle";
    letter.ContentKey = contentKey;
    letter.ContentArguments = std::move(contentArguments);
    const auto words = [](const Letter& one) { return std::tie(one.TitleKey, one.ContentKey, one.ContentArguments); };
    // Adds them to a letter that still waits, or else players who never collect would get a new one each day.
    for (const Letter* old : player.Tx.ReadAll<Letter>("WHERE UserId = ? AND Expires = ? ORDER BY Sent DESC",
                                                       player.Id(), DateTime::MaxTicks)) {
        // The query alone isn't enough: a collected letter keeps its endless expiry until the
        // daily job runs, and rewards added to it could not be collected any more. The title, the
        // content and all arguments must match, so rests from different events stay apart.
        if (old->Collected || words(*old) != words(letter)) continue;
        ItemIdCounts sum = CountableItemDTO::ToItemIdCountArray(old->Rewards);
        ItemIdCountArrayExt::AddTo(sum, rewards);
        Letter& waiting = *player.Tx.Change<Letter>(old->Id);
        waiting.Sent = player.Server().Now().Ticks; // brings it to the top of the inbox
        waiting.Rewards = CountableItemDTO::FromItemIdCountArray(sum);
        return Show(player.Tx, waiting);
    }
    Send(player.Tx, player.Id(), std::move(letter), rewards);
}

std::vector<const Letter*> Letters::About(Transaction& tx, std::int64_t manager, InboxMessageType type,
                                          std::int64_t id) {
    auto letters = tx.ReadAll<Letter>("WHERE UserId = ? AND Expires > ?", manager, tx.Server().Now().Ticks);
    // Letters are dropped if either the type or the id differs, since ids of different types may
    // coincide.
    std::erase_if(letters, [&](const Letter* letter) {
        return letter->MessageTypeId != static_cast<std::int32_t>(type) || letter->AssociatedId != id;
    });
    return letters;
}

// The letters remain stored with an end in the past, and the daily job deletes them later.
void Letters::End(Transaction& tx, std::int64_t manager, InboxMessageType type, std::int64_t id) {
    for (const Letter* ended : About(tx, manager, type, id))
        ShowAsGone(tx, *tx.Change<Letter>(ended->Id));
}

void Letters::Forget(Player& player) {
    for (const Letter* letter : player.Tx.ReadAll<Letter>("WHERE UserId = ?", player.Id()))
        player.Tx.Remove<Letter>(letter->Id);
}

// The check keeps a restart of the server from planning the job a second time.
static const Adds<ServerStart, Transaction> planForgettingLetters([](Transaction& tx, ServerStart&) {
    if (!forgetLetters.IsPlanned(tx)) forgetLetters.Repeat(tx, tx.Now() + day, day);
});

static const Adds<RedDotNotificationsDataDTO> unseen([](Player& player, RedDotNotificationsDataDTO& data) {
    // Uses the same condition as the inbox, so hidden letters don't light the dot, but has no
    // limit and so counts beyond the first page.
    for (const Letter* letter : player.Tx.ReadAll<Letter>(std::string(shown), player.Id(), player.Server().Now().Ticks))
        if (IsNew(*letter)) ++data.RedDotNotifications[RedDotType::Inbox];
});

static const Handles getInbox(Operations::GetInboxOp, GetInbox);
static const Handles markRead(Operations::MarkInboxMessageReadOp, MarkRead);
static const Handles collect(Operations::MarkInboxMessageCollectedOp, Collect);
static const Handles remove(Operations::DeleteInboxMessageOp, Delete);

}
