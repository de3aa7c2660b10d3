namespace Ordovan.GameLogic.UI;

/// <summary>A kind of treasure in the list.</summary>
/// <param name="Count">How many there are, or 0 to show no number.</param>
public sealed record SubTrasureScollData(string ItemName, string ItemPath, int Count)
{
    /// <summary>
    /// The item id of the kind, if a click takes the player to the nearest treasure of this kind. Otherwise empty.
    /// </summary>
    public string ItemID { get; init; } = "";
}

/// <summary>The row of a kind of treasure.</summary>
[Layout("SubTrasureScoll")]
public sealed class SubTrasureScoll : ScrollCellBase
{
    /// <summary>
    /// Raised when the player clicks the button of the row, with its <see cref="SubTrasureScollData"/>.
    /// </summary>
    public const int Chosen = 20001;

    [Child(".")]
    CButton mButton = null!;

    [Child("Go")]
    CButton mGoBtn = null!;

    [Child("rawTex")]
    CRawImage cRawImage = null!;

    [Child("imgNameBg/text")]
    CText nameTxt = null!;

    public override void Init()
    {
        base.Init();
        foreach (var button in (ReadOnlySpan<CButton>)[mButton, mGoBtn])
            button.Clicked.Add(() => Raise(Chosen, m_data));
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not SubTrasureScollData treasure)
            return;
        mGoBtn.Owner.SetActive(treasure.ItemID.Length > 0);
        API.UITools.ShowPicture(cRawImage, treasure.ItemPath);
        nameTxt.text =
            treasure.Count > 0 ? $"{treasure.ItemName} × {Wording.FullAmount(treasure.Count)}" : treasure.ItemName;
    }
}
