namespace Ordovan.GameLogic.UI;

/// <summary>
/// The settings for who can ask to join, and whether other alliances can offer relations.
/// </summary>
[Layout("AllianceSetting")]
public sealed class AllianceSetting : IPanel
{
    const int MinLevel = 1;

    [Child("Mask")]
    CButton mMask = null!;

    [Child("UIFrame/btnClose")]
    CButton mbtnClose = null!;

    [Child("Setting/Item1/CToggle")]
    CToggle mPlayerApplyToggle = null!;

    [Child("Setting/Item1/Label")]
    CText mPlayerApplyTitle = null!;

    [Child("Setting/Item1/Slider")]
    Slider mPlayerApplySlider = null!;

    [Child("Setting/Item1/Slider/Low")]
    CText mPlayerApplyLow = null!;

    [Child("Setting/Item1/Slider/Limit")]
    CText mPlayerApplyMax = null!;

    [Child("Setting/Item2/CToggle")]
    CToggle mDiplomacyToggle = null!;

    AllianceInfo? mAllianceInfo;

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        mbtnClose.Clicked.Add(Close);
        var maxLevel = Tables.Get<PrestigeLevelSerializer>()?.MaxLevel ?? 0;
        mPlayerApplySlider.WholeNumbers = true;
        mPlayerApplySlider.Min = MinLevel;
        mPlayerApplySlider.Max = Math.Max(MinLevel + 1, maxLevel);
        mPlayerApplyLow.text = MinLevel.ToString();
        mPlayerApplyMax.text = mPlayerApplySlider.Max.ToString("0");
        mPlayerApplySlider.Changed.Add(level =>
        {
            mPlayerApplyToggle.Set(level > MinLevel);
            ShowLevel();
        });
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        if (varStore?.Get<AllianceInfo>() is { } info)
            OnAllianceInfo(info);
    }

    /// <summary>The level that the player has chosen, 0 if everybody can ask to join.</summary>
    int ChosenLevel => mPlayerApplyToggle.isOn ? (int)mPlayerApplySlider.Value : 0;

    /// <summary>
    /// Shows the alliance's settings. If another officer has changed one that the player has just changed too, the
    /// player's choice stays.
    /// </summary>
    public void OnAllianceInfo(AllianceInfo info)
    {
        var oldInfo = mAllianceInfo;
        mAllianceInfo = info;
        if (oldInfo is null || mDiplomacyToggle.isOn == oldInfo.IsClosed)
            mDiplomacyToggle.Set(info.IsClosed);
        if (oldInfo is not null && ChosenLevel != oldInfo.PlayerApplyLv)
            return;
        mPlayerApplySlider.Value = Math.Max(MinLevel, info.PlayerApplyLv);
        mPlayerApplyToggle.Set(info.PlayerApplyLv > 0);
        ShowLevel();
    }

    void ShowLevel() =>
        // "New members need level {0}"
        mPlayerApplyTitle.text = API.Text.GetUIString("UIAllianceSetting01", (int)mPlayerApplySlider.Value);

    /// <summary>Returns the settings that the player has chosen, or null if they are unchanged.</summary>
    public ChangeAllianceSettings? GetChanges() =>
        mAllianceInfo is null
        || (mAllianceInfo.PlayerApplyLv, mAllianceInfo.IsClosed) == (ChosenLevel, mDiplomacyToggle.isOn)
            ? null
            : new() { LevelToJoin = ChosenLevel, IsClosed = mDiplomacyToggle.isOn };
}
