#pragma once

#include "client/device/assets/AssetURI.h"
#include "client/device/http/IHttpService.h"
#include "client/foundation/Singleton.h"

namespace tolvex {

ENUMERATION(AssetDownloadType, std::int32_t, Other = 0, CustomisationFullImage = 1, CustomisationThumbnailImage = 2,
            SpecialDealImage = 3, IAPForegroundImage = 4);
ENUMERATION(AssetResponseStatus, std::int32_t, Succeed = 0, Timeout = 1, RequestError = 2, ResponseError = 3,
            Exception = 4, Canceled = 5, OutOfRetries = 6);

// Fetches files of assets. What was asked for last comes first, as the player looks at it now; a list that asks for many at
// once is filled from its top.
class AssetsDownloader : public Singleton<AssetsDownloader> {
public:
    // The asset's id and the bytes; none after a failure.
    using DataCallback = Delegate<std::int32_t, const std::string&>;

    // Callers who ask for the same file share its download.
    static void RequestAsset(const AssetURI& uri, AssetDownloadType assetDownloadType, DataCallback callback,
                             int requestPriority);
    // All who wait for a file of that kind hear that there is none.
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

    std::vector<RequestPointer> requests; // not finished yet, in the order in which they came
};

}
