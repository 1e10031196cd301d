/*
 * Animates shader properties of bound materials from the curves of a clip. When the behaviour is
 * created it sets keywords, textures and scrolling speeds once; after that each frame evaluates
 * the curves at the elapsed share of the clip. A table ties each set of curves to its property
 * names, so one loop serves all three textures.
 */
#include "game/ui/timelines/MaterialClip.h"

#include <string_view>

#include "data/formulas/Curves.h"
#include "engine/math/Vector4.h"
#include "engine/rendering/Material.h"
#include "game/ui/widgets/animation/TargetMaterials.h"

namespace Havrel {

namespace {

struct Slot {
    // A pointer to a member of the clip, so `_clip.*slot.Curves` picks the set of curves that
    // belongs to the row.
    MaterialClip::TextureCurves MaterialClip::*Curves;
    std::string_view Keyword, Picture, Tint, Intensity, Scrolling;
};

// An empty keyword marks a texture that can't be switched off. For the dissolve, the `Intensity`
// curve drives the slider that says how far it has come.
constexpr Slot Slots[] = {
    {&MaterialClip::Main, {}, "_MainTex", "_Color", "_Intensity", "_ScrollingSpeedMain"},
    {&MaterialClip::Secondary, "_SECONDTEX", "_SecondaryTex", "_SecondaryColor", "_SecondaryIntensity",
     "_ScrollingSpeedSecondary"},
    {&MaterialClip::Dissolve, "_DISSOLVE", "_DissolveTex", "_DissolveColor", "_DissolveSlider",
     "_ScrollingSpeedDissolve"}};

class MaterialBehaviour final : public TimelineBehaviour {
public:
    MaterialBehaviour(const MaterialClip& clip, TargetMaterials materials)
        : _clip(clip), _materials(std::move(materials)) {
        // Nulls go first, since every later loop dereferences the materials unchecked.
        std::erase(_materials, nullptr);
        for (const auto& material : _materials)
            Prepare(*material);
    }

    void ProcessFrame(const TimelineFrame& frame) override {
        // Time 0.5 in a clip of 2 gives 0.25. A clip without length counts as finished, which also
        // avoids a division by zero.
        const float share = frame.Duration > 0 ? static_cast<float>(frame.Time / frame.Duration) : 1;
        for (const auto& material : _materials)
            Show(*material, share);
    }

private:
    bool IsOn(const Slot& slot) const { return slot.Keyword.empty() || (_clip.*slot.Curves).IsEnabled; }

    void Prepare(Material& material) const {
        const auto set = [&](std::string_view keyword, bool isOn) {
            // Keywords are switched off as explicitly as on, because the material may still carry
            // those of an earlier clip.
            isOn ? material.EnableKeyword(keyword) : material.DisableKeyword(keyword);
        };
        set("_SCROLLING", _clip.ScrollingEnabled);
        set("_GRADIENTMAP", _clip.GradientMapEnabled);
        for (const Slot& slot : Slots) {
            const auto& curves = _clip.*slot.Curves;
            if (!slot.Keyword.empty()) set(slot.Keyword, curves.IsEnabled);
            // Without a picture the material keeps the texture it has.
            if (IsOn(slot) && curves.Picture) material.SetTexture(slot.Picture, curves.Picture);
            if (!_clip.ScrollingEnabled) continue;
            const Vector4 old = material.GetVector(slot.Scrolling);
            // Only X and Y are the speed; Z and W are read first and written back. A speed of
            // (0.5, 0) turns (1, 1, 3, 4) into (0.5, 0, 3, 4).
            material.SetVector(slot.Scrolling,
                               {curves.ScrollingSpeed.X, curves.ScrollingSpeed.Y, old.Z, old.W});
        }
    }

    void Show(Material& material, float share) const {
        const auto at = [share](const AnimationCurve& curve) { return curve.Evaluate(share); };
        for (const Slot& slot : Slots) {
            // The properties of a disabled texture are left as they are.
            if (!IsOn(slot)) continue;
            const auto& curves = _clip.*slot.Curves;
            material.SetTextureScale(slot.Picture, {at(curves.Tiling[0]), at(curves.Tiling[1])});
            material.SetTextureOffset(slot.Picture, {at(curves.Offset[0]), at(curves.Offset[1])});
            material.SetColor(
                slot.Tint, {at(curves.Tint[0]), at(curves.Tint[1]), at(curves.Tint[2]), at(curves.Tint[3])});
            material.SetFloat(slot.Intensity, at(curves.Intensity));
        }
        // The border and the gradient map stand outside the table because no other texture has
        // such a property.
        if (_clip.Dissolve.IsEnabled) material.SetFloat("_DissolveBorder", at(_clip.DissolveBorderCurve));
        if (_clip.GradientMapEnabled)
            material.SetFloat("_GradientMapIntensity", at(_clip.GradientMapIntensitySliderCurve));
    }

    // Only a reference, so the clip must outlive its behaviour. The list of materials is a copy of
    // its own.
    const MaterialClip& _clip;
    TargetMaterials _materials;
};

}  // namespace

std::unique_ptr<TimelineBehaviour> MaterialClip::CreateBehaviour(const TimelineContext& context) const {
    const auto* const materials = context.Bindings.Get<TargetMaterials>(*this);
    return materials ? std::make_unique<MaterialBehaviour>(*this, *materials) : nullptr;
}

}  // namespace Havrel
