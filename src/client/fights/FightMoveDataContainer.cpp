/*
 * Turns the animation tool's JSON into a lookup table of fight moves, and maps between the table's
 * text keys and the ids of the shared situation and move tables. A key has four parts joined by
 * underscores: start situation, move, outcome and end situation. The table is built once, on the
 * first call of data(), and both lookups read from it. Lookups that find nothing log an error or
 * return an empty result or 0, so playback has to cope with empty clip names.
 */
#include "client/fights/FightMoveDataContainer.h"

#include "base/core/Format.h"
#include "base/core/Json.h"
#include "base/core/Log.h"
#include "base/core/Text.h"
#include "client/device/resources/AssetsLoader.h"
#include "client/fights/AnimationImpactJSONEventHandler.h"
#include "shared/data/Storage.h"
#include "shared/tables/MoveGSI.h"
#include "shared/tables/SituationGSI.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(FightMoveVariationData) {
    FIELDS(Name, Length, ImpactTime);
}
// Name is left out because it isn't a field in the JSON; the container's constructor fills it from
// the map key.
DESCRIBE(FightMoveData) {
    FIELDS(Anims);
}
DESCRIBE(FightMoveDataContainer) {
    FIELDS(FightMovesData);
}

namespace {

bool Has(const std::string& text, std::string_view part) {
    return text.find(part) != std::string::npos;
}

std::string PartOf(const std::string& key, std::size_t part) {
    const auto parts = Text::Split(key, '_');
    return part < parts.size() ? std::string(parts[part]) : "";
}

// Matches by substring, so the first row whose normalised English name contains the text wins and
// row order matters. Returns 0 when no row matches.
std::uint8_t SituationOf(const std::string& name) {
    const auto row = Storage::GetGrid<SituationGSI>()->First(
        [&](const SituationGRSI& one) { return Has(AnimationMoveList::KeyOf(one.NameEN), name); });
    return row ? static_cast<std::uint8_t>(row->InnerKey()) : 0;
}

}

std::uint8_t FightMoveData::StartSituation() const {
    return SituationOf(PartOf(Name, 0));
}

std::uint8_t FightMoveData::EndSituation() const {
    return SituationOf(PartOf(Name, 3));
}

// Unlike situations, the move must equal the normalised LocKey exactly.
std::uint8_t FightMoveData::Move() const {
    const auto row = Storage::GetGrid<MoveGSI>()->First(
        [name = PartOf(Name, 1)](const MoveGRSI& one) { return AnimationMoveList::KeyOf(one.LocKey) == name; });
    return row ? static_cast<std::uint8_t>(row->InnerKey()) : 0;
}

MoveOutcomeEnum FightMoveData::Outcome() const {
    const std::string outcome = PartOf(Name, 2);
    // Any text without one of these three words counts as a success.
    return Has(outcome, "miss")    ? MoveOutcomeEnum::Miss
           : Has(outcome, "block") ? MoveOutcomeEnum::Block
           : Has(outcome, "crit")  ? MoveOutcomeEnum::Crit
                                   : MoveOutcomeEnum::Success;
}

const FightMoveVariationData& FightMoveData::GetAnimationVariation(std::int32_t variation) const {
    static const FightMoveVariationData none;
    if (Anims.empty()) {
        Log::e(Format("Can't get variation: {0} variationsList is empty on move {1}", variation, Name));
        return none;
    }
    // Anims isn't empty here, so last is at least 0 and the clamp range is valid. With three
    // variations, 5 is logged and gives index 2, while -1 gives index 0 without a log entry.
    const auto last = static_cast<std::int32_t>(Anims.size()) - 1;
    if (variation > last) Log::e(Format("Can't get animation on variation: {0} using variation {1}", variation, last));
    return Anims[static_cast<std::size_t>(std::clamp(variation, 0, last))];
}

FightMoveDataContainer::FightMoveDataContainer(std::string_view json) {
    *this = FromJson<FightMoveDataContainer>(Json::Parse(json));
    // StartSituation, Move, Outcome and EndSituation all split Name, so they depend on this step.
    for (auto& [key, entry] : FightMovesData)
        entry.Name = key;
}

MoveSituation AnimationEnums::GetMoveSituation(std::uint8_t situationID) {
    const auto row = Storage::GetGrid<SituationGSI>()->Get(situationID);
    // An unknown id counts as standing.
    if (!row || row->SituationGroup() == SituationGroup::Standing) return MoveSituation::Standing;
    return row->SituationGroup() == SituationGroup::Clinch ? MoveSituation::Clinch : MoveSituation::Ground;
}

std::string AnimationMoveList::KeyOf(std::string_view name) {
    return Text::ToLower(Text::Replace(name, " ", ""));
}

const FightMoveDataContainer& AnimationMoveList::data() {
    static const FightMoveDataContainer container = [] {
        const auto text = AssetsLoader::GetFightAnimationData();
        auto all = text ? FightMoveDataContainer(*text) : FightMoveDataContainer();
        // An impact time found under the attacker's clip name replaces the one from the JSON,
        // which otherwise stays. This must happen before the container becomes const.
        for (auto& [key, entry] : all.FightMovesData)
            for (FightMoveVariationData& one : entry.Anims)
                one.ImpactTime = AnimationImpactJSONEventHandler::Get()
                                     .GetImpactTime(one.AttackerAnimName())
                                     .value_or(one.ImpactTime);
        return all;
    }();
    return container;
}

const FightMoveData& AnimationMoveList::GetFightMoveData(std::string_view startSituation, std::string_view moveName,
                                                         std::string_view result, std::string_view endSituation) {
    static const FightMoveData none;
    // Turkish names may contain a dotless i.
    const std::string move = Text::Replace(KeyOf(moveName), "ı", "i");
    // "Standing", "Quick Jab", "Success" and "Standing" give "standing_quickjab_success_standing".
    const std::string key = KeyOf(startSituation) + "_" + move + "_" + KeyOf(result) + "_" + KeyOf(endSituation);
    if (const FightMoveData* found = data().FightMovesData.Find(key)) return *found;
    Log::e("Can't find animation data - " + key);
    return none;
}

std::vector<const FightMoveData*> AnimationMoveList::GetFightMoveDataByMoveAndOutcome(std::string_view moveName,
                                                                                      std::string_view outcome) {
    // The outer underscores force whole parts to match: "_jab_success_" isn't found in
    // "standing_quickjab_success_standing".
    const std::string wanted = "_" + KeyOf(moveName) + "_" + KeyOf(outcome) + "_";
    std::vector<const FightMoveData*> all;
    for (const auto& [key, entry] : data().FightMovesData)
        if (Has(key, wanted)) all.push_back(&entry);
    return all;
}

}
