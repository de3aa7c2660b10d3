using System.Globalization;

namespace Ordovan.Core.Helpers;

/// <summary>
/// The services of the platform SDK. Each message of the SDK is passed to the first service that handles it.
/// </summary>
public sealed class SdkHelper : BaseHelper
{
    const string SdkVersion = "2.2.7";

    readonly List<IPlatformService> ServiceList = [];

    public SdkHelper() => Init(null!);

    public InitEssentialService InitSdk { get; private set; } = null!;
    public LoginService Login { get; private set; } = null!;
    public PaySevice Pay { get; private set; } = null!;
    public TrackInService Track { get; private set; } = null!;
    public TrackChannelService TrackChannel { get; private set; } = null!;

    /// <summary>The service for the device. Tests can replace it.</summary>
    public AidedService Aided { get; set; } = null!;

    public AbroadService Abroad { get; private set; } = null!;
    public ReplayKitService ReplayKit { get; private set; } = null!;
    public GamePay Gamepay { get; private set; } = null!;

    /// <summary>Stores errors and sends them to the crash-log service. Null until it has been created.</summary>
    public LogCollector? mLogCollector { get; private set; }

    public override int Prior => 0;

    public override void Init(ISystem handler)
    {
        ServiceList.Clear();
        InitSdk = Create(new InitEssentialService());
        Login = Create(new LoginService());
        Pay = Create(new PaySevice());
        Track = Create(new TrackInService());
        TrackChannel = Create(new TrackChannelService());
        Aided = Create(new AidedService());
        Abroad = Create(new AbroadService());
        ReplayKit = Create(new ReplayKitService());
        Gamepay = new();

        var collector = new SceneObject(nameof(LogCollector));
        mLogCollector = collector.Add<LogCollector>();
        var messages = new SceneObject(LaunchInfo.MessageName);
        var listener = messages.Add<MessageListenner>();
        var host = messages.Add<V_Main>();
        messages.Add<ThreadDispatcherUtils>();
        messages.Add<ActionHelper>();
        host.SetMessageDelegate(SendMessage);
        listener.SetMessageDelegate(SendMessage);
        GameDontDestroys.Instance.DontDestroyOnLoad(messages);
        GameDontDestroys.Instance.DontDestroyOnLoad(collector);
    }

    /// <summary>Starts a service and adds it to those that receive the SDK's messages.</summary>
    T Create<T>(T service)
        where T : IPlatformService
    {
        service.CreateService();
        ServiceList.Add(service);
        return service;
    }

    /// <summary>Passes a message of the platform's SDK to the first service that handles it.</summary>
    public void SendMessage(string methodName, string data)
    {
        if (string.IsNullOrEmpty(methodName))
            return;
        try
        {
            foreach (var service in ServiceList)
                if (service.OnMessage(methodName, data))
                    return;
            LogHelper.LogWarning("服务模块接受消息失败", methodName, data); // "No service has accepted the message"
        }
        catch (Exception fault)
        {
            LogHelper.LogWarning("SendMessage", fault);
        }
    }

    /// <summary>Starts the crash log for errors before the login, which are stored separately.</summary>
    public void LoginBefore() => mLogCollector?.LoginBefore();

    /// <summary>
    /// Called when the player has entered the game. From now on errors are reported with their name. The last two
    /// parameters are ignored.
    /// </summary>
    public void LogCollectorInit(string roleName, string sceneid, string accountName, bool open, bool bEnableCatcher)
    {
        if (mLogCollector is null)
            return;
        mLogCollector.SetURL(Config.VxdErrorUrl);
        mLogCollector.AwakeInit(
            version: Aided.GetAppPackageVersion(),
            projectName: Config.ProjectName,
            roleName: roleName,
            guid: Config.strDeviceCid,
            devicever: Aided.GetDeviceNameOrType(),
            osver: Aided.GetOSVersion(),
            ptime: "",
            fmemory: Number(Aided.GetAvailableMemorySize()),
            gameId: Config.gameId,
            lifespan: Aided.GetLifeCycleID(),
            sceneid: sceneid,
            userAccount: accountName,
            channelId: Config.ChannelID,
            sdkVersion: SdkVersion,
            totalMemory: Number(Aided.GetTotalMemorySize()),
            isRoot: Aided.IsRoot().ToString(),
            crashPackage: Config.BundleIdentifier
        );
    }

    static string Number(int value) => value.ToString(CultureInfo.InvariantCulture);

    // The services are created with the helper, so there is nothing to load or unload.
    public override void OnSystemLoad() { }

    public override void OnSystemUnload() { }

    public override void OnSystemDestroy()
    {
        foreach (var service in new IPlatformService[] { InitSdk, Login, Pay, Track, TrackChannel, Aided })
            service.DestoryService();
        foreach (var name in new string[] { LaunchInfo.MessageName, nameof(LogCollector) })
            if (SceneObject.Find(name) is { } found)
                EngineObject.Destroy(found);
    }
}
