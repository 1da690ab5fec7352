/*
 * Opens a port on the current world's network and passes each incoming link on as a Socket. The
 * number is read back because 0 asks for a free port.
 */
#include "platform/network/Listener.h"

#include "platform/Platform.h"
#include "platform/World.h"

namespace marovell {

Listener::Listener(std::uint16_t port, const std::string& address, const Certificate& certificate)
    : m_port(World::current().platform().network.listen(
          address, port, certificate,
          {*this, [this](std::shared_ptr<Link> link) { onAccept(std::make_shared<Socket>(std::move(link))); }})),
      m_number(m_port->number()) {}

}  // namespace marovell
