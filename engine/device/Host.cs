namespace Engine;

public enum BatteryState
{
    Unknown,
    Charging,

    /// <summary>The computer runs on its battery.</summary>
    Discharging,

    /// <summary>The computer has no battery.</summary>
    NotCharging,
    Full,
}

/// <summary>Information about the computer, and services of its operating system.</summary>
public static class Host
{
    static string clipboard = "";
    static bool? reportedPause;
    static bool paused;

    /// <summary>The folder for files that the program writes: preferences, caches, logs.</summary>
    public static string UserFolder { get; private set; } = "";

    /// <summary>The folder with the content that the program reads, as plain files.</summary>
    public static string DataFolder { get; private set; } = "";

    /// <summary>The folder with the packs that are shipped with the program.</summary>
    public static string PackedFolder { get; private set; } = "";

    public static string Model { get; } = Environment.MachineName;

    /// <summary>The graphics device, as its driver names it.</summary>
    public static (string Device, string Vendor, string Version) Graphics { get; internal set; } = ("", "", "");

    /// <summary>Whether the processor does the drawing instead of a graphics card.</summary>
    public static bool DrawsInSoftware =>
        Array.Exists(softwareDevices, name => Graphics.Device.Contains(name, StringComparison.OrdinalIgnoreCase));

    static readonly string[] softwareDevices = ["llvmpipe", "softpipe", "software", "swiftshader", "basic render"];

    /// <summary>The battery level from 0 to 1, or -1 if there is no battery or its level is unknown.</summary>
    public static (float Level, BatteryState State) Battery => ReadBattery?.Invoke() ?? (-1, BatteryState.Unknown);

    /// <summary>
    /// The player's languages from the system settings, the preferred one first: "ja_JP", or "ja" without a country.
    /// </summary>
    public static IReadOnlyList<string> Languages { get; internal set; } = [];

    /// <summary>Whether the game continues to run while the window is hidden.</summary>
    public static bool RunsInBackground { get; set; } = true;

    public static string Clipboard
    {
        get => ReadClipboard?.Invoke() ?? clipboard;
        set
        {
            clipboard = PlainText.Unescape(value);
            WriteClipboard?.Invoke(clipboard);
        }
    }

    /// <summary>
    /// Whether to quit without asking the player. Components that can refuse to quit must check this.
    /// </summary>
    public static bool QuitsWithoutAsking { get; set; }

    /// <summary>Quits in the next frame, unless a component refuses.</summary>
    public static void Quit() => GameLoop.RequestQuit();

    /// <summary>Opens a web page in the player's browser. Only http and https addresses are allowed.</summary>
    public static void OpenLink(string address)
    {
        if (Web.ParseAddress(address) is not { } uri)
        {
            Log.Warning($"Not a web address: {address}");
            return;
        }
        if (OpenInBrowser is not null)
            OpenInBrowser(uri.AbsoluteUri);
        else
            Log.Info($"Would open {uri.AbsoluteUri}");
    }

    /// <summary>Reports that the window was hidden or is shown again. Takes effect in the next frame.</summary>
    public static void ReportPause(bool paused) => reportedPause = paused;

    /// <summary>
    /// The function that reads the system's clipboard, set by the window. Without it, the clipboard is only a text in
    /// memory.
    /// </summary>
    internal static Func<string>? ReadClipboard { get; set; }

    internal static Func<(float, BatteryState)>? ReadBattery { get; set; }
    internal static Action<string>? WriteClipboard { get; set; }
    internal static Action<string>? OpenInBrowser { get; set; }

    /// <summary>
    /// Whether the game stands still, because the window is hidden. The components have been told before.
    /// </summary>
    internal static bool IsSuspended => paused && !RunsInBackground && reportedPause is null;

    internal static void ApplyReportedPause()
    {
        if (reportedPause is not { } isPaused)
            return;
        reportedPause = null;
        if (isPaused == paused)
            return;
        paused = isPaused;
        foreach (var part in SceneTree.Listening(Hook.Paused))
            part.Call(isPaused ? Hook.Paused : Hook.Resumed);
    }

    internal static void Boot(EngineOptions options)
    {
        UserFolder = options.UserFolder;
        DataFolder = options.DataFolder;
        PackedFolder = Path.Combine(options.DataFolder, "packs");
    }

    internal static void Reset()
    {
        UserFolder = "";
        DataFolder = "";
        PackedFolder = "";
        clipboard = "";
        reportedPause = null;
        paused = false;
        RunsInBackground = true;
        QuitsWithoutAsking = false;
        ReadClipboard = null;
        WriteClipboard = null;
        OpenInBrowser = null;
        ReadBattery = null;
    }
}
