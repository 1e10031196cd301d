#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <variant>

#include "engine/math/Color.h"
#include "engine/math/Vector4.h"

namespace Ostrel {

class Texture;

/// Values by name, for shaders to read: those of a material, what one renderer puts over them, or the global
/// ones. Any name is kept; `Shader` has those that change the picture.
class MaterialProperties {
public:
    bool HasProperty(std::string_view name) const { return _values.contains(name); }
    bool IsEmpty() const noexcept { return _values.empty(); }
    void Clear() noexcept { _values.clear(); }

    /// None unless it has been set to a T.
    template <class T>
    const T* Find(std::string_view name) const {
        const auto found = _values.find(name);
        return found == _values.end() ? nullptr : std::get_if<T>(&found->second);
    }

    // What hasn't been set is 0, white or none.
    float GetFloat(std::string_view name) const { return Get(name, 0.f); }
    Color GetColor(std::string_view name) const { return Get(name, Color::White()); }
    Vector4 GetVector(std::string_view name) const { return Get(name, Vector4{}); }
    std::shared_ptr<const Texture> GetTexture(std::string_view name) const {
        return Get(name, std::shared_ptr<const Texture>());
    }

    void SetFloat(std::string_view name, float value) { Set(name, value); }
    void SetColor(std::string_view name, Color value) { Set(name, value); }
    void SetVector(std::string_view name, Vector4 value) { Set(name, value); }
    void SetTexture(std::string_view name, std::shared_ptr<const Texture> value) {
        Set(name, std::move(value));
    }

private:
    using Value = std::variant<float, Color, Vector4, std::shared_ptr<const Texture>>;

    template <class T>
    T Get(std::string_view name, T otherwise) const {
        const T* const value = Find<T>(name);
        return value ? *value : otherwise;
    }
    void Set(std::string_view name, Value value);

    std::map<std::string, Value, std::less<>> _values;
};

}  // namespace Ostrel
