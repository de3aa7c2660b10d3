namespace Ordovan.GameLogic.UI;

// The rights of the selected office.
public sealed partial class AllianceAuthor
{
    /// <summary>A right of the selected office.</summary>
    public sealed class PriorityCellInfo(PriorityConfInfo row)
    {
        public int PriorityID => row.PriorityID;
        public string Desc => row.Desc;
        public bool IsHeld;

        /// <summary>The text key of the reason why the player can't change this right, or null if they can.</summary>
        public string? LockReason;

        /// <summary>The player's choice until it is saved, or null.</summary>
        public bool? NewValue;

        public bool IsOn => NewValue ?? IsHeld;
        public bool IsChanged => IsOn != IsHeld;
    }

    [Child("Authorization/Scroll")]
    LoopVerticalScrollRect mPriorityRect = null!;

    [Child("Authorization/BtnConfirm")]
    CButton mbtnConfirmPriv = null!;

    [Child("Authorization/BtnRestore")]
    CButton mbtnRestorePriv = null!;

    List<PriorityCellInfo> rights = [];

    public void QueryRights()
    {
        if (mPositionInfo is { } office)
            Raise(OfficeSelected, office.ID);
    }

    void SaveRights()
    {
        var changed = rights.Where(static right => right.IsChanged).Select(static right => right.PriorityID).ToList();
        if (mPositionInfo is { } office && changed.Count > 0)
            Raise(RightsChanged, new ChangeOfficeRights { Office = office.ID, Rights = changed });
    }

    /// <summary>
    /// Leaves the office only the rights that it has in a new alliance. These are the ones that it always has, so this
    /// switches off all others that the player can change.
    /// </summary>
    void RestoreRights()
    {
        foreach (var right in rights)
            if (right.LockReason is null)
                right.NewValue = false;
        mPriorityRect.RefreshCells();
        ShowButtons();
    }

    /// <summary>Shows which rights an office has.</summary>
    public void OnResponsePrivRight(int office, HashSet<int> heldRights)
    {
        if (office != mPositionInfo?.ID)
            return;
        foreach (var right in rights)
        {
            right.IsHeld = heldRights.Contains(right.PriorityID);
            right.LockReason = GetObstacle(office, (EAllianceRight)right.PriorityID, heldRights);
            // Other officers can trigger this update at any time, so keep the player's unsaved changes where they are
            // still possible.
            if (right.LockReason is not null || !right.IsChanged)
                right.NewValue = null;
        }
        mPriorityRect.RefreshCells();
        ShowButtons();
    }

    /// <summary>
    /// Returns the text key of the reason why the player can't change a right of an office, or null if they can.
    /// </summary>
    /// <param name="heldRights">The rights that the office has.</param>
    static string? GetObstacle(int office, EAllianceRight right, HashSet<int> heldRights)
    {
        if (!AllianceService.RanksAbove(office))
            return AllianceRefusals.NoRight;
        var fixedRights = Tables.Get<PositionConfSerializer>()?.GetPositionConfInfoByID(office)?.GetFixedRights()
            ?? OfficeRights.NeverInCustomOffices;
        if (OfficeRights.CanSwitch(right, OfficeRights.Bits(heldRights), API.Role.GuildRight, fixedRights))
            return null;
        return OfficeRights.Has(fixedRights, right) ? "UIAlliance_FixedRight" : AllianceRefusals.NoRight;
    }

    public override bool HasUnsaved => rights.Exists(static right => right.IsChanged);

    void ShowButtons()
    {
        mbtnConfirmPriv.Interactable = HasUnsaved;
        mbtnDelete.Owner.SetActive(mPositionInfo?.IsCustom == true);
        mbtnDelete.LooksDisabled = !AllianceService.RanksAbove(mPositionInfo?.ID ?? AllianceOffices.None);
        mbtnRestorePriv.Interactable = rights.Exists(static right => right.LockReason is null);
    }
}

/// <summary>A right that the selected office can have, with a box to tick.</summary>
[Layout("PriorityCell")]
public sealed class PriorityCell : ScrollCellBase
{
    /// <summary>Raised when the player switches the right on or off, with the changed row.</summary>
    public const int ON_PRIORITY_CHANGE = 1001;

    [Child("CToggle")]
    CToggle mToggle = null!;

    [Child("Label")]
    CText mName = null!;

    public override void Init()
    {
        base.Init();
        mToggle.onValueChanged.Add(toggle =>
        {
            if (m_data is not AllianceAuthor.PriorityCellInfo right || right.IsOn == toggle.isOn)
                return;
            if (right.LockReason is { } reason)
            {
                toggle.Set(right.IsOn);
                API.CommonUI.ShowSystemText(API.Text.GetStringPlus(reason));
                return;
            }
            right.NewValue = toggle.isOn;
            Raise(ON_PRIORITY_CHANGE, right);
        });
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not AllianceAuthor.PriorityCellInfo right)
            return;
        mName.text = API.Text.GetUIString(right.Desc);
        mToggle.Set(right.IsOn);
        mToggle.LooksDisabled = right.LockReason is not null;
    }
}
