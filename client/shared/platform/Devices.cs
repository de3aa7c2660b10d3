namespace Ordovan.Core.Helpers;

/// <summary>Not in use: information about the device.</summary>
public static class Devices
{
    const float TabletInches = 7;

    /// <summary>The model name of an iOS device. It is always empty, because it isn't read from the device.</summary>
    public static string GetDevice => "";

    public static bool iPad => GetDevice.StartsWith("iPad", StringComparison.Ordinal);
    public static bool AndroidPad => IsTablet(Screen.Width, Screen.Height, Screen.Dpi);

    public static bool IsTablet(int width, int height, float dpi) =>
        MathF.Sqrt(width * width + height * height) / dpi >= TabletInches;
}

/// <summary>The events that are reported to advertisers if the sales channel requires it.</summary>
public static class MediaCollectType
{
    public const string CREATE_ROLE = "1";

    /// <summary>The program has been started. Reported at each start, not only at the first one.</summary>
    public const string ACTIVATION = "2";

    /// <summary>Not in use: the opening film has been played.</summary>
    public const string PLAY_MOVIE = "3";

    /// <summary>
    /// The game's files are up to date and loaded. Reported at each start, even without an update.
    /// </summary>
    public const string RESOURCE_UPDATE = "4";

    /// <summary>
    /// The player has pressed the button to log in, or has returned to the game from the background.
    /// </summary>
    public const string REGISTER = "5";
}
