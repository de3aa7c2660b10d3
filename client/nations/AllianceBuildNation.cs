using static Ordovan.GameLogic.Service.AllianceBuildNationService;

namespace Ordovan.GameLogic.UI;

/// <summary>
/// The rank of the player's alliance, and the next rank with its conditions and rewards. Ranks are alliance, duchy,
/// kingdom and so on.
/// </summary>
[Layout("AllianceBuildNation")]
public sealed class AllianceBuildNation : IPanel
{
    /// <summary>Raised when the player wants to raise the alliance to the next rank of a nation.</summary>
    public const int ON_CLICK_BUILD = 1001;

    /// <summary>Raised when the player confirms the nation's new colour.</summary>
    public const int ON_CHOOSE_CONFIRM_CLR = 1010;

    /// <summary>Raised with the colour that the player has clicked.</summary>
    public const int ON_CHOOSE_CLR = ColorCell.Choose;

    [Child("UIFrame/btnClose")]
    CButton mBtnClose = null!;

    [Child("UIFrame/btnLadder")]
    CButton mLadder = null!;

    [Child("UIFrame/CText")]
    CText mTitle = null!;

    [Child("AllianceInfo/txtAllianceName")]
    CText mAllianceName = null!;

    [Child("AllianceInfo/txtNowStage")]
    CText mNowStage = null!;

    [Child("AllianceInfo/txtNextStage")]
    CText mNextStage = null!;

    [Child("AllianceInfo/txtNext")]
    CText mNext = null!;

    [Child("AllianceInfo/imgNowPic/imgState")]
    CImage mNowPic = null!;

    [Child("AllianceInfo/imgNextPic/imgState")]
    CImage mNextPic = null!;

    [Child("AllianceInfo/Banner")]
    CRawImage mBanner = null!;

    [Child("BuildNation/BtnBuild")]
    CButton mBtnBuild = null!;

    [Child("BuildNation/BtnBuild/Text")]
    CText mBuildText = null!;

    [Child("BuildNation/Conditions/txtConditions")]
    CText mConditionsTitle = null!;

    [Child("BuildNation/Conditions/txtRewards")]
    CText mRewardsTitle = null!;

    [Child("BuildNation/Conditions/LoopVerticalScrollRect1")]
    LoopVerticalScrollRect mConditions = null!;

    [Child("BuildNation/Conditions/LoopVerticalScrollRect2")]
    LoopVerticalScrollRect mRewards = null!;

    [Child("PalettePanel")]
    SceneObject mPalette = null!;

    [Child("PalettePanel/Mask")]
    CButton mPaletteMask = null!;

    [Child("PalettePanel/Frame/btnClose")]
    CButton mPaletteClose = null!;

    [Child("PalettePanel/ChooseColor/btnSure")]
    CButton mBtnSure = null!;

    [Child("PalettePanel/ChooseColor/ColorScroll")]
    LoopVerticalScrollRect mColours = null!;

    [Child("PalettePanel/imgDemoBg/imgIcon")]
    CRawImage mDemo = null!;

    public SceneObject BuildButton => mBtnBuild.Owner;
    public SceneObject ConfirmButton => mBtnSure.Owner;

    public override void OnStart()
    {
        base.OnStart();
        mBtnClose.Clicked.Add(Close);
        mLadder.Clicked.Add(static () => API.UIService.Open<AllianceNationAdvanceService>());
        mBtnBuild.Clicked.Add(() =>
        {
            if (mBtnBuild.LooksDisabled)
                API.CommonUI.ShowSystemText(
                    API.Text.GetUIString(
                        API.Role.GuildState < NationRanks.Overlord ? NationRise.NotYet : "AllianceNation261" // "You have reached the top."
                    )
                );
            else
                Raise(ON_CLICK_BUILD);
        });
        mBtnSure.Clicked.Add(() => Raise(ON_CHOOSE_CONFIRM_CLR));
        mPaletteClose.Clicked.Add(HidePalette);
        mPaletteMask.Clicked.Add(HidePalette);
        mConditions.SetCellClass<AllianceNationConditionCell>();
        mRewards.SetCellClass<AllianceNationRewardCell>();
        mColours.SetCellClass<ColorCell>();
        Forward(mColours, ColorCell.Choose);
        HidePalette();
        mBtnBuild.Interactable = false;
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        UpdateUI();
    }

