/*
 * Turns durations, ranks, names, enumeration values and colours into strings for the screen, and
 * converts colours to and from integers. Most enumeration values go through constant tables that
 * pair a value with a localized term; Find looks up the term and TextOr adds a fallback for a
 * value without an entry. The tables hold terms, not finished strings, and the text is fetched at
 * each call. Nothing here keeps state, but some functions depend on Storage, AssetsDatabase or the
 * globalization service. The fallback differs by function: an empty string, the number or name of
 * the value, or a general text.
 */
#include "client/player/DisplayTexts.h"

#include "base/core/Characters.h"
#include "base/core/Format.h"
#include "base/core/Log.h"
#include "base/core/Numbers.h"
#include "base/core/Seconds.h"
#include "base/core/Text.h"
#include "base/core/Texts.h"
#include "client/device/assets/AssetsDatabase.h"
#include "client/foundation/Service.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "shared/data/Storage.h"
#include "shared/tables/AssetEntriesDataGSI.h"
#include "shared/tables/NationalityGSI.h"
#include "shared/tables/TalentV2RarityGSI.h"
#include "texts/Common.h"
#include "texts/Fighters.h"
#include "texts/Fights.h"
#include "texts/Quests.h"
#include "texts/Teams.h"
#include "texts/Tournaments.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace tolvex {

using namespace ScriptLocalization;

