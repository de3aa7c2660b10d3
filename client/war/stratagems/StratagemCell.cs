namespace Ordovan.GameLogic.UI;

/// <summary>A stratagem in the list.</summary>
/// <param name="Running">The stratagem that the alliance already uses, which can be this one, or null.</param>
public sealed record StratagemChoice(DStratagemWarInfo Row, StratagemStateData? Running) : IRowAbout
{
    object IRowAbout.About => Row.ID;
}

/// <summary>The row of a <see cref="StratagemChoice"/>.</summary>
[Layout("StratagemCell")]
public sealed class StratagemCell : ScrollCellBase
{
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
            if (m_data is StratagemChoice choice)
                Raise(StratagemPanel.CLICK_ITEM_OK, choice.Row.ID);
        });
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not StratagemChoice(var stratagem, var running))
            return;
        mNameTxt.text = API.Text.GetUIString(stratagem.Name);
        ShowContent(stratagem, running);
        mTimeTxt.text = API.Text.GetUIString("TimeType8", stratagem.Hours);
        // Players can't choose these stratagems. They only get them if they leave the choice to chance.
        var isRandomOnly = stratagem.RandType == TableFlag.Yes;
        mOkBtn.Owner.SetActive(!isRandomOnly);
        mOkBtn.LooksDisabled = running is not null;
        mRand.SetActive(isRandomOnly);
    }

    /// <summary>
    /// Shows what the stratagem does, with the remaining time if the player's alliance uses it already.
    /// </summary>
    void ShowContent(DStratagemWarInfo stratagem, StratagemStateData? running)
    {
        Countdown.End(mContentTxt);
        var description = API.Text.GetUIString(
            stratagem.Desc,
            Math.Abs(stratagem.Walls - StratagemRules.NormalWallDamage)
        );
        mContentTxt.text = description;
        if (running?.stragemID == stratagem.ID)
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
