namespace Ordovan.GameLogic.Service;

/// <summary>
/// Reports the current special event to all listeners once a second. In spite of the name, it isn't only about the
/// ruins.
/// </summary>
public sealed partial class RuinsBattleDataService : BaseService
{
    const string TickTimer = "RuinsBattleDataService";

    protected override void OnCreate() => Helper.Timer.CreateRepeatTimer(TickTimer, 1, OnUpdateTimerEvent);

    protected override void OnDestroy() => Helper.Timer.DestroyTimer(TickTimer);

    static void OnUpdateTimerEvent(VarStore? varStore)
    {
        var current = SpecialEvents.GetCurrent(out var secondsLeft);
        var war = API.DataService.Running<WarScoreService>();
        API.Event.Send(EventDefine.RuinsBattleOpenEvent, VarStores.Of(current, secondsLeft, war));
    }
}
