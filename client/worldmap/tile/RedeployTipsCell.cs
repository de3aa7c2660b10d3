namespace Ordovan.GameLogic.UI;

/// <summary>A line about a tile.</summary>
/// <param name="Until">A time that is counted down to, in place of the value.</param>
public sealed record RedeployTip(string Icon, string Key, string Value, long Until = 0);

[Layout("RedeployTipsCell")]
public sealed class RedeployTipsCell : ScrollCellBase
{
    [Child("IconKeyValue/imgIcon")] CImage mIcon = null!;
    [Child("IconKeyValue/Layout/textKey")] CText mKey = null!;
    [Child("IconKeyValue/Layout/textValue")] CText mValue = null!;

    public override void SetData(object? value)
    {
        base.SetData(value);
        Countdown.End(mValue);
        if (value is not RedeployTip tip) return;
        mIcon.ChangeSprite(tip.Icon);
        mKey.text = API.Text.GetUIString(tip.Key);
        mValue.text = tip.Value;
        if (tip.Until > 0) Countdown.Start(mValue, tip.Until);
    }

    public override void Destroy()
    {
        Countdown.End(mValue);
        base.Destroy();
    }
}
