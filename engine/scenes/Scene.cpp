/*
 * Constructs and destroys scenes where `GameObject` is complete, as its owning pointers require.
 */
#include "engine/scenes/Scene.h"

#include "engine/objects/GameObject.h"

namespace Ostrel {

Scene::Scene(std::string name, bool isLive) : _name(std::move(name)), _isLive(isLive) {}

Scene::~Scene() = default;

}  // namespace Ostrel
