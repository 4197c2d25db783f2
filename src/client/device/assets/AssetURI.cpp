/*
 * Sorts an asset's address by its scheme and derives from its last part the name under which a
 * copy is stored.
 */
#include "client/device/assets/AssetURI.h"

#include "base/core/Text.h"

#include <algorithm>

namespace tolvex {

AssetURIType AssetURI::AssetURIType() const {
    const auto scheme = uri.find("://");
    if (scheme == std::string::npos) return tolvex::AssetURIType::LocalResource;
    const std::string name = Text::ToLowerAscii(uri.substr(0, scheme));
    return name == "https" || name == "http" ? tolvex::AssetURIType::WebResource : tolvex::AssetURIType::NotDefined;
}

std::string AssetURI::AssetResourceID() const {
    // Without a slash, rfind gives npos and npos + 1 is 0, so the whole address is used.
    const std::string name = uri.substr(uri.rfind('/') + 1);
    return name.substr(0, name.rfind('.'));
}

std::string AssetURI::GetPersistantAssetName() const {
    const std::string resource = AssetResourceID();
    const bool isPlain = std::ranges::all_of(resource, [](char c) {
        return (c >= '0' && c <= '9') || (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || c == '_' || c == '-';
    });
    // A second dot, as in a.b.png, leaves a.b, which is not plain and gives no name.
    if (resource.empty() || !isPlain) return "";
    return std::to_string(assetID) + "_" + resource + "." + extention;
}

}
