#pragma once
#include "game/basics/events/EventChannel.h"
#include "game/data/config/Value.h"
#include "game/social/online/links/Uri.h"
#include "game/social/online/pushes/Notification.h"

#include <string>

// The channels over which the online services reach the objects of a scene, and who hears them there.
using IntEvent = EventChannel<int>;
using IntEventListener = IntEvent::Listener;
using StringEvent = EventChannel<std::string>;
using StringEventListener = StringEvent::Listener;
using UriEvent = EventChannel<Uri>;
using UriEventListener = UriEvent::Listener;
using NotificationEvent = EventChannel<Notification>;
using NotificationEventListener = NotificationEvent::Listener;
using ValueEvent = EventChannel<Value>;
using ValueEventListener = ValueEvent::Listener;
