namespace Ordovan.GameLogic.UI;

/// <summary>A portrait in the list.</summary>
/// <param name="general">The hero to whom the portrait belongs, or null if it belongs to none.</param>
public sealed record PortraitGeneral(HeroInfo? general, bool isHave, int headId, string HeadIcon, int Color)
{
    public bool Selected { get; set; }
}

/// <summary>A portrait in a list. The selected one can't be clicked.</summary>
public abstract class PortraitChoiceCell : ScrollCellBase
{
    /// <summary>Raised with the <see cref="PortraitGeneral"/> that was clicked.</summary>
    public const int Select = 1001;

    [Child("Frame")]
    CButton frame = null!;

    protected abstract void Show(PortraitGeneral portrait);

    public override void Init()
    {
        base.Init();
        frame.Clicked.Add(() => Raise(Select, m_data));
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not PortraitGeneral portrait)
            return;
        Show(portrait);
        frame.Interactable = !portrait.Selected;
    }
}

/// <summary>A portrait in the upper list, which belongs to no hero.</summary>
[Layout("PortraitTopCell")]
public sealed class PortraitTopCell : PortraitChoiceCell
{
    [Child("BG/Head")]
    CImage photo = null!;

    protected override void Show(PortraitGeneral portrait) => API.UITools.SetPortrait(photo, portrait.headId);
}

/// <summary>A hero's portrait. It is grey if the player can't use it yet, and a click then says why.</summary>
[Layout("PortraitBottomCell")]
public sealed class PortraitBottomCell : PortraitChoiceCell
{
    [Child("BG/Head")]
    CImage photo = null!;

    protected override void Show(PortraitGeneral portrait)
    {
        API.UITools.SetPortrait(photo, portrait.headId);
        photo.SetGray(!portrait.isHave);
    }
}
