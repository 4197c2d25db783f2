#pragma once

#include "base/core/Enumeration.h"

#include <cstdint>
#include <string>
#include <string_view>

namespace tolvex {

ENUMERATION(AssetURIType, std::int32_t, NotDefined = 0, LocalResource = 1, WebResource = 2);

// The address of an asset's file: a resource path or an http URL.
class AssetURI {
public:
    AssetURI(std::int32_t assetID, std::string uri, std::string_view extention)
        : uri(std::move(uri)), extention(extention), assetID(assetID) {}

    std::int32_t AssetID() const { return assetID; }
    const std::string& AssetURIString() const { return uri; }
    const std::string& FileExtention() const { return extention; }
    tolvex::AssetURIType AssetURIType() const;
    bool IsValid() const { return AssetURIType() != tolvex::AssetURIType::NotDefined; }

    // The last part of the address without its extension: the id of an upload.
    std::string AssetResourceID() const;
    // "17_4711.png". Empty when the address gives no valid file name.
    std::string GetPersistantAssetName() const;

    friend bool operator==(const AssetURI&, const AssetURI&) = default;

private:
    std::string uri;
    std::string extention;
    std::int32_t assetID;
};

}
