namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window in which officers choose the fort whose armies march together. Its arguments are the target's x and y,
/// the purpose, and the target's name.
/// </summary>
public sealed class ChooseFortPanelService : AllianceWindowService<ChooseFortPanel>
{
    protected override EAllianceRight? Right => EAllianceRight.GUILD_AUZ_MANAGE_GUILD_BUILD;

    readonly OnNextEnterFrameDelegate ask;

    IntVector2 target;
    MarchType mMarchType;
    string mTargetName = "";

    public ChooseFortPanelService() => ask = _ => QueryAllFortInfo();

    protected override void OnStart(VarStore? varStore)
    {
        if (varStore?.GetCount() > 3)
        {
            target = new(varStore.GetInt(0), varStore.GetInt(1));
            mMarchType = (MarchType)varStore.GetInt(2);
            mTargetName = varStore.GetString(3);
        }
        FollowTarget(target.x, target.y);
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_WAR_FORT, args =>
        {
            if (FortItemCellData.Read(args, target, mMarchType) is { } forts)
                Shown?.UpdateFort(forts, FortItemCellData.IsOfOthers(target));
        });
        API.UIService.Running<MainPanelService>()?.ShowMainLeftMidPart();
        AtEnd(static () => API.UIService.Running<MainPanelService>()?.ShowPart());
        // The player's armies can come home while the window is open.
        Listen(EventDefine.ArmyInfoDataView_Change, _ => API.NextFrame.Next(ask));
        AtEnd(() => API.NextFrame?.Remove(ask));
        // Other members' armies can leave at any time.
        RequestOften(QueryAllFortInfo);
    }

    /// <summary>Asks for all forts again, for example after something has changed in one of them.</summary>
    public void QueryAllFortInfo() => FortItemCellData.Ask(target);

    protected override void OnPanel(ChooseFortPanel panel)
    {
        panel.On<FortItemCellData>(FortItemCell.OnClickFortItemEvent, fort =>
            API.UIService.Open<ChooseFortSurePanelService>(VarStores.Of(fort, mTargetName))
        );
        panel.On<FortItemCellData>(FortItemCell.OnClickFortCityEvent, static fort =>
            API.GoToTools.GoToTile(fort.FortPos)
        );
    }
}
