#pragma once
#include "engine/store/Files.h"

#include <filesystem>
#include <string>
#include <unistd.h>
#include <vector>

// A page for whoever makes a screen. Its examples have to work as they stand there.
class ReadmePage {
public:
    explicit ReadmePage(const std::string& path) : text(FileOfRepository(path)) {}

    std::vector<std::string> Examples(const std::string& language) const {
        const std::string opening = "```" + language + "\n";
        std::vector<std::string> examples;
        for (std::size_t at = 0; (at = text.find(opening, at)) != text.npos;) {
            at += opening.size();
            examples.push_back(text.substr(at, text.find("```", at) - at));
        }
        return examples;
    }

    static std::string FileOfRepository(const std::string& path) {
        const std::filesystem::path views = std::filesystem::canonical(Files::ResourceFolder() / "views");
        return Files::Read(views.parent_path().parent_path() / path).value();
    }

private:
    std::string text;
};

// The game's resources with one more view.
class OwnView {
public:
    OwnView(const std::string& path, const std::string& xml) {
        namespace fs = std::filesystem;
        fs::create_directories(folder);
        for (const fs::directory_entry& entry : fs::directory_iterator(before)) {
            if (entry.path().filename() != "views")
                fs::create_symlink(entry.path(), folder / entry.path().filename());
        }
        fs::copy(before / "views/", folder / "views", fs::copy_options::recursive);
        Files::Write(folder / "views" / (path + ".xml"), xml);
        Files::SetResourceFolder(folder);
    }
    ~OwnView() {
        Files::SetResourceFolder(before);
        std::filesystem::remove_all(folder);
    }
    OwnView(const OwnView&) = delete;
    OwnView& operator=(const OwnView&) = delete;

private:
    const std::filesystem::path before = Files::ResourceFolder();
    const std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("pipwright-readme-" + std::to_string(getpid()));
};
