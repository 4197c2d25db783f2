/*
 * Describes the advertisement and survey messages by member names alone, without numbers or
 * Optional marks, since they travel as JSON.
 */
#include "shared/messages/Advertisements.h"

namespace tolvex {

DESCRIBE(Advertisement) {
    FIELDS(Number, Page, Seconds, LoadingMilliseconds, Revenue, Precision, Network);
}

DESCRIBE(AdvertisementRequest) {
    FIELDS(Unit, Number, Placement);
}

DESCRIBE(AdvertisementAnswer) {
    FIELDS(Refusal, Advertisement);
}

DESCRIBE(SurveyQuestion) {
    FIELDS(Name, Answers);
}

DESCRIBE(SurveyRequest) {
    FIELDS(Answers);
}

DESCRIBE(SurveyAnswer) {
    FIELDS(Questions, Percentage);
}

}
