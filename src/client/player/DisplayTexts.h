#pragma once

#include "base/core/DateTime.h"
#include "base/engine/Math.h"
#include "client/language/IGlobalizationService.h"
#include "client/player/QuestCategory.h"
#include "shared/enums/AssetEntryType.h"
#include "shared/enums/FightCategory.h"
#include "shared/enums/FightClubStageName.h"
#include "shared/enums/FightResultTypesEnum.h"
#include "shared/enums/TalentType.h"
#include "shared/enums/TournamentDay.h"
#include "shared/enums/TournamentStage.h"
#include "shared/enums/TournamentTierType.h"

#include <optional>
#include <string>
#include <string_view>

namespace tolvex {

// Texts for the game's values in the player's language. More helpers of this namespace are in GameLookups.h and
// SceneHelpers.h.
namespace Util {

// The units in the text of a duration.
struct TimeParts {
    int length = 1000; // maximum number of units
    bool seconds = true;
    bool minutes = true;
    bool hours = true; // can be more than 23 when there are no days
    bool days = true;
    bool weeks = true;
};
// "1w 2h": units of 0 are omitted. If no unit is left, the text uses seconds.
std::string IntToTimeString(std::int32_t seconds, const TimeParts& parts = {});
inline std::string IntToTimeString(std::int32_t seconds, int length) {
    return IntToTimeString(seconds, {.length = length});
}
// "2 days", or with the next unit "2 days 5 hours". Empty below a second.
std::string RoundTimeSpanToClosestTimeUnit(TimeSpan timeSpan, bool showTwoUnits = false);
std::string GetLocalizedWeekDayString(std::int32_t weekday); // 0 is Monday
std::string IntToMMSS(float seconds);                        // "01:15"; minutes can be more than 59

// "J. Walker" for a full name with more characters than `most`.
std::string GetShortenedName(const std::string& fullName, std::size_t most);

inline constexpr std::int32_t highestDisplayedRank = 9999;
std::string ToRankPosString(std::optional<std::int64_t> rank);
std::string ToRankPointsString(std::optional<std::int64_t> rankPoints);
std::string GetLocalizedVipRewardName(std::int32_t vipLevel); // "VIP 2"

std::string GetFightResultString(FightResultTypesEnum result);
// The same for the way in which a fight is won.
std::string LocalizedWinType(FightResultTypesEnum winType);
std::string GetDisplayName(FightCategory fightType);
// The name in the list of a fighter's fights.
std::string GetFightTypeHistoryString(FightCategory category, std::optional<std::uint8_t> weightClass = {});

std::string GetTournamentNameString(TournamentTierType tier);
std::string GetLocalizedStageName(TournamentStage stage);
std::string GetLocalizedOfficialTournamentDayString(TournamentDay day);
// The last stage of any fight club is the ascension.
FightClubStageName GetDynamicFightClubStage(std::int32_t totalStages, std::int32_t stage);
std::string GetLocalizedFightClubStageString(FightClubStageName stage);

std::string GetLocalizedString(QuestCategory category);
std::string GetLocalizedName(TalentType talentType);
// The title of a kind of assets on the screen where fighters are dressed.
std::string GetLocalizedName(AssetEntryType entryType);
// The name of one asset; empty when there is no such asset.
std::string GetLocalizedFullDescriptionForAsset(std::int32_t itemID);
// An unknown country has the flag for no country.
std::string FlagSpriteName(std::uint8_t nationalityId);

// By the rules of the player's language.
std::string ChangeCase(std::string_view text, CasingRule casingRule);
inline std::string UppercaseFirst(std::string_view text) {
    return ChangeCase(text, CasingRule::FirstLetterUpper);
}
inline std::string ToUpper(std::string_view text) {
    return ChangeCase(text, CasingRule::AllUpper);
}
MeasuringSystem GetMeasuringSystem();

// Colours as assets store them: 0xAARRGGBB.
Color IntToColor(std::int32_t color);
std::int32_t ColorToInt(Color color);
// The markup that gives the following text of a label this colour.
std::string ForLabel(Color color);

}

}
