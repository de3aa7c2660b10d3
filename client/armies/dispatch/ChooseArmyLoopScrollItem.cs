namespace Ordovan.GameLogic.UI;

/// <summary>A row with an army's leading hero, soldiers and stamina. It can also say why the army can't go.</summary>
[Layout("ChooseArmyLoopScrollItem")]
public class ChooseArmyLoopScrollItem : ScrollCellBase
{
    /// <summary>Raised when the player clicks the army, with its <see cref="ArmyItem"/>.</summary>
    public const int ChooseArmyPanel_ChooseArmy = 2001;

    /// <summary>Whether the player can choose an army, and what its row says about it.</summary>
    /// <param name="Text">The state that the row shows, such as "wounded"; empty for none.</param>
    /// <param name="IsAvailable">Whether the player can choose the army. This can be true for an army that can't march
    /// yet, because the next window explains what is missing.</param>
    /// <param name="Reason">The message for a click on an army that can't be chosen.</param>
    /// <param name="Until">The server time when the state ends; 0 or a past time when it is unknown.</param>
    readonly record struct Availability(string Text, bool IsAvailable, string Reason = "", long Until = 0)
    {
        public static readonly Availability Ready = new("", IsAvailable: true);
    }

    static readonly Color grey = new(0.5f, 0.5f, 0.5f, 1);
    static readonly Color white = new(1, 1, 1, 1);

    [Child("BaseHero")]
    SceneObject mHeroPlace = null!;

    [Child("txtName")]
    CText mName = null!;

    [Child("CityBtn")]
    CButton mGoTo = null!;

    [Child("CityBtn/txtCityName")]
    CText mCityName = null!;

    [Child("Distance")]
    SceneObject mDistanceRoot = null!;

    [Child("Distance/txtDistance")]
    CText mSiege = null!;

    [Child("Time")]
    SceneObject mTimerRoot = null!;

    [Child("Time/txtTime")]
    CText mTime = null!;

    [Child("SliderTroops")]
    Slider mSliderTroops = null!;

    [Child("SliderTroops/SliderText")]
    CText mNum = null!;

    [Child("SliderPhyPower")]
    Slider SliderPhyPower = null!;

    [Child("SliderPhyPower/SliderText")]
    CText SliderPhyPowerText = null!;

    [Child("Click")]
    CButton mClickBtn = null!;

    /// <summary>The army's squads; null in short rows, which have no room for them.</summary>
    [Child("Squads", Optional = true)]
    SceneObject? mSquads;

    HeroItem? mHero;

    public override void Init()
    {
        base.Init();
        mClickBtn.Clicked.Add(() =>
        {
            if (m_data is ArmyItem row && GetAvailability(row).Reason is { Length: > 0 } reason)
                API.CommonUI.ShowSystemText(reason);
            else
                Raise(ChooseArmyPanel_ChooseArmy, m_data);
        });
        mGoTo.Clicked.Add(GotoTargetHandler);
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (
            value is not ArmyItem { army: var army } row
            || API.DataService.Running<ArmyInfoService>() is not { } armies
        )
            return;
        if (API.DataService.Running<GeneralInfoService>()?.GetGeneralByUID(army.generalUID) is not { } hero)
            return;
        mHero ??= API.CommonUI.PopHeroItem(mHeroPlace.Transform);
        mHero?.SetData(hero, showPhotoByGained: false);
        mName.text = API.Text.GetNameString(hero.strID);
        mCityName.text = row.ArmyPos;
        var siege = 0;
        var maxSoldiers = armies.GetMaxMaxSoldiers(
            army.strUID,
            row.TargetPos.x,
            row.TargetPos.y,
            ref siege,
            out var stamina,
            out var maxStamina
        );
        row.Siege = siege;
        // Trading fleets don't attack walls.
        mDistanceRoot.SetActive(!row.bInnerCity && !row.MarchT.IsVoyage());
        mTimerRoot.SetActive(!row.bInnerCity);
        // Inside the city, the army's home can't be shown on the map.
        mGoTo.Enabled = !row.bInnerCity;
        // Show at least 1, like the window where the player confirms the march.
        mSiege.text = Wording.Amount(Math.Max(1, siege));
        mTime.text = row.StrTimer;
        if (mSquads is not null)
            Squads.Show(mSquads, army);
        PhyPowerItem.Fill(mSliderTroops, mNum, army.nSoldiers, maxSoldiers);
        PhyPowerItem.Fill(SliderPhyPower, SliderPhyPowerText, (int)stamina, maxStamina);
        if (stamina < MarchKind.GetStaminaCost(row))
            SliderPhyPowerText.text = API.Text.GetUIString("StaticsFontColorRed2", SliderPhyPowerText.text);

        var (state, isAvailable, reason, until) = GetAvailability(row);
        ShowState(state, until, army.IsAtHome);
        mHero?.SetHeroIconColor(state.Length > 0 || !isAvailable ? grey : white);
        // A click on an unavailable army shows the reason, so the button must still react.
        mClickBtn.LooksDisabled = reason.Length > 0;
        mClickBtn.Interactable = isAvailable || mClickBtn.LooksDisabled;
    }

