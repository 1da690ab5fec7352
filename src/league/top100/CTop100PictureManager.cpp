/*
 * Looks up and disposes of the pictures that rows share, and tells the rows when they have to
 * fetch theirs again.
 */
#include "league/top100/CTop100PictureManager.h"

namespace marovell {

CTop100PictureManager::Picture CTop100PictureManager::Get(const std::string& uid) const {
    const auto found = m_pictures.find(uid);
    return found == m_pictures.end() ? nullptr : found->second;
}

void CTop100PictureManager::Clear() {
    for (const auto& [key, picture] : std::exchange(m_pictures, {})) picture->dispose();
}

void CTop100PictureManager::renew() {
    // The old pictures must be gone before the signal, or the rows would find them again.
    Clear();
    renewed();
}

}  // namespace marovell
