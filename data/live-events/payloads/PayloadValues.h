#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <typeinfo>

#include "engine/math/Color.h"
#include "engine/math/Vector2.h"
#include "engine/math/Vector3.h"
#include "engine/math/Vector4.h"
#include "serialization/loose/LooseValue.h"
#include "support/bytes/Guid.h"
#include "support/time/DateTime.h"
#include "support/time/TimeSpan.h"

namespace Havrel {

/// The smallest things that payloads hold. Numbers, booleans and texts stand in for each other where that
/// makes sense; all else is refused.
namespace PayloadValues {

/// None for a map or a list.
std::optional<std::string> ScalarText(const LooseValue& payload);

/// The position of the key that the payload is.
std::size_t ReadMember(const LooseValue& payload, std::span<const std::string_view> keys,
                       const std::type_info& enumeration);
LooseValue WriteMember(std::size_t member, std::span<const std::string_view> keys,
                       const std::type_info& enumeration);

void Read(const LooseValue& payload, bool& value);
void Read(const LooseValue& payload, int& value);
void Read(const LooseValue& payload, std::int64_t& value);
void Read(const LooseValue& payload, std::string& value);
void Read(const LooseValue& payload, Guid& value);
inline LooseValue Write(bool value) { return value; }
inline LooseValue Write(int value) { return std::int64_t{value}; }
inline LooseValue Write(std::int64_t value) { return value; }
inline LooseValue Write(const std::string& value) { return value; }
inline LooseValue Write(const Guid& value) { return value.ToString(); }

// Whole milliseconds
void Read(const LooseValue& payload, TimeSpan& value);
void Read(const LooseValue& payload, DateTime& value);
LooseValue Write(TimeSpan value);
LooseValue Write(DateTime value);

/// Fractions travel as whole numbers, this many times as large, and are read in single precision.
inline constexpr int FloatLongOffset = 10'000'000;
void Read(const LooseValue& payload, float& value);
void Read(const LooseValue& payload, double& value);
LooseValue Write(float value);
LooseValue Write(double value);

// Maps of their components. Only those of a colour in bytes may be missing.
void Read(const LooseValue& payload, Color& value);
void Read(const LooseValue& payload, Color32& value);
void Read(const LooseValue& payload, Vector2& value);
void Read(const LooseValue& payload, Vector3& value);
void Read(const LooseValue& payload, Vector4& value);
LooseValue Write(const Color& value);
LooseValue Write(const Color32& value);
LooseValue Write(const Vector2& value);
LooseValue Write(const Vector3& value);
LooseValue Write(const Vector4& value);

}  // namespace PayloadValues

}  // namespace Havrel
