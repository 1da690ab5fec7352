/*
 * Keeps one pool for each of the three kinds of object and hands them out by name. Every access
 * goes through pool(), which throws for an empty or unknown name. All pools are flushed when the
 * assets are disposed of.
 */
#include "ui/money/CPoolETCManager.h"

#include <stdexcept>

#include "core/SDefine.h"
#include "display/Lettering.h"
#include "display/TextField.h"
#include "resources/loading/CAssetManager.h"
#include "ui/clips/CClipEffect.h"

namespace marovell {
namespace {

std::shared_ptr<Node> makeSign(Color color) {
    const auto sign = std::make_shared<TextField>(220, 44);
    sign->size(32);
    letter(*sign, "title");
    sign->color(color);
    sign->touchable(false);
    sign->centrePivot();
    return sign;
}

std::shared_ptr<Node> makeSparkle() {
    const auto sparkle = std::make_shared<CClipEffect>();
    sparkle->setEffect("common.box.plus_last_effect");
    return sparkle;
}

}  // namespace

CPoolETCManager::CPoolETCManager() {
    constexpr Color gold = 0xFFEA79, red = 0xFF6B57;
    using Rules = PoolRules<Node>;
    // The keys are views of the class's constants, whose characters last as long as the program; a
    // key made from a passing string would dangle.
    m_pools.emplace(MONEY_PLUS, Rules{.initialSize = 1, .make = [] { return makeSign(gold); }});
    m_pools.emplace(MONEY_MINUS, Rules{.initialSize = 1, .make = [] { return makeSign(red); }});
    m_pools.emplace(MONEY_PLUS_EFFECT, Rules{.initialSize = 1, .make = makeSparkle});
    const auto forgetAll = [this] {
        for (auto& [type, pool] : m_pools) pool.flush(true);
    };
    CAssetManager::getInstance().disposed.add({m_life, forgetAll});
}

CLoanShark<Node>& CPoolETCManager::pool(std::string_view type) {
    if (type.empty()) throw std::invalid_argument("인자값이 없으면 안됩니다.");
    const auto found = m_pools.find(type);
    if (found == m_pools.end()) throw std::invalid_argument("데이타의 type값이 잘못된 값입니다.");
    return found->second;
}

// CMoneyEffect leaves a sign lowered and at alpha 0, so both are put right here. Nothing here
// resets the text or scale; a borrower who needs them sets them himself.
std::shared_ptr<Node> CPoolETCManager::GetObject(std::string_view type) {
    const auto object = pool(type).borrowObject();
    object->x(0);
    object->y(0);
    object->visible(true);
    object->alpha(1);
    return object;
}

// The name alone picks the pool, so it has to be the one under which the object was borrowed.
void CPoolETCManager::ReturnObject(std::string_view type, std::shared_ptr<Node> object) {
    if (!object) throw std::invalid_argument("인자값은 null이면 안됩니다.");
    pool(type).returnObject(std::move(object));
}

void CPoolETCManager::removeAllChildren() const {
    SDefine::s_trace("Recycling all children...");
}

void CPoolETCManager::UnUsedAllClear() {
    for (const std::string_view type : {MONEY_PLUS, MONEY_MINUS, MONEY_PLUS_EFFECT}) UnUsedClear(type);
}

}  // namespace marovell