    /// <summary>
    /// Shows the army's state on the hero's card. In short rows the card is too small for text, so the state replaces
    /// the city's name.
    /// </summary>
    void ShowState(string state, long until, bool isRecovering)
    {
        if (mSquads is not null)
        {
            mHero?.SetTextGeneralState(state);
            mHero?.SetTime(until - GameTime.GetServerTimestamp, isRecovering, Refresh);
            return;
        }
        mHero?.HideLevelAndName();
        Countdown.End(mCityName);
        if (state.Length > 0)
            mCityName.text = state.Replace('\n', ' ');
        if (until > GameTime.GetServerTimestamp)
            Countdown.Start(mCityName, until, Refresh, remainingSeconds =>
                mCityName.text = $"{state} {Countdown.Write(remainingSeconds)}"
            );

        void Refresh() => SetData(m_data);
    }

    static Availability GetAvailability(ArmyItem row)
    {
        var army = row.army;
        var armies = API.DataService.Running<ArmyInfoService>()!;
        if (army.GetMoveStatus() != ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_YANWU && row.ArmyForbidden is { } forbidden)
        {
            var forbiddenReasons = new List<string>();
            if (forbidden.Forbids(army.nFormationID))
                forbiddenReasons.Add(API.Text.GetUIString("ArmyDynamicStatus_IncongruentFormation"));
            if (armies.GetGeneralsByArmy(army.strUID).Exists(forbidden.Forbids))
                forbiddenReasons.Add(API.Text.GetUIString("ArmyDynamicStatus_IncongruentSoldier"));
            // The army can be chosen all the same, because the player can change its formation and soldiers in the next
            // window.
            if (forbiddenReasons.Count > 0)
                return new(string.Join('\n', forbiddenReasons), IsAvailable: true);
        }
        if (army.GetMoveStatus() != ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_NULL)
            return new(army.StateText, IsAvailable: false, API.Text.GetSysString("UIArmyInBusy"), army.StateEnds);
        if (army.IsWounded && row is { bInnerCity: false, RealArmy: true })
            return new(
                API.Text.GetUIString("ArmyStaticStatus3"), // "Wounded"
                IsAvailable: false,
                $"{API.Text.GetSysString("March_Wounded")} {Countdown.Write(army.ArmyHurtTime - GameTime.GetServerTimestamp)}",
                army.ArmyHurtTime
            );
        // A transport needs soldiers now. For other marches the army can be refilled in the next window.
        if (row.MarchT == MarchType.PURPOSE_TYPE_ALLIANCETRANSPORT && army.nSoldiers == 0)
            return new(
                API.Text.GetUIString("March_Alone"),
                IsAvailable: false,
                API.Text.GetSysString("March_NoSoldiers")
            );
        // A tired army can still be clicked: it can fight inside the city, and for other marches the click explains how
        // it recovers.
        if (
            army.Status != ARMY_STATIC_STATUS.ARMY_STATIC_STATUS_NULL
            && (row.bInnerCity || !ChooseArmyPanel.HasStaminaFor(row))
        )
            return new(army.StateText, IsAvailable: true, Until: army.StateEnds);
        if (!ChooseArmyPanel.HasEnoughHeroes(row))
            return new(
                API.Text.GetUIString("ArmyDynamicStatus_IncongruentHeroAmount"),
                IsAvailable: false,
                API.Text.GetSysString("map_msg_error_68") // "You need an idle army with five heroes."
            );
        if (row.UnavailableReason.Length > 0)
            return new("", IsAvailable: false, API.Text.GetSysString(row.UnavailableReason));
        if (row.MarchT == MarchType.PURPOSE_TYPE_TRADE_HOME_TO_SRC && FleetCrew.GetObstacle(row.Heroes) is { } obstacle)
            return new(
                API.Text.GetUIString(obstacle),
                IsAvailable: false,
                API.Text.GetSysString("tips_trade_house_error_100") // "You need five heroes, one of them a merchant…"
            );
        // An army that isn't fit for studying a singularity can be chosen, because the next window shows what each hero
        // is missing.
        if (row.MarchT.IsExplorerMarch() && ExplorerMarch.GetObstacle(row) is { } lacking)
            return row.MarchT == MarchType.PURPOSE_TYPE_STUDY_SINGULARTIY
                ? new(API.Text.GetUIString(lacking), IsAvailable: true)
                : new(
                    API.Text.GetUIString(lacking),
                    IsAvailable: false,
                    API.Text.GetSysString(ExplorerMarch.GetNoArmyMessage(row.MarchT))
                );
        var learnedAllText = API.Text.GetUIString("UI_WorldTreasure_16"); // "Nothing left to learn here"
        if (armies.PropScrollLimit(army.strUID, row.TargetPos))
            return new(learnedAllText, IsAvailable: true);
        return armies.EXPLimit(army.strUID, row.TargetPos)
            ? new(learnedAllText, IsAvailable: false, learnedAllText)
            : Availability.Ready;
    }

    /// <summary>Shows the army's home on the map.</summary>
    void GotoTargetHandler()
    {
        if (
            m_data is not ArmyItem { bInnerCity: false, army: var army }
            || API.Scene.CurSceneType != SceneType.MainScene
        )
            return;
        API.UIService.Close<ChooseArmyPanelService>();
        API.UIService.OpenGround<MainPanelService>();
        ArmyPanelService.ShowHome(army);
    }

    public override void Destroy()
    {
        API.CommonUI.PushHeroItem(mHero);
        mHero = null;
        base.Destroy();
    }
}

/// <summary>The row of an army in a single line, for players with many armies.</summary>
[Layout("ChooseArmySmallItem")]
public sealed class ChooseArmySmallItem : ChooseArmyLoopScrollItem;
