using static Ordovan.GameLogic.Service.AllianceService;

namespace Ordovan.GameLogic.UI;

[Layout("AllianceAuthor")]
public sealed class AllianceAuthor : IPanel
{
    /// <param name="Type">0 for an office that every alliance has, 1 for one that this alliance has created.</param>
    public sealed record PositionCellInfo(int ID, string Name, int Type, string PlayerName)
    {
        public const int TYPE_DEFALT = 0;
        public const int TYPE_CUSTOME = 1;
    }

    /// <summary>A right of the selected office.</summary>
    public sealed class PriorityCellInfo(PriorityConfInfo row)
    {
        public int PriorityID => row.PriorityID;
        public string Desc => row.Desc;
        public bool IsHeld;

        /// <summary>The text key of the reason why the player can't change this right, or null if they can.</summary>
        public string? WhyNot;

        /// <summary>The player's choice until it is saved, or null.</summary>
        public bool? Wanted;

        public bool IsOn => Wanted ?? IsHeld;
        public bool Turned => IsOn != IsHeld;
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

    static PositionConfInfo? RowOf(int office) => Tables.Get<PositionConfSerializer>()?.GetPositionConfInfoByID(office);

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
        mbtnConfirmPriv.Clicked.Add(() =>
        {
            var changed = rights
                .Where(static right => right.Turned)
                .Select(static right => (object)right.PriorityID)
                .ToList();
            if (mPositionInfo is { } office && changed.Count > 0)
                Helper.Net.Send(AllianceOrders.CS_GUILD_MODIFY_PRIV, [office.ID, changed.Count, .. changed]);
        });
        mbtnRestorePriv.Clicked.Add(() =>
        {
            foreach (var right in rights)
                if (right.WhyNot is null)
                    right.Wanted = RowOf(mPositionInfo?.ID ?? 0)?.d.Contains(right.PriorityID) == true;
            mPriorityRect.RefreshCells();
            ShowButtons();
        });
        mbtnDelete.Clicked.Add(() =>
        {
            if (mPositionInfo is not { ID: var office })
                return;
            if (mbtnDelete.LooksDisabled)
                API.CommonUI.ShowSystemText(API.Text.GetStringPlus("UIAlliance_NoRight"));
            // Use the office from the question, because the player may have selected another one since.
            else
                API.CommonUI.ShowMsgBox(API.Text.GetUIString("AllianceAuthor009"), MessageBoxType.OK_CANCEL, _ =>
                    Helper.Net.Send(AllianceOrders.CS_GUILD_DELETE_POS, office)
                );
        });
        mInputCreatName.MostWidth = PlayerNames.LongestOffice;
        mbtnOpenCreate.Clicked.Add(() =>
        {
            if (FullUntil is { } level)
            {
                API.CommonUI.ShowSystemText(
                    level > 0
                        ? API.Text.GetUIString("UIAlliance_OfficeFrom", level)
                        : API.Text.GetUIString("UIAlliance_Offices", OwnOffices)
                );
                return;
            }
            mInputCreatName.Text = "";
            mobjCreatPanel.SetActive(true);
            mInputCreatName.Focus();
        });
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
        mPriorityRect.SetObjectsToFill(rights);
        mPriorityRect.RefillCells();
    }

    void Create()
    {
        var name = mInputCreatName.Text.Trim();
        if (API.mFilterManager.IsContainFilterWords(name) || !PlayerNames.IsPlain(name))
            API.CommonUI.ShowMsgBox(API.Text.GetUIString("AllianceAuthor0011"));
        else
            Helper.Net.Send(AllianceOrders.CS_GUILD_CREATE_POS, new WideText(name));
    }

    void CloseCreatPanel() => mobjCreatPanel.SetActive(false);

    int OwnOffices =>
        mPositionRect
            .ObjectData?.OfType<PositionCellInfo>()
            .Count(static office => office.Type == PositionCellInfo.TYPE_CUSTOME)
        ?? 0;

    public void ShowRoom() => mbtnOpenCreate.LooksDisabled = FullUntil is not null;

    /// <summary>
    /// The alliance level needed for one more office: null if it is reached, 0 if no level allows more.
    /// </summary>
    int? FullUntil
    {
        get
        {
            var level = API.DataService.Running<AllianceService>()?.Level ?? 0;
            var next = Tables.Get<LevelConfigSerializer>()?.FirstWithOffices(OwnOffices + 1);
            return next is null ? 0
                : next.Level <= level ? null
                : next.Level;
        }
    }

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

