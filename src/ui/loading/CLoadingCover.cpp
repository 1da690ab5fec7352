#include "ui/loading/CLoadingCover.h"

#include "core/Constants.h"
#include "display/Quad.h"
#include "display/SlicedImage.h"
#include "resources/loading/CAssetManager.h"
#include "resources/text/LocalizedText.h"
#include "ui/loading/LoadingParts.h"

namespace marovell {

namespace {

constexpr double middle = Constants::STAGE_WIDTH / 2.0;

struct Look {
    const char* picture;
    double textY;
    std::optional<Color> textColor;  // else as it is
};
constexpr Look looks[] = {{"freeBet_BG", 694, {}}, {"RoundTournament_BG", 694, 0x328EFF}, {"SpinNGo_BG", 640, white}};

std::string localized(const char* key) {
    return LocalizedText::GetInstance().Get(key);
}

std::shared_ptr<TextField> line(double y, double height, double size, Color color) {
    const auto text = loadingText(Constants::STAGE_WIDTH, height, size, color);
    text->y(y);
    return text;
}

}  // namespace

CLoadingCover::CLoadingCover() {
    m_dim = std::make_shared<Quad>(Constants::STAGE_WIDTH, Constants::STAGE_HEIGHT, 0);
    m_dim->alpha(0.5);
    m_text = line(0, 36, 24, 0x328EFF);
    makeDescription();
    for (const auto& part :
         std::initializer_list<std::shared_ptr<Node>>{m_picture, m_dim, m_signs, m_description, m_text}) {
        add(part);
    }
    visible(false);
}

void CLoadingCover::makeDescription() {
    constexpr double top = 536, height = 205, halfWidth = 400;
    for (const int side : {-1, 1}) {
        const auto bracket =
            std::make_shared<ThreeSlice>(CAssetManager::getInstance().getTexture("BlackJack_Popup_Profile_ID_Back"), 29,
                                         1, ThreeSlice::Direction::vertical);
        bracket->height(height);
        bracket->scaleX(-side);
        bracket->x(middle + side * halfWidth);
        bracket->y(top);
        m_description->add(bracket);
    }
    const auto title = line(548, 44, 34, 0xA7EBF9);
    title->text(localized("96"));
    m_tip = line(592, 90, 24, white);
    m_description->add(title);
    m_description->add(m_tip);
}

void CLoadingCover::chooseTip() {
    const bool first = World::current().loop().random()() % 2 == 0;
    m_tip->text(first ? localized("89") + " \n" + localized("90") : localized("91") + "\n" + localized("92"));
}

void CLoadingCover::show(Kind kind) {
    hide();
    visible(true);
    const Look& look = looks[int(kind)];
    m_picture->texture(CAssetManager::getInstance().getTexture(look.picture));
    m_picture->takeSize();
    m_text->y(look.textY);
    if (look.textColor) m_text->color(*look.textColor);

    const bool isRound = kind == Kind::roundTournament;
    m_dim->visible(isRound);
    m_description->visible(isRound);
    if (isRound) chooseTip();
    if (kind == Kind::spinAndGo) {
        play(m_wheel, "spinandgoloading", 290);
    } else {
        play(m_cards, "jovloadingEffect", isRound ? 82 : 647);
    }
}

void CLoadingCover::hide() {
    visible(false);
    m_picture->texture(nullptr);
    for (const auto& sign : {m_cards, m_wheel}) {
        if (sign) sign->allStopEffect();
    }
}

void CLoadingCover::play(std::shared_ptr<CClipEffect>& sign, const char* name, double y) {
    if (!sign) {
        sign = loadingEffect(name);
        sign->x(middle);
        m_signs->add(sign);
    }
    sign->y(y);
    sign->allPlayEffect();
}

}  // namespace marovell
