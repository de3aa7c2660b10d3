/*
 * Lets an officer edit two alliance settings, the level for applying and whether diplomacy is
 * closed, and sends them when the window hides. OnStart prepares the slider, and OnShow passes its
 * argument to OnAllianceInfo, which also merges later data into the controls. OnHide compares the
 * controls with the last data received and sends both values if either differs.
 */
using static Ordovan.GameLogic.Service.AllianceService;

namespace Ordovan.GameLogic.UI;

[Layout("AllianceSetting")]
public sealed class AllianceSetting : IPanel
{
    const int LowestLevel = 1;
    /// <summary>
    /// A setting with this value has its row hidden in OnAllianceInfo.
    /// </summary>
    const int NotOffered = -1;

    [Child("Mask")]
    CButton mMask = null!;

    [Child("UIFrame/btnClose")]
    CButton mbtnClose = null!;

    [Child("Setting/Item1")]
    SceneObject mPlayerApplyGo = null!;

    [Child("Setting/Item2")]
    SceneObject mDiplomacyGo = null!;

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

    /// <summary>
    /// The last data received, which serves to detect edits. While it is null, OnHide sends
    /// nothing.
    /// </summary>
    AllianceInfo? mAllianceInfo;

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        mbtnClose.Clicked.Add(Close);
        // Without the table this is 0, and the maximum below becomes 2, so the slider's range
        // never collapses.
        var highest = Tables.Get<PrestigeLevelSerializer>()?.Highest ?? 0;
        (mPlayerApplySlider.Whole, mPlayerApplySlider.Min, mPlayerApplySlider.Max) = (
            true,
            LowestLevel,
            Math.Max(LowestLevel + 1, highest)
        );
        (mPlayerApplyLow.text, mPlayerApplyMax.text) = (LowestLevel.ToString(), mPlayerApplySlider.Max.ToString("0"));
        // Moving the slider to 1 switches the limit off, and a higher level switches it on.
        mPlayerApplySlider.Changed.Add(level =>
        {
            mPlayerApplyToggle.Set(level > LowestLevel);
            ShowLevel();
        });
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        if (varStore?.GetObject(0) is AllianceInfo info)
            OnAllianceInfo(info);
    }

    /// <summary>
    /// The toggle decides whether the slider counts: at 12 with the toggle off, the level is 0.
    /// </summary>
    int Level => mPlayerApplyToggle.isOn ? (int)mPlayerApplySlider.Value : 0;
    int Closed => mDiplomacyToggle.isOn ? 1 : 0;

    /// <summary>
    /// Shows what another officer has changed meanwhile, except for settings that the player has just changed too.
    /// </summary>
    public void OnAllianceInfo(AllianceInfo info)
    {
        // The controls must be compared with the old data, so it is kept before the field is
        // overwritten.
        var before = mAllianceInfo;
        mAllianceInfo = info;
        mPlayerApplyGo.SetActive(info.PlayerApplyLv != NotOffered);
        mDiplomacyGo.SetActive(info.CloseDiplomacy != NotOffered);
        // A toggle that no longer matches the old data is left alone. If the old value was 0 and
        // the toggle is on, it stays on.
        if (before is null || Closed == before.CloseDiplomacy)
            mDiplomacyToggle.Set(info.CloseDiplomacy == 1);
        if (before is not null && Level != before.PlayerApplyLv)
            return;
        // Set before the toggle, because the slider's Changed handler sets the toggle too and
        // would switch it off for a limit of 1.
        mPlayerApplySlider.Value = Math.Max(LowestLevel, info.PlayerApplyLv);
        mPlayerApplyToggle.Set(info.PlayerApplyLv > 0);
        ShowLevel();
    }

    void ShowLevel() =>
        mPlayerApplyTitle.text = API.Text.GetUIString("UIAllianceSetting01", (int)mPlayerApplySlider.Value);

    public override void OnHide()
    {
        // Don't save if the player has lost the right to change these settings.
        var canChange = API.Role.HasGuildRight(EAllianceRight.GUILD_AUZ_TABLE_MODIFY);
        // For example, data of (10, 0) and controls at (12, 0) differ, so 12 and 0 are both sent.
        if (
            canChange
            && mAllianceInfo is { } info
            && (mPlayerApplyGo.ActiveSelf || mDiplomacyGo.ActiveSelf)
            && (info.PlayerApplyLv, info.CloseDiplomacy) != (Level, Closed)
        )
        {
            Helper.Net.Send(AllianceOrders.CS_GUILD_REQUEST_SETTING, Level, Closed);
            // The server doesn't answer this request, so ask for the alliance's data to update the window behind.
            Helper.Net.Send(AllianceOrders.CS_GUILD_GUILD_INFO);
        }
        base.OnHide();
    }
}
