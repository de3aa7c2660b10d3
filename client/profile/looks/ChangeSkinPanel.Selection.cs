/*
 * Shows the look that the player has picked and decides which of the use, buy, upgrade and reset
 * buttons it gets. ShowSel is the way in: it stores the row in selectedLook, which the click
 * handlers read later, and then redraws the picture, buttons, title, prices and bonus from that
 * row. UpdateSel runs the same path again for the stored row. StartButtons has to run before the
 * first ShowSel, because ShowBonus writes into the texts that it collects.
 */
namespace Ordovan.GameLogic.UI;

// The selected look: its picture, its bonus, and its buttons.
public sealed partial class ChangeSkinPanel
{
    const float DefaultScale = 2;
    const float BonusWidth = 300;
    const float BonusMargin = 20;

    [Child("MainPart")]
    SceneObject mMainPart = null!;

    [Child("MainPart/Title")]
    CText mTitleText = null!;

    [Child("MainPart/Tips")]
    CText mTips = null!;

    [Child("MainPart/Prop/Buff")]
    SceneObject mbuffTransParent = null!;

    [Child("MainPart/BtnUse")]
    CButton mBtnUse = null!;

    [Child("MainPart/BtnBuy")]
    CButton mBtnBuy = null!;

    [Child("MainPart/BtnBuy/Price")]
    CText mCostText = null!;

    [Child("MainPart/BtnUpgrade")]
    CButton mBtnUpgrade = null!;

    [Child("MainPart/BtnUpgrade/Price")]
    CText mUpgradeText = null!;

    [Child("MainPart/BtnReset")]
    CButton mBtnReset = null!;

    [Child("MainPart/ResetNotice")]
    CText mResetNoticeTxt = null!;

    readonly List<CText> mBuffTextList = [];
    /// <summary>
    /// Null until the first ShowSel. Until then UpdateSel and the handlers for buying, upgrading
    /// and resetting do nothing.
    /// </summary>
    StyleConfInfo? selectedLook;

    /// <summary>
    /// Null while the service isn't running. The fragment tip then stays hidden, and prices count
    /// as payable with silver only.
    /// </summary>
    static WorldTrendDataService? Era => API.DataService.Running<WorldTrendDataService>();

    void StartButtons()
    {
        // The lambda reads mTabIndex at the click, so it applies to the tab that is open then.
        mBtnUse.Clicked.Add(() => OnClickUse(mTabIndex));
        mBtnBuy.Clicked.Add(OnClickBuy);
        mBtnUpgrade.Clicked.Add(OnUpgrade);
        mBtnReset.Clicked.Add(OnClickReset);
        // The items are numbered from 1 but the list from 0, so Item1 is normally entry 0. An item
        // without a "val" text is skipped, which moves the later ones forward.
        for (var i = 1; i <= mbuffTransParent.Transform.Count; i++)
            if (GetChild<CText>($"MainPart/Prop/Buff/Item{i}/val") is { } value)
                mBuffTextList.Add(value);
    }

    /// <summary>Shows the selected look again after its data has changed.</summary>
    public void UpdateSel()
    {
        if (selectedLook is not { } row)
            return;
        ShowSel(row);
        if (mLoopGridItem?.Transform.Find("icon")?.Owner.Get<CRawImage>() is { } icon)
            ShowPicture(icon, row);
    }

    /// <summary>Selects a look, and shows its picture, price and bonus.</summary>
    void ShowSel(StyleConfInfo row)
    {
        selectedLook = row;
        if (row.Type == STYLE_TYPE.STYLE_TYPE_WARFLAG)
            mSoldierFormationUI?.ChangeFlag(GetPicture(row), row.Pos);
        else
        {
            ShowPicture(mCityImg, row);
            // A row without a positive scale gets the default, so 0 becomes 2.
            var scale = row.ImageScale > 0 ? row.ImageScale : DefaultScale;
            mCityImg.Transform.LocalScale = new(scale, scale, 0);
        }
        ShowButtons(row);
        // The level is part of the text key. A level below 1 counts as 1, so level 0 uses the name
        // of level 1.
        mTitleText.text = API.Text.GetUIString(row.Name + Math.Max(1, GetLevel(row)));
        ShowPrices(row);
        ShowBonus(row);
    }

    void ShowButtons(StyleConfInfo row)
    {
        var isUsable = LookRules.CanUse(row.Source, isOwned: IsOwned(row));
        mBtnUse.Owner.SetActive(isUsable);
        var isInUse = GetUsedLook(mTabIndex) == row.ID;
        mBtnUse.Interactable = !isInUse;
        mBtnBuy.Owner.SetActive(!isUsable);
        mTips.Owner.SetActive(
            !isUsable && Era is { } era && LookRules.TakesFragments(row.Epoch, (int)era.CurAgeId, isUpgrade: false)
        );
        mBtnUpgrade.Owner.SetActive(isUsable && LookRules.HasNextLevel(row.BeUpgrade, GetLevel(row), row.MaxLevel));
        var canReset = isUsable && row.BeUpgrade && LookRules.CanReset(GetLevel(row), isInUse);
        mBtnReset.Owner.SetActive(canReset);
        // End the countdown of the look shown before, or it could go on changing the button and
        // the notice for this one.
        Countdown.End(mBtnReset);
        mResetNoticeTxt.Owner.SetActive(false);
        if (canReset)
            Countdown.Start(mBtnReset, API.Role.StyleResetCDTime, null, OnResetTimerHandler);
    }

    void OnResetTimerHandler(long remainingSeconds)
    {
        // With 2 seconds left the button is still blocked, and with 1 it already works.
        const long minSeconds = 2;
        var isWaiting = remainingSeconds >= minSeconds;
        mBtnReset.Interactable = !isWaiting;
        mResetNoticeTxt.Owner.SetActive(isWaiting);
        if (isWaiting)
            mResetNoticeTxt.text = API.Text.GetUIString("UIRedeployCD", Wording.DurationToTheMinute(remainingSeconds));
    }

    void ShowPrices(StyleConfInfo row)
    {
        mUpgradeText.text = Wording.FullAmount(GetPrice(row, isUpgrade: true));
        mCostText.text = Wording.FullAmount(GetPrice(row, isUpgrade: false));
        // The button only looks disabled, because a click should still reach AskToPay, which tells
        // the player that they can't pay. Fragments count here: a price of 100 with 30 payable in
        // fragments needs 70 silver.
        mBtnUpgrade.LooksDisabled = !CanPay(row, isUpgrade: true);
        mBtnBuy.LooksDisabled = !CanPay(row, isUpgrade: false);
    }

    void ShowBonus(StyleConfInfo row)
    {
        // Clear only every second text. The others keep the text that the layout gives them.
        for (var i = 0; i < mBuffTextList.Count; i += 2)
            mBuffTextList[i].text = "";
        if (
            mBuffTextList is [var text, ..]
            && API.Buff.GetBufferInfo(GetEntryForLevel(row.Buff.Split(','), GetLevel(row))) is { } buff
        )
        {
            // Set the text before measuring it, since the height of the box follows from it: a
            // text 40 high gives a box of 60.
            text.text = API.Text.GetUIString("UI_Skin_WhileInUse", API.Text.GetBuffString(buff.BuffDes));
            if (text.Transform.Parent is CanvasRect box)
                box.SizeDelta = new(BonusWidth, text.PreferredHeight + BonusMargin);
        }
    }
}
