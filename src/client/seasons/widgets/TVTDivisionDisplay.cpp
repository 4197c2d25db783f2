/*
 * Turns a division number into a name, text colours, a badge and a chest. Colours come from a JSON
 * resource per division and names from the division table, both with a fallback for unknown
 * numbers. Sprite names are built by appending the number to a prefix.
 */
#include "client/seasons/widgets/TVTDivisionDisplay.h"

#include "base/core/Json.h"
#include "base/engine/Resources.h"
#include "base/ui/Label.h"
#include "base/ui/Sprite.h"
#include "client/foundation/Constant.h"
#include "shared/data/Storage.h"
#include "shared/tables/TeamVsTeamDivisionGSI.h"
#include "texts/Arena.h"
#include "texts/TeamVsTeam.h"

namespace tolvex {

DESCRIBE(TVTDivisionColorScheme) {
    FIELDS(TopGradientColor, BottomGradientColor, StrokeColor);
}
DESCRIBE(TVTDivisionDisplay, Component) {
    // A display may have just the name or just the badge, so DisplayDivision checks each one
    // before use.
    OPTIONAL_FIELDS(isOneOfAll, divisionNameLabel, divisionBadgeIcon);
}
DESCRIBE(TVTDivisionChestDisplay, Component) {
    FIELDS(divisionChestIcon);
}

// A division without its own colours uses the colours of teams without a division.
TVTDivisionColorScheme TVTDivisionColorScheme::Of(std::int32_t divisionID) {
    const std::string path = "TVT Divisions/TVTDivisionColor_";
    auto text = Resources::Get().ReadText(path + std::to_string(divisionID));
    // Division 4 reads "TVTDivisionColor_4" and then, if that is absent, "TVTDivisionColor_0". If
    // both are absent, a default scheme is returned.
    if (!text) text = Resources::Get().ReadText(path + "0");
    return text ? FromJson<TVTDivisionColorScheme>(Json::Parse(*text)) : TVTDivisionColorScheme();
}

TVTDivisionColorScheme TVTDivisionColorScheme::OfPlace(std::int32_t place) {
    constexpr int gold = 3, silver = 2, bronze = 1;
    // Places run opposite to division numbers: place 1 takes the colours of division 3, place 3
    // those of division 1, and place 4 those of 0.
    return Of(place == 1 ? gold : place == 2 ? silver : place == 3 ? bronze : 0);
}

std::string TVTDivisionDisplay::NameOf(std::int32_t divisionID) {
    const auto division = Storage::GetGrid<TeamVsTeamDivisionGSI>()->Get(divisionID);
    // A number without a table row, whatever its value, is named as unranked.
    return division ? division->Name() : ScriptLocalization::Storage_TeamVsTeamDivisions_Name::unranked;
}

void TVTDivisionDisplay::DisplayDivision(std::int32_t divisionID, Ground ground) {
    if (divisionNameLabel) {
        const auto colors = TVTDivisionColorScheme::Of(divisionID);
        // "Champion" alone sounds as if the team had won its season.
        const std::string name = NameOf(divisionID);
        using ScriptLocalization::Screens_ArenaLobby::Division;
        divisionNameLabel->SetText(divisionID == 0 || isOneOfAll ? name : Division(name));
        const bool isLight = ground == Ground::Light;
        // On light ground both ends of the gradient get the stroke colour, which makes the text a
        // single flat colour.
        divisionNameLabel->SetGradient(isLight ? colors.StrokeColor : colors.TopGradientColor,
                                       isLight ? colors.StrokeColor : colors.BottomGradientColor);
        divisionNameLabel->SetEffectColor(colors.StrokeColor);
    }
    if (divisionBadgeIcon)
        divisionBadgeIcon->SetSpriteName(Constant::SpriteName::TVTDivisionNamePrefix + std::to_string(divisionID));
}

void TVTDivisionChestDisplay::DisplayChest(std::int32_t divisionID) {
    divisionChestIcon->SetSpriteName("Division_Chest_Tier" + std::to_string(divisionID));
}

}
