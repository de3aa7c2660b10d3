namespace Ordovan.Launch;

/// <summary>The kinds of builds, from internal ones to those that are sold.</summary>
public enum EnumVersion
{
    None,

    // Only Out is in use at the moment.
    Dev,
    Des,
    Qa,
    Out,
    Test,
    InnerQa,
    InnerOut,
    MianQa,
    MianOut,
    QQQa,
    QQOut,
}

/// <summary>The possible sources of the game logic library.</summary>
public enum UseLibState
{
    /// <summary>The library that is part of the running program.</summary>
    Dev,

    /// <summary>A library among the packed files of the program.</summary>
    StreamingAssets,

    /// <summary>A library that was downloaded by an update.</summary>
    RemoteAssetBundle,
}

/// <summary>
/// The kind of program that is running, and where its files are. Most of the flags follow from the <see
/// cref="Edition"/>.
/// </summary>
public static partial class LaunchInfo
{
    public const string LibName = "gamelib";

    /// <summary>Name of the scene object that receives the platform SDK's messages.</summary>
    public const string MessageName = "MessageName";

    const string InnerAddress = "Inner";

    static string m_strAssetBundleRootPath = "";
    static string m_streamingAssetsPath = "";
    static bool _bInnnerPack;

    static LaunchInfo() => StaticState.OnReset(Reset);

    /// <summary>
    /// The edition of this program. Set it before anything else. <c>dotnet publish game -p:Edition=Steam</c> builds
    /// another one.
    /// </summary>
    public static Edition Edition { get; set; } = Edition.Default;

    public static ChannelVersion CurChannelVersion => Edition.Channel;

    /// <summary>
    /// Whether this is the edition for Android. Also true in the normal game for desktops, whose own platform SDK
    /// answers the same calls.
    /// </summary>
    public static bool bAndroid => CurChannelVersion == ChannelVersion.Android;
    public static bool bIPhone => CurChannelVersion == ChannelVersion.IOS;

    /// <summary>
    /// Whether this is an edition for desktops, without that of the store of Windows. False in the normal game, see
    /// <see cref="bAndroid"/>.
    /// </summary>
    public static bool bWin =>
        CurChannelVersion is ChannelVersion.Inner or ChannelVersion.Mian or ChannelVersion.QQ or ChannelVersion.Steam;
    public static bool bUWP => CurChannelVersion == ChannelVersion.UWP;
    public static bool bQQ => CurChannelVersion == ChannelVersion.QQ;
    public static bool bSteam => CurChannelVersion == ChannelVersion.Steam;

    /// <summary>Whether this edition is for players abroad, despite the name.</summary>
    public static bool bInternet => Edition.Abroad;

    /// <summary>Whether the consoles are available, because the program was started with --console.</summary>
    public static bool bGM { get; set; }

    // This isn't a constant, because code behind a constant false would cause compiler warnings.
    public static bool bEditor => false;

    public static EnumVersion CurVersion => EnumVersion.Out;

    /// <summary>Whether the program comes from a store in the Middle East.</summary>
    public static bool bMiddleEast => Config.strChannelUniqueName is SalesChannels.Cafebazaar or SalesChannels.Myket;
    public static bool bArab => Config.strChannelUniqueName == SalesChannels.Arab;

    /// <summary>Whether this is an internal build, which reports mistakes that other builds ignore.</summary>
    public static bool bInnerPack => _bInnnerPack;

    /// <summary>Whether the platform SDK handles login, logout and exit itself.</summary>
    public static bool bUNIKIT { get; set; }

    /// <summary>The id of the update server that this program belongs to.</summary>
    public static string? strAdressId { get; set; }

    /// <summary>The source of the running game logic library.</summary>
    public static UseLibState useLibState { get; set; }

    /// <summary>The version of the launcher's code, from the packed version file.</summary>
    public static string? LaunchLibVersion { get; set; }

    /// <summary>The last part of the version of the running game logic library.</summary>
    public static string? GameLogicLibVersion { get; set; }

    /// <summary>The version of the packed assets, from the packed version file.</summary>
    public static string? LocalAssetVersion { get; set; }

    public static string GetVersion => $"{CurChannelVersion}{CurVersion}";

    /// <summary>
    /// Sets the root folders. Downloaded resources have their own folder, so that they can't overwrite the player's
    /// files.
    /// </summary>
    public static void SetRootPath()
    {
        m_streamingAssetsPath = Host.PackedFolder;
        m_strAssetBundleRootPath = Path.Combine(NamedHost.Folder, "resources");
    }

    /// <summary>Returns the path of a file that belongs to the program itself.</summary>
    public static string GetStreamAssetPath(string fileName) => m_streamingAssetsPath + "/" + fileName;

    /// <summary>Returns the path of a downloaded resource.</summary>
    public static string GetAssetbundletPath(string fileName) => m_strAssetBundleRootPath + "/" + fileName;

    /// <summary>Returns the folder for log files. Creates it if it doesn't exist.</summary>
    public static string LogPath()
    {
        Directory.CreateDirectory(Host.UserFolder);
        return Host.UserFolder;
    }

    /// <summary>
    /// Asks the platform SDK which update server this program belongs to, and stores the answer in <see
    /// cref="strAdressId"/>.
    /// </summary>
    public static void GetAdressID()
    {
        try
        {
            strAdressId = AndroidJavaBridge.CallStaticResult<string>(
                MethodDefine.GET_CHANNEL_ADRESSID,
                MethodDefine.ANDROID_JAVA_MAINACTIVITY
            );
            LogHelper.LogWarning("GetAdressID-->", strAdressId);
        }
        catch (Exception fault)
        {
            Log.Error(fault, nameof(GetAdressID));
        }
    }

    /// <summary>Sets the id of the update server. An id that starts with "Inner" marks an internal build.</summary>
    public static void SetAdressID(string? str)
    {
        LogHelper.LogWarning("SetAdressID: ", str);
        strAdressId = str;
        _bInnnerPack = str is not null && str.StartsWith(InnerAddress, StringComparison.Ordinal);
    }

    static void Reset()
    {
        Edition = Edition.Default;
        m_strAssetBundleRootPath = m_streamingAssetsPath = "";
        _bInnnerPack = bUNIKIT = bDebugModel = bGM = AssetSystemSpecified = false;
        strAdressId = LaunchLibVersion = GameLogicLibVersion = LocalAssetVersion = ResVersion = ResourceVersion = null;
        useLibState = UseLibState.Dev;
        mWordsDict.Clear();
        mDictCustomInfoList.Clear();
    }

    // ---------- not in use

    public static string GetResServerPath(bool bDomainAddress) => Config.GetResServerPath(bDomainAddress);

    public const string Remote_Assetbundle = "Remote_Assetbundle";
    public const string Local_StreamAsset = "Local_StreamAsset";
    public static bool bMac => false;
    public static bool bEditorAndroid => false;
    public static bool bEditorIOS => false;
    public static bool bEditorWin => false;
    public static bool bNotEditorWin => false;
    public static bool AssetSystemSpecified { get; set; }
    public static bool bDebugModel { get; set; }
    public static string? ResVersion { get; set; }
    public static string? ResourceVersion { get; set; }
}