namespace {

std::string Number(const AnyNumber& number) {
    return GlobalizationServiceFormatter::NumberToString(number);
}

template<class E>
struct Named {
    E value;
    LocalizedTerm term;
};

// Searches from the front, so the first entry wins if a value occurs twice. The result points into
// the table, which must outlive it; the tables below are constants that last as long as the
// program. Null means that the value has no entry.
template<class E, std::size_t N>
const LocalizedTerm* Find(const Named<E> (&terms)[N], E value) {
    const auto found = std::ranges::find(terms, value, &Named<E>::value);
    return found == std::end(terms) ? nullptr : &found->term;
}
// The caller builds the fallback before the search, so it costs its work even when a term is
// found.
template<class E, std::size_t N>
std::string TextOr(const Named<E> (&terms)[N], E value, std::string otherwise) {
    const LocalizedTerm* const term = Find(terms, value);
    return term ? term->Text() : std::move(otherwise);
}

constexpr Named<std::int32_t> weekDays[] = {
    {0, Game_Common::Monday}, {1, Game_Common::Tuesday},  {2, Game_Common::Wednesday}, {3, Game_Common::Thursday},
    {4, Game_Common::Friday}, {5, Game_Common::Saturday}, {6, Game_Common::Sunday}};

// Both GetFightResultString and LocalizedWinType read this table, so a new entry affects both. The
// second one also checks the numeric order of the enumeration.
constexpr Named<FightResultTypesEnum> fightResults[] = {
    {FightResultTypesEnum::Submission, Game_Fight::submission},
    {FightResultTypesEnum::KO, Game_Fight::ko},
    {FightResultTypesEnum::TKO, Game_Fight::tko},
    {FightResultTypesEnum::Points, Game_Fight::points},
    {FightResultTypesEnum::Draw, Game_Fight::draw},
    {FightResultTypesEnum::Disqualification, Game_Fight::disqualification},
    {FightResultTypesEnum::Forfiet, Game_Fight::forfeit},
    {FightResultTypesEnum::NoContest, Game_Fight::noContest}};

constexpr Named<FightCategory> fightCategories[] = {
    {FightCategory::QuickFightRanked, Screens_Titles::AmateurFighting},
    {FightCategory::QuickFightFriendly, Screens_Titles::friendlyFight},
    {FightCategory::QuickFightUnranked, Screens_Titles::quickMatch},
    {FightCategory::Campaign, Screens_Titles::campain},
    {FightCategory::GymVsGym, Screens_Titles::gymVsGym},
    {FightCategory::TournamentFighterVsFighter, Screens_Titles::tournament},
    {FightCategory::FightClub, Screens_FightClub::FightClub},
    {FightCategory::OfficialTournament, Screens_Tournaments::OfficialTournament},
    {FightCategory::ManagerJourneyCustomFights, Screens_Titles::ManagerJourneyCusotomFights},
    {FightCategory::TeamChallenge, Screens_TeamInfo::TeamChallenge},
    {FightCategory::TeamVsTeam, Screens_TopTeams::TeamVsTeam},
    {FightCategory::Gladiator, Game_Tactic::Gladiator},
    {FightCategory::PrivateTournament, Screens_FighterHistory::PrivateTournament},
    {FightCategory::None, Screens_Titles::fight}}; // the kind is unknown when a link opens the fight

constexpr Named<std::uint8_t> weightClasses[] = {
    {1, Game_Fighter_WeightClass::FYW}, {2, Game_Fighter_WeightClass::BW}, {3, Game_Fighter_WeightClass::FW},
    {4, Game_Fighter_WeightClass::LW},  {5, Game_Fighter_WeightClass::WW}, {6, Game_Fighter_WeightClass::MW},
    {7, Game_Fighter_WeightClass::LHW}, {8, Game_Fighter_WeightClass::HW}, {9, Game_Fighter_WeightClass::SHW}};

constexpr Named<TournamentTierType> tournamentTiers[] = {
    {TournamentTierType::Small, Screens_Tournament::Small_Tournament},
    {TournamentTierType::Big, Screens_Tournament::Big_Tournament},
    {TournamentTierType::Grand, Screens_Tournament::Grand_Tournament}};

// The stages that have a name of their own. GetLocalizedStageName computes the name of the others
// from their numeric value. The last two rows share their terms with FirstRoundDay and
// SecondRoundDay below, so a changed text shows up in both places.
constexpr Named<TournamentStage> lastStages[] = {{TournamentStage::Final, Screens_Tournament::Final},
                                                 {TournamentStage::SemiFinal, Screens_Tournament::SemiLong},
                                                 {TournamentStage::QuarterFinal, Screens_Tournament::QuarterLong},
                                                 {TournamentStage::Round8, Screens_Tournaments_Days::Third},
                                                 {TournamentStage::Round16, Screens_Tournaments_Days::Second}};

constexpr Named<TournamentDay> tournamentDays[] = {{TournamentDay::SignUpDay, Screens_Tournaments_Days::First},
                                                   {TournamentDay::FirstRoundDay, Screens_Tournaments_Days::Second},
                                                   {TournamentDay::SecondRoundDay, Screens_Tournaments_Days::Third},
                                                   {TournamentDay::QuarterFinalsDay, Screens_Tournaments_Days::Fourth},
                                                   {TournamentDay::SemiFinalsDay, Screens_Tournaments_Days::Fifth},
                                                   {TournamentDay::FinalsDay, Screens_Tournaments_Days::Sixth},
                                                   {TournamentDay::ClaimDay, Screens_Tournaments_Days::Seventh}};

constexpr Named<FightClubStageName> fightClubStages[] = {{FightClubStageName::Initiation, Game_FightClub::StageOne},
                                                         {FightClubStageName::Exclusion, Game_FightClub::StageTwo},
                                                         {FightClubStageName::Ascension, Game_FightClub::StageThree}};

constexpr Named<QuestCategory> questCategories[] = {{QuestCategory::Activity, Screens_IntroEvent::Category3},
                                                    {QuestCategory::Business, Screens_IntroEvent::Category0},
                                                    {QuestCategory::Manager, Screens_IntroEvent::Category1},
                                                    {QuestCategory::Progress, Screens_IntroEvent::Category2}};

constexpr Named<AssetEntryType> assetTitles[] = {{AssetEntryType::Tattoo1, Screens_CharacterCustomization::Tattoos},
                                                 {AssetEntryType::Beard, Screens_CharacterCustomization::Beards},
                                                 {AssetEntryType::Hair, Screens_CharacterCustomization::Hairs},
                                                 {AssetEntryType::Shirt, Screens_CharacterCustomization::Shirts},
                                                 {AssetEntryType::Pants, Screens_CharacterCustomization::Pants},
                                                 {AssetEntryType::Gloves, Screens_CharacterCustomization::Gloves}};

// The terms are references, so a TimeUnit must not outlive them. A count of 1 or less takes the
// singular form, and the term itself places the number in the text.
struct TimeUnit {
    int count;
    const LocalizedTerm& one;
    const LocalizedTerm& many;

