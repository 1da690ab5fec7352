#include "ui/loading/CLoadingCover.h"

#include "core/Constants.h"
#include "display/Quad.h"
#include "display/SlicedImage.h"
#include "resources/loading/CAssetManager.h"
#include "resources/text/LocalizedText.h"

namespace marovell {

namespace {

constexpr double middle = Constants::STAGE_WIDTH / 2.0;

struct Look {
    const char* picture;
    double textY;
    std::optional<Color> textColor;  // else as it is
};
constexpr Look looks[] = {
    {"freeBet_BG", 712, {}}, {"RoundTournament_BG", 696, LoadingLine::blue}, {"SpinNGo_BG", 684, white}};

std::shared_ptr<TextField> line(double y, double height, double size, Color color) {
    const auto text = loadingText(Constants::STAGE_WIDTH, height, size, color);
    text->y(y);
    return text;
}

void showPicture(Image& image, const char* name) {
    image.texture(CAssetManager::getInstance().getTexture(name));
    image.takeSize();
}

}  // namespace

CLoadingCover::CLoadingCover(bool isHalloween) {
    m_dim = std::make_shared<Quad>(Constants::STAGE_WIDTH, Constants::STAGE_HEIGHT, 0);
    m_dim->alpha(0.5);
    m_rays->x(middle);
    m_rays->y(230);
    m_rays->scaleX(2.2);
    m_rays->scaleY(2.2);
    m_line->x(middle);
    if (isHalloween) m_line->color(white);
    makeDescription();
    const std::shared_ptr<Node> fromTheBack[] = {m_picture, m_dim, m_rays, m_front, m_signs, m_description, m_line};
    for (const auto& part : fromTheBack) add(part);
    visible(false);
}

void CLoadingCover::makeDescription() {
    constexpr double top = 530, height = 205, halfWidth = 485;
    const TexturePtr picture = CAssetManager::getInstance().getTexture("BlackJack_Popup_Profile_ID_Back");
    for (const int side : {-1, 1}) {
        const auto bracket = std::make_shared<ThreeSlice>(picture, 29, 1, ThreeSlice::Direction::vertical);
        bracket->height(height);
        bracket->scaleX(-side);
        bracket->x(middle + side * halfWidth);
        bracket->y(top);
        m_description->add(bracket);
    }
    m_tipTitle = line(548, 44, 34, 0xA7EBF9);
    m_tip = line(592, 76, 24, white);
    m_description->add(m_tipTitle);
    m_description->add(m_tip);
}

void CLoadingCover::chooseTip() {
    constexpr int eliminationTitle = 64, winTitle = 383, shortestStackIsOut = 89, watchRivals = 90, mostChips = 91,
                  winTheRound = 92;
    const bool first = World::current().loop().random()() % 2 == 0;
    m_tipTitle->text(localized(first ? eliminationTitle : winTitle));
    m_tip->text(first ? localized(shortestStackIsOut) + " \n" + localized(watchRivals)
                      : localized(mostChips) + "\n" + localized(winTheRound));
}

void CLoadingCover::show(Kind kind) {
    hide();
    visible(true);
    const Look& look = looks[int(kind)];
    showPicture(*m_picture, look.picture);
    m_line->y(look.textY);
    if (look.textColor) m_line->color(*look.textColor);

    const bool isRound = kind == Kind::roundTournament;
    m_dim->visible(isRound);
    m_description->visible(isRound);
    if (isRound) {
        chooseTip();
        showPicture(*m_front, "RoundTournament_Front");
        m_rays->OnPlayEffect();
    }
    if (kind == Kind::spinAndGo) {
        play(m_wheel, "spinandgoloading", {middle, 270});
    } else if (isRound) {
        play(m_cards, "jovloadingEffect", {1044, 626}, 0.57);
    } else {
        play(m_cards, "jovloadingEffect", {middle, 638});
    }
}

void CLoadingCover::hide() {
    visible(false);
    m_picture->texture(nullptr);
    m_front->texture(nullptr);
    for (const auto& sign : {m_rays, m_cards, m_wheel}) {
        if (sign) sign->allStopEffect();
    }
}

void CLoadingCover::play(std::shared_ptr<CClipEffect>& sign, const char* name, Point place, double size) {
    if (!sign) {
        sign = loadingEffect(name);
        m_signs->add(sign);
    }
    sign->x(place.x);
    sign->y(place.y);
    sign->scaleX(size);
    sign->scaleY(size);
    sign->allPlayEffect();
}

}  // namespace marovell
