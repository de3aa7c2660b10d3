namespace Ordovan.GameLogic.Service;

/// <summary>The window in which officers choose the fort for a group march.</summary>
public sealed class ChooseFortPanelService : AllianceWindowService<ChooseFortPanel>
{
    protected override EAllianceRight? Right => EAllianceRight.GUILD_AUZ_MANAGE_GUILD_BUILD;

    /// <summary>The target of the group march, and what the armies do there.</summary>
    public sealed record Arguments(IntVector2 Target, MarchType Purpose, string TargetName);

    IntVector2 target;
    string mTargetName = "";

    protected override void OnStart(VarStore? varStore)
    {
        if (varStore?.Get<Arguments>() is not { } arguments)
            return;
        target = arguments.Target;
        mTargetName = arguments.TargetName;
        FollowTarget(target.x, target.y);
        Receive<MarchingFortList>(S2CWarFortSubMsg.S2CWF_QUERY_ALL_WAR_FORT_INFO, forts =>
            Shown?.UpdateFort(
                FortItemCellData.CreateList(forts, target, arguments.Purpose),
                MapGoal.BelongsToOthers(target)
            )
        );
        API.UIService.Running<MainPanelService>()?.ShowMainLeftMidPart();
        AtEnd(static () => API.UIService.Running<MainPanelService>()?.ShowPart());
        // The player's armies can come home while the window is open.
        ListenToAll(OncePerFrame(QueryAllFortInfo), EventDefine.ArmyInfoDataView_Change);
        // Other members' armies can leave at any time.
        RequestOften(QueryAllFortInfo);
    }

    /// <summary>Asks for all forts again, for example after something has changed in one of them.</summary>
    public void QueryAllFortInfo() => FortItemCellData.RequestForts(target);

    protected override void OnPanel(ChooseFortPanel panel)
    {
        panel.On<FortItemCellData>(FortItemCell.OnClickFortItemEvent, fort =>
            API.UIService.Open<ChooseFortSurePanelService>(new ChooseFortSurePanelService.Arguments(fort, mTargetName))
        );
        panel.On<FortItemCellData>(FortItemCell.OnClickFortCityEvent, static fort =>
            API.GoToTools.GoToTile(fort.FortPos)
        );
    }
}
