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
    public const int SEL_WAR_WARN_ITEM = 2003;
    protected const int First = 3;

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

    /// <summary>Shows the server's answer about the building.</summary>
    public abstract void OnInfo(VarStore args);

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

    protected void SetOrderAmount(int amount) =>
        mOrders.text = API.Text.GetUIString("UI_WarSelPanel06", orders = amount);

    /// <param name="length">The time between two effects, in seconds.</param>
    protected void UpdateUI(int length, long begin)
    {
        var end = length > 0 && begin > 0 ? begin + length : 0;
        var waiting = end > GameTime.GetServerTimestamp;
        var rows = new List<WarSelItemData>();
        var highest = -1;
        var level = WorldMapManager.Instance.WorldBuild.GetBuildInfo(place.x, place.y)?.Level ?? 0;
        foreach (var effect in Effects)
        {
            if (effect.LimitLevel > highest)
                rows.Add(
                    new(
                        API.Text.GetUIString("UI_WarSelPanelSubTitle01", highest = effect.LimitLevel),
                        null,
                        false,
                        false,
                        false
                    )
                );
            rows.Add(new("", effect, level >= effect.LimitLevel, waiting, orders < effect.Consume));
        }
        mRect.SetObjectsToFill(rows);
        mRect.RefillCells();
        if (!waiting)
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

    public override void OnInfo(VarStore args)
    {
        SetOrderAmount(args.GetInt(First));
        UpdateUI(args.GetInt(First + 4), args.GetInt64(First + 3));
    }
}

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

    public override void OnInfo(VarStore args)
    {
        SetOrderAmount(args.GetInt(First));
        UpdateUI(args.GetInt(First + 3), args.GetInt64(First + 2));
    }
}

/// <summary>A row of the list: an effect, or the heading above the effects of a level.</summary>
public sealed record WarSelItemData(string titleName, WarEffect? effect, bool reached, bool waiting, bool tooDear)
    : IRowAbout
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
            if (row.tooDear)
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
        (mName.text, mContent.text) = (
            API.Text.GetUIString(effect.Name),
            API.Text.GetUIString(effect.Desc, effect.Params)
        );
        mRest.text = API.Text.GetUIString("UIWar_EffectRest", Wording.Span(Tolerant.Int(effect.CDTime)));
        mSelect.Interactable = row is { reached: true, waiting: false };
        mSelect.LooksDisabled = row.tooDear;
        mSelectText.text = row.reached
            ? effect.Consume + API.Text.GetUIString("UIAlliance054")
            : API.Text.GetUIString("UI_WarSelPanel05");
    }
}
