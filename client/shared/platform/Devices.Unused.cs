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
