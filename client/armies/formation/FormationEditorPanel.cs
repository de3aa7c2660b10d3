namespace Ordovan.GameLogic.UI;

/// <summary>
/// The editor for armies. The player drags heroes from the strip at the bottom to the army's five hero slots. The army
/// changes when the server has answered.
/// </summary>
public abstract partial class FormationEditorPanel : IPanel
{
    /// <summary>
    /// Raised when the player clicks a hero. Values: the <see cref="General"/>, and the heroes through which the player
    /// can page then. A hero slot raises it with the first value only.
    /// </summary>
    public const int SHOW_HERO_INFO = 1001;

    /// <summary>Raised when the player adds a hero to the army, with the <see cref="AddHero"/>.</summary>
    public const int ADD_GENERAL = 1003;

    /// <summary>
    /// Raised when the player removes a hero from the army, with the <see cref="RemoveHero"/>. Without its leader, the
    /// army is disbanded.
    /// </summary>
    public const int CHANGE_GENERAL = 1004;

    /// <summary>Raised when the player switches to the next formation, with its id.</summary>
    public const int CHANGE_FORMATION = 1005;

    /// <summary>Raised when another army is shown, whose heroes the panel then needs, with the army's UID.</summary>
    public const int QUERY_ARMYHERO = 1006;

    /// <summary>
    /// Raised when the player clicks an army in the list on the left, with its number, starting with 1.
    /// </summary>
    public const int CLICK_LEFT_ARMYINFO = 1007;

    /// <summary>Raised by a hero slot when the player clicks it, with its position in the army.</summary>
    public const int CLICKGENERAL_FORMATION = 1008;

    /// <summary>
    /// Raised by a hero slot when a hero is dropped on it, or dragged from it to another slot. Values: the
    /// <see cref="DropHandler"/> on which the hero was dropped, and the <see cref="General"/>.
    /// </summary>
    public const int DROPADDGENERAL = 1012;

    /// <summary>
    /// Raised by a hero slot when its hero is dragged back to the strip. Values: the hero's position in the army, and
    /// the <see cref="General"/>.
    /// </summary>
    public const int DROPSCROLL = 1013;

    /// <summary>
    /// Raised when the player confirms that an army is disbanded although it is away, with its UID. An idle army is
    /// disbanded with <see cref="CHANGE_GENERAL"/>.
    /// </summary>
    public const int DISSOLVE_ARMY = 1015;

    /// <summary>Raised when the player saves the army under a name, with the <see cref="SaveArmy"/>.</summary>
    public const int SAVE_ARMY = 1017;

    const string StateTimer = "UpdateArmyStateTimer";

    static readonly Color readyColor = new(0.45f, 0.8f, 0.5f);
    static readonly Color waitingColor = new(0.95f, 0.72f, 0.35f);

    [Child("UI/Close")]
    CButton mClose = null!;

    [Child("UI/txtCityName")]
    CText mCityName = null!;

    [Child("UI/txtArmyName")]
    CText mArmyName = null!;

    [Child("UI/txtState")]
    CText mState = null!;

    [Child("UI/txtTitle")]
    CText mTitle = null!;

    [Child("UI/ArmyList")]
    LoopVerticalScrollRect mArmyRows = null!;

    [Child("UI/CreatPanel")]
    protected SceneObject mCreatPanel = null!;

    [Child("UI/ShowPanel")]
    protected SceneObject mShowPanel = null!;

    [Child("UI/ShowPanel/btnGoto")]
    protected CButton mGoto = null!;

    [Child("UI/ShowPanel/BtnDissolve")]
    CButton mDissolve = null!;

    [Child("UI/ShowPanel/Conscription")]
    CButton mConscription = null!;

    protected List<ArmyInfo> mArmyList { get; private set; } = [];

    /// <summary>The largest number of armies that the player can have in this place.</summary>
    int maxArmies = ArmyInfoService.CITYARMYMAXCOUNT;

    /// <summary>The id of the city or fort whose armies are listed.</summary>
    public string mStrCityID { get; protected set; } = "";

    /// <summary>The id of the army that is shown.</summary>
    public string mStrArmyID { get; private set; } = "";

    /// <summary>
    /// The index of the shown army in the list. It stays the same for a moment after the army is gone.
    /// </summary>
    protected int ArmyIndex { get; private set; }

    protected static ArmyInfoService? Armies => API.DataService.Running<ArmyInfoService>();
    protected static GeneralInfoService? Heroes => API.DataService.Running<GeneralInfoService>();
    protected ArmyInfo? Army => Armies?.GetArmyInfoByUID(mStrArmyID);

    /// <summary>Whether heroes can join the army. Only armies that live in a city allow it.</summary>
    protected abstract bool CanAdd { get; }

    public override void OnStart()
    {
        base.OnStart();
        mClose.Clicked.Add(Close);
        mArmyRows.SetCellClass<LeftArmyInfo>();
        mArmyRows.On<int>(CLICK_LEFT_ARMYINFO, number => ChooseArmy(number - 1));
        mDissolve.Clicked.Add(OnClickDissolve);
        mConscription.Clicked.Add(OnClickConscription);
        StartHeroes();
        StartFormations();
        StartNewArmy();
        StartSaving();
        Helper.Timer.CreateRepeatTimer(StateTimer, 1, _ => ShowArmies());
    }

    public override void OnShow(VarStore? varStore)
    {
        if (varStore?.Get<ArmyToEdit>() is { } armyToEdit)
        {
            mStrCityID = armyToEdit.City;
            mStrArmyID = armyToEdit.Army;
        }
        mGoto.Owner.SetActive(CanAdd);
        mCityName.text = API.Text.GetUIString("UIRedeployName", API.Role.Name);
        base.OnShow(varStore);
    }

