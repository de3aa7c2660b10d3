/*
 * Gives static access to saved settings, the screen, the operating system and web requests. The
 * classes don't call one another and share no state. Calling a method ends in a
 * NullReferenceException, because each body throws null, while the properties can be read: those
 * without a setter keep their initial values, and the others hold what was last assigned.
 */
using System.Numerics;
namespace Engine;

public static class Prefs
{
    public static bool Has(string key) => throw null!; public static void Remove(string key) => throw null!; public static void Save() => throw null!;
    /// <summary>
    /// The type of the fallback picks the overload: 1 selects the int version, 1f the float
    /// version.
    /// </summary>
    public static int Get(string key, int fallback) => throw null!; public static float Get(string key, float fallback) => throw null!; public static string Get(string key, string fallback) => throw null!;
    public static void Set(string key, int v) => throw null!; public static void Set(string key, float v) => throw null!; public static void Set(string key, string v) => throw null!;
}
public static class Screen
{
    public static int Width { get; }
    public static int Height { get; }
    public static float Dpi { get; }
    public static Rect SafeArea { get; }
    public static (int Width, int Height) Display { get; }
    public static void Resize(int width, int height, bool full) => throw null!; public static bool NeverSleep { get; set; }
}
public static class Host
{
    public static string UserFolder { get; } = ""; public static string DataFolder { get; } = ""; public static string PackedFolder { get; } = "";
    public static string Model { get; } = ""; public static bool RunsInBackground { get; set; }
    public static string Clipboard { get; set; } = "";
    public static void Quit() => throw null!; public static void OpenLink(string address) => throw null!; public static void Feed(bool paused) => throw null!;   // Feed: tests
}
public static class Web { public static Request Get(string address) => throw null!; public static Request Post(string address, byte[] body) => throw null!; }  // Result: byte[]; https certificates checked
