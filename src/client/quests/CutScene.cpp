/*
 * Builds dialogue scenes for chapters and fights from the dialogue ids in their tables, and plays
 * them in a popup. OfChapter and OfFight both resolve the ids with LinesOf and then remove the
 * narrator's lines, so only speaking characters remain. A chapter keeps one narrated text
 * separately; a fight keeps none.
 */
#include "client/quests/CutScene.h"

#include "base/core/Format.h"
#include "client/player/UserController.h"
#include "client/player/UserInfo.h"
#include "client/quests/Screens.h"
#include "client/screens/PopupSystem.h"
#include "shared/data/Storage.h"
#include "shared/tables/CharactersGSI.h"
#include "shared/tables/DialoguesGSI.h"
#include "shared/tables/ManagerJourneyFightsGSI.h"

#include <algorithm>
#include <charconv>
#include <span>

namespace tolvex {

namespace {

constexpr std::int16_t Narrator = 31; // a character without a portrait

// Ids without a dialogue row are skipped, so there may be fewer lines than ids. The manager's name
// is passed to each line as a format argument, which requires a loaded user.
template<class Id>
std::vector<CutScene::Line> LinesOf(std::span<const Id> ids) {
    std::vector<CutScene::Line> lines;
    for (const Id id : ids)
        if (const auto row = Storage::GetGrid<DialoguesGSI>()->Get(static_cast<std::int32_t>(id)))
            lines.push_back(
                {row->CharacterId, Format(Culture::Current(), row->Line(), UserController::User()->ManagerName)});
    return lines;
}

bool IsNarrated(const CutScene::Line& line) {
    return line.character == Narrator;
}

}

// The first line is the chapter's motto, which is shown on its page.
CutScene CutScene::OfChapter(const UserQuest& chapter) {
    const auto& row = *chapter.StorageData();
    const std::span ids(row.DialoguesIds);
    CutScene scene{.picture = row.AssetId};
    // Taking the minimum keeps the offset valid for a chapter without dialogues: of four ids the
    // last three are used, of none, none.
    scene.lines = LinesOf(ids.subspan(std::min<std::size_t>(1, ids.size())));
    // The narration must be copied before the narrator's lines are erased. Only the first of them
    // is kept.
    const auto told = std::ranges::find_if(scene.lines, &IsNarrated);
    if (told != scene.lines.end()) scene.narration = told->text;
    std::erase_if(scene.lines, &IsNarrated);
    return scene;
}

CutScene CutScene::OfFight(const ManagerJourneyFightsGRSI& fight, CutSceneType type) {
    // Every type other than Prefight and PostFight_Win ends up with the loss dialogues.
    const auto& ids = type == CutSceneType::Prefight        ? fight.PreDialoguesIds
                      : type == CutSceneType::PostFight_Win ? fight.WinDialoguesIds
                                                            : fight.LossDialoguesIds;
    CutScene scene{.type = type, .arena = fight.ArenaId, .opponent = static_cast<std::int16_t>(fight.CharacterId)};
    scene.lines = LinesOf(std::span(ids));
    std::erase_if(scene.lines, &IsNarrated);
    return scene;
}

// The table stores this number as text.
std::int32_t CutScene::PortraitOf(std::int16_t character) {
    const auto row = Storage::GetGrid<CharactersGSI>()->Get(character);
    std::int32_t id = 0;
    // If the text does not begin with a number, from_chars leaves the id at 0, the value for no
    // portrait.
    if (row) std::from_chars(row->LargeAssetId.data(), row->LargeAssetId.data() + row->LargeAssetId.size(), id);
    return id;
}

void CutScene::Play(const Delegate<>& whenFinished) const {
    PopupSystem::Instance().Show(Popups::CutSceneDisplay, *this, whenFinished);
}

}
