/*
 * Looks up the tag records behind a character's references, and turns tags into pairs of text keys
 * and a colour into its name. AddTagsByCategory gets its tags through ICharacterDataWrapper, so
 * characters and raid bosses share one path.
 */
#include "models/characters/CharacterTags.h"

#include <algorithm>

#include "data/BattleCharacterData.h"
#include "data/CharacterTagData.h"
#include "data/ColorConfig.h"
#include "data/ColorInfo.h"
#include "data/TagCategoryData.h"
#include "data/colors/ColorInfos.h"
#include "data/database/DataExtensionMethods.h"
#include "models/characters/ICharacterDataWrapper.h"
#include "runtime-kit/extensions/ListExtensions.h"
#include "support/collections/Empty.h"

namespace Havrel {

std::vector<std::shared_ptr<const CharacterTagData>> GetTags(const BattleCharacterData& character,
                                                             const IDatabaseService& database) {
    std::vector<std::shared_ptr<const CharacterTagData>> tags;
    for (const DataReference& tag : OrEmpty(character.Tags))
        AddIfNotNull(tags, GetData<CharacterTagData>(tag, database));
    return tags;
}

void AddTagsByCategory(const ICharacterDataWrapper& character, const IDatabaseService& database,
                       std::vector<std::pair<std::string, std::string>>& texts) {
    const auto tags = character.Tags();
    // Holds one entry per tag, repeats included. Tags of categories A, B and A, with priorities 2
    // for A and 1 for B, give B, A, A, and both A pairs name the first A tag.
    std::vector<std::shared_ptr<const TagCategoryData>> categories;
    for (const auto& tag : tags)
        AddIfNotNull(categories, GetData<TagCategoryData>(tag->Category, database));
    // Being stable, the sort keeps categories of equal priority in tag order.
    std::ranges::stable_sort(categories, {}, &TagCategoryData::Priority);

    for (const auto& category : categories) {
        const auto first = std::ranges::find(
            tags, *category->Uid, [](const auto& tag) -> auto& { return tag->Category.Uid; });
        texts.emplace_back(OrEmpty(category->LocalizationKey), OrEmpty((*first)->LocalizationKey));
    }
}

// Goes back from the attack stat to the colour, so the character must have a ColorInfo.
std::string GetColorName(const ICharacterDataWrapper& character, const IDatabaseService& database) {
    const auto config = database.GetConfig<ColorConfig>();
    return std::string(ToString(GetColorType(*config, character.ColorInfo()->AttackStat)));
}

}  // namespace Havrel
