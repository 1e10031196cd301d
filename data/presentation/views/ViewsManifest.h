#pragma once

#include <memory>
#include <string_view>

#include "engine/objects/DataObject.h"
#include "support/collections/OrderedDictionary.h"

namespace Havrel {

struct GameObjectDataRef;

/// Where the templates of the game's screens and popups are, by their names. The names are fixed; a view may
/// be without a template.
class ViewsManifest final : public DataObject {
public:
    using View = std::shared_ptr<const GameObjectDataRef>;

    ViewsManifest();

    /// Null for a view without a template, and, reported, for a name that no view has.
    View Get(std::string_view viewName) const;

    /// Fails when no view has the name.
    void Set(std::string_view viewName, View view) { _views[viewName] = std::move(view); }

    const OrderedDictionary<std::string, View>& Views() const noexcept { return _views; }

private:
    OrderedDictionary<std::string, View> _views;
};

}  // namespace Havrel
