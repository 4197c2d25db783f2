#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

// Features that the server can switch off on a device.
ENUMERATION(DeviceFeature, std::int32_t, GooglePlaySignIn = 0, FacebookSignIn = 1, GameCenterSignIn = 2,
            AppleSignInSignIn = 3, GoogleIAPStore = 4, AppleIAPStore = 5, Smartlook = 6, Firebase = 7,
            Advertisements = 8, FacebookAnalytics = 9, Appsflyer = 10, Zendesk = 11, LogSendingToLogServer = 12,
            Devtodev = 13, iOSIDFACheck = 14, FirebaseAnalytics = 15, FirebaseMessaging = 16, SmartlookRecordTime = 17,
            SmartlookRecordFraction = 18, BrightSDK = 19, ZazeAnalyticsKit = 20);

}
