namespace Ordovan.GameLogic.UI;

// The list of armies on the tile or march that the player has clicked, with the order to return.
public sealed partial class RightMidMainPart
{
    [Child("worldnode/March/DetailScrollRect")]
    LoopVerticalScrollRect DetailScrollRect = null!;

    /// <summary>The distance of the list of armies from the upper edge of the part.</summary>
    const float DefaultTop = 66;

    /// <summary>How much lower the list of armies is while a notice about a war is shown above it.</summary>
    const float NoticeHeight = 56;

    // The height of a row with the gap below it.
    const float ArmyHeight = 102;
    const float MaxHeight = 198;

    Action queueRefresh = static () => { };

    static ArmyInfoService? Armies => API.DataService.Running<ArmyInfoService>();

    void StartRetreat()
    {
        DetailScrollRect.SetCellClass<RetreatInfoScrollCell>();
        ListenTo(DetailScrollRect, RetreatInfoScrollCell.RetreatInfoCell_Selected, OnSelectedRetreatHandler);
        LockMapWhileDragging(DetailScrollRect);
        DetailScrollRect.Owner.SetActive(false);
        queueRefresh = OncePerFrame(RefreshRows);
        Listen<MarchInfo>(EventDefine.March_Create, UpdateMarch);
        Listen<MarchInfo>(EventDefine.March_Update, UpdateMarch);
        Listen<MarchInfo>(EventDefine.March_UpdateUI, UpdateMarch);
        ListenToAll(
            RefreshArmies,
            EventDefine.March_Destroy,
            EventDefine.ArmyPos_Destroy,
            EventDefine.AutoArmyRecord_Change
        );
        Listen<ViewMode, ArmyInfo?>(EventDefine.ArmyInfoDataView_Change, (change, _) =>
        {
            if (change is ViewMode.REMOVEOBJ or ViewMode.UPDATEVIEWOBJ)
                RefreshArmies();
        });
    }

    void OnSelectedRetreatHandler(VarStore? army) => Raise(MainPanel.RETREAT_MARCH, army);

    /// <summary>Lists the armies on this tile.</summary>
    public void ShowRetreatInfo(int nDatax, int nDatay)
    {
        if (WorldMapManager.GetTileInfo(nDatax, nDatay) is not { } tile)
            return;
        Fill([
            .. (tile.armyPosList ?? []).Select(CreateRow),
            .. (Armies?.GetWaitingArmies(nDatax, nDatay) ?? []).Select(army => new RetreatInfoCellData(
                army,
                new(nDatax, nDatay)
            )),
        ]);
    }

    /// <summary>Lists only this marching army.</summary>
    public void ShowRetreatInfo(MarchInfo armyInfo) => Fill([new(armyInfo)]);

    /// <summary>Lists only the army that the player has clicked in the list on the left.</summary>
    public void ShowRetreatInfoByOnClickArmy(MainLeftArmyCellData? fCurSelectObj)
    {
        if (fCurSelectObj is MarchCellData march)
            Fill([new(march.Source.data)]);
        else if (fCurSelectObj is ArmyPosCellData place)
            Fill([CreateRow(place.Source)]);
    }

    static RetreatInfoCellData CreateRow(ArmyPosBase place)
    {
        var row = new RetreatInfoCellData(place);
        if (Armies?.GetArmyInfoByUID(place.strArmyUID) is { } army)
            row.verStartPos = new(army.nReturnX, army.nReturnY);
        return row;
    }

    /// <summary>
    /// Updates the list in the next frame. It waits until then because a reconnect removes all armies for a moment.
    /// </summary>
    public void RefreshArmies() => queueRefresh();

    /// <summary>Removes armies that have come home or left, and updates the player's others.</summary>
    void RefreshRows()
    {
        if (!IsShown)
            return;
        var remainingRows = Rows.FindAll(IsStillThere);
        foreach (var row in remainingRows)
            if (Armies?.GetArmyInfoByUID(row.strArmyUID) is { } army)
                row.UpdateDataByArmyInfo(army);
        Fill(remainingRows);
    }

    static bool IsStillThere(RetreatInfoCellData row)
    {
        if (row.relation == MarchInfo.Relation.REL_TYPE_MINE)
            return IsOut(row);
        if (row.Place is { strArmyUID: var standingArmy })
            return API.DataService.Running<ArmyPosRecordService>()?.GetAllArmyPosInfoInclude(standingArmy) is not null;
        return API.DataService.Running<MarchingRecordService>()?.GetMarchInfoByUID(row.strArmyUID) is not null;
    }

    /// <summary>
    /// Returns whether one of the player's armies is still out, or waits to carry out a standing order for this place.
    /// </summary>
    static bool IsOut(RetreatInfoCellData row)
    {
        if (Armies is not { } armies)
            return false;
        var status = armies.GetArmyInfoByUID(row.strArmyUID)?.GetMoveStatus();
        if (status is not (null or ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_NULL))
            return true;
        return armies
            .GetWaitingArmies((int)row.verEndPos.X, (int)row.verEndPos.Y)
            .Exists(army => army.strUID == row.strArmyUID);
    }

    /// <summary>Updates the row of a march after a change, for example when the army has turned round.</summary>
    public void UpdateMarch(MarchInfo march)
    {
        var rowIndex = IsShown ? Rows.FindIndex(row => row.strArmyUID == march.uniqueId) : -1;
        if (rowIndex < 0)
            return;
        Rows[rowIndex] = new(march);
        DetailScrollRect.RefreshCells();
    }

    /// <summary>Moves the list down while a notice about a war is shown above it.</summary>
    public void MakeRoomForNotice(bool hasNotice)
    {
        if (DetailScrollRect.Box.Parent is CanvasRect place)
            place.AnchoredPosition = place.AnchoredPosition with { Y = -DefaultTop - (hasNotice ? NoticeHeight : 0) };
    }

    public void HideArmyInfo() => DetailScrollRect.Owner.SetActive(false);

    bool IsShown => DetailScrollRect.Owner.ActiveSelf;
    List<RetreatInfoCellData> Rows => DetailScrollRect.ObjectData as List<RetreatInfoCellData> ?? [];

    void Fill(List<RetreatInfoCellData> rows)
    {
        DetailScrollRect.Owner.SetActive(rows.Count > 0);
        // Make the list only as high as its rows, so that clicks below them reach the map.
        DetailScrollRect.Box.Size = DetailScrollRect.Box.Size with
        {
            Y = Math.Min(MaxHeight, rows.Count * ArmyHeight),
        };
        DetailScrollRect.Fill(rows);
    }
}
