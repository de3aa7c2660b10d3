namespace Ordovan.GameLogic.Service;

/// <summary>Lists the player's armies that fight, and leads him there. It follows them: a fight that ends leaves the list.</summary>
public sealed class FightNoticePanelService : WindowService<FightNoticePanel>
{
    protected override void OnStart(VarStore? varStore)
    {
        foreach (var change in (EventDefine[])[EventDefine.ArmyPos_Create, EventDefine.ArmyPos_Destroy, EventDefine.ArmyInfoDataView_Change])
            Listen(change, _ => Refresh());
    }

    protected override void OnPanel(FightNoticePanel panel) => panel.On<FightArmyItemData>(FightNoticePanel.CLICK_SELECTEARMY, OnChosen);

    protected override void OnShown(FightNoticePanel panel) => Refresh();

    void Refresh() => Shown?.Fill(Fights());

    public static List<FightArmyItemData> Fights() =>
    [
        .. from place in API.DataService.Running<ArmyPosRecordService>()?.ArmyDatas ?? []
        where place.State == ArmyStateOnGrid.GRID_STATUS_BATTLE
        let army = API.DataService.Running<ArmyInfoService>()?.GetArmyInfoByUID(place.strArmyUID)
        where army is not null
        select new FightArmyItemData(army, place.nPosX, place.nPosY),
    ];

    void OnChosen(FightArmyItemData row)
    {
        API.Event.Send(EventDefine.WorldMap_GotoCityByPos, VarStores.Of(row.nDataX, row.nDataY));
        API.UIService.Running<MainPanelService>()?.OnClearFightNoctice(row);
        API.UIService.Open<AllianceWarPanelService>(VarStores.Of(row));
        API.UIService.Close(this);
    }
}
