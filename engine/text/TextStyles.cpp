/*
 * Keeps one table of named styles and numbered inline icons, built at its first use. An icon is a
 * style too: its opening markup is a sprite tag with the icon's index in the list of pictures. A
 * text's style name thus leads through Find to markup, and the number in that to Icon, which
 * paints the picture when it is first asked for. Nothing is ever removed, so numbers once given
 * stay valid.
 */
#include "engine/text/TextStyles.h"

#include <fmt/core.h>
#include <map>
#include <vector>

#include "engine/art/PaintSprite.h"
#include "support/text/LetterCase.h"

namespace Ostrel {

namespace {

using Style = std::pair<std::string_view, std::string_view>;

// Texts name the first eight by their numbers.
constexpr Style Icons[] = {{"energy", "item energy"},
                           {"coin", "item coin"},
                           {"diamond", "item diamond"},
                           {"gemBlue", "gem blue"},
                           {"gemRed", "gem red"},
                           {"gemGreen", "gem green"},
                           {"gemYellow", "gem yellow"},
                           {"gemPurple", "gem purple"},
                           {"pvpEnergy", "item energy color=#FF6A4D"},
                           {"guild_energy", "item energy color=#4FB4FF"},
                           {"guild_credit", "item crest color=#3F8CF5 icon=account-multiple"},
                           {"pvpSC", "item crest"},
                           {"challengeToken", "item ticket"},
                           {"characterCredit", "item token"},
                           {"characterCreditSuperior", "item token color=#C468FF icon=crown"},
                           {"gachaPieceBasic", "item capsule color=#45C97A"},
                           {"gachaPieceHeroes", "item capsule icon=shield"},
                           {"gachaPieceVillains", "item capsule color=#F0435E icon=skull"},
                           {"gachaPiecePremium", "item capsule color=#FFB62E icon=crown"},
                           {"elementBasic", "item crystal color=#AEBBD6"},
                           {"elementImproved", "item crystal color=#3FDB75"},
                           {"elementAdvanced", "item crystal color=#35AAFF"},
                           {"elementUnique", "item crystal"},
                           {"elementLegendary", "item crystal color=#FFB01F"},
                           {"arrowIncrease", "shape arrow fill=#8CF59A,#27B653"},
                           {"arrowDecrease", "shape arrow turn=180 fill=#FF8A8A,#E0304A"},
                           {"enemy", "item object icon=skull color=#FF6B7A"}};

// Endings of gem names, with the words they add to the recipe. The words bring their own leading
// space, because they are appended directly.
constexpr Style GemKinds[] = {{"", ""},
                              {"Row", " row"},
                              {"Column", " column"},
                              {"Cross", " cross"},
                              {"Bomb", " bomb"},
                              {"Color", " color"},
                              {"Mirethra", " icon=moon"},
                              {"Intel", " icon=eye"},
                              {"Dummy", " icon=help"},
                              {"Morvokh", " icon=skull"}};

constexpr Style Colors[] = {{"textPrimary", "#F4F6FF"}, {"textHighlight", "#FFD257"},
                            {"textBonus", "#6FF08C"},   {"textPenalty", "#FF6473"},
                            {"textGreen", "#6FF08C"},   {"textBlue", "#62C4FF"}};

// Either a recipe still to be painted, or a finished picture with an empty recipe.
struct Icon {
    std::string Recipe;
    /// Made when it is first shown.
    std::shared_ptr<const Sprite> Picture{};
};

// The transparent comparison lets Find search with a string_view without making a string of it.
struct Sheet {
    std::map<std::string, TextStyle, std::less<>> Styles{
        {"btn_title", {"<b>", "</b>"}},
        {"newstat", {"<b><color=#6FF08C> › ", "</color></b>"}},
        {"missionSubTitle", {"<size=75%><color=#AEB6DC>", "</color></size>"}}};
    std::vector<Icon> Pictures;

    // The table of icons must come first, so that each gets its row as its number: energy is 0 and
    // gemPurple 7. The generated gems follow from 27 on.
    Sheet() {
        for (const auto& [name, recipe] : Icons)
            AddIcon(std::string(name), {std::string(recipe)});
        // Names each colour with each kind, so Blue and Row give gemBlueRow with the recipe "gem
        // blue row". Plain names such as gemBlue are in the table already, so AddIcon turns them
        // down and they keep their low numbers.
        for (const std::string_view color : {"", "Blue", "Red", "Green", "Yellow", "Purple", "NoColor"}) {
            // No colour and NoColor both give a white stone, under separate names and numbers.
            const std::string stone = color.empty() || color == "NoColor" ? "white" : ToLower(color);
            for (const auto& [kind, words] : GemKinds)
                AddIcon(fmt::format("gem{}{}", color, kind), {fmt::format("gem {}{}", stone, words)});
        }
        for (const auto& [name, color] : Colors)
            Styles.emplace(name, TextStyle{fmt::format("<color={}>", color), "</color>"});
    }

    // The number is the index that the picture is about to get. If the name is taken, neither the
    // style nor the picture is added, and the number goes to the next icon; otherwise the numbers
    // after it would point to the wrong pictures.
    void AddIcon(std::string style, Icon icon) {
        if (Styles.emplace(std::move(style), TextStyle{fmt::format("<sprite={}>", Pictures.size())}).second)
            Pictures.push_back(std::move(icon));
    }
};

// Built by the first caller, so that it is ready even for code that runs before main.
Sheet& TheSheet() {
    static Sheet sheet;
    return sheet;
}

}  // namespace

// Null for an unknown name. The pointer stays valid when styles are added later, since a map
// doesn't move its entries.
const TextStyle* TextStyles::Find(std::string_view name) {
    const auto found = TheSheet().Styles.find(name);
    return found == TheSheet().Styles.end() ? nullptr : &found->second;
}

// With a picture already there, Icon never turns to the empty recipe. Under a name that is taken,
// the picture is dropped without an error.
void TextStyles::AddIcon(std::string style, std::shared_ptr<const Sprite> picture) {
    TheSheet().AddIcon(std::move(style), {"", std::move(picture)});
}

int TextStyles::IconCount() { return static_cast<int>(TheSheet().Pictures.size()); }

// Paints at the first request and keeps the result for later ones. A number that was never given,
// negative ones included, throws std::out_of_range. The sprite lives on the heap, so the reference
// outlasts a growing list.
const Sprite& TextStyles::Icon(int icon) {
    auto& [recipe, picture] = TheSheet().Pictures.at(icon);
    if (!picture) picture = PaintSprite(recipe);
    return *picture;
}

// The view points into the list of pictures, which may move when an icon is added, so it shouldn't
// be kept beyond that.
std::string_view TextStyles::IconRecipe(int icon) { return TheSheet().Pictures.at(icon).Recipe; }

}  // namespace Ostrel
