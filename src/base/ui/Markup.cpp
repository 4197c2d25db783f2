/*
 * Splits a marked text into plain characters and spans that tell which colour applies from which
 * byte on. Read goes from bracket to bracket, ReadTag decides whether the content is a tag, and
 * Reader carries the active state from one tag to the next. Escape changes a text so that Read
 * finds no tags in it.
 */
#include "base/ui/Markup.h"

#include <algorithm>

namespace tolvex::ui {

namespace {

struct Tag {
    enum class What : std::uint8_t { Color, Back, Apart, ApartEnd };
    What what;
    Color color;
};

bool IsHex(char c) {
    return (c >= '0' && c <= '9') || (c >= 'a' && c <= 'f') || (c >= 'A' && c <= 'F');
}

// Parses the text between the brackets.
std::optional<Tag> ReadTag(std::string_view inside) {
    if (inside == "-") return Tag{Tag::What::Back, {}};
    if (inside == "c") return Tag{Tag::What::Apart, {}};
    if (inside == "/c") return Tag{Tag::What::ApartEnd, {}};
    // The result of FromText is dereferenced without a check, so anything but 6 or 8 hex digits
    // must leave here.
    if ((inside.size() != 6 && inside.size() != 8) || !std::ranges::all_of(inside, IsHex)) return std::nullopt;
    return Tag{Tag::What::Color, *Color::FromText(inside)};
}

// The active colours at one position in the text.
struct Reader {
    // A stack, so that [-] uncovers the colour before; without one it does nothing. `apart` is a
    // single flag: one [/c] ends any number of [c].
    std::vector<Color> colors;
    bool apart = false;

    void Take(const Tag& tag) {
        switch (tag.what) {
        case Tag::What::Color:
            colors.push_back(tag.color);
            break;
        case Tag::What::Back:
            if (!colors.empty()) colors.pop_back();
            break;
        case Tag::What::Apart:
        case Tag::What::ApartEnd:
            apart = tag.what == Tag::What::Apart;
            break;
        }
    }
    MarkedText::Span SpanAt(std::size_t byte) const {
        return {static_cast<std::uint32_t>(byte), colors.empty() ? std::nullopt : std::optional(colors.back()), apart};
    }
};

}

MarkedText Markup::Read(std::string_view text) {
    Reader reader;
    MarkedText marked{{}, {reader.SpanAt(0)}};
    while (!text.empty()) {
        const std::size_t open = text.find('[');
        marked.plain += text.substr(0, open);
        if (open == std::string_view::npos) break;
        text.remove_prefix(open);
        const std::size_t close = text.find(']');
        const auto tag = close == std::string_view::npos ? std::nullopt : ReadTag(text.substr(1, close - 1));
        // Only the bracket becomes text, since a tag can begin right after it: "[[-]" gives "["
        // and then the tag [-].
        if (!tag) {
            marked.plain += '[';
            text.remove_prefix(1);
            continue;
        }
        text.remove_prefix(close + 1);
        reader.Take(*tag);
        // Of several tags at the same place, only the final state counts. This also keeps the
        // first span at 0 when the text begins with a tag.
        if (marked.spans.back().begin == marked.plain.size()) marked.spans.pop_back();
        marked.spans.push_back(reader.SpanAt(marked.plain.size()));
    }
    return marked;
}

std::string Markup::Escape(std::string_view text) {
    // An invisible character after the bracket prevents it from starting a tag.
    constexpr std::string_view wordJoiner = "\xE2\x81\xA0";
    std::string safe;
    for (const char c : text) {
        safe += c;
        if (c == '[') safe += wordJoiner;
    }
    return safe;
}

}
