namespace Ordovan.GameLogic.UI;

/// <summary>The part with the player's armies on the map and with marching enemies.</summary>
[Layout("MainPanel", "LeftMidPart")]
public sealed class LeftMidMainPart : BaseMainPart
{
    const string DelayUpdateUI = "DelayUpdateUI";

    /// <summary>The delay that turns several quick changes into one update of the list.</summary>
    const float DelaySeconds = 0.15f;

    const float ListTop = -10;
    const float MaxHeight = 320;

    /// <summary>The height of a row with the gap below it.</summary>
    const float RowHeight = 54;

    [Child("worldnode/March/MarchScrollRect")]
    LoopVerticalScrollRect mMarchScrollRect = null!;

    List<ArmyPosArrData>? leftarmyCell;
    float maxListHeight = MaxHeight;

    static TradeHouseTaskRecord? Trades => API.DataService.Running<VivuzovedTradeDataService>()?.tradeHouseTaskRecord;

    public override void OnStart(Transform? node, Canvas? canvas)
    {
        base.OnStart(node, canvas);
        mMarchScrollRect.SetCellClass<MainMarchScrollCell>();
        ListenTo(mMarchScrollRect, MainMarchScrollCell.MainMarchCell_Selected, OnSelect);
        LockMapWhileDragging(mMarchScrollRect);
        var marchEvents = new[]
        {
            EventDefine.March_Create,
            EventDefine.March_Update,
            EventDefine.March_UpdateUI,
            EventDefine.March_Destroy,
        };
        foreach (var change in marchEvents)
            Listen<MarchInfo>(change, march =>
            {
                if (IsListed(march))
                    Refresh();
            });
        ListenToAll(
            Refresh,
            EventDefine.ArmyPos_Create,
            EventDefine.ArmyPos_Destroy,
            EventDefine.AutoArmyRecord_Change
        );
        Listen<ViewMode, ArmyInfo?>(EventDefine.ArmyInfoDataView_Change, OnArmyChange);
        Keep(new TradeHouseTaskRecord(), OnTradeTask);
    }

    public override void OnShow(bool isWorldScene)
    {
        base.OnShow(isWorldScene);
        leftarmyCell = [];
        Refresh();
        API.UpdateFrame.Add(this, _ => FitListHeight());
        AtEnd(() => API.UpdateFrame?.Remove(this));
    }

    /// <summary>Shortens the list where it would cover the commands for the selected tile.</summary>
    void FitListHeight()
    {
        var freeHeight = MaxHeight;
        if (Helper.GUI.TryGetShowPanel<RedeployPanel>(out var card) && card.CommandsArea is { Height: > 0 } commands)
        {
            var listBox = (CanvasRect)mMarchScrollRect.Transform.Parent!;
            var list = SceneSign.AreaOf(listBox, canvas?.Camera);
            var pixelsPerUnit = list.Height / listBox.Size.Y;
            if (commands.X < list.X + list.Width && commands.Y < list.Y + list.Height)
            {
                var pixelsAbove = list.Y + list.Height - commands.Y - commands.Height;
                var freeRows = MathF.Floor((pixelsAbove / pixelsPerUnit + ListTop) / RowHeight);
                freeHeight = Math.Clamp(freeRows * RowHeight, 0, MaxHeight);
            }
        }
        if (freeHeight == maxListHeight)
            return;
        maxListHeight = freeHeight;
        ShowRows();
    }

    void ShowRows()
    {
        var rows = leftarmyCell?.Count ?? 0;
        mMarchScrollRect.Owner.SetActive(rows > 0 && maxListHeight > 0);
        // Make the list only as high as its rows, so that clicks below them reach the map.
        mMarchScrollRect.Box.Size = mMarchScrollRect.Box.Size with { Y = Math.Min(maxListHeight, rows * RowHeight) };
    }

    public override void OnDestroy()
    {
        Helper.Timer.DestroyTimer(DelayUpdateUI);
        leftarmyCell = null;
        base.OnDestroy();
    }

