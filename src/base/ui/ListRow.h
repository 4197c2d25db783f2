#pragma once

#include "base/engine/Component.h"
#include "base/ui/ListEntry.h"

#include <concepts>

namespace tolvex::ui {

// A row or cell of a ListView, which shows one entry after another. Its class derives from RowOf.
class ListRow : public Component {
public:
    // Of the entry that it shows now.
    int Index() const { return index; }
    std::int64_t Id() const { return id; }
    bool IsChosen() const { return isChosen; }

    // Tells the list, whose owner says what follows: `click: Press`.
    void Press();

    // What it can show, and what tells that apart from the others.
    virtual bool Takes(const ListEntry& entry) const = 0;
    virtual std::int64_t IdOf(const ListEntry& entry) const = 0;

    DESCRIBED(ListRow)

protected:
    virtual void Take(const ListEntry& entry) = 0;
    // After each Fill, and when the list has another chosen entry. An object called `chosen` is shown and hidden by itself.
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

// A row that says what it shows of a T:
//   class RankingRow : public ui::RowOf<HighscoreDTO> {
//       void Fill(const HighscoreDTO& entry) override { userName->SetText(ui::Markup::Escape(entry.ManagerName)); }
//   };
//   DESCRIBE(RankingRow) { d.Base<ui::ListRow>().Field("userName", &RankingRow::userName); }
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
    // Tells entries apart, also when the data come anew. 0: it has none.
    virtual std::int64_t IdOf(const T& entry) const {
        if constexpr (requires {
                          { entry.Id } -> std::convertible_to<std::int64_t>;
                      })
            return static_cast<std::int64_t>(entry.Id);
        else
            return 0;
    }

private:
    void Take(const ListEntry& entry) final { Fill(*entry.As<T>()); }
};

}
