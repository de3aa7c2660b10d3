namespace Ordovan.Core.Helpers;

/// <summary>Steps whose duration is measured.</summary>
public enum CollectStep { enter_forward = 0, enter_back = 1, login = 7, enter_game = 8, quit_game = 9, register = 12 }

public sealed class GameDataCollection : Singleton<GameDataCollection>
{
    public void DataCollect(int serverId, string serverIp, string account, string roleName) { }
    public void StartCollect(CollectStep step) { }
    public void EndCollect(CollectStep step, bool success) { }
}
