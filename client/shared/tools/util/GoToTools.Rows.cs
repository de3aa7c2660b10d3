namespace Ordovan.GameLogic.Tools;

// The rows of the table GoTo. A row can take the player to a place, open and close panels, and show a message and a
// dialogue. Steps for which the row has no values are skipped.
public sealed partial class GoToTools
{
    /// <summary>Additional data from the caller, for rows without a position.</summary>
    public sealed class OtherGoToData
    {
        public int taskID;

        /// <summary>Not in use: the tile to use instead of the player's city.</summary>
        public Vector2 defaultGotoPos;
    }

    public bool GoTo(int id, OtherGoToData? other = null) =>
        Tables.Get<DGoToSer>() is { } rows && GoTo(rows.GetByID(id), other);

    /// <summary>
    /// Takes the player to the place that a row of the table GoTo contains, and runs the row's actions. Returns false
    /// if there is no row.
    /// </summary>
    public bool GoTo(DGoToInfo? row, OtherGoToData? other = null)
    {
        switch (row?.Local)
        {
            case null:
                return false;
            case LocalTypeEnum.None:
                RunActions(row, openFirst: false);
                break;
            case LocalTypeEnum.LocalInner:
                GoToPlot(row);
                break;
            case LocalTypeEnum.LocalWorld:
                GoToTile(row, TileOf(row) ?? GetDefaultTile(other));
                break;
            case LocalTypeEnum.LocalWorldTrade:
                GoToTile(row, TileOf(row) ?? TileOfTradeHouse(row, other) ?? GetDefaultTile(other));
                break;
            case LocalTypeEnum.LocalOperationActivity:
                ShowActivity(Tolerant.Int(row.TargetPos));
                break;
        }
        return true;
    }

    // ---------- panels and messages of a row

    public bool OpenPanel(DGoToInfo? row)
    {
        if (row is null)
            return false;
        foreach (var panel in row.OpenPanel)
            OpenPanel(panel, row.GetPanelParams(panel));
        if (row.CDialogInnerBuildKVID >= 1)
            OpenPanelByInnerBuildKVInfo(row);
        return true;
    }

    public bool OpenPanel(string panelName, VarStore? arguments) =>
        panelName == nameof(CDialogPanel)
            ? OpenCDialogPanel(arguments)
            : panelName.Length > 0 && API.UIService.Open(panelName, arguments);

    /// <summary>Closes the panels that a row lists. Returns false if there is no row.</summary>
    public bool ClosePanel(DGoToInfo? row)
    {
        if (row is null)
            return false;
        foreach (var panel in row.ClosePanel)
            if (panel.Length > 0)
                API.UIService.Close(panel);
        return true;
    }

    /// <summary>Shows the row's message in a dialog. Returns false if it has none.</summary>
    public bool ShowMsgBox(DGoToInfo row)
    {
        if (row.ShowMsgBox.Length == 0)
            return false;
        API.CommonUI.ShowMsgBox(API.Text.GetStringPlus(row.ShowMsgBox));
        return true;
    }

    /// <summary>Shows the row's message as a short tip. Returns false if it has none.</summary>
    public bool ShowSystemText(DGoToInfo row)
    {
        if (row.ShowSystemText.Length == 0)
            return false;
        API.CommonUI.ShowSystemText(API.Text.GetStringPlus(row.ShowSystemText));
        return true;
    }

    /// <summary>Opens a dialogue. The values are its id, its title, and the parameters for its panels.</summary>
    public bool OpenCDialogPanel(VarStore? arguments)
    {
        if (
            arguments is null
            || arguments.GetCount() == 0
            || Tables.Get<DCDialogSer>()?.GetByID(arguments.GetInt(0)) is null
        )
            return false;
        var title = arguments.GetCount() > 1 ? arguments.GetString(1) : "";
        var panelValues = VarStore.CreateVarStore();
        panelValues.Append(arguments, start: 2, arguments.GetCount());
        API.UIService.Open<CDialogPanelService>(new CDialogDataFromOuter(arguments.GetInt(0), title, panelValues));
        return true;
    }

