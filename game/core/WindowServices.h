#pragma once

class IDataService;
class NetworkService;
class WindowService;

// What windows are opened with: the WindowService, and whatever makes them.
WindowService& AddWindowServices(NetworkService& network, IDataService& data);