    /// <summary>Returns whether a march belongs to the player or to an enemy.</summary>
    public static bool IsListed(MarchInfo march) =>
        march.relation
            is MarchInfo.Relation.REL_TYPE_MINE
                or MarchInfo.Relation.REL_TYPE_ENEMY
                or MarchInfo.Relation.REL_TYPE_ALERT_ENEMY;

    /// <summary>Fills the list with the player's armies and the marching enemies again.</summary>
    void Refresh()
    {
        if (leftarmyCell is not { } groups)
            return;
        UpdateArmyDeviation();
        groups.Clear();
        if (API.DataService.Running<ArmyPosRecordService>() is { } places)
            foreach (var place in places.ArmyDatas)
                GetOrAddRow(place.Pos, MarchInfo.Relation.REL_TYPE_MINE)
                    .AddLeftArmyCellData(new ArmyPosCellData(place));
        if (API.SceneService.Running<WorldSceneService>() is { } map)
            foreach (var march in map.GetMovingMarchObjects() ?? [])
                if (IsListed(march.data))
                    GetOrAddRow(march.data.endDataPos, march.data.relation)
                        .AddLeftArmyCellData(new MarchCellData(march));
        if (groups.Count == 0 && Helper.GUI.TryGetShowPanel<MainPanel>(out var panel))
            panel.RefreshRetreatInfo();
        ShowRows();
        if (groups.Count == 0 && mMarchScrollRect.totalCount == 0)
            return;
        mMarchScrollRect.Fill(new List<ArmyPosArrData>(groups));
    }

    /// <summary>
    /// Returns the row for an army. Enemies with the same target share a row, but each of the player's armies has its
    /// own.
    /// </summary>
    ArmyPosArrData GetOrAddRow(Vector2 target, MarchInfo.Relation relation)
    {
        var canShareRow = relation != MarchInfo.Relation.REL_TYPE_MINE;
        var row = canShareRow
            ? leftarmyCell!.Find(other => other.relation == relation && other.targetPos == target)
            : null;
        if (row is null)
        {
            row = new ArmyPosArrData(target, relation);
            leftarmyCell!.Add(row);
        }
        return row;
    }

    void OnSelect(VarStore? data)
    {
        if (data?.Get<ArmyPosArrData>() is not { leftArmyList: [var cell, ..] })
            return;
        if (Trades?.GetDataByArmyUID(cell.uniqueId) is { } trade)
        {
            if (trade.IsBack && TradePlaces.Find(trade.SrcTradeID) is { } house)
                TradeVisits.EnterOrExplain(house);
            else if (trade.IsUnpaid)
                API.UIService.Open<BourseRepayPanelService>(new BourseRepayPanelService.Arguments(trade.TaskUID));
        }
        Raise(MainPanel.SELECT_MARCH_HANDLE, cell);
        if (cell is ArmyPosCellData)
            mMarchScrollRect.RefreshCells();
    }

    void OnArmyChange(ViewMode change, ArmyInfo? army)
    {
        if (change is ViewMode.REMOVEOBJ or ViewMode.UPDATEVIEWOBJ)
            Refresh();
        if (change == ViewMode.UPDATEVIEWOBJ && army is null)
            LogHelper.LogError("March Object is NULL at LeftMidMainPart.OnClickMarchHandler()");
    }

    void OnTradeTask()
    {
        Helper.Timer.DestroyTimer(DelayUpdateUI);
        Helper.Timer.CreateNormalTimer(DelayUpdateUI, DelaySeconds, _ => Refresh());
    }

    // ---------- position of the list, which players can change in the settings

    public void UpdateArmyDeviation() =>
        mMarchScrollRect.Box.AnchoredPosition = new(API.Setting.MarchDeviation, ListTop);

    // ---------- not in use

    public void UpdateLeftArmyGrid(ArmyInfo? army) => Refresh();

    /// <summary>The special event that the main screen announces.</summary>
    static RuinsBattleDataService.BATTLE_MODEL_STATUS mBattleModelStatus =>
        (RuinsBattleDataService.BATTLE_MODEL_STATUS)SpecialEvents.Current;
}
