namespace Ordovan.GameLogic.UI;

/// <summary>A button that chooses which items are listed.</summary>
public sealed record HeroCardsFilterCellData(string label, int toggleIndex);

/// <summary>A filter button above the list of items.</summary>
[Layout("HeroCardsFilterCell")]
public sealed class HeroCardsFilterCell : ScrollCellBase
{
    /// <summary>Raised with the number of the filter that was clicked.</summary>
    public const int ON_CLICK = 12345;

    [Child("Button")]
    CButton mToggle = null!;

    [Child("Button/Text")]
    CText mLabelTxt = null!;

    [Child("Button/Chosen")]
    SceneObject selectedMark = null!;

    public override void Init()
    {
        base.Init();
        mToggle.Clicked.Add(() =>
        {
            if (m_data is HeroCardsFilterCellData filter)
                Raise(ON_CLICK, filter.toggleIndex);
        });
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not HeroCardsFilterCellData filter)
            return;
        mLabelTxt.text = API.Text.GetUIString(filter.label);
        selectedMark.SetActive(Selected);
    }
}
