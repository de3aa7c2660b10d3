namespace Ordovan.GameLogic.UI;

/// <summary>
/// The window for choosing an effect of a building. The effects are grouped by the level that the building needs for
/// them.
/// </summary>
/// <param name="building">The kind of building.</param>
public abstract class WarSelPanel(CityType building, string cooldownTextKey) : IPanel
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

    IntVector2 buildingTile;

    /// <summary>
    /// How much the alliance has of the currency "alliance orders". Until the server reports it, any price counts as
    /// affordable.
    /// </summary>
    int orderCount;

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
        buildingTile = varStore?.Get<IntVector2>() ?? default;
        mOrders.text = "";
        mCDTime.text = "";
        orderCount = int.MaxValue;
        UpdateUI(cooldown: 0, startedAt: 0);
    }

    /// <summary>Shows the state of the building that the server has sent.</summary>
    /// <param name="amount">How much the alliance has of the currency "alliance orders".</param>
    /// <param name="cooldown">The seconds from the start of the last effect until the next one can be started.</param>
    /// <param name="startedAt">The start of the last effect, in seconds since 1970.</param>
    public void ShowState(int amount, int cooldown, long startedAt)
    {
        SetOrderAmount(amount);
        UpdateUI(cooldown, startedAt);
    }

    /// <summary>Shows how many alliance orders there are. Each effect costs some of them.</summary>
    void SetOrderAmount(int amount)
    {
        orderCount = amount;
        mOrders.text = API.Text.GetUIString("UI_WarSelPanel06", amount); // "Orders {0}"
    }

    /// <summary>Lists the effects, and counts down the seconds until the next one can be started.</summary>
    void UpdateUI(int cooldown, long startedAt)
    {
        var end = cooldown > 0 && startedAt > 0 ? startedAt + cooldown : 0;
        var isWaiting = end > GameTime.GetServerTimestamp;
        mRect.Fill(CreateRows(isWaiting));
        if (!isWaiting)
            mCDTime.text = "";
        else
            Countdown.Start(
                mCDTime,
                end,
                () => UpdateUI(cooldown: 0, startedAt: 0),
                remainingSeconds =>
                    mCDTime.text = API.Text.GetUIString(cooldownTextKey, API.UITools.GetTimeContent4(remainingSeconds))
            );
    }

    List<WarSelItemData> CreateRows(bool isWaiting)
    {
        var rows = new List<WarSelItemData>();
        var shownLevel = -1;
        var level = WorldMapManager.Instance.WorldBuild.GetBuildInfo(buildingTile.x, buildingTile.y)?.Level ?? 0;
        foreach (var effect in WarEffect.Of(building))
        {
            if (effect.LimitLevel > shownLevel)
            {
                shownLevel = effect.LimitLevel;
                rows.Add(new(API.Text.GetUIString("UI_WarSelPanelSubTitle01", shownLevel))); // "Level {0}"
            }
            rows.Add(
                new(
                    "",
                    effect,
                    IsAvailable: level >= effect.LimitLevel && !isWaiting,
                    IsLevelReached: level >= effect.LimitLevel,
                    IsTooExpensive: orderCount < effect.Consume
                )
            );
        }
        return rows;
    }
}
