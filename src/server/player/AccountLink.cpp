/*
 * Links two accounts through a code and rewards both. getCode keeps the code in the world's
 * LinkCodesState, where verifyCode finds it for the other account and uses it up. Both reach the
 * list through ValidCodes, which first drops the codes that have ended.
 */
#include "base/core/Seconds.h"
#include "base/core/SecureRandom.h"
#include "base/core/Text.h"
#include "server/foundation/Operations.h"
#include "server/foundation/Transaction.h"
#include "server/foundation/Tries.h"
#include "server/player/Bonuses.h"
#include "server/player/Wallet.h"
#include "shared/messages/Account.h"
#include "shared/messages/Operations.h"
#include "shared/rules/ConfigHelper.h"

#include <algorithm>

namespace tolvex::server {

// A code that a player reads in one account and types in another, to prove that they own both.
struct LinkCode {
    std::string Code;
    // The player who asked for the code, not the one who types it in.
    std::int64_t Manager = 0;
    std::int32_t Ends = 0; // in seconds since 2000
    DESCRIBED(LinkCode)
};
struct LinkCodesState {
    std::vector<LinkCode> Codes;
    DESCRIBED(LinkCodesState)
};

DESCRIBE(LinkCode) {
    FIELDS(Code, Manager, Ends);
}
DESCRIBE(LinkCodesState) {
    FIELDS(Codes);
}

namespace {

constexpr std::int32_t lifetime = 15 * minute;

// "K7Q-4XZ", without letters that look alike.
std::string NewCode() {
    constexpr std::string_view letters = "23456789ABCDEFGHJKMNPQRSTUVWXYZ";
    std::string code;
    for (const char byte : SecureRandom::Bytes(6)) {
        if (code.size() == 3) code += '-';
        // A char may be signed, so the cast keeps the index from 0 to 30: byte 200 gives 200 % 31
        // = 14, a "G".
        code += letters[static_cast<unsigned char>(byte) % letters.size()];
    }
    return code;
}

std::vector<LinkCode>& ValidCodes(Transaction& tx) {
    auto& codes = tx.World().Get<LinkCodesState>().Codes;
    // A code whose end equals the current second is already gone.
    std::erase_if(codes, [&](const LinkCode& code) { return code.Ends <= tx.Now(); });
    return codes;
}

// Each account gets the reward once.
ItemIdCounts Reward(Player& player) {
    // Join also marks the bonus as taken, so call this only when the reward is really given.
    if (!Bonuses::Join(player, UserAction::LinkZazeAccount)) return {};
    const auto credits = ConfigHelper::GetInt(ConfigTypes::zaze_connect_reward);
    return {{CurrencyType::Credits, credits}};
}

const Handles getCode(Operations::GetZazeLinkCodeOp, [](Player& player, const GetZazeLinkCodeRequest&,
                                                        GetZazeLinkCodeResponse& response) {
    auto& codes = ValidCodes(player.Tx);
    // A new code replaces the player's earlier one.
    std::erase_if(codes, [&](const LinkCode& code) { return code.Manager == player.Id(); });
    codes.push_back({.Code = NewCode(), .Manager = player.Id(), .Ends = player.Tx.Now() + lifetime});
    response.Code = codes.back().Code;
});

const Handles verifyCode(Operations::VerifyZazeLinkCodeOp, [](Player& player, const VerifyZazeLinkCodeRequest& request,
                                                              VerifyZazeLinkCodeResponse& response) {
    const std::string guesser = "link " + std::to_string(player.Id());
    // Comes before the lookup, so wrong codes count too; a match clears the count below.
    Tries::Take({guesser}, player.Tx.Now());
    auto& codes = ValidCodes(player.Tx);
    // " k7q-4xz " finds "K7Q-4XZ", but the hyphen must be typed.
    const auto found = std::ranges::find(codes, Text::ToUpper(std::string(Text::Trim(request.Code))), &LinkCode::Code);
    if (found == codes.end() || found->Manager == player.Id()) throw Refusal(CustomErrorCode::VerifyZazeLinkCodeFailed);
    Player& other = player.Tx.PlayerOf(found->Manager);
    // Erasing invalidates `found`, so `other` is fetched before. The code works only once.
    codes.erase(found);
    Tries::Forget({guesser});
    // Each side is judged alone: if one had the reward before, the other still gets it.
    Wallet::Give(other, Reward(other));
    response.Reward = Wallet::Reward(player, Reward(player));
});

}

}
