namespace Ordovan.GameLogic.UI;

/// <summary>
/// The window with the attacks on the player's alliance and those by its members on others.
/// </summary>
[Layout("AllianceBattlePanel")]
public sealed class AllianceBattlePanel : IPanel
{
    /// <summary>The tabs, by the index of their toggle.</summary>
    public enum BattleType
    {
        None = 0,

        /// <summary>The attacks on the player's alliance.</summary>
        Defense = 1,

        /// <summary>The attacks by the alliance's members on others.</summary>
        Attack = 2,
    }

    /// <summary>Raised by a row. Value: what the list must do, which is always <see cref="UPDATE_SCROLL"/>.</summary>
    public const int SCROLL_EVENT = 1001;

    /// <summary>
    /// The value of <see cref="SCROLL_EVENT"/> that tells the list to leave out a battle that must be over.
    /// </summary>
    public const int UPDATE_SCROLL = 1002;

    [Child("TabGroup")]
    CToggleGroup mBtnToggles = null!;

    [Child("TabGroup/TabReport")]
    CButton mbtnWarReport = null!;

    [Child("TabGroup/TabLog")]
    CButton mbtnAllianceLog = null!;

    [Child("UIFrame/btnClose")]
    CButton mbtnClose = null!;

    [Child("Content/Scroll")]
    LoopVerticalScrollRect mBattleScroll = null!;

    [Child("Content/None")]
    CText mNone = null!;

    /// <summary>
    /// Whether the next attack on the alliance opens the tab with the defences, even if the player is reading the other
    /// tab. Later attacks do so only while the other tab is empty.
    /// </summary>
    bool mbInitShow = true;

    static AllianceBattlePanelService? Service => API.UIService.Running<AllianceBattlePanelService>();

    public BattleType TabIndex
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Refill();
        }
    }

    public override void OnStart()
    {
        base.OnStart();
        mbtnClose.Clicked.Add(Close);
        mbtnWarReport.Clicked.Add(static () =>
            API.UIService.Open<BattleReportPanelService>(new BattleReportPanelService.Arguments(ReportFrom.AliBattle))
        );
        mbtnAllianceLog.Clicked.Add(static () => API.UIService.Open<AllianceLogPanelService>());
        mBtnToggles.OnNotifyToggleOnEvent.Add(tab => TabIndex = (BattleType)tab.ToggleIndex);
        mBattleScroll.SetCellClass<AllianceBattleCell>();
        mBattleScroll.On<int>(SCROLL_EVENT, change =>
        {
            if (change == UPDATE_SCROLL)
                Refill();
        });
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        mBtnToggles.SelectedIndex((int)BattleType.Defense);
        Refill();
    }

    public void Refill()
    {
        if (Service is not { } service || TabIndex == BattleType.None)
            return;
        Fill(TabIndex == BattleType.Attack ? service.AttackBattleDatas : service.DefenseBattleDatas);
    }

    void Fill(List<AliBattleData> battles)
    {
        mNone.Owner.SetActive(battles.Count == 0);
        mNone.text = API.Text.GetUIString(TabIndex == BattleType.Attack ? "UIWar_NoAttacks" : "UIWar_NoDefence");
        mBattleScroll.Fill(battles);
    }

    /// <summary>
    /// Updates the battles of one side. If the tab of the other side is open but empty, it switches to this side's tab.
    /// </summary>
    public void ShowBattleCells(List<AliBattleData> cellInfos, GUID_WAR_CAMP warCamp)
    {
        if (Service is not { } service)
            return;
        var isDefence = warCamp == GUID_WAR_CAMP.GUID_WAR_CAMP_TARGET;
        if (TabIndex == (isDefence ? BattleType.Defense : BattleType.Attack))
            Fill(cellInfos);
        else if (cellInfos.Count == 0)
            return;
        else if (isDefence && (mbInitShow || service.AttackBattleDatas.Count == 0))
        {
            mbInitShow = false;
            mBtnToggles.SelectedIndex((int)BattleType.Defense);
        }
        else if (!isDefence && service.DefenseBattleDatas.Count == 0)
            mBtnToggles.SelectedIndex((int)BattleType.Attack);
    }
}
