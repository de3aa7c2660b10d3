namespace Ordovan.GameLogic.UI;

/// <summary>The list of the alliance's offices, and the rights of the selected one.</summary>
[Layout("AllianceAuthor")]
public sealed class AllianceAuthor : IPanel
{
    /// <summary>Raised with the id of the office whose rights the panel needs.</summary>
    public const int OfficeSelected = 1001;

    /// <summary>Raised with the <see cref="ChangeOfficeRights"/> that the player wants to save.</summary>
    public const int RightsChanged = 1002;

    /// <summary>Raised with the name of the office that the player creates.</summary>
    public const int OfficeNamed = 1003;

    /// <summary>Raised with the id of the office that the player abolishes.</summary>
    public const int OfficeDeleted = 1004;

    /// <summary>An office in the list.</summary>
    /// <param name="Type">0 for an office that comes with the alliance's level, 1 for one that it has created.</param>
    /// <param name="PlayerName">The holder of the office, empty for none.</param>
    public sealed record PositionCellInfo(int ID, string Name, int Type, string PlayerName)
    {
        /// <summary>An office that comes with the alliance's level.</summary>
        public const int TYPE_DEFALT = 0;

        /// <summary>An office that this alliance has created.</summary>
        public const int TYPE_CUSTOME = 1;

        public bool IsCustom => Type == TYPE_CUSTOME;

        /// <summary>The holder's name, or a text that says that the office has no holder.</summary>
        public string HolderText => PlayerName.Length > 0 ? PlayerName : API.Text.GetUIString("AllianceAssign002"); // "Nobody"

        /// <param name="name">The name as the server sends it, which can be a text key.</param>
        /// <param name="isCustom">Whether the alliance has created the office itself.</param>
        public static PositionCellInfo From(int id, string name, bool isCustom, string holder) =>
            new(
                id,
                AllianceTexts.GetOfficeName(new(id, name, isCustom), API.Role.GuildState),
                isCustom ? TYPE_CUSTOME : TYPE_DEFALT,
                holder
            );
    }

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

    [Child("UIFrame/btnClose")]
    CButton mbtnClose = null!;

    [Child("OfficialPosition/Scroll")]
    LoopVerticalScrollRect mPositionRect = null!;

    [Child("OfficialPosition/BtnCustomize")]
    CButton mbtnOpenCreate = null!;

    [Child("OfficialPosition/BtnDelete")]
    CButton mbtnDelete = null!;

    [Child("Authorization/Title")]
    CText mTitle = null!;

    [Child("Authorization/Holder")]
    CText mHolder = null!;

    [Child("Authorization/Scroll")]
    LoopVerticalScrollRect mPriorityRect = null!;

    [Child("Authorization/BtnConfirm")]
    CButton mbtnConfirmPriv = null!;

    [Child("Authorization/BtnRestore")]
    CButton mbtnRestorePriv = null!;

    [Child("CreatPosition")]
    SceneObject mobjCreatPanel = null!;

    [Child("CreatPosition/Shade")]
    CButton mShade = null!;

    [Child("CreatPosition/BtnClose")]
    CButton mbtnCloseCreate = null!;

    [Child("CreatPosition/Input")]
    CInputField mInputCreatName = null!;

    [Child("CreatPosition/BtnSure")]
    CButton mbtnConfirmCreate = null!;

    const string NoRight = "UIAlliance_NoRight";

    List<PriorityCellInfo> rights = [];
    PositionCellInfo? mPositionInfo;

    /// <summary>The id of a newly created office that the list doesn't contain yet, or 0.</summary>
    int createdOffice;

    public override void OnStart()
    {
        base.OnStart();
        mbtnClose.Clicked.Add(Close);
        mPositionRect.SetCellClass<PositionCell>();
        mPositionRect.On<PositionCellInfo>(PositionCell.ON_CLICK_POSITION, office =>
        {
            if (office.ID != mPositionInfo?.ID)
                LeaveFor(() => Choose(office));
        });
        mPriorityRect.SetCellClass<PriorityCell>();
        mPriorityRect.On(PriorityCell.ON_PRIORITY_CHANGE, ShowButtons);
        mbtnConfirmPriv.Clicked.Add(SaveRights);
        mbtnRestorePriv.Clicked.Add(RestoreRights);
        mbtnDelete.Clicked.Add(DeleteOffice);
        mInputCreatName.MaxWidth = PlayerNames.LongestOffice;
        mbtnOpenCreate.Clicked.Add(OpenCreatPanel);
        mShade.Clicked.Add(CloseCreatPanel);
        mbtnCloseCreate.Clicked.Add(CloseCreatPanel);
        mbtnConfirmCreate.Clicked.Add(Create);
        mInputCreatName.Submitted.Add(Create);
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        CloseCreatPanel();
        rights =
        [
            .. (Tables.Get<PriorityConfSerializer>()?.Prioritis ?? []).Select(static row => new PriorityCellInfo(row)),
        ];
        mPriorityRect.Fill(rights);
    }

