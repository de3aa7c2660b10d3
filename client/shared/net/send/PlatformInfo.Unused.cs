/*
 * Turns a platform number into a short name, or an empty string for numbers except 0, 1 and 2.
 */
namespace ClientNet;

// Members that nothing calls yet.
public static partial class PlatformInfo
{
    public static string GetPlatformSprite(int osType) =>
        (OsType)osType switch
        {
            OsType.ios => "ios",
            OsType.android => "anzhuo",
            OsType.wp => "wp",
            _ => "",
        };
}
