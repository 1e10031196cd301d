#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "game/ui/widgets/lists/AwaitedContent.h"
#include "game/ui/widgets/lists/ChildPool.h"

namespace Havrel {

/// Rows under a heading, which goes when there are none. A guild has too few members, and the server suggests
/// too few guilds, for a list that only keeps the rows in view.
template <class Entry>
struct EntryList {
    /// Adds it to a column.
    template <class Parent>
    void Build(const Parent& column, std::string name, std::string_view headingKey) {
        const auto section = column.Column(std::move(name));
        if (!headingKey.empty()) section.Heading(headingKey).FontSize(36);
        Section = section;
        Rows.Parent = section.Column("Rows");
        _waiting = column.template Add<AwaitedContent>();
    }

    void Show(const std::vector<typename Entry::Data>& entries) {
        _waiting->Stop();
        Rows.Clear();
        Section->SetActive(!entries.empty());
        for (const auto& data : entries)
            Rows.Get().Initialize(data);
    }

    /// For the task that will show them. It tells whether they have come.
    void Await(Task<bool> fetch, Handler<> retry) {
        if (!fetch.IsCompleted()) Show({});
        _waiting->Await(std::move(fetch), std::move(retry));
    }

    Wired<GameObject> Section;
    ChildPool<Entry> Rows;

private:
    Wired<AwaitedContent> _waiting;
};

}  // namespace Havrel
