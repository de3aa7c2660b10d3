namespace Common;

/// <summary>The files with settings that clients download from the server's web address.</summary>
public static class SettingsFiles
{
    /// <summary>The addresses of other services, and whether players need a newer program.</summary>
    public const string Platform = "Config_Android.xml";

    /// <summary>Settings of many kinds, such as those of each sales channel and the list of languages.</summary>
    public const string CustomInfo = "CustomInfo.xml";

    /// <summary>What is sold for real money, and what the mall sells.</summary>
    public const string ShopList = "shop_item_full.xml";
}
