/*
 * Keeps the running totals of what the levels take, so that each question is a binary search or a
 * single lookup. Rows of 10, 20 and 30 become 10, 30 and 60.
 */
#include "app/battle/Levels.h"

#include <algorithm>

namespace ed {

Levels::Levels(const Value& rows, std::string_view column) {
    double sum = 0;
    for (const Value& row : rows.rows()) ends_.push_back(sum += (column.empty() ? row : row[column]).number());
}

// With those totals, 30 gathered completes 2 levels but surpasses only 1.
int Levels::completedBy(double gathered) const {
    return static_cast<int>(std::upper_bound(ends_.begin(), ends_.end(), gathered) - ends_.begin());
}

int Levels::surpassedBy(double gathered) const {
    return static_cast<int>(std::lower_bound(ends_.begin(), ends_.end(), gathered) - ends_.begin());
}

double Levels::upTo(int level) const {
    const int last = std::min(level, count());
    return last < 1 ? 0 : ends_[static_cast<std::size_t>(last - 1)];
}

}  // namespace ed
