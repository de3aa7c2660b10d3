using System.Globalization;

namespace Ordovan.Launch.Utils;

// The custom information of the update server: service keys, the entry of this sales channel, remote log, languages
// and screen insets.
public static partial class Config
{
    /// <summary>A setting from the file CustomInfo.xml: a key and its value.</summary>
    public sealed class CustomInfo
    {
        public string strCustomInfoID = "";
        public string strCustomInfoVaule = "";
    }

    static readonly Dictionary<string, CustomInfo> mDictCustomInfoList = [];
    static readonly Dictionary<string, Vector2> adapationAnchor = [];

    /// <summary>The available languages by number, in the order of the file.</summary>
    public static DictionaryEx<int, string> LanguageInfo { get; } = [];

    // ---------- this sales channel

    /// <summary>The address to which the store reports payments.</summary>
    public static string payCallBackURL { get; private set; } = "";

    /// <summary>The address of a file about the newest version of the program.</summary>
    public static string ClientInstallUrl { get; private set; } = "";

    /// <summary>The web page that introduces the game, or empty.</summary>
    public static string IntroductionUrl { get; private set; } = "";

    /// <summary>The name of the files with notices, without the name of their language.</summary>
    public static string strNoticeName { get; private set; } = "";

    /// <summary>The name of the file with the products that are for sale, or empty.</summary>
    public static string strShopItemFullName { get; private set; } = "";

    // For reports about crashes and players.
    public static string strChannelName { get; private set; } = "";
    public static string ChannelID { get; private set; } = "";
    public static bool bNeedDataCollect { get; set; } = true;

    // For payments in the game hall.
    public static string ChannelAppID { get; private set; } = "";
    public static string ChannelDebugMode { get; private set; } = "";

    /// <summary>Reads the custom information from the text of its file.</summary>
    public static void SetCustomInfoList(string text)
    {
        try
        {
            var root = Parse(text);
            if (!ReadCustomInfo(root, mDictCustomInfoList))
                LogHelper.LogWarning("SetCustomInfo is null");
            SetChannelInfo(root);
            SetRemoteLogInfo(root);
            SetLanguageInfo(root);
            SetAdaptation(root);
            bNetDumper = mbNetDumper;
        }
        catch (Exception fault)
        {
            LogHelper.LogError("Config::SetCustomInfoList --> ", fault);
        }
    }

    /// <summary>
    /// Reads the key-value pairs. Later entries of a key replace earlier ones. Returns false if the file has no such
    /// section.
    /// </summary>
    internal static bool ReadCustomInfo(XMLNode root, Dictionary<string, CustomInfo> entries)
    {
        if (root.GetNodeList("Resources") is null)
            return false;
        foreach (var section in Nodes(root, "Resources"))
        foreach (var node in Nodes(section, "Resource"))
            entries[Attribute(node, "ID")] = new()
            {
                strCustomInfoID = Attribute(node, "ID"),
                strCustomInfoVaule = Attribute(node, "Value"),
            };
        return true;
    }

    static void SetChannelInfo(XMLNode root)
    {
        OrderType = EnumOrderType.Order_General;
        if (strChannelUniqueName.Length == 0)
            strChannelUniqueName = SalesChannels.Unnamed;
        if (
            Nodes(root, "Resources>0>Channel>0>Property")
                .FirstOrDefault(node => Attribute(node, "ID") == strChannelUniqueName) is
            { } channel
        )
        {
            payCallBackURL = Attribute(channel, "PayCallBackUrl");
            ClientInstallUrl = Attribute(channel, "ClientInstallUrl");
            IntroductionUrl = Attribute(channel, "IntroductionUrl");
            strNoticeName = Attribute(channel, "NoticeName");
            strChannelName = Attribute(channel, "ChannelName");
            strServerName = Attribute(channel, "ServerName");
            strShopItemFullName = Attribute(channel, "ShopItemFullName");
            ChannelID = Attribute(channel, "ChannelID");
            ChannelAppID = Attribute(channel, "AppID");
            ChannelDebugMode = Attribute(channel, "DebugMode");
            ChannelOpenApi = Attribute(channel, "OpenApi");
            var order = Attribute(channel, "OrderType").Trim();
            if (int.TryParse(order, NumberStyles.Integer, CultureInfo.InvariantCulture, out var type))
                OrderType = (EnumOrderType)type;
            else if (order.Length > 0)
                LogHelper.LogError("Error::OrderType Invalid value ", order);
        }
        LogHelper.LogWarning(
            "Cofing::SetChannelInfo sdk ",
            strChannelUniqueName,
            " OrderType:",
            OrderType,
            " bNeedDataCollect:",
            bNeedDataCollect
        );
    }

