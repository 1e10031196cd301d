#pragma once

namespace Havrel {

/// The kinds of assets `puppet FIGURE [body=usual|big|small|equipment]` and
/// `boss FIGURE [acts=common|morvokh|wyssandra|drumaxis]`, where the figure is a sprite of the same bundle.
void RegisterPuppets();

}  // namespace Havrel
