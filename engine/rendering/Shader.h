#pragma once

#include <string_view>

#include "core/Namespaces.h"

namespace Ostrel {

/// The ways in which a material can draw.
enum class Shader {
    Plain,
    /// Adds its light to what lies behind.
    Additive,
    Grey,
    /// Only for `Blit`.
    Blur
};

/// The properties that change the picture.
namespace ShaderProperty {

inline constexpr std::string_view Tint = "_Color";
/// For lines, meshes and particles. A sprite brings its own.
inline constexpr std::string_view MainTexture = "_MainTex";
/// From 0 to 1: how much it lights up, as when it is hit.
inline constexpr std::string_view Flash = "_Flash";
/// From 0 to 1: how much of a line is drawn. All of it unless set.
inline constexpr std::string_view Fill = "_Fill";
/// Along X, Y or both, and how far.
inline constexpr std::string_view BlurDirection = "_BlurDir";
inline constexpr std::string_view BlurIntensity = "_BlurIntensity";

}  // namespace ShaderProperty

class MaterialProperties;

/// What every shader may read. They begin anew with each frame loop.
MaterialProperties& GlobalShaderValues();

}  // namespace Ostrel