    static void SetRemoteLogInfo(XMLNode root)
    {
        if (root.GetNode("Resources>0>LogSocket>0") is not { } log)
            return;
        var status = Tolerant.Int(Attribute(log, "Status"));
        LogSocket.SetRemoteLogStatus(status);
        if (status != LogSocket.SwitchedOn)
            return;
        if (log.GetNodeList("Host") is null)
        {
            LogHelper.LogWarning("Config::SetRemoteLogInfo xmlNodeList is null");
            return;
        }
        var hosts = new Dictionary<string, string>();
        foreach (var host in Nodes(log, "Host"))
            hosts.TryAdd(Attribute(host, "Client"), Attribute(host, "Server"));
        LogSocket.AddConncetInfo(hosts);
    }

    /// <summary>Reads the available languages, and switches to the player's language if it is one of them.</summary>
    static void SetLanguageInfo(XMLNode root)
    {
        if (root.GetNodeList("Resources>0>Language>0>Property") is null)
        {
            LogHelper.LogWarning("SetLanguageInfo is null");
            return;
        }
        LanguageInfo.Clear();
        foreach (var node in Nodes(root, "Resources>0>Language>0>Property"))
            LanguageInfo[int.Parse(Attribute(node, "ID"), CultureInfo.InvariantCulture)] = Attribute(node, "Name");
        Language.CorrectLanguageType(LanguageInfo);
    }

    /// <summary>Reads which devices need a margin at the sides of the screen. Nothing uses this yet.</summary>
    static void SetAdaptation(XMLNode root)
    {
        if (root.GetNodeList("Resources>0>Adaptation>0>Device") is null)
        {
            LogHelper.LogWarning("SetAdaptation is null");
            return;
        }
        adapationAnchor.Clear();
        foreach (var node in Nodes(root, "Resources>0>Adaptation>0>Device"))
            adapationAnchor[Attribute(node, "ID")] = new(
                Tolerant.Float(Attribute(node, "Left")),
                Tolerant.Float(Attribute(node, "Right"))
            );
    }

    static void ResetCustomInfo()
    {
        mDictCustomInfoList.Clear();
        adapationAnchor.Clear();
        LanguageInfo.Clear();
        payCallBackURL =
            ClientInstallUrl =
            IntroductionUrl =
            strNoticeName =
            strChannelName =
            strServerName =
            strShopItemFullName =
                "";
        ChannelID = ChannelAppID = ChannelDebugMode = ChannelOpenApi = "";
        OrderType = EnumOrderType.Order_General;
        bNeedDataCollect = true;
        bNetDumper = false;
    }

    // ---------- not in use

    public static EnumOrderType OrderType { get; private set; }
    public static string strServerName { get; private set; } = "";
    public static string ChannelOpenApi { get; private set; } = "";
    public static bool bNetDumper { get; private set; }

    /// <summary>Returns whether the screen of this device needs a margin, and its size.</summary>
    public static bool TryGetAdaptation(string deviceId, out Vector2 insets) =>
        adapationAnchor.TryGetValue(deviceId, out insets);
}

/// <summary>Not in use: the ways in which the stores of sales channels take orders.</summary>
public enum EnumOrderType
{
    /// <summary>Orders need nothing but the common data.</summary>
    Order_General = 0,

    /// <summary>Orders at the store of Vivo.</summary>
    Order_Vivo = 1,

    /// <summary>Orders at the store of Meizu.</summary>
    Order_Mz = 3,
}
