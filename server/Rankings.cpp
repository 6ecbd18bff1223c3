/*
 * Keeps lists ordered by score in the table `ranking`. The constructor prepares the statements
 * once; changes go through Database::write(), look-ups through ranked(), which turns rows into
 * Ranked. Places are worked out at each look-up from score, tie and id, so the statements must
 * agree on that order. Only keepPlaces() writes places down, as `yesterday`.
 */
#include "server/Rankings.h"

namespace {

// Reads columns by position: each query handed in must select id, place, score, tie and yesterday
// in this order.
template <class... Values>
std::vector<Ranked> ranked(const Database::Statement& statement, const Values&... values) {
    std::vector<Ranked> found;
    for (Database::Rows rows(statement, values...); rows.next();)
        found.push_back(
            {std::string(rows.text(0)), rows.integer(1), rows.integer(2), rows.integer(3), rows.integer(4)});
    return found;
}

}  // namespace

// For append_, min() over an empty list gives one row with null, so a first member gets -1; if the
// lowest score is -3, the newcomer gets -4. find_ counts the rows that stand before the one asked
// for and adds 1.
Rankings::Rankings(Database& database)
    : database_(database),
      set_(database.prepare("INSERT INTO ranking(list, id, score, tie) VALUES(?1, ?2, ?3, ?4)"
                            " ON CONFLICT DO UPDATE SET score=excluded.score, tie=excluded.tie")),
      append_(database.prepare("INSERT OR IGNORE INTO ranking(list, id, score, tie)"
                               " SELECT ?1, ?2, ifnull(min(score), 0) - 1, 0 FROM ranking WHERE list=?1")),
      remove_(database.prepare("DELETE FROM ranking WHERE list=?1 AND id=?2")),
      removeList_(database.prepare("DELETE FROM ranking WHERE list=?1")),
      keepPlaces_(database.prepare(
          "UPDATE ranking SET yesterday=today.place FROM (SELECT list, id, row_number() OVER"
          " (PARTITION BY list ORDER BY score DESC, tie DESC, id) AS place FROM ranking) AS today"
          " WHERE ranking.list=today.list AND ranking.id=today.id AND ranking.yesterday<>today.place")),
      find_(database.prepare("SELECT id, 1 + (SELECT count(*) FROM ranking AS better WHERE better.list=one.list AND"
                             " better.score>=one.score AND (better.score>one.score OR better.tie>one.tie OR"
                             " (better.tie=one.tie AND better.id<one.id))), score, tie, yesterday"
                             " FROM ranking AS one WHERE list=?1 AND id=?2")),
      // Numbering them here would count through the whole list.
      from_(database.prepare("SELECT id, 0, score, tie, yesterday FROM ranking WHERE list=?1"
                             " ORDER BY score DESC, tie DESC, id LIMIT ?3 OFFSET ?2 - 1")),
      near_(database.prepare("SELECT id, row_number() OVER (ORDER BY score DESC, tie DESC, id) AS place, score,"
                             " tie, yesterday FROM ranking WHERE list=?1 ORDER BY abs(score-?2), place LIMIT ?3")) {}

void Rankings::set(std::string_view list, std::string_view id, std::int64_t score, std::int64_t tie) {
    database_.write(set_, list, id, score, tie);
}

void Rankings::append(std::string_view list, std::string_view id) { database_.write(append_, list, id); }

// Exchanging scores exchanges places as long as scores differ, as those from append() do. Both
// ties become 0.
void Rankings::swap(std::string_view list, std::string_view id, std::string_view other) {
    // Both are read before the first write, or `other` would get its own score back.
    const Ranked one = find(list, id), two = find(list, other);
    if (!one.place || !two.place) return;
    set(list, id, two.score);
    set(list, other, one.score);
}

void Rankings::remove(std::string_view list, std::string_view id) { database_.write(remove_, list, id); }
void Rankings::removeList(std::string_view list) { database_.write(removeList_, list); }
void Rankings::keepPlaces() { database_.write(keepPlaces_); }

Ranked Rankings::find(std::string_view list, std::string_view id) const {
    const std::vector<Ranked> found = ranked(find_, list, id);
    return found.empty() ? Ranked{} : found.front();
}

std::vector<Ranked> Rankings::from(std::string_view list, std::int64_t place, std::int64_t count) const {
    // from_ selects 0 as the place, so rows are numbered below: place 51 skips 50 rows, and the
    // first one found is 51. A count of -1 means no limit in SQLite, which all() relies on.
    std::vector<Ranked> found = ranked(from_, list, place, count);
    for (Ranked& one : found) one.place = place++;
    return found;
}

std::vector<Ranked> Rankings::near(std::string_view list, std::int64_t score, std::int64_t count) const {
    return ranked(near_, list, score, count);
}
