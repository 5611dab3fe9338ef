#pragma once
#include <filesystem>
#include <functional>
#include <memory>
#include <string_view>

struct sqlite3;

// An SQLite file for StoredValues. A change that has returned survives a kill of the process.
class DatabaseFile {
public:
    DatabaseFile() = default; // no file: the values live as long as the process
    // Throws DamagedFile, or another error if it cannot be opened.
    explicit DatabaseFile(const std::filesystem::path& path);

    sqlite3* Handle() const { return handle.get(); }
    // For a large one that changes all the time: so much of it need not be read again.
    void KeepInMemory(int megabytes) const;

    // Called after the log has told that a change could not be kept, because the disk is full for example.
    std::function<void()> onLoss;
    // Looks at how a change went.
    bool CheckKept(int result) const;

    // Puts a damaged file aside. A new one takes its place, with all that can still be read. The log tells
    // what is missing.
    static void Mend(const std::filesystem::path& path, std::string_view damage);

    // The changes made while one of these lives are kept together: after a kill all are there, or none.
    class Together {
    public:
        explicit Together(const DatabaseFile& file);
        ~Together();
        Together(const Together&) = delete;
        Together& operator=(const Together&) = delete;

    private:
        const DatabaseFile* outermost = nullptr; // none inside another one
    };

private:
    void Run(const char* command) const;

    struct Close {
        void operator()(sqlite3* file) const;
    };
    std::unique_ptr<sqlite3, Close> handle;
};
