/*
 * Stands in for SQLite's default VFS and gives each file opened through it a patched copy of its
 * method table. Open notes the sizes and wraps the file; Write and MapIndex then look it up, and
 * either refuse or hand on to the usual method. SQLite calls plain functions, so the state is
 * static and only one object may exist at a time. Files that outlive the object go on working, as
 * the cleared flag lets everything through.
 */
#pragma once
#include <filesystem>
#include <map>
#include <sqlite3.h>
#include <string>

// While it is there, the disk is full for SQLite: no file that it opens grows beyond the size that it had
// before. One that was cut can grow back, as nobody else has taken the room.
class FullDisk {
public:
    FullDisk() {
        const sqlite3_vfs* usual = sqlite3_vfs_find(nullptr);
        open = usual->xOpen;
        disk = *usual;
        disk.zName = "full";
        disk.xOpen = &Open;
        sqlite3_vfs_register(&disk, true);
        isFull = true;
    }
    ~FullDisk() {
        isFull = false;
        sqlite3_vfs_unregister(&disk);
    }
    FullDisk(const FullDisk&) = delete;
    FullDisk& operator=(const FullDisk&) = delete;

private:
    struct OpenFile {
        sqlite3_int64 size = 0;
        sqlite3_int64 indexSize = 0; // of the log beside it
        const sqlite3_io_methods* usual = nullptr;
        sqlite3_io_methods limited = {};
    };

    static sqlite3_int64 SizeOf(const std::string& path) {
        std::error_code isMissing;
        const auto size = std::filesystem::file_size(path, isMissing);
        return isMissing ? 0 : static_cast<sqlite3_int64>(size);
    }
    static int Open(sqlite3_vfs* system, const char* name, sqlite3_file* file, int flags, int* result) {
        const std::string path = name ? name : "";
        // Measured before the open, which may create the file. A missing one counts as 0 bytes and
        // so cannot grow at all.
        const OpenFile before{SizeOf(path), SizeOf(path + "-shm")};
        const int code = open(system, name, file, flags, result);
        if (code != SQLITE_OK) return code;
        // SQLite keeps a pointer to the table inside this entry, which a std::map never moves. A
        // reused file address replaces the old entry.
        OpenFile& opened = files[file] = before;
        opened.usual = file->pMethods;
        opened.limited = *opened.usual;
        opened.limited.xWrite = &Write;
        opened.limited.xShmMap = &MapIndex;
        file->pMethods = &opened.limited;
        return code;
    }
    static int Write(sqlite3_file* file, const void* bytes, int count, sqlite3_int64 start) {
        const OpenFile& opened = files.at(file);
        // With a size of 8192, 4096 bytes from 4096 on still fit, but from 8192 on they are
        // refused.
        if (isFull && start + count > opened.size) return SQLITE_FULL;
        return opened.usual->xWrite(file, bytes, count, start);
    }
    static int MapIndex(sqlite3_file* file, int region, int size, int grows, void volatile** memory) {
        const OpenFile& opened = files.at(file);
        if (isFull && grows && sqlite3_int64(size) * (region + 1) > opened.indexSize)
            return SQLITE_IOERR_SHMSIZE;
        return opened.usual->xShmMap(file, region, size, grows, memory);
    }

    static inline bool isFull = false;
    static inline sqlite3_vfs disk;
    static inline decltype(sqlite3_vfs::xOpen) open;
    static inline std::map<sqlite3_file*, OpenFile> files;
};
