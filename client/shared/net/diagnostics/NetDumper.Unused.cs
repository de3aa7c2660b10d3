using System.Globalization;
using System.Runtime.InteropServices;
using System.Text;

namespace ClientNet;

// The recorder itself, which nothing turns on yet.
public sealed partial class NetDumper
{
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

    /// <summary>Whether the recorder is on. Nothing turns it on.</summary>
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

    bool Record(NET_DUMPER_EVENT type, ReadOnlySpan<Arg> values)
    {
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

    const int BusiestBands = 3;

    // If more answers or frames than this are slow, in percent, they count as the cause of a slow game.
    const int perNetJudge = 10;
    const int perServerJudge = 10;
    const int perFpsJudge = 10;

    public void OnPause() => GetResult();

    public void OnResume() => Reset();

    public DELAY_TYPE DiagnosisClient()
    {
        if (Share(m_szServerLevel, traceCount) > perServerJudge)
            return DELAY_TYPE.SERVER_DELAY;
        if (Share(m_szNetLevel, traceCount) > perNetJudge)
            return DELAY_TYPE.NET_DELAY;
        return frameCount > 0 && m_szFpsLevel[^1] * 100f / frameCount > perFpsJudge
            ? DELAY_TYPE.CLIENT_DELAY
            : DELAY_TYPE.CLIENT_NORMAL;

        // Returns the share of the two slowest bands in percent.
        static float Share(int[] bands, int all) => all == 0 ? 0 : (bands[^1] + bands[^2]) * 100f / all;
    }

    public string GetPostData()
    {
        var text = new StringBuilder("<net_dumper>\n");
        WriteLine(1, "section", m_strSection);
        WriteLine(1, "server_addr", m_strServerAddr);
        WriteLine(1, "device_addr", m_strDeviceAddr);
        WriteLine(1, "device_net_sys", m_strDeviceNetSys);
        WriteLine(1, "device_os", m_strDeviceOs.Length > 0 ? m_strDeviceOs : RuntimeInformation.OSDescription);
        WriteLine(1, "device_name", m_strDeviceName);
        WriteLine(1, "role_name", m_strRolename);
        WriteLine(1, "res", (int)DiagnosisClient());
        text.Append("\t<summary>\n");
        WriteLine(2, "pro_time", (Clock() - startTime) / 1000);
        WriteLine(2, "trace_count", traceCount);
        WriteLine(2, "trace_time", allDelay);
        WriteLine(2, "trace_net_scale", allDelay == 0 ? 0 : allNetDelay * 100 / allDelay);
        WriteLine(2, "per_msg_timeout", slowFrames);
        WriteLine(2, "net_info", GetDataList(m_szNetLevel));
        WriteLine(2, "server_info", GetDataList(m_szServerLevel));
        WriteLine(2, "server_mode_info", GetDataList(m_perModelTime));
        WriteLine(2, "fps_info", GetDataList(m_szFpsLevel));
        return text.Append("\t</summary>\n</net_dumper>\n").ToString();

        void WriteLine(int depth, string name, object value) =>
            text.Append('\t', depth)
                .Append(
                    CultureInfo.InvariantCulture,
                    $"<{name}>{System.Security.SecurityElement.Escape(value.ToString())}</{name}>\n"
                );
    }

    /// <summary>
    /// Returns the three bands with the most entries and their shares in percent, such as "3:80,1:15,0:5,".
    /// </summary>
    public static string GetDataList(int[] bands)
    {
        var all = bands.Sum();
        if (all <= 0)
            return "00:00,00:00,00:00,";
        var fullest = bands.Select((count, band) => (count, band)).OrderByDescending(x => x.count).Take(BusiestBands);
        return string.Concat(
            fullest.Select(x =>
                string.Create(CultureInfo.InvariantCulture, $"{x.band}:{Math.Min(99, x.count * 100L / all)},")
            )
        );
    }

    /// <summary>
    /// Not in use: the main cause of a slow game, which can be the network, the server or the client.
    /// </summary>
    public enum DELAY_TYPE
    {
        /// <summary>The game isn't slow.</summary>
        CLIENT_NORMAL = 0,

        /// <summary>The network is slow.</summary>
        NET_DELAY = 1,

        /// <summary>The server is slow.</summary>
        SERVER_DELAY = 2,

        /// <summary>The client draws too few frames.</summary>
        CLIENT_DELAY = 3,
    }
}
