#pragma once

#include "base/engine/Component.h"
#include "base/ui/ListEntry.h"

#include <concepts>

namespace tolvex::ui {

// A row or cell of a ListView, which is reused for different entries. Derive from RowOf.
class ListRow : public Component {
public:
    // For the current entry.
    int Index() const { return index; }
    std::int64_t Id() const { return id; }
    bool IsChosen() const { return isChosen; }

    // Tells the list's owner that the row was pressed: `click: Press`.
    void Press();

    // The entries that it can show, and their ids.
    virtual bool Takes(const ListEntry& entry) const = 0;
    virtual std::int64_t IdOf(const ListEntry& entry) const = 0;

    DESCRIBED(ListRow)

protected:
    virtual void SetEntry(const ListEntry& entry) = 0;
    // Called after each Fill and when the selection changes. An object called `chosen` is shown and hidden
    // automatically.
    virtual void ShowChosen(bool /*isChosen*/) {}

private:
    friend class ListView;

    void Show(const ListEntry& entry, int at, std::int64_t chosenId);
    void Choose(std::int64_t chosenId);

    Ref<SceneObject> chosen;
    int index = -1;
    std::int64_t id = 0;
    bool isChosen = false;
};

// A row for entries of type T:
//
//   class RankingRow : public ui::RowOf<HighscoreDTO> {
//       void Fill(const HighscoreDTO& entry) override { userName->SetText(ui::Markup::Escape(entry.ManagerName)); }
//   };
//   DESCRIBE(RankingRow, ui::ListRow) { FIELDS(userName); }
template<class T>
class RowOf : public ListRow {
public:
    bool Takes(const ListEntry& entry) const final { return entry.As<T>(); }
    std::int64_t IdOf(const ListEntry& entry) const final {
        const T* const own = entry.As<T>();
        return own ? IdOf(*own) : 0;
    }

protected:
    virtual void Fill(const T& entry) = 0;
    // Identifies an entry, even after reloading. 0: it has no id.
    virtual std::int64_t IdOf(const T& entry) const {
        if constexpr (requires {
                          { entry.Id } -> std::convertible_to<std::int64_t>;
                      })
            return static_cast<std::int64_t>(entry.Id);
        else
            return 0;
    }

private:
    void SetEntry(const ListEntry& entry) final { Fill(*entry.As<T>()); }
};

}
