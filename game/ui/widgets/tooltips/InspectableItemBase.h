#pragma once

#include <functional>
#include <memory>
#include <string>

#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

class ITooltipService;
struct ResourceData;

/// Opens the tooltip of a resource when its object is tapped or held.
class InspectableItemBase : public Component {
public:
    /// Gives its node an `InteractiveButton` with both calls bound.
    static void Build(Builder<InspectableItemBase>& ui);

    std::shared_ptr<const Havrel::ResourceData> ResourceData;

    /// In place of the tooltip; it gets the resource's friendly name. An empty one ends that.
    void SetCustomCallback(Handler<std::string> callback) { _customCallback = std::move(callback); }

    void OnItemPressed() { HandlePress(); }
    void OnItemLongPressed() { HandlePress(); }

protected:
    virtual void HandlePress();
    /// Nothing happens while there is no service.
    void Open(const std::function<Routine(ITooltipService&)>& tooltip);

private:
    NotCloned<Handler<std::string>> _customCallback;
};

}  // namespace Havrel
