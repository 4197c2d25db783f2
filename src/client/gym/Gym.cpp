#include "client/gym/Gym.h"

#include "base/core/Process.h"
#include "client/link/PropertyChanges.h"
#include "client/player/GameMoments.h"
#include "shared/messages/Login.h"

namespace tolvex {

namespace {

template<class T>
std::shared_ptr<T> Find(const OrderedMap<std::int64_t, std::shared_ptr<T>>& all, std::int64_t id) {
    const auto* const held = all.Find(id);
    return held ? *held : nullptr;
}

template<class T, class Record>
void Update(OrderedMap<std::int64_t, std::shared_ptr<T>>& all, std::span<const Record> changed) {
    for (const auto& record : changed) {
        auto& held = all[record->Id];
        if (held)
            held->Update(record);
        else
            held = std::make_shared<T>(record);
    }
}

template<class T>
void Delete(OrderedMap<std::int64_t, std::shared_ptr<T>>& all, std::span<const std::int64_t> ids) {
    for (const std::int64_t id : ids)
        all.Erase(id);
}

}

Gym* Gym::Current() {
    Gym* const gym = Session::TryGet<Gym>();
    return gym && gym->isLoaded ? gym : nullptr;
}

TAKE_PART(LoginBatchReceived, FeatureStage::Gym, &Gym::Load);

void Gym::Load(const LoginBatchResponse& response) {
    Gym& gym = Session::Get<Gym>();
    gym.isLoaded = true;
    gym.items.Clear();
    gym.SetGymFighters(response.Fighters);
    gym.UpdateItems(response.GymItems);
}

GymItemPointer Gym::GetBoughtItem(std::int64_t boughtId) const {
    return Find(items, boughtId);
}

void Gym::UpdateItems(std::span<const Record<GymItemDTO>> changed) {
    Update(items, changed);
    OnItemsUpdated();
}

void Gym::DeleteItems(std::span<const std::int64_t> boughtIds) {
    Delete(items, boughtIds);
    OnItemsUpdated();
}

FILL_HOOK(HasGym, [] { return Gym::Current() != nullptr; });
FILL_HOOK(UpdateGymItems, [](const ChangedRecords<GymItemDTO>& items) { Gym::Current()->UpdateItems(items); });
FILL_HOOK(DeleteGymItems, [](const DeletedIds& ids) { Gym::Current()->DeleteItems(ids); });

}
