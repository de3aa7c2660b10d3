namespace Ordovan.Core.Helpers;

/// <summary>Not in use: the platform of this build, as in <see cref="LaunchInfo"/>.</summary>
public static class PlatformConfigation
{
    /// <inheritdoc cref="LaunchInfo.bAndroid"/>
    public static bool bAndroid => LaunchInfo.bAndroid;
    public static bool bIPhone => LaunchInfo.bIPhone;
    public static bool bUWP => LaunchInfo.bUWP;
}
