namespace Ordovan.GameLogic.Service;

/// <summary>After a watched battle: how it ended, and the way back to where the player came from.</summary>
public sealed class BattleResultPanelService : WindowService<BattleResultPanel>
{
    FightTurnSceneData? mFightTurnSceneData;

    protected override void OnStart(VarStore? varStore) => mFightTurnSceneData = varStore?.GetObject(0) as FightTurnSceneData;

    protected override void OnClose(BubbleEventBase e)
    {
        base.OnClose(e);
        API.Event.Send(EventDefine.Fight_Result_Close);
        if (mFightTurnSceneData?.DoTurnScene() == true) return;
        // Nobody stays on the battlefield.
        var home = API.Role.MainCityPos;
        API.CommonUI.GotoWorldScene(home.x, home.y);
    }

    public override bool Reset() => true;
}
