#pragma once

#include <functional>
#include <map>

#include "core/errors/TypeName.h"
#include "stand-in/state/DocumentText.h"
#include "stand-in/state/Store.h"

namespace StandIn {

/// The documents that one command works on. Change them in place: all are saved when the command has ended
/// well, and none when it throws. A document is found by its type, its owner and, where there are several, a
/// name.
class Transaction {
public:
    /// The owner of what belongs to no account.
    static constexpr std::int64_t Everybody = 0;

    explicit Transaction(Store& store) : _store(store) {}

    /// Null when there is none.
    template <class T>
    T* Find(std::int64_t owner, std::string_view name = {}) {
        return static_cast<T*>(Open(KeyOf<T>(owner, name), FormOf<T>).Object.get());
    }

    /// A new one when there is none.
    template <class T>
    T& Of(std::int64_t owner, std::string_view name = {}) {
        Document& document = Open(KeyOf<T>(owner, name), FormOf<T>);
        if (!document.Object) document.Object = std::make_shared<T>();
        return *static_cast<T*>(document.Object.get());
    }

    template <class T>
    T& Shared(std::string_view name = {}) {
        return Of<T>(Everybody, name);
    }

    /// References to it hold until the command ends.
    template <class T>
    void Remove(std::int64_t owner, std::string_view name = {}) {
        _removed.push_back(std::move(Open(KeyOf<T>(owner, name), FormOf<T>).Object));
    }

    /// Of one owner or of all, the oldest first.
    template <class T>
    std::vector<T*> All(std::optional<std::int64_t> owner = std::nullopt) {
        std::vector<T*> all;
        for (const DocumentKey& key : Keys(KeyOf<T>({}, {}).Kind, owner))
            if (T* document = Find<T>(key.Owner, key.Name)) all.push_back(document);
        return all;
    }

    /// 1, 2, 3 and so on, for each kind of thing that needs an id.
    std::int64_t NextNumber(std::string_view kind);

    void Commit();

private:
    struct Form {
        std::shared_ptr<void> (*Read)(std::string_view text);
        std::string (*Write)(const void* object);
    };
    struct Document {
        const Form* Type;
        std::optional<std::string> Stored;
        std::shared_ptr<void> Object;
    };

    template <class T>
    static constexpr Form FormOf{
        [](std::string_view text) -> std::shared_ptr<void> {
            return std::make_shared<T>(FromDocumentText<T>(text));
        },
        [](const void* object) { return ToDocumentText(*static_cast<const T*>(object)); }};

    template <class T>
    static DocumentKey KeyOf(std::int64_t owner, std::string_view name) {
        return {ShortTypeName(typeid(T)), owner, std::string(name)};
    }

    Document& Open(const DocumentKey& key, const Form& form);
    std::vector<DocumentKey> Keys(const std::string& kind, std::optional<std::int64_t> owner) const;

    Store& _store;
    std::map<DocumentKey, Document> _documents;
    std::vector<std::shared_ptr<void>> _removed;
};

}  // namespace StandIn
