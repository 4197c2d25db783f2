#pragma once

#include "client/device/assets/AssetURI.h"
#include "client/device/http/IHttpService.h"
#include "client/foundation/Singleton.h"

namespace tolvex {

ENUMERATION(AssetDownloadType, std::int32_t, Other = 0, CustomisationFullImage = 1, CustomisationThumbnailImage = 2,
            SpecialDealImage = 3, IAPForegroundImage = 4);
ENUMERATION(AssetResponseStatus, std::int32_t, Succeed = 0, Timeout = 1, RequestError = 2, ResponseError = 3,
            Exception = 4, Canceled = 5, OutOfRetries = 6);

// Downloads the files of assets. The last request comes first, since the player is looking at it. A list that requests
// many files at once is filled from its top.
class AssetsDownloader : public Singleton<AssetsDownloader> {
public:
    // The asset's id and the bytes; empty after a failure.
    using DataCallback = Delegate<std::int32_t, const std::string&>;

    // Callers that request the same file share its download.
    static void RequestAsset(const AssetURI& uri, AssetDownloadType assetDownloadType, DataCallback callback,
                             int requestPriority);
    // All callers that wait for a file of this type get an empty result.
    static void CancelDownloadsOfType(AssetDownloadType assetDownloadType);

    void Started() override;
    DESCRIBED(AssetsDownloader)

private:
    struct Request;
    using RequestPointer = std::shared_ptr<Request>;

    Routine SendQueued();
    void Send(const RequestPointer& request);
    void HandleFailure(const RequestPointer& request, const HttpFailedResponse& response);
    void Finish(const RequestPointer& request, AssetResponseStatus status, const std::string& message,
                const std::string& data);

    std::vector<RequestPointer> requests; // unfinished ones, in order of arrival
};

}
