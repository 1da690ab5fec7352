/*
 * Ends objects by marking their shared Life dead, which every callback bound to them checks.
 */
#include "platform/Owner.h"

#include "platform/Loop.h"
#include "platform/World.h"

namespace marovell {

Owner::~Owner() {
    if (m_life) m_life->alive = false;
}

void Owner::dispose() {
    if (m_disposed) return;
    m_disposed = true;
    // Comes before onDispose(), which may drop the last other reference.
    if (auto self = weak_from_this().lock()) World::current().loop().releaseLater(std::move(self));
    if (m_life) m_life->alive = false;
    onDispose();
}

const std::shared_ptr<Life>& Owner::life() {
    // A Life made after dispose() starts dead, so callbacks bound late never run.
    if (!m_life) m_life = std::make_shared<Life>(Life{!m_disposed});
    return m_life;
}

Binding::Binding(Owner& owner)
    : m_owner(owner.life()), m_worldLife(World::current().untilItsEnd().life()), m_world(&World::current()) {}

}  // namespace marovell
