namespace Common;

/// <summary>The files with settings that clients download from the server's web address before the login.</summary>
public static class SettingsFiles
{
    /// <summary>The addresses of other services, and whether players need a newer program.</summary>
    public const string Platform = "Config_Android.xml";

    /// <summary>The settings of each sales channel, and the languages.</summary>
    public const string CustomInfo = "CustomInfo.xml";

    /// <summary>What is sold for real money, and what the mall sells.</summary>
    public const string ShopList = "shop_item_full.xml";
}
