namespace Ordovan.GameLogic.Service;

/// <summary>
/// The curtain that hides the game while the world gets a new map. The server's console command "curtain" lowers it for
/// all players, and sets the time at which it rises.
/// </summary>
public sealed class MapCurtainService : BaseService
{
    const string Timer = "BlackCurtainTimer";

    /// <summary>The value of the player's property BlackType while there is no curtain.</summary>
    internal const int NoCurtain = 0;

    protected override void OnStart(VarStore? varStore)
    {
        Follow(RolePropertyManager.BLACKCURTAIN, Update);
        Follow(RolePropertyManager.BLACKTYPE, Update);
        ListenTo(WorldMapManager.Instance, WorldMapManager.MAP_INIT_COMPLETE, _ => Update());
        Listen(EventDefine.Scene_Switch, _ => Update());
        // A reconnect restarts this service, which stops the timer.
        Listen(API.Role.Back, Update);
        AtEnd(static () => Helper.Timer.DestroyTimer(Timer));
    }

    internal static void Update()
    {
        Helper.Timer.DestroyTimer(Timer);
        var remainingSeconds = API.Role.BlackCurTain - GameTime.GetServerTimestamp;
        if (remainingSeconds < 0 || API.Role.BlackType <= NoCurtain)
        {
            API.UIService.Close<WaitforClearMapPanelService>();
            return;
        }
        Helper.Timer.CreateNormalTimer(Timer, remainingSeconds, static _ =>
            API.UIService.Close<WaitforClearMapPanelService>()
        );
        if (API.UIService.Running<WaitforClearMapPanelService>() is { } curtain)
            curtain.FreshUI();
        else
            API.UIService.OpenGround<WaitforClearMapPanelService>();
    }
}
