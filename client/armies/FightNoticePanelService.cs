namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service for the list of fights that the main screen counts. The player can go to a fight on the map. Fights that
/// end disappear from the list.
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

    void Refresh() => Shown?.Fill(MainPanelService.NewFights(standing.Data));

    /// <param name="standing">Positions of the player's armies. The caller needs a record of its own while the player
    /// is in the city.</param>
    public static List<FightArmyItemData> Fights(List<ArmyPos> standing) =>
        [
            .. from place in standing
            where place.State == ArmyStateOnGrid.GRID_STATUS_BATTLE
            let army = API.DataService.Running<ArmyInfoService>()?.GetArmyInfoByUID(place.strArmyUID)
            where army is not null
            select new FightArmyItemData(army, place.nPosX, place.nPosY),
        ];

    void OnChosen(FightArmyItemData row)
    {
        API.UIService.Running<MainPanelService>()?.OnClearFightNoctice(row);
        API.GoToTools.GoToTile(row.nDataX, row.nDataY, then: () =>
            API.UIService.Open<AllianceWarPanelService>(VarStores.Of(row))
        );
    }
}
