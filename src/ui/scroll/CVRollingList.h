#pragma once

#include "ui/scroll/CRollScrollList.h"

namespace marovell {

// A list of any length that is shown with a few row objects: as the player scrolls, the rows that have left the window
// take the entries that come next. When it is let go it comes to rest on a whole row.
//
//     m_oList = std::make_shared<CVRollingList<CStoreListItem, std::shared_ptr<SPaymentInfo>>>(
//         SRollView{.width = 855, .height = 448, .itemWidth = 892, .itemHeight = 90, .iBufferNum = 5});
//     m_oList->gs_callBack({*this, [this](Body product) { buy(product); }});
//     m_oList->setDataprovide(products);
template <class Row, class Entry>
class CVRollingList : public CRollScrollList {
public:
    explicit CVRollingList(const SRollView& view) : CRollScrollList(view) {}

    // Makes the rows. Other entries come later with one of the next two.
    void setDataprovide(std::vector<Entry> olist) {
        initList();
        chageProvide(std::move(olist));
    }
    void chageProvide(std::vector<Entry> entries) {  // from the first one
        m_entries = std::move(entries);
        restart(int(m_entries.size()));
    }
    void refreshData(std::vector<Entry> entries) {  // in place
        m_entries = std::move(entries);
        setList(int(m_entries.size()));
    }

    // At the end of the list.
    void addItem(Entry entry) {
        m_entries.push_back(std::move(entry));
        setList(int(m_entries.size()));
    }

    // The entry in the second place of the window, if there is one.
    const Entry* currentItem() const { return currentEntry() < 0 ? nullptr : &m_entries[std::size_t(currentEntry())]; }

    // Nobody here calls this.
    void removeItem() {
        if (!m_entries.empty()) m_entries.pop_back();
        setList(int(m_entries.size()));
    }

private:
    std::shared_ptr<CRollingItem> makeRow() override { return std::make_shared<Row>(); }
    void refresh(CRollingItem& row) override { static_cast<Row&>(row).refresh(m_entries[std::size_t(row.idxy())]); }

    std::vector<Entry> m_entries;
};

}  // namespace marovell
