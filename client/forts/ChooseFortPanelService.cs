namespace Ordovan.GameLogic.Service;

/// <summary>Lets the player choose the fort whose armies march together. Opened with the target's x and y, what for, and the target's name.</summary>
public sealed class ChooseFortPanelService : AllianceWindowService<ChooseFortPanel>
{
    protected override RolePropertyManager.EAllianceRight? Right => RolePropertyManager.EAllianceRight.GUILD_AUZ_MANAGE_GUILD_BUILD;

    readonly OnNextEnterFrameDelegate ask;

    IntVector2 target;
    MarchType mMarchType;
    string mTargetName = "";

    public ChooseFortPanelService() => ask = _ => QueryAllFortInfo();

    protected override void OnStart(VarStore? varStore)
    {
        if (varStore?.GetCount() > 3)
            (target, mMarchType, mTargetName) = (new(varStore.GetInt(0), varStore.GetInt(1)), (MarchType)varStore.GetInt(2), varStore.GetString(3));
        AboutGoal(target.x, target.y);
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_WAR_FORT, args =>
        {
            if (FortItemCellData.Read(args, target, mMarchType) is { } forts) Shown?.UpdateFort(forts, FortItemCellData.IsOfOthers(target));
        });
        API.UIService.Running<MainPanelService>()?.ShowMainLeftMidPart();
        AtEnd(static () => API.UIService.Running<MainPanelService>()?.ShowPart());
        // Armies come home while the player thinks.
        Listen(EventDefine.ArmyInfoDataView_Change, _ => API.NextFrame.Next(ask));
        AtEnd(() => API.NextFrame?.Remove(ask));
        // Others send theirs away.
        RequestOften(QueryAllFortInfo);
    }

    /// <summary>Also after something has changed in one of the forts.</summary>
    public void QueryAllFortInfo() => FortItemCellData.Ask(target);

    protected override void OnPanel(ChooseFortPanel panel)
    {
        panel.On<FortItemCellData>(FortItemCell.OnClickFortItemEvent,
            fort => API.UIService.Open<ChooseFortSurePanelService>(VarStores.Of(fort, mTargetName)));
        panel.On<FortItemCellData>(FortItemCell.OnClickFortCityEvent, static fort => API.GoToTools.GoToTile(fort.FortPos));
    }
}