    /// <summary>
    /// Opens the dialogue of the building on the row's plot, or else of the first building of the type that the
    /// dialogue is for.
    /// </summary>
    public bool OpenPanelByInnerBuildKVInfo(DGoToInfo row)
    {
        if (Tables.Get<DCDialogInnerBuildKVSer>()?.GetByID(row.CDialogInnerBuildKVID) is not { } dialogue)
            return false;
        if (API.DataService.Running<MainCityDataService>() is not { } city)
            return false;
        var building = city.GetSBuildingInfo(Tolerant.Int(row.TargetPos)) ?? FindBuilding(dialogue.InnerBuildType);
        if (building is null)
            return false;
        return API.UITools.OnShowDialogue(
            VarStores.Of(new BuildingOnPlot(building.mBuildType, building.mChunkID)),
            building.mBuildType,
            building.mBuildLevel,
            building.mChunkID,
            (DCDialogInnerBuildKVInfo.EnumFunType)dialogue.FunType
        );

        SBuildingInfo? FindBuilding(int type)
        {
            var plots = API
                .Serial.GetCityStyleSerializer<InnerCityChunkSerializer>()
                ?.GetDic()
                .Where(plot => plot.Value.BuildTypeList.Contains(type));
            return plots
                ?.Select(plot => city.GetSBuildingInfo(plot.Key))
                .FirstOrDefault(static found => found is not null);
        }
    }

    void RunActions(DGoToInfo row, bool openFirst)
    {
        if (openFirst)
            OpenPanel(row);
        ClosePanel(row);
        ShowMsgBox(row);
        ShowSystemText(row);
        if (!openFirst)
            OpenPanel(row);
    }

    // ---------- places

    void GoToPlot(DGoToInfo row) =>
        GoToBuilding(
            Tolerant.Int(row.TargetPos),
            () => RunActions(row, openFirst: false),
            touch: row.CDialogInnerBuildKVID == 0 && !row.OpenPanel.Any(static panel => panel.Length > 0)
        );

    void GoToTile(DGoToInfo row, IntVector2 tile)
    {
        if (IsNowhere(tile))
        {
            API.UIService.Open<CityPanleService>();
            return;
        }
        if (!OnWorldMap)
        {
            Unsaved.Leave(() => API.CommonUI.GotoWorldScene(tile.x, tile.y, _ => RunActions(row, openFirst: true)));
            return;
        }
        WorldMapManager.Instance?.MoveTo(tile.x, tile.y);
        RunActions(row, openFirst: true);
    }

    static IntVector2? TileOf(DGoToInfo row)
    {
        var tile = Tolerant.Vector2(row.TargetPos);
        return tile == default ? null : new(tile);
    }

    static IntVector2 GetDefaultTile(OtherGoToData? other) =>
        other is null || other.defaultGotoPos == default ? API.Role.MainCityPos : new(other.defaultGotoPos);

    /// <summary>Returns the position of the trade house that has given a task.</summary>
    static IntVector2? TileOfTradeHouse(DGoToInfo row, OtherGoToData? other)
    {
        if (row.TargetPos.Length > 0 || other is not { taskID: > 0 })
            return null;
        if (API.DataService.Running<TaskDataService>()?.GetTaskMainInfo(other.taskID)?.Kind != TaskKind.TradeHouse)
            return null;
        if (
            API
                .DataService.Running<VivuzovedTradeDataService>()
                ?.mTradeHouseNewTaskUIDRec?.GetDataByTaskUID(other.taskID)
            is not { } task
        )
            return null;
        return TradePlaces.Find(task.SrcTradeID) is { } house ? new(house.PosX, house.PosZ) : null;
    }

    static void ShowActivity(int tab)
    {
        if (API.UIService.Running<OperationActivityService>() is { } open)
        {
            open.Select((ActivityKind)tab);
            return;
        }
        API.UIService.Open<OperationActivityService>(new OperationActivityService.Arguments((ActivityKind)tab));
    }

    // ---------- not in use

    public bool OpenCDialogPanel(int dialogId)
    {
        var arguments = VarStore.CreateVarStore();
        arguments.AddInt(dialogId);
        return OpenCDialogPanel(arguments);
    }
}
