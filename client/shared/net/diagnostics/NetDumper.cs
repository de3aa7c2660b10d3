namespace ClientNet;

/// <summary>
/// A recorder for the delays of the server and the network, and for the client's frame rate. It finds the main cause of
/// a slow game and writes a report for a diagnostics server. There is no such server at the moment, so the recorder
/// stays off and no report is sent.
/// </summary>
public sealed partial class NetDumper
{
    /// <summary>
    /// The events for the recorder of the connection's speed. The game only reports one of them, the address of
    /// the diagnostics server.
    /// </summary>
    public enum NET_DUMPER_EVENT
    {
        /// <summary>Not in use: the server has answered a trace. Values: the delays.</summary>
        NET_DELAY_EVNET = 0,

        /// <summary>Not in use: a frame was drawn.</summary>
        FPS_EVENT = 1,

        /// <summary>Not in use: information about the player is known.</summary>
        SET_ROLE_INFO_EVENT = 2,

        /// <summary>Not in use: asks for a report to the diagnostics server.</summary>
        SEND_NET_INFO_EVENT = 3,

        /// <summary>Not in use: the player's name is known.</summary>
        ROLE_NAME_EVENT = 4,

        /// <summary>Not in use: the device's address is known.</summary>
        CLIENT_ADDR_EVENT = 5,

        /// <summary>Not in use: information about the device. Values: system, name, section.</summary>
        CLIENT_NET_INFO = 6,

        /// <summary>
        /// Not in use: the client has connected to a server. Values: its address, the kind of network.
        /// </summary>
        CONNECT_SERVER_EVENT = 7,

        /// <summary>The diagnostics server is known. Values: its address, the device's address.</summary>
        SET_SERVER_ADDR_EVENT = 8,
    }

    /// <summary>Handles an event. While the recorder is off, this does nothing and returns false.</summary>
    public bool ProcessEvent(NET_DUMPER_EVENT type, params ReadOnlySpan<Arg> values) =>
        IsEnable && Record(type, values);
}
