#pragma once

namespace Havrel {

/// The two popups, and the kind of asset "Cinematic": a slow pan over a sprite of its bundle, with captions.
///
///     arrival.prefab  Cinematic  IDS_ARRIVAL_1 IDS_ARRIVAL_2 picture=harbour-at-night
void RegisterCinematicAssets();

}  // namespace Havrel
