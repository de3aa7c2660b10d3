namespace Ordovan.GameLogic.Service;

/// <summary>
/// The running contests, as the server lists them. <see cref="AllianceActivityModel"/> adds their goals and prizes. The
/// service also shows the waiting screen while the realm gets a new map.
/// </summary>
public sealed class AllianceActivityDataService : RecordService<AllianceActivityRecord, AllianceActivity>
{
    const string BlackCurtainTimer = "BlackCurtainTimer";

    public IReadOnlyList<AllianceActivity> AllianceActivityData => Rows;

    public AllianceActivity? GetAllianceActivity(int id) => Rows.FindLast(row => row.nID == id);

    protected override void OnStart(VarStore? varStore)
    {
        base.OnStart(varStore);
        Follow(RolePropertyManager.BLACKCURTAIN, OnBlackPropChange);
        Follow(RolePropertyManager.BLACKTYPE, OnBlackPropChange);
        ListenTo(WorldMapManager.Instance, WorldMapManager.MAP_INIT_COMPLETE, _ => OnBlackPropChange());
        Listen(EventDefine.Scene_Switch, _ => OnBlackPropChange());
        AtEnd(static () => Helper.Timer.DestroyTimer(BlackCurtainTimer));
    }

    static void OnBlackPropChange()
    {
        Helper.Timer.DestroyTimer(BlackCurtainTimer);
        var remainingSeconds = API.Role.BlackCurTain - GameTime.GetServerTimestamp;
        if (remainingSeconds < 0 || API.Role.BlackType < 1)
        {
            API.UIService.Close<WaitforClearMapPanelService>();
            return;
        }
        Helper.Timer.CreateNormalTimer(BlackCurtainTimer, remainingSeconds, static _ =>
            API.UIService.Close<WaitforClearMapPanelService>()
        );
        if (API.UIService.StateRunning<WaitforClearMapPanelService>())
            API.UIService.Running<WaitforClearMapPanelService>()?.FreshUI();
        else
            API.UIService.OpenGround<WaitforClearMapPanelService>();
    }
}
