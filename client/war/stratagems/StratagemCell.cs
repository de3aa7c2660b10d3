namespace Ordovan.GameLogic.UI;

/// <summary>A stratagem that the player can choose.</summary>
[Layout("StratagemCell")]
public sealed class StratagemCell : ScrollCellBase
{
    /// <summary>The stratagem that the player's alliance is using in the war for the city, or null.</summary>
    public static StratagemStateData? RunningStratagem =>
        API.UIService.Running<StratagemPanelService>()?.RunningStratagem;

    [Child("Name/Text")]
    CText mNameTxt = null!;

    [Child("Time/Text")]
    CText mTimeTxt = null!;

    [Child("Content")]
    CText mContentTxt = null!;

    [Child("BtnOk")]
    CButton mOkBtn = null!;

    [Child("ImageRand")]
    SceneObject mRand = null!;

    public override void Init()
    {
        base.Init();
        mOkBtn.Clicked.Add(() =>
        {
            if (m_data is DStratagemWarInfo stratagem)
                Raise(StratagemPanel.CLICK_ITEM_OK, stratagem.ID);
        });
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not DStratagemWarInfo stratagem)
            return;
        mNameTxt.text = API.Text.GetUIString(stratagem.Name);
        ShowContent(stratagem);
        mTimeTxt.text = API.Text.GetUIString("TimeType8", stratagem.Hours);
        var isRandomOnly = stratagem.RandType == TableFlag.Yes;
        mOkBtn.Owner.SetActive(!isRandomOnly);
        mOkBtn.LooksDisabled = RunningStratagem is not null;
        mRand.SetActive(isRandomOnly);
    }

    /// <summary>
    /// Shows what the stratagem does, with the remaining time if the player's alliance uses it already.
    /// </summary>
    void ShowContent(DStratagemWarInfo stratagem)
    {
        Countdown.End(mContentTxt);
        var description = API.Text.GetUIString(
            stratagem.Desc,
            Math.Abs(stratagem.Walls - StratagemRules.NormalWallDamage)
        );
        mContentTxt.text = description;
        if (RunningStratagem is { } running && running.stragemID == stratagem.ID)
            Countdown.Start(
                mContentTxt,
                running.End,
                () => mContentTxt.text = description,
                remainingSeconds =>
                    mContentTxt.text =
                        $"{description}\n{API.Text.GetUIString("UI_Stratagem_InForce", Countdown.Write(remainingSeconds))}"
            );
    }
}
