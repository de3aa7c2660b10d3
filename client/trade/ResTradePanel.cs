/*
 * Collects a resource to give, a resource to get and an amount, then raises them as an exchange
 * and sends nothing itself. OnStart builds the tabs and the amount chooser that the other methods
 * rely on, so it has to run first, and OnShow clears the choices of an earlier showing. Stock
 * comes in through ShowResources and the rate through ShowRatio. Stock, rate and both choices
 * together decide MaxAmount, so a change to one of them is followed by setting the chooser's range
 * again. ResourceExchangeRules supplies the arithmetic and the reasons for refusal.
 */
using ChooseButtonInfo = Ordovan.GameLogic.UI.ResTradeHelper.ChooseButtonInfo;

namespace Ordovan.GameLogic.UI;

/// <summary>The exchange of resources: on the left what the player gives, on the right what they get.</summary>
[Layout("ResTradePanel")]
public sealed class ResTradePanel : FFBasePanel
{
    [Child("btnClose")]
    CButton mbtnClose = null!;

    [Child("FF/Text/txtRatio")]
    CText mlbRatio = null!;

    [Child("FF/Text/txtMarketLevel")]
    CText mlbMarketLv = null!;

    [Child("FF/ResSelecetion/OriTab/Title/Text")]
    CText mlbTopLeftResName = null!;

    [Child("FF/ResSelecetion/DesTab/Title/Text")]
    CText mlbTopRightResName = null!;

    /// <summary>
    /// Visible only while no resource is chosen on its side, when the icon in the lower area is
    /// hidden.
    /// </summary>
    [Child("FF/ResSelecetion/OriTab/Title/Frame")]
    SceneObject LeftFrame = null!;

    [Child("FF/ResSelecetion/DesTab/Title/Frame")]
    SceneObject RightFrame = null!;

    [Child("FF/ResSelecetion/OriTab")]
    SceneObject mOriTab = null!;

    [Child("FF/ResSelecetion/DesTab")]
    SceneObject mDesTab = null!;

    [Child("FF/DownArea")]
    SceneObject mDownArea = null!;

    [Child("FF/DownArea/imgOriIcon")]
    CImage mspLelfChooseSp = null!;

    [Child("FF/DownArea/txtTradeRes")]
    CText mlbLeftChooseName = null!;

    [Child("FF/DownArea/imgDesIcon")]
    CImage mspRightChooseSp = null!;

    [Child("FF/DownArea/txtGetRes")]
    CText mlbRightChooseName = null!;

    [Child("FF/DownArea/txtGetResNum")]
    CText mlbRightChooseNums = null!;

    [Child("FF/DownArea/SureButton")]
    CButton mbtnSureTrade = null!;

    ChooseButtonInfo[] mLeftArr = [];
    ChooseButtonInfo[] mRightArr = [];
    /// <summary>
    /// Holds the chosen amount, and is given ShowGain as its callback.
    /// </summary>
    AmountChooser mAmount = null!;
    List<ResourceInfo> resources = [];
    ResType mLeftChooseType = ResType.None;
    ResType mRightChooseType = ResType.None;
    /// <summary>
    /// What the player gets for 100 units, which is 0 until the first call of ShowRatio.
    /// </summary>
    int mRatio;

    /// <summary>
    /// Lets the service tie its request to this button.
    /// </summary>
    public SceneObject SureButton => mbtnSureTrade.Owner;

    public override void OnStart()
    {
        base.OnStart();
        mbtnClose.Clicked.Add(Close);
        mbtnSureTrade.Clicked.Add(OnClickBtnSure);
        mAmount = new(mDownArea, ShowGain);
        mLeftArr = CreateTabs(mOriTab, ChooseLeftBtn);
        mRightArr = CreateTabs(mDesTab, ChooseRightBtn);

        // Zip pairs kinds and names by position, so the names must keep the order of Kinds: crop
        // with TabFood, metal with TabMetal. It stops at the shorter list, so a fifth kind without
        // a name here would get no tab.
        static ChooseButtonInfo[] CreateTabs(SceneObject side, Action<ResType> choose) =>
            [
                .. ResTradeHelper.Kinds.Zip(
                    new string[] { "TabFood", "TabWood", "TabStone", "TabMetal" },
                    (kind, name) => new ChooseButtonInfo(side.Transform.Find(name)!.Owner, kind, choose)
                ),
            ];
    }

