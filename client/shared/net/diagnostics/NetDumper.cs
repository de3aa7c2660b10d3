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

    const int MAX_NET_LEVEL = 5;
    const int MAX_SERVER_LEVEL = 5;
    const int MAX_FPS_LEVEL = 4;
    const int MAX_MODULE_COUNT = 14;
    const int PER_FPS_LEVEL = 5;
    const int MaxDelay = 60000;

    // Delays are divided into bands. Those of the network are netLevel milliseconds wide, those of the server
    // serverLevel milliseconds. Frame rates from fpsLevel on are in the best band. Frames longer than slowFrame
    // milliseconds count as slow.
    const int netLevel = 100;
    const int serverLevel = 25;
    const int fpsLevel = 24;
    const int slowFrame = 100;

    readonly int[] m_szNetLevel = new int[MAX_NET_LEVEL];
    readonly int[] m_szServerLevel = new int[MAX_SERVER_LEVEL];
    readonly int[] m_szFpsLevel = new int[MAX_FPS_LEVEL];
    readonly int[] m_perModelTime = new int[MAX_MODULE_COUNT];
    int traceCount;
    int frameCount;
    int slowFrames;
    int lastModuleCount;
    long allDelay;
    long allNetDelay;
    long startTime;
    long lastFrame;
    string m_strDeviceNetSys = "";
    string m_strDeviceOs = "";
    string m_strDeviceName = "";
    string m_strSection = "";
    string m_strHttpAddr = "";
    string m_strDeviceAddr = "0.0.0.0:15000";
    string m_strServerAddr = "";
    string m_strRolename = "";

    /// <summary>The time in milliseconds. Tests can replace the clock.</summary>
    public Func<long> Clock { get; set; } = () => Environment.TickCount64;

    public bool IsEnable { get; set; }

    public NetDumper() => Reset();

    /// <summary>Restarts the measurement.</summary>
    public void Reset()
    {
        foreach (var bands in new[] { m_szNetLevel, m_szServerLevel, m_szFpsLevel, m_perModelTime })
            Array.Clear(bands);
        traceCount = frameCount = slowFrames = lastModuleCount = 0;
        allDelay = allNetDelay = 0;
        startTime = lastFrame = Clock();
    }

    /// <summary>Handles an event. While the recorder is off, this does nothing and returns false.</summary>
    public bool ProcessEvent(NET_DUMPER_EVENT type, params ReadOnlySpan<Arg> values)
    {
        if (!IsEnable)
            return false;
        var args = VarStore.CreateVarStore();
        foreach (var value in values)
            value.AddTo(args);
        switch (type)
        {
            case NET_DUMPER_EVENT.NET_DELAY_EVNET:
                CommandDlayEvent(args);
                break;
            case NET_DUMPER_EVENT.FPS_EVENT:
                CommandFPSEvent();
                break;
            case NET_DUMPER_EVENT.SEND_NET_INFO_EVENT:
                return GetResult();
            case NET_DUMPER_EVENT.ROLE_NAME_EVENT:
                m_strRolename = args.GetString(0);
                break;
            case NET_DUMPER_EVENT.CLIENT_ADDR_EVENT:
                m_strDeviceAddr = args.GetString(0);
                break;
            case NET_DUMPER_EVENT.CLIENT_NET_INFO:
                m_strDeviceOs = args.GetString(0);
                m_strDeviceName = args.GetString(1);
                m_strSection = args.GetString(2);
                break;
            case NET_DUMPER_EVENT.CONNECT_SERVER_EVENT:
                m_strServerAddr = args.GetString(0);
                m_strDeviceNetSys = args.GetString(1);
                startTime = Clock();
                break;
            case NET_DUMPER_EVENT.SET_SERVER_ADDR_EVENT:
                m_strHttpAddr = args.GetString(0);
                if (args.GetString(1).Length > 4)
                    m_strDeviceAddr = args.GetString(1);
                break;
        }
        return true;
    }

    /// <summary>
    /// Evaluates a trace answer: the total delay, followed by pairs of a server module and the time at which it was
    /// reached.
    /// </summary>
    void CommandDlayEvent(VarStore args)
    {
        var delay = args.GetInt64(0);
        if (delay is < 0 or > MaxDelay)
            return;
        var moduleCount = (args.GetCount() - 1) / 2;
        if (moduleCount != lastModuleCount)
            Reset();
        lastModuleCount = moduleCount;
        traceCount++;
        allDelay += delay;

        for (var i = 1; i < moduleCount; i++)
        {
            var module = args.GetInt(i * 2 - 1);
            if ((uint)module < MAX_MODULE_COUNT)
                m_perModelTime[module] += (int)(args.GetInt64(i * 2 + 2) - args.GetInt64(i * 2));
        }
        var serverDelay = moduleCount > 1 ? Math.Clamp(args.GetInt64(moduleCount * 2) - args.GetInt64(2), 0, delay) : 0;
        allNetDelay += delay - serverDelay;
        m_szNetLevel[Math.Min((delay - serverDelay) / netLevel, MAX_NET_LEVEL - 1)]++;
        m_szServerLevel[Math.Min(serverDelay / serverLevel, MAX_SERVER_LEVEL - 1)]++;
    }

    void CommandFPSEvent()
    {
        var now = Clock();
        var frameTime = now - lastFrame;
        if (frameTime <= 0)
            return;
        lastFrame = now;
        frameCount++;
        if (frameTime > slowFrame)
            slowFrames++;
        m_szFpsLevel[BandOf(framesPerSecond: 1000f / frameTime)]++;
    }

    /// <summary>Returns the band of a frame rate. 0 is the best.</summary>
    static int BandOf(float framesPerSecond)
    {
        if (framesPerSecond >= fpsLevel)
            return 0;
        if (framesPerSecond >= fpsLevel - PER_FPS_LEVEL)
            return 1;
        return framesPerSecond > fpsLevel - PER_FPS_LEVEL * 2 ? 2 : 3;
    }

    /// <summary>
    /// Returns whether a report was sent. This is never the case at the moment, because there is no diagnostics server.
    /// </summary>
    bool GetResult()
    {
        if (m_strServerAddr.Length == 0 || m_strRolename.Length == 0 || m_strHttpAddr.Length == 0 || traceCount == 0)
            return false;
        LogHelper.LogWarning("There is no way to send a report to the diagnostics server.");
        return false;
    }
}
