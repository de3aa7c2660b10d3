namespace Ordovan.GameLogic.UI;

/// <summary>A way to repair a broken state. Some have a cooldown.</summary>
[Layout("RepairPanelCell")]
public sealed class RepairPanelCell : ScrollCellBase
{
    public const int OnRepair = 10001;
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
        mConfirm.Clicked.Add(() => Raise(OnRepair, m_data));
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not DAutoRepairInfo row)
            return;
        (mName.text, mContent.text, mConfirmText.text) = (
            API.Text.GetUIString(row.Name),
            API.Text.GetUIString(row.Content),
            API.Text.GetUIString(row.SureBtnContent)
        );
        var free = row.ID switch
        {
            Armies => API.Role.FireAllArmyTime,
            Wander => API.Role.VagrantTime,
            _ => 0,
        };
        Countdown.Start(mTimeCD, free, each: left =>
        {
            mConfirm.Interactable = left <= 0;
            mTimeCD.text = left > 0 ? API.Text.GetUIString("UIRedeployCD", Countdown.Write(left)) : "";
        });
    }
}
