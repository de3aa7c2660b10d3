/*
 * A list cell that shows one nation colour and reports a click on it. SetData stores the colour
 * that the button handler from Init later raises with Choose, while Selected switches the mark on
 * the chosen cell.
 */
using static Ordovan.GameLogic.Service.AllianceBuildNationService;

namespace Ordovan.GameLogic.UI;

/// <summary>A colour that the player can choose for the nation.</summary>
[Layout("ColorCell")]
public sealed class ColorCell : ScrollCellBase
{
    /// <summary>Raised with the colour that the player has clicked.</summary>
    public const int Choose = 1011;

    [Child("btnColor")]
    CButton itemBtn = null!;

    [Child("Image")]
    CImage image = null!;

    [Child("Chose")]
    SceneObject mChose = null!;

    NationColorData? mClrData;

    public override bool Selected
    {
        get => base.Selected;
        set
        {
            base.Selected = value;
            mChose.SetActive(value);
        }
    }

    public override void Init()
    {
        base.Init();
        itemBtn.Clicked.Add(() =>
        {
            if (mClrData is not null)
                Raise(Choose, mClrData);
        });
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        mClrData = value as NationColorData;
        if (mClrData is not { } colour)
            return;
        // The table's alpha is replaced by 1, so the swatch is drawn opaque. A colour marked as
        // used stays visible, but its button can't be clicked.
        image.Color = colour.clr with { A = 1 };
        itemBtn.Interactable = !colour.used;
    }
}