    std::string Text() const { return (count > 1 ? many : one)(count); }
};

// Clamping comes before scaling so that each part fits in one byte; a larger value would spill
// into the neighbouring colour when ColorToInt shifts the parts together. Parts are rounded, not
// cut off: 0.5 gives 127.5 and so 128.
std::array<int, 4> Bytes(Color color) {
    std::array<int, 4> bytes{};
    std::ranges::transform(std::array{color.r, color.g, color.b, color.a}, bytes.begin(),
                           [](float part) { return static_cast<int>(std::lround(std::clamp(part, 0.F, 1.F) * 255)); });
    return bytes;
}

}

// Splits the seconds into units and writes the wanted ones from large to small. 612000 seconds are
// 7 days and 7200 seconds, which gives 1 week and 2 hours.
std::string Util::IntToTimeString(std::int32_t seconds, const TimeParts& parts) {
    const bool hasDays = parts.days && seconds >= day;
    // Weeks are split off from the days, so switching days off switches weeks off too.
    const bool hasWeeks = hasDays && parts.weeks && seconds >= 7 * day;
    const int days = hasDays ? seconds / day : 0;
    const int hours = seconds / hour;
    struct Part {
        bool isWanted;
        int count;
        const LocalizedTerm& unit;
    };
    // Each unit keeps just what the larger one before it leaves over. With weeks, 9 days become 1
    // week and 2 days; without them they stay 9 days. If there is no day part, hours aren't
    // reduced to 24: 90000 seconds without days give 25 hours.
    const Part all[] = {{hasWeeks, days / 7, Game_Common::weeks},
                        {hasDays, hasWeeks ? days % 7 : days, Game_Common::days},
                        {parts.hours, hasDays ? hours % 24 : hours, Game_Common::hours},
                        {parts.minutes, seconds / 60 % 60, Game_Common::minutes},
                        {parts.seconds, seconds % 60, Game_Common::seconds}};

    std::vector<std::string> written;
    // The limit counts the units that were written, so an omitted 0 uses up no place: 612000
    // seconds with a length of 2 still show weeks and hours.
    for (const auto& [isWanted, count, unit] : all)
        if (isWanted && count > 0 && static_cast<int>(written.size()) < parts.length)
            written.push_back(Number(count) + unit.Text());
    // Nothing is written for 0 or a negative duration, or when the wanted units are all 0. Then
    // the full number of seconds appears even if seconds are switched off: 45 seconds with only
    // minutes wanted give 45 seconds, not an empty text.
    const std::string time = written.empty() ? Number(seconds) + Game_Common::seconds.Text() : Text::Join(written, " ");
    return Text::Replace(time, " ", "\u00A0"); // stays on one line
}

std::string Util::RoundTimeSpanToClosestTimeUnit(TimeSpan timeSpan, bool showTwoUnits) {
    namespace Many = Screens_EventsCenter_GameEventPosterElement;
    // The order from large to small matters: the first unit that isn't 0 is the main one, and its
    // neighbour in the array is the one that may be added.
    const TimeUnit units[] = {{timeSpan.Days(), Game_Common::Day, Many::Days},
                              {timeSpan.Hours(), Game_Common::Hour, Many::Hours},
                              {timeSpan.Minutes(), Game_Common::Minute, Many::Minutes},
                              {timeSpan.Seconds(), Game_Common::Second, Many::Seconds}};
    const auto first = std::ranges::find_if(units, [](const TimeUnit& unit) { return unit.count >= 1; });
    if (first == std::end(units)) return {};
    const auto next = std::next(first);
    // Only the directly following unit is considered. 2 days, 0 hours and 5 minutes give "2 days"
    // even with two units, because a text that skips the hours would mislead. Whatever is left out
    // is dropped, not rounded up: 1 day and 23 hours give "1 day" when one unit is wanted.
    if (!showTwoUnits || next == std::end(units) || next->count < 1) return first->Text();
    // The joining is a term of its own, so each language can set the order and the separator.
    return Game_Common::TimeTwoUnits(first->Text(), next->Text());
}