    /// <summary>
    /// With nothing chosen, OwnedAmount is 0, so the amount's range shrinks to 0 to 0.
    /// </summary>
    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        mLeftChooseType = ResType.None;
        mRightChooseType = ResType.None;
        ShowChoice();
        ShowTradeInfo(0);
    }

    public void ShowResources(List<ResourceInfo> rows)
    {
        // Keeps the given list itself, not a copy. It must be set before the loop and FitAmount,
        // which look up their rows in it.
        resources = rows;
        foreach (var tab in mLeftArr.Concat(mRightArr))
            tab.SetNums(FindResource(tab.mType)?.lNum ?? 0);
        FitAmount();
    }

    /// <summary>Shows how much the player gets for 100 units, and the level of the market.</summary>
    public void ShowRatio(int percent)
    {
        const int givenAmount = 100;
        mRatio = percent;
        mlbRatio.text = API.Text.GetUIString("UI_ResTrade_6", givenAmount, percent); // "For {0} you get {1}"
        // The panel is only told the rate, so the market's level is worked out from it.
        mlbMarketLv.text = API.Text.GetUIString(
            "UI_ResTrade_7", // "Market level {0} of {1}"
            ResourceExchangeRules.MarketWithRate(percent, static key => API.Text.GetGameConfigInt(key)),
            Tables.Get<InnerCityLevelupSerializer>()?.GetBuildMaxLevel((int)BuildType.BUILD_TYPE_TRADE) ?? 0
        );
        // The gain depends on the rate as well as on the amount, so it is shown again even if the
        // amount still fits and stays the same.
        FitAmount();
        ShowGain();
    }

    /// <summary>Sets how much the player gives, within what is possible.</summary>
    public void ShowTradeInfo(int amount) => mAmount.SetRange(0, MaxAmount, amount);

    ResourceInfo? FindResource(ResType kind) => resources.Find(row => row.sType == kind);

    /// <summary>How much of the wanted resource the player can get. Unlimited until they have chosen one.</summary>
    long FreeCapacity =>
        FindResource(mRightChooseType) is { } store
            ? ResourceExchangeRules.FreeSpace(store.lNum, store.lMaxNum)
            : int.MaxValue;

    /// <summary>How much the player has of the resource that they give, or 0 until they have chosen one.</summary>
    long OwnedAmount => FindResource(mLeftChooseType)?.lNum ?? 0;

    /// <summary>
    /// The smaller of the stock and what the free space allows: with 500 in stock and room for 800,
    /// it is 500. The cap at int.MaxValue comes before the cast, so a stock of 3,000,000,000 can't
    /// overflow into a wrong number.
    /// </summary>
    int MaxAmount =>
        (int)Math.Min(int.MaxValue, Math.Min(OwnedAmount, ResourceExchangeRules.MaxAmount(FreeCapacity, mRatio)));

    long Gain => ResourceExchangeRules.Result(mAmount.Amount, mRatio);

    /// <summary>
    /// Keeps the player's amount where possible. An amount of 500 drops to 300 if the maximum falls
    /// to 300, but stays 500 if it rises to 900.
    /// </summary>
    void FitAmount() => mAmount.SetRange(0, MaxAmount, Math.Min(mAmount.Amount, MaxAmount));

    /// <summary>Returns why nothing can be exchanged now, as a text key, or null if it can.</summary>
    string? GetObstacle() =>
        ResourceExchangeRules.ReasonNotToExchange(mAmount.Amount, OwnedAmount, FreeCapacity, mRatio)
        ?? (mRightChooseType == ResType.None ? "ui_resTrade_noTarget" : null);

    void ShowGain()
    {
        mlbRightChooseNums.text = FreeCapacity == 0 ? API.Text.GetUIString("UI_ResTrade_Full") : Gain.ToString();
        mbtnSureTrade.LooksDisabled = GetObstacle() is not null;
    }

    /// <summary>Chooses the resource that the player gives.</summary>
    void ChooseLeftBtn(ResType kind)
    {
        if (!LeftDifRight(kind, mRightChooseType))
            return;
        // Set before the calls below, which read it. The amount starts again at 0, since the old
        // one referred to another resource.
        mLeftChooseType = kind;
        ShowChoice();
        ShowTradeInfo(0);
    }

    /// <summary>Chooses the resource that the player gets.</summary>
    void ChooseRightBtn(ResType kind)
    {
        if (!LeftDifRight(mLeftChooseType, kind))
            return;
        mRightChooseType = kind;
        ShowChoice();
        // The given resource is unchanged, so the amount is kept and only cut to the room for the
        // new target.
        FitAmount();
        ShowGain();
    }

    /// <summary>Returns whether the two resources differ, and tells the player if they don't.</summary>
    static bool LeftDifRight(ResType left, ResType right)
    {
        // A side without a choice is None, which differs from the kind of any tab, so the first
        // choice passes.
        if (left != right)
            return true;
        API.CommonUI.ShowSystemText(API.Text.GetUIString(ResourceExchangeRules.SameResource));
        return false;
    }

    void ShowChoice()
    {
        foreach (var tab in mLeftArr)
            tab.ShowSelected(tab.mType == mLeftChooseType);
        foreach (var tab in mRightArr)
            tab.ShowSelected(tab.mType == mRightChooseType);
        // "Give"
        Show(mLeftChooseType, mlbTopLeftResName, LeftFrame, mspLelfChooseSp, mlbLeftChooseName, "UI_ResTrade_10");
        // "Get"
        Show(mRightChooseType, mlbTopRightResName, RightFrame, mspRightChooseSp, mlbRightChooseName, "UI_ResTrade_11");

        static void Show(ResType kind, CText title, SceneObject emptyFrame, CImage icon, CText name, string promptKey)
        {
            var prompt = API.Text.GetUIString(promptKey);
            // Set first, because the title below is built from this text.
            name.text = ResourceInfo.GetShortResNameByType(kind);
            title.text =
                kind == ResType.None
                    ? prompt
                    : Wording.Labelled(prompt, API.Text.GetUIString("UI_ResTrade_8", name.text));
            emptyFrame.SetActive(kind == ResType.None);
            icon.Owner.SetActive(kind != ResType.None);
            if (kind != ResType.None)
                icon.ChangeSprite(ResourceInfo.GetResSpriteName(kind));
        }
    }

    void OnClickBtnSure()
    {
        // Uses the same check as the button's look, so a click while something is in the way shows
        // the reason and raises nothing.
        if (GetObstacle() is { } obstacle)
            API.CommonUI.ShowSystemText(API.Text.GetUIString(obstacle));
        else
            Raise(ResTradeHelper.CLICK_SureTrade, mLeftChooseType, (long)mAmount.Amount, mRightChooseType);
    }
}