    // ---------- creating and abolishing offices

    void DeleteOffice()
    {
        if (mPositionInfo is not { } office)
            return;
        if (mbtnDelete.LooksDisabled)
            API.CommonUI.ShowSystemText(API.Text.GetStringPlus(NoRight));
        // Use the office from the question, because the player may have selected another one since.
        else
            // "Abolish this office? Its holder becomes an ordinary member again."
            API.CommonUI.ShowMsgBox(API.Text.GetUIString("AllianceAuthor009"), MessageBoxType.OK_CANCEL, _ =>
                Raise(OfficeDeleted, office.ID)
            );
    }

    void OpenCreatPanel()
    {
        if (LevelForNextOffice is not { } level)
            API.CommonUI.ShowSystemText(API.Text.GetUIString("UIAlliance_Offices", CustomOfficeCount));
        else if (level > AllianceLevel)
            API.CommonUI.ShowSystemText(API.Text.GetUIString("UIAlliance_OfficeFrom", level));
        else
        {
            mInputCreatName.Text = "";
            mobjCreatPanel.SetActive(true);
            mInputCreatName.Focus();
        }
    }

    void Create()
    {
        var name = mInputCreatName.Text.Trim();
        if (!API.mFilterManager.IsNameAllowed(name))
            API.CommonUI.ShowMsgBox(API.Text.GetUIString("AllianceAuthor0011")); // "This title can't be used."
        else
            Raise(OfficeNamed, name);
    }

    void CloseCreatPanel() => mobjCreatPanel.SetActive(false);

    int CustomOfficeCount =>
        mPositionRect.ObjectData?.OfType<PositionCellInfo>().Count(static office => office.IsCustom) ?? 0;

    static int AllianceLevel => API.DataService.Running<AllianceService>()?.Level ?? 0;

    /// <summary>
    /// The alliance level at which one more office can be created, or null if there is no such level.
    /// </summary>
    int? LevelForNextOffice => Tables.Get<LevelConfigSerializer>()?.FirstWithOffices(CustomOfficeCount + 1)?.Level;

    /// <summary>Greys out the button for a new office if the alliance can't have another one.</summary>
    public void ShowIfOfficeCanBeCreated() =>
        mbtnOpenCreate.LooksDisabled = LevelForNextOffice is not { } level || level > AllianceLevel;

    /// <summary>
    /// Closes the form for a new office. The office is selected as soon as it is listed, unless there are unsaved
    /// changes.
    /// </summary>
    public void OnOfficeCreated(int office)
    {
        CloseCreatPanel();
        if (!HasUnsaved)
            createdOffice = office;
    }

    // ---------- list of offices

    /// <summary>
    /// Fills the list of offices. It selects a newly created office, or otherwise keeps the selected one. If that no
    /// longer exists, it selects the first office.
    /// </summary>
    public void InsertPositionItems(List<PositionCellInfo> offices)
    {
        var created = offices.Find(office => office.ID == createdOffice);
        createdOffice = 0;
        mPositionRect.SetObjectsToFill(offices);
        if (created is null)
            mPositionRect.RefillCells();
        else
            mPositionRect.GoTo(offices.IndexOf(created));
        ShowIfOfficeCanBeCreated();
        var selected = created ?? offices.Find(office => office.ID == mPositionInfo?.ID) ?? offices.FirstOrDefault();
        if (selected is not null)
            Choose(selected);
    }

    void Choose(PositionCellInfo office)
    {
        // Lock all rights until the server has sent those of this office.
        if (office.ID != mPositionInfo?.ID)
            foreach (var right in rights)
            {
                right.NewValue = null;
                right.LockReason = NoRight;
            }
        mPositionInfo = office;
        mPositionRect.SelectedIndex = mPositionRect.ObjectData?.IndexOf(office) ?? -1;
        mPositionRect.RefreshCells();
        mTitle.text = office.Name;
        mHolder.text = office.HolderText;
        QueryRights();
    }

    // ---------- rights of the selected office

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
            return NoRight;
        var fixedRights = Tables.Get<PositionConfSerializer>()?.GetPositionConfInfoByID(office)?.GetFixedRights()
            ?? OfficeRights.NeverInCustomOffices;
        if (OfficeRights.CanSwitch(right, OfficeRights.Bits(heldRights), API.Role.GuildRight, fixedRights))
            return null;
        return OfficeRights.Has(fixedRights, right) ? "UIAlliance_FixedRight" : NoRight;
    }

    public override bool HasUnsaved => rights.Exists(static right => right.IsChanged);

    void ShowButtons()
    {
        mbtnConfirmPriv.Interactable = HasUnsaved;
        mbtnDelete.Owner.SetActive(mPositionInfo?.IsCustom == true);
        mbtnDelete.LooksDisabled = !AllianceService.RanksAbove(mPositionInfo?.ID ?? 0);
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
