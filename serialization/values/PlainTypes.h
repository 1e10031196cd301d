#pragma once

#include "serialization/records/TypeDescriptor.h"

namespace Ovrin {

/// The types without fields or members that documents can name, in the order of their ids. The unsigned
/// integers aren't among them: they stand in fields only.
inline constexpr TypeDescriptor PlainTypes[]{
    {TypeKind::Plain, 0, 0, "", "bool", "bool"},     {TypeKind::Plain, 0, 1, "", "byte", "byte"},
    {TypeKind::Plain, 0, 2, "", "short", "short"},   {TypeKind::Plain, 0, 3, "", "int", "int"},
    {TypeKind::Plain, 0, 4, "", "long", "long"},     {TypeKind::Plain, 0, 5, "", "float", "float"},
    {TypeKind::Plain, 0, 6, "", "double", "double"}, {TypeKind::Plain, 0, 7, "", "char", "char"},
    {TypeKind::Plain, 0, 8, "", "uuid", "uuid"},     {TypeKind::Plain, 0, 9, "", "string", "string"},
    {TypeKind::Plain, 0, 10, "", "bytes", "bytes"},  {TypeKind::Plain, 0, 11, "", "list", "list"},
    {TypeKind::Plain, 0, 12, "", "set", "set"},      {TypeKind::Plain, 0, 13, "", "map", "map"},
};

}  // namespace Ovrin
