namespace Ordovan.Core.Helpers;

/// <summary>
/// The kind of a message between the game and the host application, which is stored in the lowest byte of its id.
/// </summary>
public enum InterOpCommand : byte
{
    /// <summary>Not in use: the host application has finished its preparations.</summary>
    InitCallBack = 0,

    /// <summary>
    /// Asks the host application to log the player in, or says that the player has logged in.
    /// </summary>
    LoginCallBack = 1,

    /// <summary>Asks the host application for a payment, or says that the payment has ended.</summary>
    PayCallBack = 2,

    /// <summary>Asks the host application to let the player rate the game.</summary>
    PlayADCallBack = 3,

    /// <summary>Asks the host application for the token for push notifications, or brings the token.</summary>
    GetPushToken = 4,

    /// <summary>The host application has finished, so the waiting panel closes.</summary>
    CloseBlockPanel = 255,
}

/// <summary>
/// The exchange of texts with the host application of a store build. Other builds have no host, so nothing is sent and
/// a warning is logged.
/// </summary>
public static class InterOp
{
    public delegate string? MessageOpData(int messageID, string message);

    /// <summary>
    /// Passes the game's receiver to the host application and returns the host's receiver. The host sets this function
    /// before the game starts.
    /// </summary>
    public static Func<MessageOpData, MessageOpData?>? InitForVxd { get; set; }

    static MessageOpData? NativeDelegate;
    static MessageOpData? OnReceivedMessage;
    static bool linked;

    static InterOp() =>
        StaticState.OnReset(static () =>
        {
            NativeDelegate = null;
            OnReceivedMessage = null;
            InitForVxd = null;
            linked = false;
        });

    public static bool HasHost
    {
        get
        {
            Link();
            return NativeDelegate is not null;
        }
    }

    /// <summary>Connects to the host application and sets the handler for its messages.</summary>
    public static void Init(MessageOpData? onReceivedMessage)
    {
        Link();
        OnReceivedMessage = onReceivedMessage;
    }

    /// <summary>Sends a message to the host application. Returns its answer, or null if there is no host.</summary>
    /// <param name="messageID">A value of <see cref="InterOpCommand"/>.</param>
    public static string? SendMessageToNative(int messageID, string message)
    {
        Link();
        if (NativeDelegate is not null)
            return NativeDelegate(messageID, message);
        WarnMissing();
        return null;
    }

    /// <summary>Called by the host application with a message for the game.</summary>
    static string? Fun_CallBack(int messageID, string message) => OnReceivedMessage?.Invoke(messageID, message);

    static void Link()
    {
        if (linked)
            return;
        linked = true;
        try
        {
            NativeDelegate = InitForVxd?.Invoke(Fun_CallBack);
        }
        catch (Exception fault)
        {
            Log.Warning(fault.Message);
        }
        if (NativeDelegate is null)
            WarnMissing();
    }

    static void WarnMissing() => Log.Warning("Not found native entry point of 'InitForVxd'");
}

/// <summary>The actions that other threads pass to the main thread, which runs all of them in the next frame.</summary>
public sealed class ThreadDispatcherUtils : Component
{
    public static ThreadDispatcherUtils Instance =>
        SceneObject.FindAny<ThreadDispatcherUtils>()
        ?? throw new InvalidOperationException("There is no dispatcher in the scene.");

    /// <summary>Runs an action on the main thread in the next frame.</summary>
    public void Enqueue(Action action) => GameLoop.Post(action);
}

/// <summary>The conversion of the host application's messages into messages of the platform SDK.</summary>
public sealed class V_Main : Component
{
    SendMessageDelegate? OnSendMessage;

    static V_Main() => StaticState.OnReset(() => Instance = null);

    public static V_Main? Instance { get; private set; }

    public void SetMessageDelegate(SendMessageDelegate? message) => OnSendMessage = message;

    protected override void WhenStarted()
    {
        if (Instance == null)
        {
            Instance = this;
            InterOp.Init(Fun_OnReceiveNativeMessage);
        }
        GameDontDestroys.Instance.DontDestroyOnLoad(Owner);
    }

    /// <summary>
    /// Receives a message of the host application on the host's thread, and passes it to the main thread.
    /// </summary>
    string? Fun_OnReceiveNativeMessage(int messageID, string message)
    {
        GameLoop.Post(() => Receive((InterOpCommand)(byte)messageID, message));
        return null;
    }

    void Receive(InterOpCommand command, string message)
    {
        switch (command)
        {
            case InterOpCommand.LoginCallBack:
                F_ReceiveFromNative(LoginCallbackDefine.UWP_ON_LOGIN_CALLBACK, message);
                break;
            case InterOpCommand.PayCallBack:
                F_ReceiveFromNative(PaymentCallbackDefine.UWP_ON_PAY, message);
                break;
            case InterOpCommand.GetPushToken:
                F_ReceiveFromNative(LoginCallbackDefine.UWP_ON_GET_PUSH_TOKEN, message);
                break;
            case InterOpCommand.CloseBlockPanel:
                API.CommonUI.CloseWaitPanel();
                break;
        }
    }

    /// <summary>
    /// Passes a message of the host application to the platform services, under the name that the SDK uses for it.
    /// </summary>
    void F_ReceiveFromNative(string command, string message) =>
        ActionHelper.Instance.QueueOnVxdThread(_ => OnSendMessage?.Invoke(command, message), null);
}

/// <summary>The name of the message about a finished payment.</summary>
public static class PaymentCallbackDefine
{
    public const string UWP_ON_PAY = "OnPayForProductFinished";
}
