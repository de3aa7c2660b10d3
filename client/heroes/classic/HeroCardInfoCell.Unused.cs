namespace Ordovan.GameLogic.UI;

/// <summary>
/// Not in use, like <see cref="HeroCardInfoPanel"/>: a formation that the hero on the classic page knows.
/// </summary>
[Layout("HeroCardInfoCell")]
public sealed class HeroCardInfoCell : ScrollCellBase
{
    /// <summary>Raised with the table row of the formation that was clicked.</summary>
    public const int HeroCardInfoCell_Selected = 1001;

    [Child("Btn")]
    CButton mButton = null!;

    [Child("Btn/Text")]
    CText mText = null!;

    [Child("Effect")]
    EffectWatcher mEffectWatcher = null!;

    public override void Init()
    {
        base.Init();
        mButton.Clicked.Add(() =>
        {
            if (m_data is HeroFormationCellClass cell)
                Raise(HeroCardInfoCell_Selected, cell.mCurrentInfo);
        });
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not HeroFormationCellClass cell)
            return;
        mText.text = API.Text.GetUIString(cell.mCurrentInfo.Name);
        if (!cell.mShowEffect)
            return;
        mEffectWatcher.PlayOnce();
        API.Sound.PlayUIAudio("UI_SoliderLvlUp");
    }
}
