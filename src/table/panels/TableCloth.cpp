/*
 * Builds the cloth of a table from pictures: an outer edge, the felt and an inner edge, each laid
 * as two mirrored halves, then the ornaments of the inner edge. The channel code picks the felt
 * through the resource manager and the inner edge through a list kept here. A code that the list
 * doesn't hold gets the plain round edge without ornaments.
 */
#include "table/panels/TableCloth.h"

#include "pieces/Props.h"
#include "resources/loading/CGameResourceManager.h"
#include "state/CChannelListManager.h"
#include "ui/layout/CGUIManager.h"

namespace marovell {

namespace {

constexpr int spinAndGoEdge = 100000;

struct Ornament {
    const char* name;
    Point place;
};
struct InnerEdge {
    int channelCode;
    const char* name;
    std::vector<Ornament> ornaments = {};
};

// Finals and spin-and-go have edges of their own.
const InnerEdge& innerEdgeOf(int channelCode) {
    // Both are static because the function returns a reference into them.
    static const InnerEdge plain{0, "Round"};
    static const InnerEdge edges[] = {
        {2002,
         "2RoundOLas",
         {{"2RoundOLasSymbol", {614.45, 271.95}}, {"2RoundOLas_left", {0, 34}}, {"2RoundOLas_right", {1141.45, 34}}}},
        {3002, "2RoundOSyd"},
        {4002, "2RoundOMac", {{"2RoundOMacarSymbol", {625.45, 269.45}}}},
        {5002, "2RoundOtok", {{"2RoundOtokSymbol", {641.45, 272.45}}}},
        {6002, "2RoundOMonte"},
        {spinAndGoEdge, "SpinNGo", {{"SpinNGo_Symbol", {628, 551}}}},
    };
    // Spin-and-go channels are folded onto one key first, so they share an entry. Other codes are
    // looked up as they stand: 3002 finds "2RoundOSyd".
    const int code = CChannelListManager::IsSpinAndGo(channelCode) ? spinAndGoEdge : channelCode;
    const auto* edge = std::ranges::find(edges, code, &InnerEdge::channelCode);
    return edge == std::end(edges) ? plain : *edge;
}

// A picture of the left half, and its mirror image, which overlaps it a little.
void layHalves(Container& holder, const std::string& half) {
    // The right half is flipped about its own origin, so it is placed at its far end. With a width
    // of 600 it stands at 1199.5 and reaches back to 599.5, half a unit over the left one, which
    // leaves no seam.
    const auto left = props::addImage(holder, half),
               right = props::addImage(holder, half, {2 * left->width() - 0.5, 0});
    right->scaleX(-1);
    left->touchable(true);  // for the gestures
    right->touchable(true);
}

}  // namespace

void SetTable(const CGUIManager& layout, int channelCode) {
    const std::string edgePrefix = "BlackJack_Table_EdgeIn_half_";
    const InnerEdge& edge = innerEdgeOf(channelCode);
    Container& inside = *layout.getDisplayObject<Container>("oEdgeInTable");
    layHalves(*layout.getDisplayObject<Container>("oEdgeOut"), "BlackJack_Table_EdgeOut_half_Round");
    layHalves(*layout.getDisplayObject<Container>("tablecolor"),
              "blackjack_tablecolor" + std::to_string(CGameResourceManager::tableOf(channelCode)));
    layHalves(inside, edgePrefix + edge.name);
    // Added after the halves, so that they lie on top of them.
    for (const Ornament& ornament : edge.ornaments) props::addImage(inside, edgePrefix + ornament.name, ornament.place);
}

}  // namespace marovell