// A number outside 0 to 6 is shown as plain digits.
std::string Util::GetLocalizedWeekDayString(std::int32_t weekday) {
    return TextOr(weekDays, weekday, std::to_string(weekday));
}

// The fraction is cut off, so 75.9 becomes 75 and gives "01:15".
std::string Util::IntToMMSS(float seconds) {
    const auto whole = static_cast<std::int32_t>(seconds);
    return Format("{0:00}:{1:00}", whole / 60, whole % 60);
}

// Replaces the first word by its initial and keeps the rest: "Anna Maria Silva" becomes "A. Maria
// Silva". The result can therefore still be longer than `most`. A name without a space stays
// whole, whatever its length.
std::string Util::GetShortenedName(const std::string& fullName, std::size_t most) {
    const auto space = fullName.find(' ');
    if (space == std::string::npos || Text::CodePoints(fullName).size() <= most) return fullName;
    // The string holds bytes, and the first character can take several of them. Cutting at the
    // index after that character keeps it whole.
    return fullName.substr(0, Characters::After(fullName, 0)) + ". " + fullName.substr(space + 1);
}

// No rank gives the text for unranked. Rank 9999 is still written exactly; from 10000 on, the text
// just says that the rank is beyond 9999.
std::string Util::ToRankPosString(std::optional<std::int64_t> rank) {
    if (!rank) return Game_Common::Unranked;
    if (*rank <= highestDisplayedRank) return Game_Common::RankPositionHash(Number(*rank));
    return Game_Common::RankPositionHash(Game_Common::OverMax(Number(highestDisplayedRank)));
}

std::string Util::ToRankPointsString(std::optional<std::int64_t> rankPoints) {
    return rankPoints ? Number(*rankPoints) : Game_Common::Unranked.Text();
}

// The key is built from the level, such as "Game/VIP/VIPLevel2". A level without a text of its own
// is shown as its number.
std::string Util::GetLocalizedVipRewardName(std::int32_t vipLevel) {
    return Texts::Find("Game/VIP/VIPLevel" + std::to_string(vipLevel)).value_or(Number(vipLevel));
}

std::string Util::GetFightResultString(FightResultTypesEnum result) {
    return TextOr(fightResults, result, "");
}

std::string Util::LocalizedWinType(FightResultTypesEnum winType) {
    const LocalizedTerm* const name = Find(fightResults, winType);
    // The comparison relies on the order of the enumerators. A result with a value above Draw
    // counts as unknown here even if the table names it, and is logged like one without an entry.
    if (name && winType <= FightResultTypesEnum::Draw) return *name;
    Log::e("Fight was won by unknown wintypeID: " + Enumeration::Name(winType));
    return Game_Fight::unknown;
}

std::string Util::GetDisplayName(FightCategory fightType) {
    return TextOr(fightCategories, fightType, Enumeration::Name(fightType));
}

// Only two categories give a text. A ranked fight shows its weight class, or the term for an open
// one if no class is given; a class number outside 1 to 9 gives an empty string.
std::string Util::GetFightTypeHistoryString(FightCategory category, std::optional<std::uint8_t> weightClass) {
    if (category == FightCategory::QuickFightFriendly) return Game_Fighter_WeightClass::Friendly;
    if (category != FightCategory::QuickFightRanked) return {};
    return weightClass ? TextOr(weightClasses, *weightClass, "") : Game_Fighter_WeightClass::Open.Text();
}

std::string Util::GetTournamentNameString(TournamentTierType tier) {
    return TextOr(tournamentTiers, tier, "");
}

std::string Util::GetLocalizedStageName(TournamentStage stage) {
    // A stage without an entry uses its numeric value as a power of two, so the value 5 gives 32.
    // Renumbering the enumeration would change these names.
    const LocalizedTerm* const name = Find(lastStages, stage);
    // A round is named after its number of fighters or teams; each match has two.
    return name ? name->Text() : Screens_Tournament::RoundLong(std::exp2(static_cast<int>(stage)));
}

