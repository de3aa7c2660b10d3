namespace Common;

/// <summary>
/// The names of the channels through which players get the game, such as stores. Some rules of the client depend on
/// them.
/// </summary>
public static class SalesChannels
{
    public const string Official = "android_official_oversea";
    public const string Cafebazaar = "android_official_oversea_cafebazaar";
    public const string Myket = "android_official_oversea_myket";
    public const string Arab = "android_official_oversea_Arab";
    public const string Desktop = "pc_common";

    /// <summary>The channel to use if the platform SDK doesn't name one.</summary>
    public const string Unnamed = "zeviziv_udozaDUzuzed";
}
