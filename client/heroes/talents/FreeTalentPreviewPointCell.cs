namespace Ordovan.GameLogic.UI;

/// <summary>A talent book that an item can contain, with its chance.</summary>
[Layout("FreeTalentPointCell")]
public sealed class FreeTalentPreviewPointCell : FreeTalentPointCell
{
    protected override void ShowAmount(FreeTalentPointCellData data) =>
        ShowPoints(
            data.weightPercent > 0
                ? API.Text.GetUIString("UI_Percent", Wording.Share(data.weightPercent, decimals: 3))
                : ""
        );
}
