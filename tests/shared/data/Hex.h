#pragma once

#include "shared/data/RecordBytes.h"

#include <cctype>
#include <string>
#include <string_view>

namespace tolvex {

// Converts a readable notation to bytes: "0A FF" for hexadecimal values, and 'text' for a text with its length.
inline std::string Hex(std::string_view written) {
    RecordWriter writer;
    for (std::size_t i = 0; i < written.size(); ++i) {
        if (std::isspace(static_cast<unsigned char>(written[i]))) continue;
        if (written[i] == '\'') {
            const std::size_t end = written.find('\'', i + 1);
            writer.WriteText(written.substr(i + 1, end - i - 1));
            i = end;
        } else {
            writer.Write(static_cast<std::uint8_t>(std::stoi(std::string(written.substr(i++, 2)), nullptr, 16)));
        }
    }
    return writer.Take();
}

}
