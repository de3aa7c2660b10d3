namespace Ordovan.GameLogic.Net;

// Members that nothing calls.
public sealed partial class NetGameConnect
{
    /// <inheritdoc cref="CheckConnection"/>
    public void ApplicationPaused() => CheckConnection();
}
