#pragma once
// The SQLite file that holds everything. What a request writes is one transaction, which begins with its first
// `write` and ends with `commit` or `rollBack`.
//
//     raise_ = database.prepare("UPDATE ranking SET score=?2 WHERE id=?1");
//     database.write(raise_, id, score);

#include <cstdint>
#include <filesystem>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>

struct sqlite3;
struct sqlite3_stmt;

// Another process holds the file.
struct DatabaseInUse : std::runtime_error {
    using std::runtime_error::runtime_error;
};

class Database {
public:
    // A damaged file is put aside under another name. The new one begins with all that can still be read, and with what
    // the copy holds of the rest. Throws std::runtime_error when there is no way to store anything.
    explicit Database(const std::string& path);
    ~Database();
    Database(const Database&) = delete;
    // Writes the copy, between two transactions.
    void keepCopy();

    struct Closer {
        void operator()(sqlite3* database) const;
        void operator()(sqlite3_stmt* statement) const;
    };
    using Statement = std::unique_ptr<sqlite3_stmt, Closer>;
    Statement prepare(const char* sql) const;

    // What a statement finds for these values, which have to live as long, row by row:
    //
    //     for (Database::Rows rows(find_, id); rows.next();) use(rows.text(0));
    class Rows {
    public:
        template <class... Values>
        explicit Rows(const Statement& statement, const Values&... values) : statement_(statement.get()) {
            int place = 0;
            (bind(++place, values), ...);
        }
        ~Rows();
        Rows(const Rows&) = delete;

        bool next();
        std::string_view text(int column) const;
        std::int64_t integer(int column) const;

    private:
        void bind(int place, std::string_view text);
        void bind(int place, std::int64_t number);

        sqlite3_stmt* statement_;
    };

    template <class... Values>
    void write(const Statement& statement, const Values&... values) {
        begin();
        Rows(statement, values...).next();
    }
    // Whether something was written since the last transaction ended.
    bool isWriting() const;
    void commit();
    void rollBack();

private:
    // From before the file is looked at until it is closed: SQLite's own lock goes with a damaged file.
    class FolderLock {
    public:
        explicit FolderLock(const std::filesystem::path& file);
        ~FolderLock();

    private:
        int folder_;
    };
    using Connection = std::unique_ptr<sqlite3, Closer>;
    // Nothing for a damaged file.
    static Connection open(const std::string& path);
    void begin();

    const std::string copy_;
    FolderLock lock_;
    Connection connection_;
    Statement begin_, commit_, rollBack_;
};