std::string Util::GetLocalizedOfficialTournamentDayString(TournamentDay day) {
    return TextOr(tournamentDays, day, Enumeration::Name(day));
}

// Clubs with fewer than three stages skip the early names. With 2 stages, stage 1 becomes the
// value 2 and stage 2 becomes 3; with 3 stages the number stays as it is.
FightClubStageName Util::GetDynamicFightClubStage(std::int32_t totalStages, std::int32_t stage) {
    return static_cast<FightClubStageName>(stage + 3 - totalStages);
}

std::string Util::GetLocalizedFightClubStageString(FightClubStageName stage) {
    return TextOr(fightClubStages, stage, Enumeration::Name(stage));
}

std::string Util::GetLocalizedString(QuestCategory category) {
    return TextOr(questCategories, category, Game_Common::Unknown);
}

// The number of the enumerator is the row's key in the table, so the two must stay in step. A
// missing row gives an empty string.
std::string Util::GetLocalizedName(TalentType talentType) {
    const auto rarity = Storage::GetGrid<TalentV2RarityGSI>()->Get(static_cast<std::int32_t>(talentType));
    return rarity ? rarity->Name() : "";
}

std::string Util::GetLocalizedName(AssetEntryType entryType) {
    return TextOr(assetTitles, entryType, "");
}

// The result must match the name of a sprite, so it is built from NameEN and not from a text in
// the player's language. "Costa Rica" gives "flag-of-Costa-Rica", and a missing row gives
// "flag-of-".
std::string Util::FlagSpriteName(std::uint8_t nationalityId) {
    const auto country = Storage::GetGrid<NationalityGSI>()->Get(nationalityId);
    // Trimming has to come before the replacement, or spaces at the ends would turn into hyphens.
    std::string name(Text::Trim(country ? country->NameEN() : std::string()));
    std::ranges::replace(name, ' ', '-');
    return "flag-of-" + name;
}

// The name in the static table comes first. If the row is missing or its name is empty, the
// asset's own AssetName is used.
std::string Util::GetLocalizedFullDescriptionForAsset(std::int32_t itemID) {
    const auto row = Storage::GetGrid<AssetEntriesDataGSI>()->GetAssetEntryData(itemID);
    if (const std::string name = row ? row->Name() : ""; !name.empty()) return name;
    const auto entry = AssetsDatabase::GetAssetEntry(itemID);
    return entry ? entry->AssetName : "";
}

std::string Util::ChangeCase(std::string_view text, CasingRule casingRule) {
    return Service::Get<IGlobalizationService>().ChangeCase(text, casingRule);
}

MeasuringSystem Util::GetMeasuringSystem() {
    return Service::Get<IGlobalizationService>().MeasuringSystem();
}

Color Util::IntToColor(std::int32_t color) {
    // With an alpha of 128 or more the stored integer is negative. The unsigned copy keeps the
    // sign out of the shifts. For example, -65536 is 0xFFFF0000, which is opaque red.
    const auto bits = static_cast<std::uint32_t>(color);
    const auto part = [bits](int shift) { return static_cast<int>(bits >> shift & 0xFF); };
    return Color::FromBytes(part(16), part(8), part(0), part(24));
}

std::int32_t Util::ColorToInt(Color color) {
    const auto [r, g, b, a] = Bytes(color);
    // Alpha is made unsigned before the shift because 255 << 24 doesn't fit in a signed int. The
    // other three parts together stay below 1 << 24.
    return static_cast<std::int32_t>(static_cast<std::uint32_t>(a) << 24 |
                                     static_cast<std::uint32_t>(r << 16 | g << 8 | b));
}

// Here alpha comes last, unlike in ColorToInt: opaque red is "[FF0000FF]" as markup but 0xFFFF0000
// as an integer.
std::string Util::ForLabel(Color color) {
    const auto [r, g, b, a] = Bytes(color);
    return Format("[{0:X2}{1:X2}{2:X2}{3:X2}]", r, g, b, a);
}

}
