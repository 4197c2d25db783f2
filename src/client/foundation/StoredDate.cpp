/*
 * Packs a time and its kind into one signed 64-bit number and back, with local times kept as UTC
 * so that they still name the same moment after a change of time zone.
 */
#include "client/foundation/StoredDate.h"

#include "base/core/ValueText.h"

namespace tolvex {

std::string StoredDate::Write(DateTime moment) {
    // Kind 1 with 5 ticks gives 4611686018427387909; kind 2 sets the sign bit, so its number is
    // negative.
    const std::uint64_t kind = static_cast<std::uint64_t>(moment.Kind) << 62;
    const DateTime kept = moment.Kind == DateTimeKind::Local ? moment.ToUtc() : moment;
    return std::to_string(static_cast<std::int64_t>(kind | static_cast<std::uint64_t>(kept.Ticks)));
}

std::optional<DateTime> StoredDate::Read(std::string_view text) {
    const auto packed = ReadText<std::int64_t>(text);
    if (!packed) return std::nullopt;
    const auto bits = static_cast<std::uint64_t>(*packed);
    const auto ticks = static_cast<std::int64_t>(bits & ((std::uint64_t{1} << 62) - 1));
    const auto kind = bits >> 62;
    if (ticks > DateTime::MaxTicks) return std::nullopt;
    // Undoes the conversion in Write.
    if (kind >= 2) return DateTime{ticks, DateTimeKind::Utc}.ToLocal();
    return DateTime{ticks, static_cast<DateTimeKind>(kind)};
}

}
