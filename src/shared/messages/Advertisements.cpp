#include "shared/messages/Advertisements.h"

namespace tolvex {

DESCRIBE(Advertisement) {
    d.Field("Number", &Advertisement::Number)
        .Field("Page", &Advertisement::Page)
        .Field("Seconds", &Advertisement::Seconds)
        .Field("LoadingMilliseconds", &Advertisement::LoadingMilliseconds)
        .Field("Revenue", &Advertisement::Revenue)
        .Field("Precision", &Advertisement::Precision)
        .Field("Network", &Advertisement::Network);
}

DESCRIBE(AdvertisementRequest) {
    d.Field("Unit", &AdvertisementRequest::Unit)
        .Field("Number", &AdvertisementRequest::Number)
        .Field("Placement", &AdvertisementRequest::Placement);
}

DESCRIBE(AdvertisementAnswer) {
    d.Field("Refusal", &AdvertisementAnswer::Refusal).Field("Advertisement", &AdvertisementAnswer::Advertisement);
}

DESCRIBE(SurveyQuestion) {
    d.Field("Name", &SurveyQuestion::Name).Field("Answers", &SurveyQuestion::Answers);
}

DESCRIBE(SurveyRequest) {
    d.Field("Answers", &SurveyRequest::Answers);
}

DESCRIBE(SurveyAnswer) {
    d.Field("Questions", &SurveyAnswer::Questions).Field("Percentage", &SurveyAnswer::Percentage);
}

}
