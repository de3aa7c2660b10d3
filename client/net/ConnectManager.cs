/*
 * Holds one NetGameConnect; the lifecycle methods here and its ApplicationPaused have empty bodies
 * and change nothing.
 */
namespace Ordovan.GameLogic.Net;

public sealed class ConnectManager
{
    public NetGameConnect ConnectGame { get; } = new();

    public void Init() { }
    public void Reset() { }
    public void Clear() { }
    public void Destroy() { }
}

public sealed class NetGameConnect
{
    public void ApplicationPaused() { }
}
