/*
 * Converts an Inset to text and back; parsing adds up signed terms, percentages into `part` and
 * plain numbers into `units`.
 */
#include "base/ui/Anchor.h"

#include "base/engine/Component.h"

#include <charconv>

namespace tolvex::ui {

std::string Inset::ToText() const {
    const std::string distance = std::to_string(units);
    // Negative units come out as "50.000000% + -8.000000". FromText reads that correctly, since
    // the minus overrides the plus before it.
    return part == 0 ? distance : std::to_string(part * 100) + "% + " + distance;
}

// "20", "50%", "50% - 8", "100% + 12"
std::optional<Inset> Inset::FromText(std::string_view text) {
    Inset inset;
    float sign = 1;
    bool any = false;
    while (true) {
        while (!text.empty() && (text.front() == ' ' || text.front() == '+')) {
            sign = text.front() == '+' ? 1 : sign;
            text.remove_prefix(1);
        }
        // Blank text or a lone sign gives nothing.
        if (text.empty()) return any ? std::optional(inset) : std::nullopt;
        if (text.front() == '-') {
            sign = -1;
            text.remove_prefix(1);
            continue;
        }
        float number = 0;
        const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
        if (error != std::errc()) return std::nullopt;
        text.remove_prefix(static_cast<std::size_t>(end - text.data()));
        if (text.starts_with('%')) {
            inset.part += sign * number / 100;
            text.remove_prefix(1);
        } else {
            inset.units += sign * number;
        }
        // A minus applies to one number: "50% - 8" adds 0.5 to `part`, then -8 to `units`.
        sign = 1;
        any = true;
    }
}

}
