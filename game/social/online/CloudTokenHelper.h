#pragma once

class NetworkService;

class CloudTokenHelper {
public:
    // Tells the game's server where this phone gets its messages, now and whenever that changes.
    static void SendCloudToken(NetworkService& networkService);
};
