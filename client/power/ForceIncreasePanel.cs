namespace Ordovan.GameLogic.UI;

/// <summary>
/// The window with the player's power and its parts. For each part, the player can list the ways to increase it.
/// </summary>
[Layout("ForceIncreasePanel")]
public sealed class ForceIncreasePanel : FFBasePanel
{
    /// <summary>
    /// Raised when the player clicks a part of the power to increase it. The value is the part's data.
    /// </summary>
    public const int ON_CLICK_INCREASEITEM = 1001;

    /// <summary>
    /// Raised when the player chooses a way to increase the power. The value is the data of that way.
    /// </summary>
    public const int ON_CLICK_PROMO_WAY_ITEM = 1002;

    [Child("RightTopArea/stars")]
    Transform mStars = null!;

    [Child("RightTopArea/Slider")]
    Slider mSlider = null!;

    [Child("RightTopArea/Slider/txtNum")]
    CText mPercent = null!;

    [Child("RightTopArea/txtBattleAbility/txtNum")]
    NumText mTotal = null!;

    [Child("RightTopArea/PlayerHead/imgHeadBg/HeadIcon")]
    CImage mHeadIcon = null!;

    [Child("RightTopArea/PlayerHead/imgHeadKuang")]
    CImage mHeadFrame = null!;

    [Child("Scroll")]
    LoopVerticalScrollRect mParts = null!;

    [Child("btnClose")]
    CButton mBtnClose = null!;

    [Child("IncreaseWay")]
    SceneObject mIncreaseWay = null!;

    [Child("IncreaseWay/Scroll")]
    LoopVerticalScrollRect mWays = null!;

    [Child("IncreaseWay/btnClose")]
    CButton mBtnCloseWays = null!;

    [Child("IncreaseWay/Frame/Title")]
    CText mWaysTitle = null!;

    public override void OnStart()
    {
        base.OnStart();
        mBtnClose.Clicked.Add(Close);
        mBtnCloseWays.Clicked.Add(() =>
        {
            UpdateShow();
            mIncreaseWay.SetActive(false);
        });
        mParts.SetCellClass<ForceIncreaseCell>();
        mParts.On<FoIncData>(ON_CLICK_INCREASEITEM, ShowWays);
        mWays.SetCellClass<PromoWayCell>();
        mWays.On<PromoWayData>(ON_CLICK_PROMO_WAY_ITEM, item => PromoWays.Open(item.promoWay));
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        API.DataService.Running<ForceIncreaseDataService>()?.QueryFreeTalentState();
        API.UITools.SetPortrait(mHeadIcon, API.Role.RoleIconID);
        API.UITools.SetHeadFrame(mHeadFrame, API.Role.HeadFrame);
        mIncreaseWay.SetActive(false);
        UpdateShow();
    }

    public void UpdateShow()
    {
        if (API.DataService.Running<ForceIncreaseDataService>() is not { } power)
            return;
        var total = power.GetFight(out var limit, out var parts);
        var share = ForceIncreaseDataService.GetShare(total, limit);
        mTotal.Num = (int)total;
        Stars.Show(mStars, share);
        mSlider.Max = limit;
        mSlider.Value = total;
        mPercent.text = Wording.Share(share, decimals: 2);
        // Leave out parts that don't count in this era, because the player can't increase them yet.
        mParts.Fill(parts.FindAll(static part => part.maxValue > 0));
    }

    void ShowWays(FoIncData part)
    {
        mIncreaseWay.SetActive(true);
        // ": how to get more"
        mWaysTitle.text = API.Text.GetUIString(part.desc) + API.Text.GetUIString("UI_ForceInc_06");
        mWays.Fill(part.promoWay);
    }
}

/// <summary>The row of stars that stands for the player's power, or for a part of it.</summary>
static class Stars
{
    /// <summary>Shows this share of the stars, but at least one.</summary>
    public static void Show(Transform stars, float share)
    {
        for (var i = 0; i < stars.Count; i++)
            stars[i].Owner.SetActive(i == 0 || (int)(share * stars.Count) > i);
    }
}

/// <summary>A part of the power.</summary>
[Layout("ForceIncreaseCell")]
public sealed class ForceIncreaseCell : ScrollCellBase
{
    [Child("txtTitle")]
    CText mTitle = null!;

    [Child("Slider")]
    Slider mSlider = null!;

    [Child("Slider/txtNum")]
    CText mNum = null!;

    [Child("stars")]
    Transform mStars = null!;

    [Child("BtnGo")]
    CButton mBtnGo = null!;

    public override void Init()
    {
        base.Init();
        mBtnGo.Clicked.Add(() => Raise(ForceIncreasePanel.ON_CLICK_INCREASEITEM, m_data));
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not FoIncData part)
            return;
        mTitle.text = API.Text.GetUIString(part.desc);
        mNum.text = $"{Wording.FullAmount((int)part.currentValue)}/{Wording.Exact((decimal)part.maxValue)}";
        mSlider.Max = part.maxValue;
        mSlider.Value = part.currentValue;
        Stars.Show(mStars, part.Share);
    }
}

/// <summary>A way to increase a part of the power.</summary>
[Layout("PromoWayCell")]
public sealed class PromoWayCell : ScrollCellBase
{
    [Child("Title")]
    CText mTitle = null!;

    [Child("BtnGo")]
    CButton mBtnGo = null!;

    public override void Init()
    {
        base.Init();
        mBtnGo.Clicked.Add(() => Raise(ForceIncreasePanel.ON_CLICK_PROMO_WAY_ITEM, m_data));
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is PromoWayData way)
            mTitle.text = API.Text.GetUIString(way.desc);
    }
}
