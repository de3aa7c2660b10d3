namespace Common;

/// <summary>Orders about notifications on the player's device.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_PUSH)]
public enum PushOrders
{
    /// <summary>Describes the player's device: <see cref="PushDevice"/>.</summary>
    CLIENT_CUSTOMMSG_PUSH_SEND_BASE_INFO = 0,

    /// <summary>Sets whether the player wants notifications of an event: <see cref="SwitchNotifications"/>.</summary>
    CLIENT_CUSTOMMSG_PUSH_EVENT_STATE = 2,
}

/// <summary>The events about which players can get notifications. The client has a text for each number.</summary>
public enum NotificationEvent
{
    DeclaredWar = 1,
    OpenedRuins = 2,
    ReturnedFleet = 3,
}
