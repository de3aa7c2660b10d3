namespace Ordovan.GameLogic.UI;

/// <summary>An effect of an upgrade: a value before and after it, or a text.</summary>
public sealed record BuildLevelUpEffect
{
    public string PropName = "";
    public string Current = "";
    public string Next = "";

    /// <summary>Whether to show only the name, as a text of its own.</summary>
    public bool IsBuffDes;
}

/// <summary>The row of a <see cref="BuildLevelUpEffect"/>.</summary>
[Layout("BuildLevelUpEffectCell")]
public sealed class BuildLevelUpEffectCell : ScrollCellBase
{
    const float Margin = 18;

    [Child("txtProp")]
    CText mPropName = null!;

    [Child("txtNow")]
    CText mCurrent = null!;

    [Child("txtNext")]
    CText mNext = null!;

    [Child("BuffDes")]
    CText mBuffDes = null!;

    [Child("imgArrow")]
    SceneObject Arrow = null!;

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not BuildLevelUpEffect effect)
            return;
        mPropName.text = effect.IsBuffDes ? "" : effect.PropName;
        mCurrent.text = effect.IsBuffDes ? "" : effect.Current;
        mNext.text = effect.IsBuffDes ? "" : effect.Next;
        mBuffDes.text = effect.IsBuffDes ? effect.PropName : "";
        // Some effects have no current value to compare with.
        Arrow.SetActive(!effect.IsBuffDes && effect.Current.Length > 0);
        if (Transform is CanvasRect box)
            ResetItemSize(box.Size with { Y = mBuffDes.preferredHeight + Margin });
    }
}
