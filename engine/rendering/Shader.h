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
/// How far somebody has walked into the landscape that a sprite shows. The ground comes nearer, the faster
/// the nearer it is; what stands on the horizon stays. One step is half the way to the lower edge.
inline constexpr std::string_view Parallax = "_ParallaxStrength";
/// How high in the sprite that lies, from 0 to 1.
inline constexpr std::string_view Horizon = "_Horizon";
/// Along X, Y or both, and how far.
inline constexpr std::string_view BlurDirection = "_BlurDir";
inline constexpr std::string_view BlurIntensity = "_BlurIntensity";

}  // namespace ShaderProperty

class MaterialProperties;

/// What every shader may read. They begin anew with each frame loop.
MaterialProperties& GlobalShaderValues();

}  // namespace Ostrel
