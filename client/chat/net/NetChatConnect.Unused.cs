namespace Ordovan.GameLogic.Chat;

// Members that nothing calls yet.
public sealed partial class NetChatConnect
{
    /// <inheritdoc cref="Open"/>
    public void SetLoginStr(string loginTicket) => Open(loginTicket);

    public void UnInitNetWork() => Close();

    /// <inheritdoc cref="DeliverMessages"/>
    public void UpdateChatSys() => DeliverMessages();

    /// <inheritdoc cref="KeepAlive"/>
    public void PersistentConnectProtect(bool reconnect) => KeepAlive(reconnect);
}
