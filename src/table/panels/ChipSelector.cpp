#include "table/panels/ChipSelector.h"

#include <sstream>

#include "base/CDebug.h"
#include "core/EventManager.h"
#include "display/motion/StageClock.h"
#include "pieces/Props.h"
#include "resources/loading/CContensManager.h"
#include "table/CBlackjackView.h"
#include "widgets/OpenControl.h"

namespace marovell {

namespace {

constexpr int chipSlots = 7, chipsSeen = 4;
constexpr double chipPitch = 106, chipRadius = 47.5, chipBob = 8;
constexpr double stripShownY = 640, stripHiddenY = 765;
constexpr std::int64_t smallestPlaque = 1'000'000'000;  // from here on chips are square
constexpr std::int64_t largestRow = 1'000'000'000;

std::string chipSlot(int index) {
    return "bettingchip" + std::to_string(index + 1);
}

// "bch_50k"
std::string chipPicture(const BigInt& value) {
    static constexpr const char* suffixes[] = {"", "k", "m", "b"};
    const std::string digits = (value / 100).toString();
    const std::size_t thousands = std::min((digits.size() - 1) / 3, std::size(suffixes) - 1);
    return "bch_" + digits.substr(0, digits.size() - 3 * thousands) + suffixes[thousands];
}

// Rows are named by minimum bets in whole chips, which begin with 1 or 5. One without a row takes the next lower row,
// else the lowest.
std::string chipRow(std::string_view group, const BigInt& minimum) {
    const auto rowOf = [&](const BigInt& chips) {
        return CContensManager::getInstance().GetContens(std::string(group) + "." + chips.toString());
    };
    if (std::string own = rowOf(minimum); !own.empty()) return own;
    std::string found;
    for (std::int64_t power = 1; power <= largestRow; power *= 10) {
        for (const std::int64_t chips : {power, 5 * power}) {
            const std::string row = rowOf(chips);
            if (!row.empty() && (found.empty() || minimum >= chips)) found = row;
        }
    }
    return found;
}

}  // namespace

ChipSelector::ChipSelector(CBlackjackView& view)
    : TablePart(view),
      m_oStrip(element("betchipgroup")),
      m_oHolder(element<Container>("addchip")),
      m_arrows{element<Button>("BlackJack_Btn_Chip_left"), element<Button>("BlackJack_Btn_Chip_right")},
      m_oChipselect(props::addLoop(*m_oHolder, "chipselectNormalEffect")),
      m_oChipseRectSelect(props::addLoop(*m_oHolder, "chipselectRectEffect")),
      m_nChipLeftPosX(m_oHolder->x()) {
    m_oHolder->move(*m_oChipselect, 0);
    m_oHolder->move(*m_oChipseRectSelect, 0);
    m_oStrip->y(stripHiddenY);
    m_oStrip->visible(false);
    onTap(*m_arrows[0], [this] { showFrom(m_iCurrentSectionIndex - 1); });
    onTap(*m_arrows[1], [this] { showFrom(m_iCurrentSectionIndex + 1); });
    for (int index = 0; index < chipSlots; ++index) {
        const auto slot = element(chipSlot(index));
        slot->name("bettingchip" + std::to_string(index));
        onRelease(*slot, [this, index] { onChip(index); });
    }
}

std::vector<BigInt> ChipSelector::chipsFor(std::string_view group, const BigInt& minimumBet) {
    std::vector<BigInt> chips;
    std::istringstream row(chipRow(group, minimumBet / 100));
    for (std::string value; chips.size() < chipSlots && std::getline(row >> std::ws, value, ',');) {
        chips.push_back(BigInt(value) * 100);
    }
    return chips;
}

void ChipSelector::Init() {
    ChipAnimationStop();
    m_vChips.clear();
    for (int index = 0; index < chipSlots; ++index) element(chipSlot(index))->visible(false);
    const char* group = isSpinAndGo() ? "betchips_spinandgo" : isRoundTournament() ? "betchips_round" : "betchips";
    for (const BigInt& value : chipsFor(group, room().gs_llMinBetMoney)) {
        const auto image = element<Image>(chipSlot(count()));
        image->texture(props::texture(chipPicture(value)));
        openControl(*image, true);
        m_vChips.push_back({image, value});
    }
    DefaultSelectChip();
}

void ChipSelector::slide(bool in) {
    m_slide.stop();
    if (in) m_oStrip->visible(true);
    const Task arrived{*this, [this, in] { m_oStrip->visible(in); }};
    m_slide = tween(*m_oStrip, 300ms).y(in ? stripShownY : stripHiddenY).ease("easeOut").onEnd(arrived);
}

int ChipSelector::largestWithin(const BigInt& money) const {
    return static_cast<int>(std::ranges::count_if(m_vChips, [&](const Chip& chip) { return chip.value <= money; })) - 1;
}

void ChipSelector::choose(int index) {
    m_iSelectChipIndex = index;
    m_llSelectBetMoney = index == noChip ? BigInt() : m_vChips[index].value;
    index == noChip ? ChipAnimationStop() : ChipSelectAnimationStart();
}

void ChipSelector::DefaultSelectChip() {
    choose(largestWithin(room().gs_llMinBetMoney));
    showFrom(m_iSelectChipIndex);
}

void ChipSelector::TopSelectChip() {
    choose(largestWithin(money()));
    if (m_iSelectChipIndex != noChip) showFrom(m_iSelectChipIndex - (chipsSeen - 1));
}

// Bets that are on their way count as paid.
BigInt ChipSelector::money() const {
    return mySeat() ? mySeat()->gs_llPlayerMoneyTemp() : me().gs_llTotalMoney;
}

void ChipSelector::CheckChipEnable() {
    if (!mySeat()) return;
    const BigInt money = this->money();
    for (const Chip& chip : m_vChips) {
        const bool isTooDear = chip.value > money;
        chip.image->saturation(isTooDear ? 0 : 1);
        chip.image->alpha(isTooDear ? 0.5 : 1);
    }
    if (m_iSelectChipIndex == noChip || m_llSelectBetMoney > money) return TopSelectChip();
    ChipSelectAnimationStart();  // an iPhone may have stopped it
}

void ChipSelector::onChip(int index) {
    if (index < count() && m_vChips[index].value <= money()) {
        choose(index);
    } else {
        debug("LOG7", "chip ", index, " costs more than ", money());
    }
    props::play("fx_chipselect");
    EventManager::GetInstance().dispatchEvent(CustomEvent(CustomEvent::OnSelectChip));
}

void ChipSelector::showFrom(int first) {
    m_iCurrentSectionIndex = std::clamp(first, 0, std::max(count() - chipsSeen, 0));
    m_oHolder->x(m_nChipLeftPosX - m_iCurrentSectionIndex * chipPitch);
    for (int index = 0; index < count(); ++index) {
        m_vChips[index].image->visible(index >= m_iCurrentSectionIndex && index < m_iCurrentSectionIndex + chipsSeen);
    }
    showRing();
}

void ChipSelector::ChipSelectAnimationStart() {
    if (m_iSelectChipIndex == m_iSelectChipIndexBefor && m_oChipAni.running()) return;
    ChipAnimationStop();
    m_iSelectChipIndexBefor = m_iSelectChipIndex;
    const Task follow{*this, [this] { placeRings(); }};
    m_oChipAni =
        tween(*m_vChips[m_iSelectChipIndexBefor].image, 800ms).y(-chipBob).ease("easeInOut").yoyo().onStep(follow);
    placeRings();
    showRing();
}

void ChipSelector::ChipAnimationStop() {
    m_oChipAni.stop();
    for (const Chip& chip : m_vChips) chip.image->y(0);
    m_iSelectChipIndexBefor = noChip;
    showRing();
}

void ChipSelector::showRing() {
    const bool isSeen = m_iSelectChipIndexBefor != noChip && m_vChips[m_iSelectChipIndexBefor].image->visible();
    const bool isPlaque = isSeen && m_vChips[m_iSelectChipIndexBefor].value >= smallestPlaque;
    showLoop(*m_oChipselect, isSeen && !isPlaque);
    showLoop(*m_oChipseRectSelect, isPlaque);
}

void ChipSelector::placeRings() {
    const Image& chip = *m_vChips[m_iSelectChipIndexBefor].image;
    const Point middle{chip.x() + chipRadius, chip.y() + chipRadius};
    props::place(*m_oChipselect, middle);
    props::place(*m_oChipseRectSelect, middle);
}

void ChipSelector::touchable(bool on) {
    for (const auto& arrow : m_arrows) openControl(*arrow, on);
    for (const Chip& chip : m_vChips) openControl(*chip.image, on);
}

std::shared_ptr<Image> ChipSelector::SelectChip(int index) {
    if (index < 0 || index >= count()) return nullptr;
    for (int other = 0; other < count(); ++other) openControl(*m_vChips[other].image, other == index);
    return m_vChips[index].image;
}

void ChipSelector::SetChipPosition(int first) {
    if (m_iCurrentSectionIndex < count() - chipsSeen) showFrom(first);
}

}  // namespace marovell
