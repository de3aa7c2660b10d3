using System.Globalization;

namespace Ordovan.Lanuch.Utils;

/// <summary>Utility methods of the launcher.</summary>
public static partial class LaunchUtils
{
    const long FiveMinutes = 5 * TimeSpan.TicksPerMinute;

    /// <summary>
    /// Adds lines of the form "key=value" to the map. If a key occurs twice, the first line is used. "[n]" becomes a
    /// line break.
    /// </summary>
    public static void ReadString(string? text, Dictionary<string, string> map)
    {
        if (string.IsNullOrEmpty(text))
        {
            Log.Warning("Config error , not found TaskString text!");
            return;
        }
        foreach (var line in text.Split("\r\n", StringSplitOptions.RemoveEmptyEntries))
        {
            if (line.Split('=', 2, StringSplitOptions.RemoveEmptyEntries) is not [var key, var value])
                continue;
            if (!map.TryAdd(key, value.Replace("[n]", "\n")))
                Log.Warning("the key is echo in local file!!! please check the key = " + key);
        }
    }

    /// <summary>
    /// Returns a text that changes every five minutes. Added to web addresses, it prevents caches from returning
    /// outdated files.
    /// </summary>
    public static string GetHttpReqPlus() => (DateTime.Now.Ticks / FiveMinutes).ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// Returns whether a widget has the focus, or the player is touching a panel. The map and the city use this to
    /// ignore clicks on panels.
    /// </summary>
    public static bool IsPointerOverUIObject() =>
        Pointers.Selected != null || Input.Touches.Count > 0 && Pointers.IsOverCanvas();
}
