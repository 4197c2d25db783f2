/*
 * Holds one letter and puts its title and content into words when they are asked for. Words with a
 * key are looked up in the game's texts and filled with the server's arguments; those without one
 * are shown as sent. Two kinds of content first have their raw arguments turned into readable
 * ones. A text that can't be completed comes back empty, and IsValidMessage uses this to rule out
 * letters that have neither words nor rewards.
 */
#include "client/social/inbox/InboxMessageWrapper.h"

#include "base/core/Format.h"
#include "base/core/Log.h"
#include "base/core/Text.h"
#include "base/core/Texts.h"
#include "base/core/ValueText.h"
#include "base/ui/Markup.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/privatetournaments/PrivateTournamentsController.h"
#include "shared/data/Storage.h"
#include "shared/messages/Items.h"
#include "shared/tables/GameEventGSI.h"
#include "texts/Social.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

namespace {

constexpr auto InviteContent = "privateTournament.InviteContent";
// Counted from 0, so it is the sixth argument.
constexpr std::size_t InviteWeightClass = 5;
constexpr auto EventRestContent = "gameEvent.restContent";

// The server sends a placeholder when there is no winner.
std::string NameOrNobody(const std::string& argument) {
    // Both sides are trimmed, so spaces around the placeholder don't make it pass for a name.
    const bool isNobody = Text::Trim(argument) == Text::Trim(std::string(Screens_InboxScreen::EmptyMessageSymbols));
    return isNobody ? std::string(Screens_InboxScreen::NoWinner) : argument;
}

// Two names, then numbers, one of which is the weight class. nullopt when one of the numbers is invalid.
std::optional<std::vector<std::string>> InviteArguments(std::vector<std::string> arguments) {
    if (arguments.size() < 7) return std::nullopt;
    // Positions 0 and 1 keep their names. With seven arguments, position 5 becomes the name of a
    // weight class, and 2, 3, 4 and 6 become formatted numbers. Further arguments must be numbers
    // too.
    for (std::size_t at = 2; at < arguments.size(); ++at) {
        const auto number = ReadText<std::int32_t>(arguments[at]);
        if (!number) return std::nullopt;
        arguments[at] = at == InviteWeightClass
                            ? PrivateTournamentsController::GetLocalizedWeightClass(static_cast<std::uint8_t>(*number))
                            : GlobalizationServiceFormatter::NumberToString(*number);
    }
    return arguments;
}

// The name of the event, whose type is the only argument.
std::optional<std::vector<std::string>> EventArguments(const std::vector<std::string>& arguments) {
    const auto type = arguments.empty() ? std::nullopt : ReadText<std::int32_t>(arguments.front());
    // A missing or unreadable type is looked up as 0. Without a row for the type there is no name,
    // and the content stays empty.
    const auto row = Storage::GetGrid<GameEventGSI>()->First(&GameEventGRSI::Type, GameEventType{type.value_or(0)});
    return row ? std::optional(std::vector{row->Name()}) : std::nullopt;
}

}

// The words stay as keys and arguments here; each call of LocalizedTitle or LocalizedContent fills
// them in the culture of that moment.
InboxMessageWrapper::InboxMessageWrapper(const InboxMessageDTO& record)
    : Id(record.Id),
      Sent{record.Sent},
      Expires{record.Expires},
      Rewards(CountableItemDTO::ToItemIdCountArray(record.Rewards)),
      MessageTypeId(static_cast<InboxMessageType>(record.MessageTypeId)),
      AssociatedId(record.AssociatedId),
      Read(record.Read),
      Collected(record.Collected),
      title{record.TitleKey, record.Title, record.TitleArguments},
      content{record.ContentKey, record.Content, record.ContentArguments} {}

bool InboxMessageWrapper::HasRewards() const {
    // An entry with a count of 0 doesn't make the letter one to collect.
    return std::ranges::any_of(Rewards, [](const ItemIdCount& reward) { return reward.Count > 0; });
}

InboxMessageStatusType InboxMessageWrapper::Status() const {
    using enum InboxMessageStatusType;
    // With rewards, Read has no influence: a letter that was read but not collected is UNCOLLECTED
    // and still counts as new.
    if (HasRewards()) return Collected ? COLLECTED : UNCOLLECTED;
    return Read ? READ : UNREAD;
}

bool InboxMessageWrapper::IsNew() const {
    const InboxMessageStatusType status = Status();
    return status == InboxMessageStatusType::UNREAD || status == InboxMessageStatusType::UNCOLLECTED;
}

bool InboxMessageWrapper::IsValidMessage() const {
    // Entries in the rewards are enough, so a missing text doesn't hide them; otherwise both title
    // and content must have words.
    return !Rewards.empty() || (!LocalizedTitle().empty() && !LocalizedContent().empty());
}

std::string InboxMessageWrapper::LocalizedTitle() const {
    return Fill("Title", title);
}

std::string InboxMessageWrapper::LocalizedContent() const {
    // Other keys take their arguments as sent. For these two, arguments that can't be converted
    // give an empty content instead of raw numbers.
    if (content.key != InviteContent && content.key != EventRestContent) return Fill("Content", content);
    const auto arguments =
        content.key == InviteContent ? InviteArguments(content.arguments) : EventArguments(content.arguments);
    return arguments ? Fill("Content", {content.key, content.plain, *arguments}) : std::string();
}

std::string InboxMessageWrapper::Fill(const std::string& group, const Words& words) {
    // Without a key the arguments are ignored, and the text is escaped as a whole.
    if (Text::IsBlank(words.key)) return ui::Markup::Escape(words.plain);
    const auto format = Texts::Find(Text::Trim("InboxMessages/" + group + "/" + words.key));
    // Spare arguments are allowed, missing ones aren't: a text with three places and two arguments
    // is logged and comes back empty.
    if (!format || CountPlaces(*format) > words.arguments.size()) {
        Log::e("A letter has no text or too few arguments for its " + group + ": " + words.key, LogGroup::Social);
        return {};
    }
    // The arguments are escaped but the text around them isn't, so its own markup works while
    // markup in a name shows as plain characters.
    std::vector<std::string> names;
    for (const std::string& argument : words.arguments)
        names.push_back(ui::Markup::Escape(NameOrNobody(argument)));
    const std::vector<FormatValue> values(names.begin(), names.end());
    return FormatAll(Culture::Current(), *format, values);
}

}
