/*
 * Draws a complete fighter from one random generator, each step building on earlier ones. The
 * weight class decides gender and weight, and the weight then corrects the height. The nationality
 * decides the city, the names and the likely skin types, and the skin type decides the natural
 * hair colors. All steps share the generator, so an added, removed or moved draw changes
 * everything drawn after it for the same seed.
 */
#include "server/people/People.h"

#include "base/core/Process.h"
#include "server/player/Wardrobe.h"
#include "shared/data/Storage.h"
#include "shared/enums/SkinTypes.h"
#include "shared/rules/RandomBody.h"
#include "shared/tables/CityGSI.h"
#include "shared/tables/NameGeneratorGSI.h"
#include "shared/tables/NationalityGSI.h"
#include "shared/tables/WeightClassGSI.h"

#include <algorithm>
#include <cmath>
#include <map>

namespace tolvex::server {

namespace {

using enum SkinTypes;

// Each entry has the same chance, so repeating one raises its odds. The list must not be empty,
// and the result is a reference into it.
template<class T>
const T& PickOf(RandomGenerator& random, const std::vector<T>& all) {
    return all[static_cast<std::size_t>(random.Below(static_cast<std::int32_t>(all.size())))];
}

// The common skin types in each region. A type that is listed twice is twice as likely.
const std::vector<SkinTypes>& SkinsOf(const NationalityGRSI& nation) {
    static const std::vector<SkinTypes> anybody{American,  Asian,    Black,    White,   BlackAfrican,
                                                Brazilian, Japanese, Croatian, Nigerian};
    // The lists are static because a reference to one of them is returned. In region 1, American
    // fills two of eight places and so has a chance of a quarter. A region without a row gets
    // `anybody`.
    static const std::map<std::uint8_t, std::vector<SkinTypes>> byRegion{
        {1, {American, American, White, White, Black, Black, Brazilian, Asian}},
        {2, {Brazilian, Brazilian, Brazilian, American, White, Black}},
        {4, {White, White, White, White, American, Croatian, Croatian, Black}},
        {5, {White, White, White, White, Croatian, American}},
        {6, {Croatian, Croatian, White}},
        {7, {Brazilian, Brazilian, Croatian, American}},
        {8, {BlackAfrican, BlackAfrican, Nigerian, Nigerian, Black}},
        {9, {Asian, Asian, Japanese, Croatian}},
        {10, {Brazilian, Brazilian, Black}},
        {11, {Japanese, Japanese, Asian}},
        {12, {Asian, Asian, Asian, Brazilian}},
        {13, {White, White, American, Brazilian}},
        {14, {Black, Black, BlackAfrican, Brazilian}},
    };
    static const std::vector<SkinTypes> northAfrica{Brazilian, Brazilian, American, Black};
    static const std::vector<SkinTypes> pacific{Brazilian, Brazilian, Black};
    static const std::map<std::string, const std::vector<SkinTypes>*, std::less<>> byCountry{
        {"EG", &northAfrica}, {"MA", &northAfrica}, {"DZ", &northAfrica}, {"TN", &northAfrica},
        {"FJ", &pacific},     {"WS", &pacific},     {"TO", &pacific},
    };
    // The country comes first, since its list replaces that of its region.
    const auto country = byCountry.find(nation.CountryCodeISOAlpha2);
    if (country != byCountry.end()) return *country->second;
    const auto region = byRegion.find(nation.RegionId);
    return region == byRegion.end() ? anybody : region->second;
}

// One fighter in fourteen gets any color of the whole table, the others a natural one. Each skin
// type that SkinsOf can return needs a row in `natural`, because at() throws for a missing one.
std::int32_t HairColorOf(RandomGenerator& random, SkinTypes skin) {
    // Indexes in RandomBody::HairColors.
    static const std::map<SkinTypes, std::vector<std::size_t>> natural{
        {American, {0, 1, 3, 5, 6, 9}}, {Asian, {0, 7}},          {Black, {0, 9}},
        {White, {1, 2, 3, 3, 5, 6, 8}}, {BlackAfrican, {0}},      {Brazilian, {0, 5, 9}},
        {Japanese, {0, 0, 7}},          {Croatian, {0, 5, 7, 9}}, {Nigerian, {0}},
    };
    constexpr int oneDyesIt = 14;
    const auto& colors = RandomBody::HairColors;
    const std::size_t color = random.Below(oneDyesIt) == 0
                                  ? static_cast<std::size_t>(random.Below(static_cast<std::int32_t>(colors.size())))
                                  : PickOf(random, natural.at(skin));
    return static_cast<std::int32_t>(colors[color]);
}

// Needs Gender and SkinType to be set already, since they decide what fits and which hair color is
// natural.
void Dress(RandomGenerator& random, const People::Wanted& wanted, FighterInfoDTO& info) {
    const auto& wardrobe = Process::Get<Wardrobe>();
    const bool isMale = info.Gender != static_cast<std::uint8_t>(GenderType::Female);
    const auto pick = [&](AssetEntryType type) { return wardrobe.Pick(random, type, isMale, wanted.isRecruit); };
    const auto wear = [&](std::int32_t asset) {
        if (asset != 0) info.AssetIds.Emplace().push_back(asset);
    };
    const auto color = [&](AssetEntryType type) -> std::int32_t& {
        return info.AssetColors[static_cast<std::uint8_t>(type)];
    };

    // Drawn once and before the choices below, so that hair and beard have the same color.
    const std::int32_t hairColor = HairColorOf(random, static_cast<SkinTypes>(info.SkinType));
    info.AssetIds.Emplace();
    // Women always get a pick of hair, while one man in eight goes without. The check of the
    // gender comes first, so no number is drawn for women.
    if (!isMale || random.Below(8) != 0) {
        wear(pick(AssetEntryType::Hair));
        color(AssetEntryType::Hair) = hairColor;
    }
    if (isMale && random.Below(5) < 2) {
        wear(pick(AssetEntryType::Beard));
        color(AssetEntryType::Beard) = hairColor;
    }
    if (random.Below(3) == 0) wear(pick(AssetEntryType::Tattoo1));
    // The pants are settled before the gloves because the gloves are looked up by them. Shorts
    // that were asked for skip the draw.
    const std::int32_t pants = wanted.shorts != 0 ? wanted.shorts : pick(AssetEntryType::Pants);
    wear(pants);
    wear(wardrobe.Matching(pants, AssetEntryType::Gloves));
}

// The lightest class of each gender has no lower limit, so this sets one.
float WeightIn(RandomGenerator& random, std::uint8_t weightClass) {
    constexpr std::uint8_t span = 5;
    const auto range = WeightClassGSIExt::GetWeightClassRange(*Storage::GetGrid<WeightClassGSI>(), weightClass);
    const int from = range.FromWeight == 0 ? range.ToWeight - span : range.FromWeight;
    // The lower limit itself is left out and the upper one can be drawn. A class up to 57 without
    // a lower limit starts from 52 and gives whole weights from 53 to 57.
    return static_cast<float>(random.Between(from + 1, range.ToWeight + 1));
}

// Moves a height towards the usual one for this weight in kilograms, so that light fighters aren't giants.
std::uint8_t Suiting(std::uint8_t height, float weight) {
    // The result lies halfway between the drawn and the usual height. At 64 kg the usual height is
    // 20 * 8 = 160, so a drawn 190 becomes 175. The limits take over below about 60 kg and above
    // about 95 kg.
    const float usual = std::clamp(20 * std::sqrt(weight), 155.F, 195.F);
    return static_cast<std::uint8_t>((static_cast<float>(height) + usual) / 2);
}

}

std::uint8_t People::DrawNationality(RandomGenerator& random) {
    const auto nations = Storage::GetGrid<NationalityGSI>()->Values();
    std::int32_t all = 0;
    for (const auto& [id, nation] : nations)
        if (nation->IsValidNationality()) all += nation->GeneratorFrequencyModifier;
    // The draw walks through the nations and takes off each one's share until it falls below zero.
    // With shares of 3 and 2, a drawn 3 becomes 0 at the first nation and -2 at the second, which
    // is chosen. Both loops must skip the same nations, or the shares no longer add up to the sum.
    // The minimum of 1 keeps the range valid when no nation counts, and then the last line returns
    // 1.
    std::int32_t drawn = random.Below(std::max(all, 1));
    for (const auto& [id, nation] : nations)
        if (nation->IsValidNationality() && (drawn -= nation->GeneratorFrequencyModifier) < 0) return id;
    return 1;
}

std::int16_t People::DrawCity(RandomGenerator& random, std::uint8_t nationality) {
    std::vector<std::int16_t> cities;
    for (const auto& [id, city] : Storage::GetGrid<CityGSI>()->Values())
        if (city->NationalityId == nationality) cities.push_back(static_cast<std::int16_t>(id));
    return cities.empty() ? std::int16_t{0} : PickOf(random, cities);
}

// The weight class must exist in its table, since the row is used without a check. Nationality and
// gender have to be known before the names.
Record<FighterInfoDTO> People::Invent(RandomGenerator& random, const Wanted& wanted) {
    Record<FighterInfoDTO> info(std::make_shared<FighterInfoDTO>());
    info->NatonalityId = wanted.nationality != 0 ? wanted.nationality : DrawNationality(random);
    info->CityId = DrawCity(random, info->NatonalityId);
    info->Gender = Storage::GetGrid<WeightClassGSI>()->Get(wanted.weightClass)->GenderGroupId;
    const auto& names = *Storage::GetGrid<NameGeneratorGSI>();
    info->FirstName = names.GeneratePartialName(info->NatonalityId, info->Gender, 1, random);
    info->LastName = names.GeneratePartialName(info->NatonalityId, info->Gender, 3, random);
    info->Age = RandomBody::Age(random);
    // Drawn ahead of the weight but only stored after it, because Suiting needs both.
    const std::uint8_t drawnHeight = RandomBody::Height(random);
    info->Weight = WeightIn(random, wanted.weightClass);
    info->Height = Suiting(drawnHeight, info->Weight);
    info->SkinType = static_cast<std::uint8_t>(
        PickOf(random, SkinsOf(*Storage::GetGrid<NationalityGSI>()->Get(info->NatonalityId))));
    Dress(random, wanted, *info);
    return info;
}

}
