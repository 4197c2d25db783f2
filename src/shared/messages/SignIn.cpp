/*
 * Turns sign-in data into JSON and back. AppleIdAuthDataDTO does so by hand, because some of its
 * texts may be null and two members hold raw bytes; the two helpers deal with null in either
 * direction. The remaining types leave it to FIELDS.
 */
#include "shared/messages/SignIn.h"

#include "base/core/Base64.h"
#include "base/core/Json.h"

namespace tolvex {

namespace {

// The counterpart of ReadTextOrNull: a missing text becomes JSON null and comes back as missing.
Json TextOrNull(const Nullable<std::string>& text) {
    return text.IsMissing() ? Json() : Json(static_cast<const std::string&>(text));
}

Nullable<std::string> ReadTextOrNull(const Json& json) {
    return json.IsNull() ? Nullable<std::string>() : Nullable<std::string>(json.AsText());
}

}

std::string AppleIdAuthDataDTO::Serialize() const {
    Json json;
    json.Set("User", TextOrNull(User));
    // JSON strings hold Unicode text, not arbitrary bytes, so both byte members are encoded. In
    // the standard alphabet, the bytes FF 00 become "/wA=".
    json.Set("IdentityToken", Base64::Encode(IdentityToken));
    json.Set("AuthorizationCode", Base64::Encode(AuthorizationCode));
    json.Set("State", TextOrNull(State));
    json.Set("AuthorizedScopes", ToJson(AuthorizedScopes));
    json.Set("Email", TextOrNull(Email));
    json.Set("RealUserStatus", RealUserStatus);
    json.Set("Name", TextOrNull(Name));
    return json.Dump();
}

AppleIdAuthDataDTO AppleIdAuthDataDTO::Deserialize(std::string_view text) {
    const Json json = Json::Parse(text);
    // The keys must match those in Serialize letter for letter. The initializers must keep the
    // order of the members in the struct, or the code does not compile.
    return {.User = ReadTextOrNull(json["User"]),
            .IdentityToken = Base64::Decode(json["IdentityToken"].AsText()),
            .AuthorizationCode = Base64::Decode(json["AuthorizationCode"].AsText()),
            .State = ReadTextOrNull(json["State"]),
            .AuthorizedScopes = FromJson<std::vector<std::string>>(json["AuthorizedScopes"]),
            .Email = ReadTextOrNull(json["Email"]),
            .RealUserStatus = FromJson<std::int32_t>(json["RealUserStatus"]),
            .Name = ReadTextOrNull(json["Name"])};
}

DESCRIBE(iOSAuthDataDTO) {
    FIELDS(PublicKeyURL, Signature, Salt, BundleId, PlayerId, Timestamp);
}

DESCRIBE(ZenDeskDeviceDto) {
    FIELDS(Identifier, Type);
}

DESCRIBE(ZenDeskMessageDto) {
    FIELDS(Title, Body, TicketId);
}

DESCRIBE(ZenDeskNotificationDto) {
    FIELDS(Devices, Notification);
}

}
