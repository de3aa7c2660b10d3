namespace Ordovan.Core.Helpers;

/// <summary>The static hub of the core helpers. Setters are open so that a test can put its own member in place.</summary>
public sealed class Helper : Component
{
    public static TimeHelper Timer { get; set; } = null!;
    public static AssetHelper Asset { get; set; } = null!;
    public static GuiHelper GUI { get; set; } = null!;
    public static NetHelper Net { get; set; } = null!;
    public static PoolHelper Pool { get; set; } = null!;
    public static GlobalCacheHelper GlobalCache { get; set; } = null!;
    public static SdkHelper Sdk { get; set; } = null!;
    public static ShopHelper shopHelper { get; set; } = null!;
    public static RepeatStatement repeatStatement { get; set; } = null!;
    public static WorldTileCache worldTileCache { get; set; } = null!;
    public static QQMsgHelper mQQMsgHelper { get; set; } = null!;
}
