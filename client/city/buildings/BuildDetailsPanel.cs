namespace Ordovan.GameLogic.UI;

/// <summary>A row of the table: what one level of a building brings.</summary>
public sealed record BuildDetailsItemData(int Index, VarStore Content, List<DetailColumn> Columns, bool IsCurrent)
{
    public int Count => Columns.Count;
}

/// <summary>The building that the window shows.</summary>
/// <param name="Level">0 while the building is under construction.</param>
public sealed record ShownBuilding(InnerCityBuildInfo? Kind, BaseBuildDetail? Details, int Level);

/// <summary>The window that shows what a building is for, and what each of its levels brings.</summary>
[Layout("BuildDetailsPanel")]
public sealed class BuildDetailsPanel : IPanel
{
    /// <summary>
    /// The event for the button that cancels the work on the building, or the training of soldiers in it.
    /// </summary>
    public const int CanleBuild = 10003;

    const float LineHeight = 30;
    const float HeaderHeight = 44;
    const int FramesWithoutInertia = 10;
    const float ButtonHeight = 68;
    const float HeightWithoutTable = 190;

    [Child("Frame")]
    CImage mFrame = null!;

    [Child("Close")]
    CButton mClose = null!;

    [Child("Name")]
    CText mName = null!;

    [Child("Describe")]
    CText mDescribe = null!;

    [Child("MoreDeatails")]
    SceneObject mTable = null!;

    [Child("MoreDeatails/LoopVerticalScrollRect")]
    LoopVerticalScrollRect loopVertical = null!;

    [Child("MoreDeatails/Tiles/CText")]
    CText mTempTex = null!;

    [Child("Cancel")]
    CButton mCancel = null!;

    [Child("Cancel/Text")]
    CText mCancelText = null!;

    /// <summary>The headers of the table's columns.</summary>
    readonly List<SceneObject> mTiles = [];

    BaseBuildDetail? baseBuild;

    /// <summary>The building's current level, or 0 while it is under construction.</summary>
    int level = 1;

    float fullHeight;

    public override void OnStart()
    {
        base.OnStart();
        fullHeight = mFrame.Box.Size.Y;
        mClose.Clicked.Add(Close);
        mCancel.Clicked.Add(() => Raise(CanleBuild));
        mTempTex.Owner.SetActive(false);
        loopVertical.SetCellClass<BuildDetailsItemCell>();
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        if (varStore?.Get<ShownBuilding>() is { } building)
            Fill(building);
    }

    public void Fill(ShownBuilding building)
    {
        level = building.Level;
        if (building.Kind is { } kind)
        {
            var name = API.Text.GetUIString(kind.BuildName);
            mName.text = level > 0 ? Wording.Level(name, level) : name;
            mDescribe.text = BuildingWindows.Data?.Describe(kind) ?? "";
        }
        baseBuild?.Destry();
        baseBuild = building.Details;
        baseBuild?.On(BaseBuildDetail.OnFinishInit, SetDetail);
        SetDetail();
    }

    /// <summary>
    /// Shows or hides the button that cancels the building's work or training. The table is shorter while the button is
    /// visible.
    /// </summary>
    /// <param name="textKey">The text key for the button, or empty if there is nothing to cancel.</param>
    public void ShowCancelButton(string textKey)
    {
        var canCancel = textKey.Length > 0;
        if (canCancel)
            mCancelText.text = API.Text.GetUIString(textKey);
        if (mCancel.Owner.ActiveSelf == canCancel)
            return;
        mCancel.Owner.SetActive(canCancel);
        var list = (CanvasRect)loopVertical.Transform;
        list.SizeDelta -= new Vector2(0, canCancel ? ButtonHeight : -ButtonHeight);
        loopVertical.GoTo(level - 1);
    }

    public override void OnDestroy()
    {
        API.NextFrame?.Remove(EnableInertia);
        baseBuild?.Destry();
        baseBuild = null;
        base.OnDestroy();
    }

