/*
 * Turns each table scene into a gallery page that plays it in a loop. For each round a page makes
 * a new table, hides what the picture doesn't need, lays the cloth and the seats' portraits into
 * it, and then starts the scene on it. The pages hold references to the scenes, not copies, so the
 * scenes must outlive them.
 */
#include "pieces/Props.h"
#include "pieces/TableScenes.h"
#include "tools/gallery/Pages.h"

namespace marovell {

namespace gallery {
namespace {

// How the ids of the layout's elements begin that stay, and the left halves of what lies under them.
constexpr std::string_view furniture[] = {"oEdge",    "tablecolor",  "oCard",      "oTableChipBox",
                                          "userinfo", "dealerlayer", "playerlayer"};
// dress() lays each picture twice into its layer, the second time mirrored, to make up the whole.
constexpr std::pair<const char*, const char*> cloth[] = {{"oEdgeOut", "BlackJack_Table_EdgeOut_half_Round"},
                                                         {"tablecolor", "blackjack_tablecolor100"},
                                                         {"oEdgeInTable", "BlackJack_Table_EdgeIn_half_Round"}};

// Plays a scene over and over, on the green felt and without the table's controls.
class ScenePage : public Container {
public:
    explicit ScenePage(const TableScene& scene) {
        play(scene);
        m_again.every(scene.length + 500ms, [this, &scene] { play(scene); });
    }

private:
    void play(const TableScene& scene) {
        // The table of the last round goes first, so that tables don't pile up and the scene
        // starts on one that nothing has touched.
        props::disposeChildren(*this);
        const auto table = std::make_shared<BareTable>(scene.kind);
        add(table);
        dress(*table);
        scene.start(*table);
    }

    static void dress(BareTable& table) {
        const CGUIManager& layout = table.gs_oGUIManager();
        for (const auto& element : layout.getDisplayObject<Container>("mainui")->children()) {
            const auto isIt = [&](std::string_view kept) { return element->name().starts_with(kept); };
            // The beginning of the name decides, so "userinfo" keeps "userinfo3" as well. The
            // others are only made invisible and stay in the tree.
            if (std::ranges::none_of(furniture, isIt)) element->visible(false);
        }
        for (const auto& [layer, picture] : cloth) {
            for (const int side : {1, -1}) {
                // A scale of -1 mirrors a picture about its left edge, so the right half is set at
                // 1335 and reaches leftwards from there.
                const Point edge{side > 0 ? 0 : 1335.0, 0};
                props::addImage(*layout.getDisplayObject<Container>(layer), picture, edge)->scaleX(side);
            }
        }
        for (const auto& seat : table.pieces().gs_vGamePlayerUI()) {
            const std::string number = std::to_string(seat->gs_uiSeatId());
            // The seat's number leads to both names: seat 3 gets the picture "avata3" in the
            // holder below "userinfo3".
            const auto holder = layout.getParentChildObject<Container>("userinfo" + number, "blackjack_profile_bg");
            const auto face = props::addImage(*holder, "avata" + number);
            face->width(97);
            face->height(97);
        }
    }

    StepScope m_again;
};

}  // namespace

std::vector<Page> tablePages() {
    std::vector<Page> pages;
    for (const TableScene& scene : tableScenes()) {
        const auto make = [&scene] { return std::make_shared<ScenePage>(scene); };
        // With a length above zero, Viewer::takePictures() spreads a series of shots over the
        // scene.
        pages.push_back({"table-" + std::string(scene.name), make, scene.length});
    }
    return pages;
}

}  // namespace gallery

}  // namespace marovell
