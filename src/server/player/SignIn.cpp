#include "base/core/Process.h"
#include "base/core/Seconds.h"
#include "base/core/SecureRandom.h"
#include "base/core/Text.h"
#include "base/core/TypedDigits.h"
#include "server/foundation/Adds.h"
#include "server/foundation/GameServer.h"
#include "server/foundation/Jobs.h"
#include "server/foundation/Operations.h"
#include "server/foundation/Transaction.h"
#include "server/foundation/Tries.h"
#include "server/foundation/Worlds.h"
#include "server/player/Account.h"
#include "server/player/Letters.h"
#include "server/player/Wallet.h"
#include "server/tables/Manager.h"
#include "shared/enums/InboxMessageType.h"
#include "shared/messages/Account.h"
#include "shared/messages/Operations.h"
#include "shared/protocol/AuthData.h"

#include <algorithm>
#include <map>
#include <unordered_set>
#include <utility>

namespace tolvex::server {

namespace {

// Unused login codes. They are lost when the server restarts; the player can request a new one.
struct SentCodes {
    struct Code {
        std::string digits;
        DateTime until;
        int triesLeft = 5;
    };
    std::map<std::string, Code> byAddress;
};

constexpr double HoursOfACode = 24;
constexpr std::size_t LongestAddress = 254;

bool IsAddress(const std::string& text) {
    return text.size() <= LongestAddress && text.find('@') != std::string::npos &&
           std::ranges::none_of(text, [](char c) { return c == '|' || (static_cast<unsigned char>(c) <= ' '); });
}

// The device that wants to sign in. Clients can make up its ID, so only the limit for the e-mail address really stops
// guessing.
std::string DeviceOf(const std::string& authdata) {
    return "device " + AuthData::Parse(authdata).DeviceId;
}

// Whether a spelling of the address fits that has up to `most` capitals from this position on.
bool TryCapitals(std::string& address, std::size_t from, int most, const auto& fits) {
    if (fits(address)) return true;
    for (std::size_t i = from; i < address.size() && most > 0; ++i) {
        if (address[i] < 'a' || address[i] > 'z') continue;
        const char letter = std::exchange(address[i], static_cast<char>(address[i] - 'a' + 'A'));
        if (TryCapitals(address, i + 1, most - 1, fits)) return true;
        address[i] = letter;
    }
    return false;
}

// Earlier versions didn't change the case of e-mail addresses, and the store only has their digests. So this tries the
// spellings with up to three capitals, and the one with only capitals. The account then opens with any spelling.
void FindFormerSpelling(Store& store, const std::string& address) {
    constexpr std::size_t longestForThree = 64; // 40,000 spellings
    const std::string kind = Enumeration::Name(LoginInfoKind::Email);
    if (store.FindAccount(address + kind)) return;
    std::unordered_set<std::string> known;
    for (auto rows = store.GetDatabase().Query("SELECT login FROM logins WHERE kind = ?", LoginInfoKind::Email);
         rows.Next();)
        known.insert(rows.Text(0));
    if (known.empty()) return;
    const auto fits = [&](const std::string& written) { return known.contains(KeptLogin::DigestOf(written + kind)); };
    std::string spelling = address;
    std::string capitals = address;
    for (char& letter : capitals)
        if (letter >= 'a' && letter <= 'z') letter = static_cast<char>(letter - 'a' + 'A');
    if (fits(capitals))
        store.ForgetCapitals(capitals + kind);
    else if (TryCapitals(spelling, 0, address.size() <= longestForThree ? 3 : 1, fits))
        store.ForgetCapitals(spelling + kind);
}

std::string LetterTo(const std::string& address, const std::string& digits) {
    return "To " + address + ":\nYour code is " + digits + "\n";
}

void GetEmailOtp(Player& player, const GetEmailOtpRequest& request, GetEmailOtpResponse&) {
    if (!IsAddress(request.Email)) throw Refusal(CustomErrorCode::GetEmailOtpFailed);
    const std::string address = Text::ToLowerAscii(request.Email);
    Tries::Take({"mail to " + address, "mail for " + DeviceOf(request.ClientAuthenticationParams)}, player.Tx.Now());
    auto& codes = Process::Get<SentCodes>().byAddress;
    const DateTime now = player.Server().Now();
    std::erase_if(codes, [now](const auto& sent) { return sent.second.until <= now || sent.second.triesLeft <= 0; });
    // A player who asks again keeps the code, because they may get it only now from whoever runs the server.
    const auto [sent, isNew] = codes.try_emplace(address);
    if (isNew) {
        const auto number = std::stoul(SecureRandom::Hex(4), nullptr, 16) % 1'000'000;
        sent->second.digits = std::to_string(1'000'000 + number).substr(1);
    }
    sent->second.until = now + TimeSpan::FromHours(HoursOfACode);
    // Friends may sign in at the same time. The newest letter is the last.
    std::string letters;
    for (const auto& [other, code] : codes)
        if (other != address) letters += LetterTo(other, code.digits);
    player.Server().KeepMail(letters + LetterTo(address, sent->second.digits));
}

void VerifyEmailWithOtp(Player& player, const VerifyEmailWithOtpRequest& request,
                        VerifyEmailWithOtpResponse& response) {
    const std::string device = DeviceOf(request.ClientAuthenticationParams);
    const std::string address = Text::ToLowerAscii(request.Email);
    Tries::Take({"address " + address, device}, player.Tx.Now());
    auto& codes = Process::Get<SentCodes>().byAddress;
    const auto sent = codes.find(address);
    const bool isOpen =
        sent != codes.end() && player.Server().Now() < sent->second.until && sent->second.triesLeft-- > 0;
    if (!isOpen || TypedDigits(request.Otp) != sent->second.digits)
        throw Refusal(CustomErrorCode::VerifyEmailWithOtpFailed);
    codes.erase(sent);
    FindFormerSpelling(player.Server().GetStore(), address);
    Tries::Forget({"address " + address, device, "mail to " + address, "mail for " + device});
    response.EmailToken = SecureRandom::Hex(32);
    player.Server().GetStore().AddToken(request.Email, response.EmailToken);
}

// Reads and checks another login of the player.
AuthData ReadLogin(Player& player, const std::string& text) {
    AuthData login = AuthData::Parse(text);
    login.Validate();
    if (!player.Server().IsGenuine(login)) throw Refusal(CustomErrorCode::AppAuthSecretExpired);
    return login;
}

void GetAccountInfo(Player& player, const GetAccountInfoRequest& request, GetAccountInfoResponse& response) {
    Store& store = player.Server().GetStore();
    const auto account = store.FindAccount(ReadLogin(player, request.ClientAuthenticationParams).CacheKey());
    if (!account) throw Refusal(CustomErrorCode::AppAuthFailedNoUser);
    // The player would compare two gyms and also lose one that they don't see.
    if (Worlds::MeetElsewhere(store, player.Id(), *account)) throw Refusal(CustomErrorCode::LinkDeviceFailed);
    // The login may have stayed in another world, and still belong to the same player.
    Player& other = player.Tx.PlayerOf(Worlds::Beside(store, player.Id(), *account));
    response.UserId = other.Id();
    response.GymName = other.Profile().GymName;
    response.World = Worlds::NameOf(store, other.Id());
    response.StorageGymTypeId = other.Profile().Gym;
    auto& items = response.CountableItems.Emplace();
    for (const CountableItemDTO& item : other.Get<WalletState>().Items)
        items.push_back(std::make_shared<CountableItemDTO>(item));
}

// Links the other login to the current account.
void SyncAccount(Player& player, const SyncAccountRequest& request, SyncAccountResponse&) {
    const AuthData login = ReadLogin(player, request.ClientAuthenticationParams);
    Store& store = player.Server().GetStore();
    const auto before = store.FindAccount(login.CacheKey());
    store.LinkLogin(login.CacheKey(), player.Id());
    Letters::End(player.Tx, player.Id(), InboxMessageType::ConnectReminder, 0);
    if (!before) return;
    // Devices that use this login still show the other account.
    player.Tx.Push(player.Id(), CustomEventCode::PropertiesChanged, SyncAccountResponse());
    for (const std::int64_t lost : Worlds::GiveUp(store, *before, player.Id()))
        Accounts::End(player.Tx.PlayerOf(lost));
}

// Without another login, a player who loses their device also loses their gym.
const JobKind remindToLink("RemindToLink", [](Transaction& tx, Job& job) {
    const auto logins = tx.Server().GetStore().LoginsOf(job.Subject); // none after the account was deleted
    if (logins.empty() || !std::ranges::all_of(logins, &KeptLogin::DependsOnDevice)) return;
    Letter letter;
    letter.MessageTypeId = static_cast<std::int32_t>(InboxMessageType::ConnectReminder);
    letter.TitleKey = "ConnectReminder.Title";
    letter.ContentKey = "ConnectReminder.Content";
    Letters::Send(tx, job.Subject, std::move(letter));
});

// Players can only delete their own account, whatever id the request contains.
void ResetGameData(Player& player, const ResetGameDataRequest& request, ResetGameDataResponse&) {
    if (request.UserId != 0 && request.UserId != player.Id()) throw Refusal(CustomErrorCode::ResetGameDataFailed);
    Accounts::End(player);
    Worlds::Leave(player.Server().GetStore(), player.Id());
    player.Server().ForgetMail();
}

}

// Seasoned players and those who enter another world already know the reminder.
static const Adds<AccountBegun> reminder([](Player& player, AccountBegun& begun) {
    if (!begun.IsSeasoned && Worlds::IsFirst(player.Server().GetStore(), player.Id()))
        remindToLink.Plan(player.Tx, player.Tx.Now() + day, player.Id());
});

static const Handles getEmailOtp(Operations::GetEmailOtpOp, GetEmailOtp);
static const Handles verifyEmailWithOtp(Operations::VerifyEmailWithOtpOp, VerifyEmailWithOtp);
static const Handles getAccountInfo(Operations::GetAccountInfoOp, GetAccountInfo);
static const Handles syncAccount(Operations::SyncAccountOp, SyncAccount);
static const Handles resetGameData(Operations::ResetGameDataOp, ResetGameData);

}
