namespace Ordovan.GameLogic.UI;

/// <summary>The list of the alliance's offices, and the rights of the selected one.</summary>
[Layout("AllianceAuthor")]
public sealed partial class AllianceAuthor : IPanel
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
            API.CommonUI.ShowSystemText(API.Text.GetStringPlus(AllianceRefusals.NoRight));
        // Use the office from the question, because the player may have selected another one since.
        else
            API.CommonUI.ShowMsgBox(
                API.Text.GetUIString("AllianceAuthor009"), // "Abolish this office? Its holder becomes an…"
                MessageBoxType.OK_CANCEL,
                _ => Raise(OfficeDeleted, office.ID),
                titleContent: "UIAlliance_Abolish"
            );
    }

    void OpenCreatPanel()
    {
        if (LevelForNextOffice is not { } level)
            API.CommonUI.ShowSystemText(API.Text.GetUIString(AllianceOffices.HasAllCustom, CustomOfficeCount));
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
            API.CommonUI.ShowMsgBox(API.Text.GetUIString(AllianceOffices.BadTitle));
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
                right.LockReason = AllianceRefusals.NoRight;
            }
        mPositionInfo = office;
        mPositionRect.SelectedIndex = mPositionRect.ObjectData?.IndexOf(office) ?? -1;
        mPositionRect.RefreshCells();
        mTitle.text = office.Name;
        mHolder.text = office.HolderText;
        QueryRights();
    }
}
