namespace Ordovan.Core.Helpers;

/// <summary>
/// Base class of the platform services. Each covers one area of the platform SDK, with calls to the SDK and handlers
/// for its messages. The normal game for desktops counts as Android here: its own SDK answers the same calls.
/// </summary>
public abstract class IPlatformService
{
    /// <summary>The action has succeeded. In <see cref="AndroidCallBack"/>, this is "0".</summary>
    public const string STATUS_SUCCESS = "2";

    /// <summary>The action has failed.</summary>
    public const string STATUS_FAIL = "1";

    /// <summary>The player has cancelled the action. In <see cref="AndroidCallBack"/>, this is "2".</summary>
    public const string STATUS_CANCEL = "0";

    public delegate void CommonHandler(string data);

    static readonly List<string> defaultMsg = ["0"];

    Dictionary<string, CommonHandler>? mDictHandler = [];

    /// <summary>Whether diagnostic lines are logged.</summary>
    public bool Track { get; set; }

    public virtual void CreateService() => Track = true;

    /// <summary>Stops the service. It then ignores all messages.</summary>
    public virtual void DestoryService() => mDictHandler = null;

    /// <summary>Passes a message to its handler. Returns false if this service has none for it.</summary>
    public bool OnMessage(string methodName, string data)
    {
        if (mDictHandler?.GetValueOrDefault(methodName) is not { } handler)
            return false;
        handler(data);
        return true;
    }

    public void RegisterHandler(string name, CommonHandler handler)
    {
        if (mDictHandler is not null)
            mDictHandler[name] = handler;
    }

    /// <summary>Returns the fields in the data of a message.</summary>
    public static List<string> GetAndroidStr(string? args) =>
        string.IsNullOrEmpty(args) ? [.. defaultMsg] : [.. args.Split(',')];

    protected void LogTracking(params ReadOnlySpan<object?> parts)
    {
        if (Track)
            LogHelper.LogWarning(parts);
    }

    protected static void CallMain(string method, params object?[] objects) =>
        AndroidJavaBridge.CallStaticRegister(method, "", objects);

    protected static T? AskMain<T>(string method) => AndroidJavaBridge.CallStaticResult<T>(method, "");

    protected static void CallUtility(string method, params object?[] objects) =>
        AndroidJavaBridge.CallStaticRegister(method, MethodDefine.CALL_ANDROID_CLASS, objects);

    protected static T? AskUtility<T>(string method, params object?[] objects) =>
        AndroidJavaBridge.CallStaticResult<T>(method, MethodDefine.CALL_ANDROID_CLASS, objects);

    // ---------- not in use

    public string? LinkBasisServiceName => null;

    /// <summary>
    /// Registers each handler for the name at the same position. Does nothing if the lists differ in length.
    /// </summary>
    public void RegisterAllHandler(IReadOnlyList<string> names, IReadOnlyList<CommonHandler> handlers)
    {
        if (names.Count != handlers.Count)
            return;
        for (var i = 0; i < names.Count; i++)
            RegisterHandler(names[i], handlers[i]);
    }

    public void unRegisterHandler(string name) => mDictHandler?.Remove(name);

    public static bool isDelegateNotEmpty(Delegate? handler) => handler is not null;
}
