namespace Ordovan.GameLogic.UI;

/// <summary>A row with an army's leading hero, soldiers and stamina. It can also say why the army can't go.</summary>
[Layout("ChooseArmyLoopScrollItem")]
public class ChooseArmyLoopScrollItem : ScrollCellBase
{
    /// <summary>Raised when the player clicks the army, with its <see cref="ArmyItem"/>.</summary>
    public const int ChooseArmyPanel_ChooseArmy = 2001;

    /// <summary>The highest stamina limit that the row shows.</summary>
    const int HighestLimit = 200;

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
            if (m_data is ArmyItem row && ArmyAvailability.Of(row).Reason is { Length: > 0 } reason)
                API.CommonUI.ShowSystemText(reason);
            else
                Raise(ChooseArmyPanel_ChooseArmy, m_data);
        });
        mGoTo.Clicked.Add(GotoTargetHandler);
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not ArmyItem { army: var army } row)
            return;
        if (GeneralInfoService.FindByUID(army.generalUID) is not { } hero)
            return;
        mHero ??= API.CommonUI.PopHeroItem(mHeroPlace.Transform);
        mHero?.SetData(hero, showPhotoByGained: false);
        mName.text = API.Text.GetNameString(hero.strID);
        mCityName.text = row.ArmyPos;
        // Trading fleets don't attack walls.
        mDistanceRoot.SetActive(!row.bInnerCity && !row.MarchT.IsVoyage());
        mTimerRoot.SetActive(!row.bInnerCity);
        // Inside the city, the army's home can't be shown on the map.
        mGoTo.Enabled = !row.bInnerCity;
        // Show at least 1, like the window where the player confirms the march.
        mSiege.text = Wording.Amount(Math.Max(1, row.Siege));
        mTime.text = row.Way.TimeText;
        if (mSquads is not null)
            Squads.Show(mSquads, army);
        PhyPowerItem.Fill(mSliderTroops, mNum, army.nSoldiers, row.Heroes.Sum(static hero => hero.nMaxSoldiers));
        var maxStamina = Math.Min(HighestLimit, army.MaxStamina);
        PhyPowerItem.Fill(SliderPhyPower, SliderPhyPowerText, (int)army.Stamina, maxStamina);
        if (army.Stamina < MarchKind.GetStaminaCost(row))
            SliderPhyPowerText.text = API.Text.GetUIString("StaticsFontColorRed2", SliderPhyPowerText.text);

        var (state, isAvailable, reason, until) = ArmyAvailability.Of(row);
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
