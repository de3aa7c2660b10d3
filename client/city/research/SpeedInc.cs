namespace Ordovan.GameLogic.UI;

/// <summary>A bonus on the speed of research: a text key and its number.</summary>
public sealed class SpeedInc(string _uiname, int _vaule)
{
    /// <summary>The text key of the bonus, with {0} for its number.</summary>
    public string strUIName = _uiname;

    /// <summary>The bonus in percent.</summary>
    public int nVaule = _vaule;

    /// <summary>Returns the bonus as text in the player's language, or null if it has no text key.</summary>
    public string? GetVaule() => strUIName.Length == 0 ? null : API.Text.GetUIString(strUIName, nVaule);
}

/// <summary>The row of a <see cref="SpeedInc"/>.</summary>
[Layout("SpeedIncCell")]
public sealed class SpeedIncCell : ScrollCellBase
{
    [Child("CText")]
    CText mText = null!;

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is SpeedInc bonus)
            mText.text = bonus.GetVaule() ?? "";
    }
}
