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
