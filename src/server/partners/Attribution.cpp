#include "base/core/Files.h"
#include "server/Transaction.h"
#include "server/partners/PartnerEnd.h"

namespace tolvex::server {

// Knows which advertisement brought somebody. It is the same one for all, and stands in DIR/attribution.json:
// {"deep_link_value": "shop"} takes new players there.
static const PartnerEnd attribution("Attribution", [](Transaction&, std::string_view, const Json&) {
    const auto file = Files::Read(PartnerEnd::Files() / "attribution.json");
    return file ? Json::Parse(*file) : Json(Json::Object{});
});

}
