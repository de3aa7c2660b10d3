/*
 * Shows one repair as a list entry and reports the player's choice. SetData fills in the texts and
 * starts the countdown that locks the button, and a click raises OnRepair, which
 * RepairPanelService passes to Repairs.Ask.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>A repair in the list. Some repairs have a cooldown.</summary>
[Layout("RepairPanelCell")]
public sealed class RepairPanelCell : ScrollCellBase
{
    /// <summary>Raised with the repair that the player has chosen.</summary>
    public const int OnRepair = 10001;

    // The ids of the repairs in their table.
    public const int RegionVersions = 0;
    public const int Armies = 1;
    public const int Wander = 2;

    [Child("Text")]
    CText mName = null!;

    [Child("Content")]
    CText mContent = null!;

    [Child("BtnOk")]
    CButton mConfirm = null!;

    [Child("BtnOk/Text")]
    CText mConfirmText = null!;

    [Child("TimeCD")]
    CText mTimeCD = null!;

    public override void Init()
    {
        base.Init();
        // Reads m_data at the click, not now, so one handler suits whichever row the cell holds by
        // then.
        mConfirm.Clicked.Add(() => Raise(OnRepair, m_data));
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not DAutoRepairInfo row)
            return;
        mName.text = API.Text.GetUIString(row.Name);
        mContent.text = API.Text.GetUIString(row.Content);
        mConfirmText.text = API.Text.GetUIString(row.SureBtnContent);
        // RegionVersions and unknown ids have no cooldown and get 0.
        var cooldownEnd = row.ID switch
        {
            Armies => API.Role.FireAllArmyTime,
            Wander => API.Role.VagrantTime,
            _ => 0,
        };
        Countdown.Start(mTimeCD, cooldownEnd, onChange: left =>
        {
            // With 5 left, the button is locked and the time shown; at 0, it unlocks and the text
            // empties.
            mConfirm.Interactable = left <= 0;
            mTimeCD.text = left > 0 ? API.Text.GetUIString("UIRedeployCD", Countdown.Write(left)) : "";
        });
    }
}
