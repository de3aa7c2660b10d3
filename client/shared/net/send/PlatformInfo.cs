namespace ClientNet;

/// <summary>The store that distributes this build of the game, as a number that the server knows.</summary>
public static class PlatformInfo
{
    public enum OsType
    {
        Default = -1,
        ios = 0,
        android = 1,
        wp = 2,
        Pc = 3,
        Steam = 4,
        hw = 5,
        uwp = 6,
        cafebazaar = 7,
        myket = 8,
        arab = 9,
    }

    /// <summary>Returns the server's number for the store that distributes this build.</summary>
    public static int GetCurPlatform() =>
        (int)(
            Config.strChannelUniqueName switch
            {
                "android_offical" or "android_offical_oversea" => OsType.wp,
                _ when LaunchInfo.bSteam => OsType.Steam,
                "android_huawei" => OsType.hw,
                _ when LaunchInfo.bUWP => OsType.uwp,
                "android_official_oversea_cafebazaar" => OsType.cafebazaar,
                "android_official_oversea_myket" => OsType.myket,
                "android_official_oversea_Arab" => OsType.arab,
                _ => OsType.android,
            }
        );

    // ---------- not in use

    public static string GetPlatformSprite(int osType) =>
        (OsType)osType switch
        {
            OsType.ios => "ios",
            OsType.android => "anzhuo",
            OsType.wp => "wp",
            _ => "",
        };
}
