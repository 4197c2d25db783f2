#include "client/startup/DeepLinkData.h"

#include "base/core/Format.h"
#include "base/core/Text.h"

#include <charconv>

namespace tolvex {

namespace {

std::string DecodePercents(std::string_view text) {
    std::string decoded;
    for (std::size_t i = 0; i < text.size(); ++i) {
        unsigned char byte = 0;
        const std::string_view digits = text.substr(i).substr(1, 2);
        const auto [end, error] = std::from_chars(digits.begin(), digits.end(), byte, 16);
        const bool isCode = text[i] == '%' && digits.size() == 2 && error == std::errc() && end == digits.end();
        decoded += isCode ? static_cast<char>(byte) : text[i];
        if (isCode) i += 2;
    }
    return decoded;
}

std::optional<DeepLinkType> ReadType(std::string_view name) {
    if (const auto type = Enumeration::Parse<DeepLinkType>(name, true)) return type;
    return Enumeration::Parse<DeepLinkType>(std::string(name) + "_", true); // for names that are C++ keywords
}

}

DeepLinkData::DeepLinkData(std::string url) : deeplinkURL(std::move(url)) {
    const std::string_view whole = Text::Trim(deeplinkURL);
    const auto scheme = Text::ToLowerAscii(whole).find(GameScheme);
    if (scheme == std::string::npos) return;
    const std::string_view place = whole.substr(scheme + GameScheme.size());
    const auto question = std::min(place.find('?'), place.size());
    std::string_view path = place.substr(0, question);
    path.remove_prefix(std::min(path.find_first_not_of('/'), path.size()));
    linkType = ReadType(path.substr(0, path.find('/')));
    if (!linkType || question == place.size()) return;
    deepLinkParameter = place.substr(question + 1);
    ReadParameters();
}

void DeepLinkData::ReadParameters() {
    for (const std::string_view piece : Text::Split(deepLinkParameter, '&')) {
        const auto equals = piece.find('=');
        if (equals == std::string_view::npos || equals == 0) continue;
        const std::string key = Text::ToLowerAscii(DecodePercents(piece.substr(0, equals)));
        queryParameters[key] = DecodePercents(piece.substr(equals + 1));
    }
}

std::optional<std::string> DeepLinkData::GetQueryParameter(const std::string& key) const {
    const auto found = queryParameters.find(Text::ToLowerAscii(key));
    return found == queryParameters.end() ? std::nullopt : std::optional(found->second);
}

std::string DeepLinkData::ToString() const {
    return Format("URL:{0} LinkType:{1} IsValid:{2} IsProceeded:{3}", deeplinkURL, LinkType(), IsValid(), isProceeded);
}

}
