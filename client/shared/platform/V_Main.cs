namespace Ordovan.Core.Helpers;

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
