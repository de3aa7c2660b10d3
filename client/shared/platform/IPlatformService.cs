namespace Ordovan.Core.Helpers;

/// <summary>The platform of this build, for the services that ask here.</summary>
public static class PlatformConfigation
{
    public static bool bAndroid => LaunchInfo.bAndroid;
    public static bool bIPhone => LaunchInfo.bIPhone;
    public static bool bUWP => LaunchInfo.bUWP;
}

/// <summary>One area of the platform's kit: calls out of it, and handlers for the messages that come back.</summary>
public abstract class IPlatformService
{
    public const string STATUS_SUCCESS = "2", STATUS_FAIL = "1", STATUS_CANCEL = "0";

    public delegate void CommonHandler(string data);

    static readonly List<string> defaultMsg = ["0"];

    Dictionary<string, CommonHandler>? mDictHandler = [];

    /// <summary>Diagnostic lines are written.</summary>
    public bool Track { get; set; }
    public string? LinkBasisServiceName => null;

    public virtual void CreateService() => Track = true;
    /// <summary>No message is taken any more.</summary>
    public virtual void DestoryService() => mDictHandler = null;

    /// <summary>False when this is nothing for this service.</summary>
    public bool OnMessage(string methodName, string data)
    {
        if (mDictHandler?.GetValueOrDefault(methodName) is not { } handler) return false;
        handler(data);
        return true;
    }

    public void RegisterHandler(string name, CommonHandler handler)
    {
        if (mDictHandler is not null) mDictHandler[name] = handler;
    }

    public void RegisterAllHandler(IReadOnlyList<string> names, IReadOnlyList<CommonHandler> handlers)
    {
        if (names.Count != handlers.Count) return;
        for (var i = 0; i < names.Count; i++) RegisterHandler(names[i], handlers[i]);
    }

    public void unRegisterHandler(string name) => mDictHandler?.Remove(name);

    /// <summary>The fields of a message's data.</summary>
    public static List<string> GetAndroidStr(string? args) => string.IsNullOrEmpty(args) ? [.. defaultMsg] : [.. args.Split(',')];

    public static bool isDelegateNotEmpty(Delegate? handler) => handler is not null;

    protected void Say(params ReadOnlySpan<object?> parts)
    {
        if (Track) LogHelper.LogWarning(parts);
    }

    protected static void CallMain(string method, params object?[] objects) => AndroidJavaBridge.CallStaticRegister(method, "", objects);
    protected static T? AskMain<T>(string method) => AndroidJavaBridge.CallStaticResult<T>(method, "");
    protected static void CallUtility(string method, params object?[] objects) =>
        AndroidJavaBridge.CallStaticRegister(method, MethodDefine.CALL_ANDROID_CLASS, objects);
    protected static T? AskUtility<T>(string method, params object?[] objects) =>
        AndroidJavaBridge.CallStaticResult<T>(method, MethodDefine.CALL_ANDROID_CLASS, objects);
}
