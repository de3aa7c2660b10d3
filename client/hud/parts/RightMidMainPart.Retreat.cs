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

    static ArmyInfoService? Armies => API.DataService.Running<ArmyInfoService>();

    void StartRetreat()
    {
        DetailScrollRect.SetCellClass<RetreatInfoScrollCell>();
        Hear(DetailScrollRect, RetreatInfoScrollCell.RetreatInfoCell_Selected, OnSelectedRetreatHandler);
        Hear(DetailScrollRect, RetreatInfoScrollCell.EndStandingOrder, army => Raise(MainPanel.EndStandingOrder, army));
        LockMapWhileDragging(DetailScrollRect);
        DetailScrollRect.Owner.SetActive(false);
        // Wait a frame, because a reconnect removes all armies for a moment.
        OnNextEnterFrameDelegate removeDeparted = _ => RemoveDepartedArmies();
        Listen(EventDefine.ArmyPos_Destroy, _ => API.NextFrame.Next(removeDeparted));
        AtEnd(() => API.NextFrame?.Remove(removeDeparted));
    }

    void OnSelectedRetreatHandler(VarStore? army) => Raise(MainPanel.RETREAT_MARCH, army);

    /// <summary>Lists the armies on this tile.</summary>
    public void ShowRetreatInfo(int nDatax, int nDatay)
    {
        if (WorldMapManager.GetTileInfo(nDatax, nDatay) is not { } tile)
            return;
        Fill([
            .. (tile.armyPosList ?? []).Select(CreateRow),
            .. (Armies?.GetArmiesOnWatch(nDatax, nDatay) ?? []).Select(army => new RetreatInfoCellData(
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
    /// Removes other players' armies that have left. The player's own armies are updated by their own events.
    /// </summary>
    void RemoveDepartedArmies()
    {
        if (!IsShown || API.DataService.Running<ArmyPosRecordService>() is not { } places)
            return;
        var remainingRows = Rows.FindAll(row =>
            row.armyInfo is not null
            || row.Place is not { } place
            || places.GetAllArmyPosInfoInclude(place.strArmyUID) is not null
        );
        if (remainingRows.Count < Rows.Count)
            Fill(remainingRows);
    }

    /// <summary>Removes the player's armies that have come home, and updates the others.</summary>
    public void UpdateRereatHandler(ArmyInfo? army)
    {
        if (!IsShown || Armies is not { } armies)
            return;
        var remainingRows = Rows.FindAll(static row => row.relation != MarchInfo.Relation.REL_TYPE_MINE || IsOut(row));
        foreach (var row in remainingRows)
            if (armies.GetArmyInfoByUID(row.strArmyUID) is { } armyInfo)
                row.UpdateDataByArmyInfo(armyInfo);
        Fill(remainingRows);
    }

    /// <summary>
    /// Returns whether one of the player's armies is still out, either with an order or on watch at this place.
    /// </summary>
    static bool IsOut(RetreatInfoCellData row)
    {
        if (Armies is not { } armies)
            return false;
        var order = armies.GetArmyInfoByUID(row.strArmyUID)?.GetMoveStatus();
        if (order is not (null or ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_NULL))
            return true;
        var onWatch = armies.GetArmiesOnWatch((int)row.verEndPos.X, (int)row.verEndPos.Y);
        return onWatch.Exists(army => army.strUID == row.strArmyUID);
    }

    /// <summary>
    /// Updates the row of a march after a change, for example when the army has turned round. Removes the row of
    /// another player's army when its march ends.
    /// </summary>
    /// <param name="ended">Whether the march has arrived or is out of sight. The player's own armies stay until another
    /// event says that they are home.</param>
    public void UpdateMarch(MarchInfo march, bool ended)
    {
        if (!IsShown)
            return;
        var rowIndex = Rows.FindIndex(row => row.strArmyUID == march.uniqueId);
        if (rowIndex < 0)
            return;
        if (!ended)
        {
            Rows[rowIndex] = new(march);
            DetailScrollRect.RefreshCells();
            return;
        }
        var isOwn = Rows[rowIndex].armyInfo is not null;
        if (!isOwn)
            Fill([.. Rows.Where((_, index) => index != rowIndex)]);
    }

    /// <summary>Moves the list down while a notice about a war is shown above it.</summary>
    public void MakeRoomForNotice(bool hasNotice)
    {
        if (DetailScrollRect.Box.Parent is CanvasRect place)
            place.AnchoredPosition = place.AnchoredPosition with { Y = -DefaultTop - (hasNotice ? NoticeHeight : 0) };
    }

    public void HideArmyInfo() => DetailScrollRect.Owner.SetActive(false);

    /// <summary>
    /// Hides the list if it shows neither a march nor an army of the player that is out. After a reconnect, no event
    /// reports that armies have come home.
    /// </summary>
    public void HideArmiesAtHome()
    {
        var marches = API.SceneService.Running<WorldSceneService>()?.GetMovingMarchObjects();
        foreach (var row in Rows)
        {
            var isMarching = marches?.Exists(march => march.data.uniqueId == row.strArmyUID) == true;
            if (row.strArmyUID.Length == 0 || isMarching || IsOut(row))
                return;
        }
        HideArmyInfo();
    }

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
