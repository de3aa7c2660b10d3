namespace Ordovan.GameLogic.Net;

public sealed class ConnectManager
{
}
