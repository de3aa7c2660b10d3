namespace Engine;

public enum BatteryState { Unknown, Charging, Discharging, NotCharging, Full }

/// <summary>The machine around the program.</summary>
public static class Host
{
    static string clipboard = "";
    static bool? reportedPause;
    static bool paused;

    /// <summary>What the program writes: preferences, caches, logs.</summary>
    public static string UserFolder { get; private set; } = "";
    /// <summary>What the program reads: content that a person can look at.</summary>
    public static string DataFolder { get; private set; } = "";
    /// <summary>Packs that are shipped with the program.</summary>
    public static string PackedFolder { get; private set; } = "";
    public static string Model { get; } = Environment.MachineName;
    /// <summary>What draws, as its driver calls itself.</summary>
    public static (string Device, string Vendor, string Version) Graphics { get; internal set; } = ("", "", "");
    /// <summary>There is no graphics card: the processor works out each pixel.</summary>
    public static bool DrawsInSoftware => Array.Exists(softwareDevices, name => Graphics.Device.Contains(name, StringComparison.OrdinalIgnoreCase));
    static readonly string[] softwareDevices = ["llvmpipe", "softpipe", "software", "swiftshader", "basic render"];
    /// <summary>The level goes from 0 to 1; -1 when there is no battery or nobody knows.</summary>
    public static (float Level, BatteryState State) Battery => ReadBattery?.Invoke() ?? (-1, BatteryState.Unknown);
    /// <summary>What the player reads, best first, as his system is set: "ja_JP", or "ja" without a country.</summary>
    public static IReadOnlyList<string> Languages { get; internal set; } = [];
    /// <summary>Frames go on while the window is hidden.</summary>
    public static bool RunsInBackground { get; set; } = true;
    public static string Clipboard
    {
        get => ReadClipboard?.Invoke() ?? clipboard;
        set
        {
            clipboard = PlainText.Written(value);
            WriteClipboard?.Invoke(clipboard);
        }
    }

    /// <summary>For components that would refuse, as to ask the player.</summary>
    public static bool QuitsUnasked { get; set; }

    /// <summary>In the next frame, unless a component refuses.</summary>
    public static void Quit() => GameLoop.AskToQuit();

    /// <summary>Opens a web page in the player's browser. Nothing but http and https is opened.</summary>
    public static void OpenLink(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || uri.Scheme != Uri.UriSchemeHttp && uri.Scheme != Uri.UriSchemeHttps)
        {
            Log.Warning($"Not a web address: {address}");
            return;
        }
        if (LinkOpener is not null) LinkOpener(uri.AbsoluteUri);
        else Log.Info($"Would open {uri.AbsoluteUri}");
    }

    /// <summary>Plays a window that is hidden or comes back.</summary>
    public static void Feed(bool paused) => reportedPause = paused;

    /// <summary>Set by the window; without one the clipboard is a text in memory and links are only logged.</summary>
    internal static Func<string>? ReadClipboard { get; set; }
    internal static Func<(float, BatteryState)>? ReadBattery { get; set; }
    internal static Action<string>? WriteClipboard { get; set; }
    internal static Action<string>? LinkOpener { get; set; }

    /// <summary>Hidden, told so, and not meant to go on.</summary>
    internal static bool Asleep => paused && !RunsInBackground && reportedPause is null;

    internal static void TakeOver()
    {
        if (reportedPause is not { } now) return;
        reportedPause = null;
        if (now == paused) return;
        paused = now;
        foreach (var part in SceneTree.Listening(Hook.Paused)) part.Call(now ? Hook.Paused : Hook.Resumed);
    }

    internal static void Boot(EngineOptions options)
    {
        UserFolder = options.UserFolder;
        DataFolder = options.DataFolder;
        PackedFolder = Path.Combine(options.DataFolder, "packs");
    }

    internal static void Reset()
    {
        (UserFolder, DataFolder, PackedFolder, clipboard) = ("", "", "", "");
        (reportedPause, paused, RunsInBackground, QuitsUnasked) = (null, false, true, false);
        (ReadClipboard, WriteClipboard, LinkOpener, ReadBattery) = (null, null, null, null);
    }
}
