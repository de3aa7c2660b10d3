using System.Globalization;
using System.Runtime.InteropServices;
using System.Text;

namespace ClientNet;

// Members that nothing calls yet.
public sealed partial class NetDumper
{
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