    public void UpdateUI()
    {
        if (API.DataService.Running<AllianceService>() is not { } alliance)
            return;
        var rank = API.Role.GuildState;
        var nextRank = Math.Clamp(rank + 1, NationRanks.Duchy, NationRanks.Overlord);
        var isNation = rank >= NationRanks.Duchy;
        // "Raise the nation" / "Found a nation"
        var title = API.Text.GetUIString(isNation ? "AllianceNation020" : "AllianceNation003");
        mTitle.text = title;
        mBuildText.text = title;
        // "To rise" / "To found a duchy"
        mConditionsTitle.text = API.Text.GetUIString(isNation ? "AllianceNation002" : "AllianceNation000");
        // "What this rank brings: {0}"
        mRewardsTitle.text = API.Text.GetUIString("AllianceNation009", AllianceTexts.GetRankName(nextRank));
        mAllianceName.text = $"{API.Role.GuildName} [{AllianceTexts.GetRankName(rank)}]";
        mNowStage.text = AllianceTexts.GetRankName(rank);
        mNextStage.text = AllianceTexts.GetRankName(nextRank);
        // "You have reached the top." / "Next step"
        mNext.text = API.Text.GetUIString(rank >= NationRanks.Overlord ? "AllianceNation261" : "AllianceNation260");
        mNowPic.ChangeSprite(GetBuildNationIcon(rank));
        mNextPic.ChangeSprite(GetBuildNationIcon(nextRank));
        mBanner.Color = Colors.White;
        if (alliance.NationUsedClr.TryGetValue(API.Role.GuildName, out var colourId))
            mBanner.Color = alliance.GetAllianceClrByID(colourId) with { A = 1 };
    }

    public void DisplayCondtions(List<AlliaNationCondition> conditions) => mConditions.Fill(conditions);

    public void DisplayRewards(List<RewardsData> rewards) => mRewards.Fill(rewards);

    /// <summary>
    /// Enables the button once the conditions are known. If <paramref name="enabled"/> is false, it is grey and a click
    /// explains why.
    /// </summary>
    public void EnableBuildBtn(bool enabled)
    {
        mBtnBuild.Interactable = true;
        mBtnBuild.LooksDisabled = !enabled;
    }

    // ---------- colour of the nation

    public void OnShowPalette(List<NationColorData> colours)
    {
        mPalette.SetActive(true);
        mBtnSure.Interactable = false;
        mDemo.Owner.SetActive(false);
        mColours.SelectedIndex = -1;
        mColours.Fill(colours);
    }

    /// <summary>Updates the free colours, and keeps the chosen one if it is still free.</summary>
    public void FreshPalette(List<NationColorData> colours, NationColorData? chosen)
    {
        if (!mPalette.ActiveSelf)
            return;
        OnShowPalette(colours);
        if (colours.Find(colour => colour.id == chosen?.id) is { } chosenColour)
            OnChoseClr(chosenColour);
    }

    public void HidePalette() => mPalette.SetActive(false);

    /// <summary>Marks a colour in the palette, and shows a sample of it.</summary>
    public void OnChoseClr(NationColorData data)
    {
        mColours.SelectedIndex = mColours.ObjectData?.IndexOf(data) ?? -1;
        mColours.RefreshCells();
        mBtnSure.Interactable = true;
        mDemo.Owner.SetActive(true);
        mDemo.Color = data.clr with { A = 1 };
    }
}

/// <summary>A condition for the next rank of the nation, and whether it is met.</summary>
[Layout("AllianceNationConditionCell")]
public sealed class AllianceNationConditionCell : ScrollCellBase
{
    [Child("Condition")]
    CText mConditionText = null!;

    [Child("txtSuccess")]
    CText mTextSuccess = null!;

    [Child("imgSuccess")]
    CImage mImageSuccess = null!;

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not AlliaNationCondition condition)
            return;
        mConditionText.text = condition.condition;
        // "Met" / "Not met"
        mTextSuccess.text = API.Text.GetUIString(condition.achived ? "AllianceNation007" : "AllianceNation008");
        mImageSuccess.Owner.SetActive(condition.achived);
    }
}

/// <summary>A reward of a rank, with its value at the rank below and at this rank.</summary>
[Layout("AllianceNationRewardCell")]
public sealed class AllianceNationRewardCell : ScrollCellBase
{
    [Child("Reward")]
    CText mRewardText = null!;

    [Child("txtBefore")]
    CText mBefore = null!;

    [Child("txtAfter")]
    CText mAfter = null!;

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not RewardsData reward)
            return;
        mRewardText.text = reward.c1;
        mBefore.text = reward.c2;
        mAfter.text = reward.c3;
    }
}
