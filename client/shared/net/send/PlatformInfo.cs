namespace ClientNet;

/// <summary>The store that distributes this build of the game, as a number that the server knows.</summary>
public static partial class PlatformInfo
{
    /// <summary>The numbers of the stores on the server.</summary>
    public enum OsType
    {
        Default = -1,
        ios = 0,
        android = 1,

        /// <summary>The maker's own build for Android.</summary>
        wp = 2,
        Pc = 3,
        Steam = 4,

        /// <summary>The store of Huawei.</summary>
        hw = 5,

        /// <summary>The store of Windows.</summary>
        uwp = 6,

        /// <summary>Cafe Bazaar, a store for Android.</summary>
        cafebazaar = 7,

        /// <summary>Myket, a store for Android.</summary>
        myket = 8,

        /// <summary>The Arabic build for Android.</summary>
        arab = 9,
    }

    /// <summary>
    /// Returns the server's number for the store that distributes this build, or that of Android if the store is
    /// unknown.
    /// </summary>
    public static int GetCurPlatform() =>
        (int)(
            Config.strChannelUniqueName switch
            {
                "android_offical" or "android_offical_oversea" => OsType.wp,
                _ when LaunchInfo.bSteam => OsType.Steam,
                "android_huawei" => OsType.hw,
                _ when LaunchInfo.bUWP => OsType.uwp,
                SalesChannels.Cafebazaar => OsType.cafebazaar,
                SalesChannels.Myket => OsType.myket,
                SalesChannels.Arab => OsType.arab,
                _ => OsType.android,
            }
        );
}
