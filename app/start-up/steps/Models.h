#pragma once

// The boot steps that fill the models from the design, the live events and the player's state, in their
// order.

namespace Havrel::BootSteps {

void InitializeTutorial();
void InitializeRosterModel();
void InitializeResourceModel();
void InitializeLivingWorldModel();
void InitializeArmoryModel();
void InitializeQuestsModel();
void InitializePlayerInfoModel();
void InitializeShopModels();
void InitializeInterstitialsModel();
void InitializeUpsellsModel();

}  // namespace Havrel::BootSteps
