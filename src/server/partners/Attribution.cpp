#include "base/core/Files.h"
#include "server/foundation/PartnerEnd.h"
#include "server/foundation/Transaction.h"

namespace tolvex::server {

// Tells which advertisement brought a player. It is the same for all, from DIR/attribution.json: {"deep_link_value":
// "shop"} takes new players there.
static const PartnerEnd attribution("Attribution", [](Transaction&, std::string_view, const Json&) {
    const auto file = Files::Read(PartnerEnd::Files() / "attribution.json");
    return file ? Json::Parse(*file) : Json(Json::Object{});
});

}