    void SetDetail()
    {
        if (baseBuild is null)
            return;
        var columns = baseBuild.GetTileList();
        foreach (var header in mTiles)
            EngineObject.Destroy(header);
        mTiles.Clear();
        // Some buildings have no values that grow with their level.
        mTable.SetActive(columns.Count > 0);
        SetHeight(columns.Count > 0 ? fullHeight : HeightWithoutTable);
        foreach (var column in columns)
        {
            if (Helper.Asset.Instantiate(mTempTex.Owner, mTempTex.Transform.Parent) is not { } header)
                continue;
            header.SetActive(true);
            header.Get<CText>()!.text = column.TileName;
            Place(header.Transform as CanvasRect, column, HeaderHeight);
            mTiles.Add(header);
        }
        var rows = baseBuild
            .GetData()
            .Values.Select((row, index) => new BuildDetailsItemData(index + 1, row, columns, index + 1 == level))
            .ToList();
        // Without inertia, an earlier swipe can't carry the list away from the current level.
        loopVertical.Inertia = false;
        loopVertical.SetObjectsToFill(rows);
        loopVertical.GoTo(Math.Min(level, rows.Count) - 1);
        API.NextFrame.Remove(EnableInertia);
        API.NextFrame.Add(FramesWithoutInertia, EnableInertia);
    }

    /// <summary>
    /// Changes the window's height. The name, the text and the close button keep their place at its top.
    /// </summary>
    void SetHeight(float height)
    {
        var growth = height - mFrame.Box.Size.Y;
        mFrame.Box.Size = mFrame.Box.Size with { Y = height };
        foreach (var box in new[] { mName.Box, mDescribe.Box, mClose.Box })
            box.AnchoredPosition += new Vector2(0, growth / 2);
    }

    void EnableInertia(VarStore? varStore) => loopVertical.Inertia = true;

    internal static void Place(CanvasRect? box, DetailColumn column, float height = LineHeight)
    {
        if (box is null)
            return;
        box.AnchorMin = box.AnchorMax = new(0.5f);
        box.AnchoredPosition3 = column.Position;
        box.SizeDelta = new(column.Width, height);
    }
}

/// <summary>The cell with the values of one level.</summary>
[Layout("BuildDetailsItemCell")]
public sealed class BuildDetailsItemCell : ScrollCellBase
{
    [Child("CText")]
    CText text = null!;

    [Child("CImage")]
    CImage bg = null!;

    [Child("imgCurrent")]
    CImage mSelect = null!;

    readonly List<CText> list = [];

    public override void Init()
    {
        base.Init();
        text.Owner.SetActive(false);
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not BuildDetailsItemData row)
            return;
        for (var column = 0; column < row.Count; column++)
        {
            if (column == list.Count && Helper.Asset.Instantiate(text.Owner, Transform) is { } copy)
                list.Add(copy.Get<CText>()!);
            list[column].Owner.SetActive(true);
            list[column].text = row.Content.GetString(column);
            BuildDetailsPanel.Place(list[column].Box, row.Columns[column]);
        }
        bg.Owner.SetActive(row.Index % 2 == 1);
        mSelect.Owner.SetActive(row.IsCurrent);
    }

    public override void Destroy()
    {
        foreach (var column in list)
            Destroy(column.Owner);
        list.Clear();
        base.Destroy();
    }
}

/// <summary>Not in use: one current effect of a building. The window shows only the table of all levels.</summary>
[Layout("BuildCurrentDetailsItemCell")]
public sealed class BuildCurrentDetailsItemCell : ScrollCellBase
{
    [Child("Icon")]
    CImage mIcon = null!;

    [Child("Name")]
    CText mName = null!;

    [Child("Vaule")]
    CText mCurrent = null!;

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not BuildCurrentDetailsItemCellData data)
            return;
        mIcon.ChangeSprite(data.Icon);
        mName.text = API.Text.GetUIString(data.Name);
        mCurrent.text = data.CurrentVaule;
    }
}
