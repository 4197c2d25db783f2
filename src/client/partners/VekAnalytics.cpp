#include "client/partners/VekAnalytics.h"

#include "client/foundation/Constant.h"
#include "client/foundation/Service.h"

namespace tolvex {

void VekAnalytics::SendEvent(const std::string& name, const AnalyticsParameters& parameters) {
    if (auto* const service = Service::TryGet<IAnalyticsService>()) service->RegisterCustomEvent(name, parameters);
}

void VekAnalytics::SendLoadingStep(const std::string& step, float timeSeconds, bool tutorialPassed) {
    SendEvent(Constant::AnalyticsEvent::Loading,
              {{"loading_step", step}, {"loading_time", timeSeconds}, {"tutorial_passed", tutorialPassed}});
}

void VekAnalytics::SendConnectionStuck(const std::string& loadingStep, const std::string& loadingState,
                                       int timeSeconds, std::int64_t lastOperationMilliseconds,
                                       std::int64_t averagePingMilliseconds) {
    const auto known = [](const std::string& text) { return text.empty() ? "Unknown" : text; };
    AnalyticsParameters parameters{
        {"LoadingStep", known(loadingStep)}, {"LoadingState", known(loadingState)}, {"Time", timeSeconds}};
    if (lastOperationMilliseconds > 0) parameters.emplace("LastOperation", lastOperationMilliseconds);
    if (averagePingMilliseconds > 0) parameters.emplace("PingAverage", averagePingMilliseconds);
    SendEvent(Constant::AnalyticsEvent::ConnectionStuck, parameters);
}

void VekAnalytics::SendAddressableLoadFunnel(const std::string& path, bool success) {
    SendEvent(Constant::AnalyticsEvent::AddressableLoad, {{"AddressablePath", path}, {"Stage", success ? "Success" : "StartLoad"}});
}

void VekAnalytics::SendAddressableLoadFail(const std::string& path, const std::string& operation,
                                           const std::string& error) {
    SendEvent(Constant::AnalyticsEvent::AddressableLoadFailure,
              {{"Operation", operation}, {"LocationPath", path}, {"ExceptionMessage1", error}});
}

}