    public override void OnDestroy()
    {
        Helper.Timer.DestroyTimer(StateTimer);
        mArmyRows.ClearCells(true);
        EndHeroes();
        API.UIService.Running<ArmyPanelService>()?.RefreshUI();
        base.OnDestroy();
    }

    // ---------- list of armies

    /// <summary>Replaces the list of armies, and shows the current army's formation if that has changed.</summary>
    public void AddArmyInfoAll(List<ArmyInfo> armies)
    {
        var isFirst = mArmyList.Count == 0;
        mArmyList = armies;
        ShowArmies();
        if (isFirst)
            mArmyRows.GoTo(ArmyIndex);
        // The formation may have changed on the leader's own page.
        var formation = Army?.nFormationID ?? 0;
        if (ArmyExists && myGeneral is not null && formation > 0 && formation != mCurFormation?.ID)
            ChangeFormation(formation);
        ShowSpeed();
    }

    public void SetArmyMax(int max)
    {
        maxArmies = max;
        ShowArmies();
    }

    /// <summary>How many more armies the player can create in this place.</summary>
    protected int RemainingArmies => Math.Max(0, maxArmies - mArmyList.Count(static army => army.HasLeader));

    void ShowArmies()
    {
        // Empty slots are locked when the player can't create that many armies. Existing armies are always open, even
        // behind an empty slot.
        var remainingArmies = RemainingArmies;
        for (var i = 0; i < mArmyList.Count; i++)
            mArmyList[i] = Armies?.GetArmyInfoByUID(mArmyList[i].strUID) ?? mArmyList[i];
        var index = mArmyList.FindIndex(army => army.strUID == mStrArmyID);
        if (index >= 0)
            ArmyIndex = index;
        var slots = new List<ArmySlot>();
        foreach (var army in mArmyList)
        {
            var isOpen = army.HasLeader;
            if (!isOpen && remainingArmies > 0)
            {
                isOpen = true;
                remainingArmies--;
            }
            slots.Add(new(slots.Count + 1, army, IsChosen: army.strUID == mStrArmyID, IsOpen: isOpen));
        }
        mArmyRows.SetObjectsToFill(slots);
        mArmyRows.RefreshCells();
        if (Army is { HasLeader: true } shownArmy)
            ShowState(shownArmy);
        mArmyName.text = API.Text.GetUIString("Army_Number", ArmyIndex + 1);
    }

    /// <summary>Shows what the army is doing, or whether it is ready to march.</summary>
    void ShowState(ArmyInfo army)
    {
        var text = army.StateText;
        var isReady = text.Length == 0 && army is { HasNoPlace: false, nSoldiers: > 0 };
        if (isReady)
            text = API.Text.GetUIString("Army_Ready");
        else if (text.Length == 0)
            text = API.Text.GetStringPlus(army.HasNoPlace ? MarchRefusals.NoHome : "Army_NoSoldiers");
        ShowState(text, isReady);
    }

    void ShowState(string text, bool isReady)
    {
        mState.text = text;
        mState.Color = isReady ? readyColor : waitingColor;
    }

    /// <summary>
    /// Selects an army. A click on any empty slot selects the first empty one, because the slots are filled from the
    /// first to the last.
    /// </summary>
    void ChooseArmy(int index)
    {
        if (index >= mArmyList.Count)
            return;
        var army = mArmyList[index];
        if (!army.HasLeader)
            army = mArmyList.Find(static army => !army.HasLeader)!;
        if (army.strUID != mStrArmyID)
            LeaveFor(() => ShowArmy(army.strUID));
    }

    /// <summary>Shows an army. If it has heroes, they are requested from the server.</summary>
    protected void ShowArmy(string uid)
    {
        mStrArmyID = uid;
        ClearHeroes();
        ShowArmies();
        Raise(QUERY_ARMYHERO, uid);
    }

    // ---------- buttons

    void OnClickDissolve()
    {
        if (Army is not { } army)
            return;
        var trades = API.DataService.Running<VivuzovedTradeDataService>()?.tradeHouseTaskRecord;
        var obstacle = ArmyRules.WithdrawalObstacle(army.GetMoveStatus(), army.IsAtSea)
            ?? trades?.GetDataByArmyUID(army.strUID)?.HoldReason;
        if (army.IsAtHome)
            Remove(ArmyRules.Leader);
        else if (obstacle is not null)
            API.CommonUI.ShowSystemText(API.Text.GetSysString(obstacle));
        else
            SingleRequest.Ask(
                "UIFormation_Dissolve",
                // "Disband this army while it is away? {0}% of its soldiers are lost, and the rest return to the…"
                API.Text.GetUIString("UIFormationMsg17", API.Text.GetGameConfigString(ArmyRules.WithdrawalLossSetting)),
                () => Army?.GetMoveStatus(),
                () => Raise(DISSOLVE_ARMY, mStrArmyID)
            );
    }

    void OnClickConscription()
    {
        if (Army is not { } army)
            return;
        if (mConscription.LooksDisabled)
            API.CommonUI.ShowSystemText(API.Text.GetSysString(Recruits.RanksAreFull));
        else if (army.IsAtHome)
            API.UIService.Open<RecruitPanelService>(new RecruitPanelService.Arguments(mStrCityID, mStrArmyID));
        else
            API.CommonUI.ShowMsgBox(API.Text.GetUIString("UIArmyStateNotNull"));
    }

    /// <summary>Writes into the title where the army lives.</summary>
    /// <param name="home">The kind of place where the army lives.</param>
    void ShowHome(ARMY_POS home)
    {
        if (Army is { } army)
            mTitle.text = API.Text.GetUIString("UIFormation39", ArmyInfo.GetHomeName(home), army.strPosCityName);
    }
}
