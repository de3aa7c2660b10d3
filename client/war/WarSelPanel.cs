namespace Ordovan.GameLogic.UI;

/// <summary>An effect from the table of war forts or from that of beacons.</summary>
public sealed record WarEffect(
    int EffectID,
    string Name,
    string Desc,
    int LimitLevel,
    int Consume,
    int Params,
    string CDTime
);

/// <summary>
/// The window for choosing an effect of a building. The effects are grouped by the level that the building needs for
/// them.
/// </summary>
public abstract class WarSelPanel(string layout, string waits) : IPanel(layout)
{
    /// <summary>Raised with the id of the effect that the player starts.</summary>
    public const int SEL_WAR_WARN_ITEM = 2003;

    [Child("UIFrame/btnClose")]
    CButton mCloseBtn = null!;

    [Child("UIFrame/CDTimeTxt")]
    CText mCDTime = null!;

    [Child("UIFrame/OderAmount")]
    CText mOrders = null!;

    [Child("CondScroll")]
    LoopVerticalScrollRect mRect = null!;

    IntVector2 place;

    /// <summary>
    /// The number of orders that the alliance has. Until the server reports it, any price counts as affordable.
    /// </summary>
    int orders;

    protected abstract IEnumerable<WarEffect> Effects { get; }

    public override void OnStart()
    {
        base.OnStart();
        mCloseBtn.Clicked.Add(Close);
        mRect.SetCellClass<WarSelItemCell>();
        Forward(mRect, SEL_WAR_WARN_ITEM);
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        if (varStore?.GetCount() > 1)
            place = new(varStore.GetInt(0), varStore.GetInt(1));
        mOrders.text = mCDTime.text = "";
        orders = int.MaxValue;
        UpdateUI(0, 0);
    }

    /// <summary>Shows the state of the building that the server has sent.</summary>
    /// <param name="amount">The number of orders that the alliance has.</param>
    /// <param name="cooldown">The seconds from the start of the last effect until the next one can be started.</param>
    /// <param name="startedAt">The start of the last effect, in seconds since 1970.</param>
    public void ShowState(int amount, int cooldown, long startedAt)
    {
        SetOrderAmount(amount);
        UpdateUI(cooldown, startedAt);
    }

    void SetOrderAmount(int amount)
    {
        orders = amount;
        mOrders.text = API.Text.GetUIString("UI_WarSelPanel06", amount);
    }

    void UpdateUI(int cooldown, long startedAt)
    {
        var end = cooldown > 0 && startedAt > 0 ? startedAt + cooldown : 0;
        var isWaiting = end > GameTime.GetServerTimestamp;
        var rows = new List<WarSelItemData>();
        var lastHeading = -1;
        var level = WorldMapManager.Instance.WorldBuild.GetBuildInfo(place.x, place.y)?.Level ?? 0;
        foreach (var effect in Effects)
        {
            if (effect.LimitLevel > lastHeading)
            {
                lastHeading = effect.LimitLevel;
                rows.Add(new(API.Text.GetUIString("UI_WarSelPanelSubTitle01", lastHeading)));
            }
            rows.Add(
                new(
                    "",
                    effect,
                    IsAvailable: level >= effect.LimitLevel && !isWaiting,
                    IsLevelReached: level >= effect.LimitLevel,
                    IsTooExpensive: orders < effect.Consume
                )
            );
        }
        mRect.SetObjectsToFill(rows);
        mRect.RefillCells();
        if (!isWaiting)
            mCDTime.text = "";
        else
            Countdown.Start(
                mCDTime,
                end,
                () => UpdateUI(0, 0),
                left => mCDTime.text = API.Text.GetUIString(waits, API.UITools.GetTimeContent4(left))
            );
    }
}

/// <summary>The window for choosing an effect of a war fort.</summary>
[Layout("WarFortSelPanel")]
public sealed class WarFortSelPanel() : WarSelPanel("WarFortSelPanel", "UI_WarSelPanel10")
{
    protected override IEnumerable<WarEffect> Effects =>
        Tables
            .Get<WarFortEffectSer>()
            ?.GetData()
            ?.Select(static row => new WarEffect(
                row.EffectID,
                row.Name,
                row.Desc,
                row.LimitLevel,
                row.Consume,
                row.Params,
                row.CDTime
            ))
        ?? [];
}

/// <summary>The window for choosing an effect of a beacon.</summary>
[Layout("WarWarnSelPanel")]
public sealed class WarWarnSelPanel() : WarSelPanel("WarWarnSelPanel", "UI_WarSelPanel09")
{
    protected override IEnumerable<WarEffect> Effects =>
        Tables
            .Get<WarWarnEffectSer>()
            ?.GetData()
            ?.Select(static row => new WarEffect(
                row.EffectID,
                row.Name,
                row.Desc,
                row.LimitLevel,
                row.Consume,
                row.Params,
                row.CDTime
            ))
        ?? [];
}

/// <summary>A row of the list: an effect, or the heading above the effects of a level.</summary>
/// <param name="titleName">The heading, or empty for an effect.</param>
/// <param name="IsLevelReached">Whether the building has the level that the effect needs.</param>
public sealed record WarSelItemData(
    string titleName,
    WarEffect? effect = null,
    bool IsAvailable = false,
    bool IsLevelReached = false,
    bool IsTooExpensive = false
) : IRowAbout
{
    object IRowAbout.About => (titleName, effect);
}

[Layout("WarSelItemCell")]
public sealed class WarSelItemCell : ScrollCellBase
{
    const float TitleHeight = 50;
    const float DetailHeight = 124;

    [Child("Title")]
    SceneObject mTitle = null!;

    [Child("Title/Text")]
    CText mTitleText = null!;

    [Child("Detail")]
    SceneObject mDetail = null!;

    [Child("Detail/Name/Text")]
    CText mName = null!;

    [Child("Detail/Content")]
    CText mContent = null!;

    [Child("Detail/Rest")]
    CText mRest = null!;

    [Child("Detail/BtnSel")]
    CButton mSelect = null!;

    [Child("Detail/BtnSel/Text")]
    CText mSelectText = null!;

    public override void Init()
    {
        base.Init();
        mSelect.Clicked.Add(() =>
        {
            if (m_data is not WarSelItemData { effect: { } effect } row)
                return;
            if (row.IsTooExpensive)
                API.CommonUI.ShowSystemText(API.Text.GetStringPlus("war_insufficient_amount"));
            else
                Raise(WarSelPanel.SEL_WAR_WARN_ITEM, effect.EffectID);
        });
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not WarSelItemData row)
            return;
        mTitle.SetActive(row.effect is null);
        mDetail.SetActive(row.effect is not null);
        if (Transform is CanvasRect box)
            ResetItemSize(box.Size with { Y = row.effect is null ? TitleHeight : DetailHeight });
        mTitleText.text = row.titleName;
        if (row.effect is not { } effect)
            return;
        mName.text = API.Text.GetUIString(effect.Name);
        mContent.text = API.Text.GetUIString(effect.Desc, effect.Params);
        mRest.text = API.Text.GetUIString("UIWar_EffectRest", Wording.Duration(Tolerant.Int(effect.CDTime)));
        mSelect.Interactable = row.IsAvailable;
        mSelect.LooksDisabled = row.IsTooExpensive;
        mSelectText.text = row.IsLevelReached
            ? effect.Consume + API.Text.GetUIString("UIAlliance054")
            : API.Text.GetUIString("UI_WarSelPanel05");
    }
}