    /// <summary>Fills the list of offices, and keeps the selected one if it still exists.</summary>
    public void InsertPositionItems(List<PositionCellInfo> offices)
    {
        var next = offices.FindIndex(office => office.ID == createdOffice);
        mPositionRect.SetObjectsToFill(offices);
        if (next < 0)
            mPositionRect.RefillCells();
        else
            mPositionRect.GoTo(next);
        ShowRoom();
        createdOffice = 0;
        if (
            (
                offices.ElementAtOrDefault(next)
                ?? offices.Find(office => office.ID == mPositionInfo?.ID)
                ?? offices.FirstOrDefault()
            ) is
            { } chosen
        )
            Choose(chosen);
    }

    void Choose(PositionCellInfo office)
    {
        // Lock all rights until the server has sent those of this office.
        if (office.ID != mPositionInfo?.ID)
            foreach (var right in rights)
                (right.Wanted, right.WhyNot) = (null, NoRight);
        mPositionInfo = office;
        mPositionRect.SelectedIndex = mPositionRect.ObjectData?.IndexOf(office) ?? -1;
        mPositionRect.RefreshCells();
        mTitle.text = office.Name;
        mHolder.text = office.PlayerName.Length > 0 ? office.PlayerName : API.Text.GetUIString("AllianceAssign002");
        QueryRights();
    }

    public void QueryRights()
    {
        if (mPositionInfo is { } office)
            Helper.Net.Send(AllianceOrders.CS_GUILD_REQUEST_POS_RIGHT, office.ID);
    }

    public void OnResponsePrivRight(int office, HashSet<int> held)
    {
        if (office != mPositionInfo?.ID)
            return;
        var higher = AllianceManager.Rank(API.Role.GuildPosition) < AllianceManager.Rank(office);
        var (always, never) = RowOf(office) is { } row
            ? (OfficeRights.Bits(row.d), OfficeRights.Bits(row.e))
            : (0, OfficeRights.NeverOfOwn);
        foreach (var right in rights)
        {
            right.IsHeld = held.Contains(right.PriorityID);
            right.WhyNot =
                higher
                && OfficeRights.MayTurn(right.PriorityID, OfficeRights.Bits(held), API.Role.GuildRight, always, never)
                    ? null
                : higher && ((always | never) >> right.PriorityID & 1) == 1 ? "UIAlliance_FixedRight"
                : NoRight;
            // Other officers can trigger this update at any time, so keep the player's unsaved changes where they are
            // still possible.
            if (right.WhyNot is not null || !right.Turned)
                right.Wanted = null;
        }
        mPriorityRect.RefreshCells();
        ShowButtons();
    }

    public override bool HasUnsaved => rights.Exists(static right => right.Turned);

    void ShowButtons()
    {
        mbtnConfirmPriv.Interactable = HasUnsaved;
        mbtnDelete.Owner.SetActive(mPositionInfo?.Type == PositionCellInfo.TYPE_CUSTOME);
        mbtnDelete.LooksDisabled =
            AllianceManager.Rank(API.Role.GuildPosition) >= AllianceManager.Rank(mPositionInfo?.ID ?? 0);
        mbtnRestorePriv.Interactable = rights.Exists(static right => right.WhyNot is null);
    }
}

[Layout("PositionCell")]
public sealed class PositionCell : ScrollCellBase
{
    public const int ON_CLICK_POSITION = 1002;

    [Child("Bg")]
    CButton mBtnPos = null!;

    [Child("Chosen")]
    SceneObject mChosen = null!;

    [Child("Own")]
    SceneObject mOwn = null!;

    [Child("Position")]
    CText mName = null!;

    [Child("Holder")]
    CText mHolder = null!;

    public override void Init()
    {
        base.Init();
        mBtnPos.Clicked.Add(() => Raise(ON_CLICK_POSITION, m_data));
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not AllianceAuthor.PositionCellInfo office)
            return;
        (mName.text, mHolder.text) = (
            office.Name,
            office.PlayerName.Length > 0 ? office.PlayerName : API.Text.GetUIString("AllianceAssign002")
        );
        mOwn.SetActive(office.Type == AllianceAuthor.PositionCellInfo.TYPE_CUSTOME);
        mChosen.SetActive(Selected);
    }
}

[Layout("PriorityCell")]
public sealed class PriorityCell : ScrollCellBase
{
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
            if (right.WhyNot is { } reason)
            {
                toggle.Set(right.IsOn);
                API.CommonUI.ShowSystemText(API.Text.GetStringPlus(reason));
                return;
            }
            right.Wanted = toggle.isOn;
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
        mToggle.LooksDisabled = right.WhyNot is not null;
    }
}
