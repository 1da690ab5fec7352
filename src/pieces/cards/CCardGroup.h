#pragma once

#include <cstdint>

#include "core/SDefine.h"
#include "display/Image.h"
#include "pieces/PiecePools.h"
#include "pieces/StepScope.h"

namespace marovell {

struct CardSize {
    double width, height;
};

// One playing card, placed by its middle. It shows the face of an id, or the back of the kind of table at which it was
// made.
class CCardGroup : public PooledPiece {
public:
    static constexpr CardSize FULL{SDefine::BLACKJACK_CARDSIZE_NORMALW, SDefine::BLACKJACK_CARDSIZE_NORMALH},
        WAITING{SDefine::BLACKJACK_CARDSIZE_SPLITW, SDefine::BLACKJACK_CARDSIZE_SPLITH};
    static constexpr Point SHADOW{-4, -2};  // of its picture on the felt

    CCardGroup();

    static std::string FaceOf(int id);
    static std::string Back();

    bool gs_bShow() const { return visible(); }
    void gs_bShow(bool show) { visible(show); }
    void Clear() { gs_bShow(false); }

    void SetCardId(int id);  // shows the face
    int gs_uiCardId() const { return m_iCardId; }
    std::uint32_t rank() const;  // 1 is the ace, 13 the king

    void ShowBack();
    void ShowFront();
    bool showsBack() const { return m_bBackShown; }

    // At once, or growing.
    void SetSize(CardSize size);
    void SetSize(CardSize size, Duration time, Duration delay = {});

    // Slides to a point and takes a size on the way.
    Tweening<CCardGroup> MoveTo(Point target, CardSize size, Duration time, Duration delay = {});

    // Turns over: grows narrow, changes its side, and grows to a width again.
    Tweening<CCardGroup> Turn(bool toFace, Duration half, double scaleAfter);

    // A tween that ends, with its calls, when the card goes back to its pool.
    Tweening<CCardGroup> animate(Duration time) { return m_motion.tween(*this, time); }

private:
    void onReturn() override;

    const std::string m_strBack = Back();
    std::shared_ptr<Image> m_oImage;
    int m_iCardId = 0;
    bool m_bBackShown = true;
    StepScope m_motion;
};

}  // namespace marovell
