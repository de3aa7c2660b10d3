namespace Ordovan.GameLogic.UI;

/// <summary>The armies of the tile or march that the player touched, with the order to come home.</summary>
public sealed partial class RightMidMainPart
{
    [Child("worldnode/March/DetailScrollRect")] LoopVerticalScrollRect DetailScrollRect = null!;

    /// <summary>From the upper edge, and how much lower when something stands there.</summary>
    const float Usual = 66, Lower = 56;

    static ArmyInfoService? Armies => API.DataService.Running<ArmyInfoService>();

    void StartRetreat()
    {
        DetailScrollRect.SetCellClass<RetreatInfoScrollCell>();
        Hear(DetailScrollRect, RetreatInfoScrollCell.RetreatInfoCell_Selected, OnSelectedRetreatHandler);
        KeepMapStill(DetailScrollRect);
        DetailScrollRect.Owner.SetActive(false);
    }

    void OnSelectedRetreatHandler(BubbleEventBase e)
    {
        if (e is BubbleEvent army) Raise(MainPanel.RETREAT_MARCH, army.data);
    }

    public void ShowRetreatInfo(int nDatax, int nDatay)
    {
        if (WorldMapManager.GetTileInfo(nDatax, nDatay) is not { } tile) return;
        if (tile.armyPosList is { Count: > 0 } armies)
        {
            Fill([.. armies.Select(Stationed)]);
            return;
        }
        HideArmyInfo();
        DetailScrollRect.ClearCells();
    }

    public void ShowRetreatInfo(MarchInfo armyInfo) => Fill([new(armyInfo)]);

    public void ShowRetreatInfoByOnClickArmy(MainLeftArmyCellData? fCurSelectObj)
    {
        if (fCurSelectObj is MarchCellData march) Fill([new(march.Source.data)]);
        else if (fCurSelectObj is ArmyPosCellData place) Fill([Stationed(place.Source)]);
    }

    static RetreatInfoCellData Stationed(ArmyPosBase place)
    {
        var row = new RetreatInfoCellData(place);
        if (Armies?.GetArmyInfoByUID(place.strArmyUID) is { } army) row.verStartPos = new(army.nReturnX, army.nReturnY);
        return row;
    }

    /// <summary>An army that has arrived leaves the list.</summary>
    public void UpdateRereatHandler(ArmyInfo? army)
    {
        if (Armies is not { } armies || DetailScrollRect.ObjectData is not List<RetreatInfoCellData> rows) return;
        var moving = new List<RetreatInfoCellData>();
        foreach (var row in rows)
        {
            if (armies.GetArmyInfoByUID(row.strArmyUID) is not { } known || known.GetMoveStatus() == ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_NULL) continue;
            row.UpdateDataByArmyInfo(known);
            moving.Add(row);
        }
        DetailScrollRect.ClearCells();
        DetailScrollRect.SetObjectsToFill(moving);
        DetailScrollRect.RefillCells();
    }

    /// <summary>What an army of somebody else does now. The player's own ones tell it themselves.</summary>
    public void UpdateMarch(MarchInfo march)
    {
        if (DetailScrollRect.ObjectData is not List<RetreatInfoCellData> rows
            || rows.FindIndex(row => row.armyInfo is null && row.strArmyUID == march.uniqueId) is not (>= 0 and var at))
            return;
        rows[at] = new(march);
        DetailScrollRect.RefreshCells();
    }

    /// <summary>Below what the screen tells of a war.</summary>
    public void StandBelow(bool news)
    {
        if (DetailScrollRect.Box.Parent is CanvasRect place) place.AnchoredPosition = place.AnchoredPosition with { Y = -Usual - (news ? Lower : 0) };
    }

    public void HideArmyInfo() => DetailScrollRect.Owner.SetActive(false);

    /// <summary>One that turns round stays in sight: for a moment it is on no way.</summary>
    public void HideArmiesAtHome()
    {
        if (DetailScrollRect.ObjectData is not List<RetreatInfoCellData> rows || !rows.Exists(static row =>
            Armies?.GetArmyInfoByUID(row.strArmyUID)?.GetMoveStatus() is not (null or ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_NULL))) HideArmyInfo();
    }

    void Fill(List<RetreatInfoCellData> rows)
    {
        DetailScrollRect.Owner.SetActive(true);
        DetailScrollRect.SetObjectsToFill(rows);
        DetailScrollRect.RefillCells();
    }
}
