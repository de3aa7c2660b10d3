namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service for the window that lists the player's fighting armies. A click on an army shows its fight on the map
/// and removes it from the list.
/// </summary>
public sealed class FightNoticePanelService : WindowService<FightNoticePanel>
{
    readonly ArmyPosRecord standing = new();

    protected override void OnStart(VarStore? varStore)
    {
        Keep(standing, Refresh);
        Listen(EventDefine.ArmyInfoDataView_Change, _ => Refresh());
    }

    protected override void OnPanel(FightNoticePanel panel) =>
        panel.On<FightArmyItemData>(FightNoticePanel.CLICK_SELECTEARMY, OnChosen);

    protected override void OnShown(FightNoticePanel panel) => Refresh();

    void Refresh() => Shown?.Fill(FightNotices.FindNew(standing.Data));

    void OnChosen(FightArmyItemData row)
    {
        // This also marks the fight as seen, so that this list leaves it out from now on.
        API.UIService.Running<MainPanelService>()?.OnClearFightNoctice(row);
        API.GoToTools.GoToTile(row.nDataX, row.nDataY, then: () =>
            API.UIService.Open<AllianceWarPanelService>(
                new AllianceWarPanelService.Arguments(row.armyInfo.strUID, row.nDataX, row.nDataY)
            )
        );
    }
}
