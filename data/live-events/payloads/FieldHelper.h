#pragma once

#include <optional>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "data/live-events/payloads/SerializationParser.h"

// How the tool in which live events are written asks for the fields of a payload. The client itself acts on
// none of this; what it insists on is marked `Required` in the records.

namespace Havrel {

/// What becomes of a field when another one has a certain value. Flags.
enum class OnRelativeMatch {
    None = 0,
    Enabled = 1,
    Disabled = 2,
    Visible = 4,
    Hidden = 8,
    Required = 16,
    NotRequired = 32,
    EnabledRequired = Enabled | Required,
    VisibleRequired = Visible | Required,
    DisabledNotRequired = Disabled | NotRequired,
    HiddenNotRequired = Hidden | NotRequired
};

struct RelativeField {
    /// The other field. Without one, the state always holds.
    std::string_view Key;
    std::string_view Value;
    OnRelativeMatch State = OnRelativeMatch::None;

    // None where it says nothing about that.
    std::optional<bool> Enabled() const;
    std::optional<bool> Visible() const;
    std::optional<bool> Required() const;
};

/// What the tool lets authors pick from.
enum class FieldContent {
    Plain,
    AssetReference,  // the records and assets of the design
    TextureLink,     // the content server's pictures; see `PvrPattern`
    EventTrackingId  // other live events
};

struct FieldForm {
    std::string_view Key;
    /// Authors don't see a field that has none.
    std::string_view DisplayName;
    FieldContent Content = FieldContent::Plain;
    RelativeField Relative;
    std::string_view Tooltip;
};

class FieldHelper {
public:
    /// No key may hold any of these.
    static constexpr std::string_view InvalidCharacters = ".#$/[]\n";
    /// The paths of textures.
    static constexpr std::string_view PvrPattern = R"(.*\w.pvr$)";

    /// All fields of a record, those of its base last, or only those that authors see.
    template <PayloadRecord T>
    static std::vector<FieldForm> GetFields(bool onlyConfigurable = false) {
        std::vector<FieldForm> fields;
        const T record{};
        T::Fields(record, [&](std::string_view key, const auto&, Required = {}) {
            const FieldForm form = Find(typeid(T), key);
            if (!onlyConfigurable || !form.DisplayName.empty()) fields.push_back(form);
        });
        return fields;
    }

private:
    /// Only the key for a field that nothing is said about.
    static FieldForm Find(const std::type_info& record, std::string_view key);
};

}  // namespace Havrel
