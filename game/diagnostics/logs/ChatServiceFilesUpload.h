#pragma once
#include "engine/scene/Fields.h"
#include "engine/scene/Routine.h"

#include <cstddef>
#include <optional>
#include <string>
#include <vector>

// Puts a text as a file into a channel of the team's chat service, in three steps: it asks for an address,
// sends the text there, and says where the file belongs. A step that fails throws why.
class ChatServiceFilesUpload {
public:
    struct GetUploadUrlResponse {
        bool ok = false;
        std::string upload_url;
        std::string file_id;
        std::string error;

        void Fields(FieldList& f);
    };
    struct CompleteUploadResponse {
        bool ok = false;
        std::string error;

        void Fields(FieldList& f);
    };
    struct FileEntry {
        std::string id;
        std::string title;

        void Fields(FieldList& f);
    };
    struct CompleteUploadRequest {
        std::vector<FileEntry> files;
        std::string channel_id;
        std::string initial_comment;

        void Fields(FieldList& f);
    };
    struct Place {
        std::string uploadUrl;
        std::string fileId;
    };
    using Title = std::optional<std::string>;

    // All of it. The log tells how it ended, and the result whether it worked.
    static RoutineOf<bool> SendContentAsync(std::string token, Title title, std::string content,
                                            std::string comment, std::vector<std::string> channels);

    static RoutineOf<Place> GetUploadUrlAsync(std::string token, Title filename, std::size_t length);
    static Routine UploadContentAsync(std::string uploadUrl, std::string content);
    static Routine CompleteUploadAsync(std::string token, std::string fileId, Title title,
                                       std::string comment, std::vector<std::string> channels);
};
