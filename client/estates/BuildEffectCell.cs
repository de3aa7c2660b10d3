/*
 * Shows one BuildLevelUpEffect as text and fits the cell's height to it; other values leave the
 * old text.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>One current effect of a building on the map.</summary>
[Layout("BuildEffectCell")]
public sealed class BuildEffectCell : ScrollCellBase
{
    const float Margin = 18;

    [Child("txt")]
    CText mTxt = null!;

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not BuildLevelUpEffect effect)
            return;
        // The text must be set before the resize, which reads its preferred height: 40 gives a
        // cell height of 58.
        mTxt.text = effect.IsBuffDes ? effect.PropName : $"{effect.PropName} {effect.Current}";
        if (Transform is CanvasRect box)
            ResetItemSize(box.Size with { Y = mTxt.preferredHeight + Margin });
    }
}
