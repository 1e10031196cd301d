#pragma once

#include "engine/art/SpriteRecipe.h"
#include "engine/art/painting/Painter.h"

// A hero is painted facing us, with the middle at X = 0, the top of the head near Y = 12 and the soles at Y =
// 140.

namespace Ostrel {

class Dice;
struct Hero;

/// One of the things to choose from for a part of a hero, painted behind the body, in front of it, or both.
struct HeroPart {
    using Layer = void (*)(Painter& painter, const Hero& hero);

    std::string_view Name;
    Layer Front = nullptr;
    Layer Behind = nullptr;
};

struct HeroBuild {
    std::string_view Name;
    /// Half widths, and how thick the limbs are.
    float Shoulders;
    float Waist;
    float Limbs;
    /// For what has no human shape: all of it, and how much lower than a face its portrait is taken.
    HeroPart::Layer Whole = nullptr;
    float Focus = 0;
};

struct Hero {
    /// What the recipe leaves open follows from its `seed`.
    static Hero Read(SpriteRecipe& recipe);

    Color Suit;
    Color Accent;
    Color Skin;
    Color HairColor;
    /// Of eyes that glow, and of magic.
    Color Glow;
    Path Emblem;
    bool IsFierce;
    const HeroBuild* Build;
    const HeroPart* Head;
    const HeroPart* Hair;
    const HeroPart* Back;
    const HeroPart* Weapon;

    /// Of the hand that holds the weapon.
    Vector2 Fist() const noexcept { return {-Build->Shoulders - 17, 84}; }

    void Paint(Painter& painter) const;
};

void PaintDrone(Painter& painter, const Hero& hero);
void PaintBarricade(Painter& painter, const Hero& hero);

const HeroPart& ReadHead(SpriteRecipe& recipe, Dice& dice);
const HeroPart& ReadHair(SpriteRecipe& recipe, Dice& dice);
const HeroPart& ReadBack(SpriteRecipe& recipe, Dice& dice);
const HeroPart& ReadWeapon(SpriteRecipe& recipe, Dice& dice);

}  // namespace Ostrel
