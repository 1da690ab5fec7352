/*
 * Turns the bytes of a pack into a map from asset names to contents, and finds contents in the
 * packs that have been added. The decoder unscrambles what doesn't begin like a zip file, then
 * unpacks it.
 */
#include "resources/language/CPackDecryptManager.h"

#include "platform/reader/Zip.h"
#include "resources/loading/FileAddress.h"

namespace marovell {

Content CPackDecryptManager::PackBinaryDecoder(std::string_view bytes) {
    constexpr std::string_view plainSignature = "PK";
    std::string zip(bytes);
    if (!bytes.starts_with(plainSignature)) zip = scramble(std::move(zip));
    const auto entries = readZip(FileBytes(std::move(zip)));
    // Bytes that can't be read as a zip give an empty Content instead of a pack.
    if (!entries) return {};
    Pack pack;
    for (const ZipEntry& entry : *entries) {
        // Entries that come to the same asset name replace each other; the last one stays.
        pack[FileAddress::assetName(entry.name)] = std::make_shared<std::string>(entry.content());
    }
    return pack;
}

std::string CPackDecryptManager::scramble(std::string bytes) {
    std::uint32_t key = 0x4D4F5631;
    for (char& byte : bytes) {
        // The sequence depends only on the position, and XOR undoes itself, so a second call
        // restores the bytes. The numbers must stay those with which the packs were made.
        key = key * 1664525 + 1013904223;
        byte = char(byte ^ char(key >> 24));
    }
    return bytes;
}

const Pack* CPackDecryptManager::GetPackObject(const std::string& id) const {
    const auto found = m_packs.find(id);
    return found == m_packs.end() ? nullptr : &found->second;
}

std::shared_ptr<const std::string> CPackDecryptManager::GetPackClass(const std::string& name) const {
    // Packs are searched in the order of m_packs, and the first that has the name wins.
    for (const auto& [id, pack] : m_packs) {
        if (const auto found = pack.find(name); found != pack.end()) return found->second;
    }
    return nullptr;
}

}  // namespace marovell
