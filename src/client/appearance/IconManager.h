#pragma once

#include "base/engine/Photographer.h"
#include "client/appearance/AppearanceData.h"
#include "client/appearance/IconType.h"
#include "client/foundation/Singleton.h"

#include <limits>
#include <set>

namespace tolvex {

// Small pictures of fighters, by the keys of their looks. Each is rendered once. Pictures of the player's own fighters
// are saved as files and reused after a restart, until the game is updated.
class IconManager : public Singleton<IconManager> {
public:
    using OnIcon = Delegate<std::shared_ptr<Texture>>;

    // The callback runs immediately if the picture is in memory or saved, otherwise when it is rendered. It receives
    // null on failure.
    void RequestFighterIcon(const AppearanceData& look, IconType type, const OnIcon& onComplete);
    bool IsRequestQueueEmpty() const { return waiting.empty(); }
    // Null if it was never requested or must be rendered again.
    std::shared_ptr<Texture> GetIcon(IconType type, const std::string& id) const;
    // Also deletes its file. The next request renders a new picture.
    void RemoveIcon(IconType type, const std::string& id);
    // Clears pictures without a file, or all.
    void ClearLoadedTextures(bool full);

    // If there are too many files, deletes those that aren't needed.
    static void RemoveOldIcons(const std::set<std::string>& needed);
    static std::vector<std::string> GetAllPersistentIconIDs(IconType type);
    static void DeleteIconsPersistantCache();

    void Created() override;

    DESCRIBED(IconManager)

private:
    using Key = std::pair<IconType, std::string>;
    struct Icon {
        std::shared_ptr<Texture> picture;
        bool hasFile = false;
        double goodUntil = std::numeric_limits<double>::infinity(); // on the world's real clock
    };

    static std::filesystem::path FolderOf(IconType type);
    static std::filesystem::path FileOf(const Key& key);
    std::shared_ptr<Texture> Find(const Key& key);
    // Keeps `clothes` until the fighter is created.
    void Draw(const Key& key, const AppearanceData& look, bool isWhole, const std::shared_ptr<void>& clothes);
    void Receive(const Key& key, const std::shared_ptr<Texture>& picture);

    Ref<Photographer> photographer;
    std::map<Key, Icon> icons;
    std::map<Key, std::vector<OnIcon>> waiting;
};

}
