/*
 * Names the measured steps and accepts reports about them, but the methods have empty bodies:
 * nothing is stored, and StartCollect and EndCollect need no pairing.
 */
namespace Ordovan.Core.Helpers;

/// <summary>Steps whose duration is measured.</summary>
public enum CollectStep { enter_forward, enter_back, activation, game_launch, resource_update, resource_load, create_role, login, enter_game, quit_game, offline, play_movie, register }

public sealed class GameDataCollection : Singleton<GameDataCollection>
{
    public void DataCollect(int serverId, string serverIp, string account, string roleName) { }
    public void StartCollect(CollectStep step) { }
    public void EndCollect(CollectStep step, bool success) { }
}
