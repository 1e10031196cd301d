#pragma once

#include <string_view>
#include <utility>

#include "core/events/Event.h"

namespace Ovrin {

/// Base of objects that announce each change of their properties, by the property's name:
///
///     void SetLanguage(std::string language) { SetProperty(_language, std::move(language), "Language"); }
class NotifyPropertyChanged : public Trackable {
public:
    Event<NotifyPropertyChanged&, std::string_view> PropertyChanged;

protected:
    /// Without a name, any property may have changed.
    void RaisePropertyChanged(std::string_view name = {}) { PropertyChanged(*this, name); }

    /// Stores the value and announces it, unless it is the one already stored.
    template <class T>
    void SetProperty(T& field, std::type_identity_t<T> value, std::string_view name) {
        if (field == value) return;
        field = std::move(value);
        RaisePropertyChanged(name);
    }
};

}  // namespace Ovrin
