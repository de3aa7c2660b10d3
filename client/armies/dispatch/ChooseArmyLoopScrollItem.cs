namespace Ordovan.GameLogic.UI;

/// <summary>An army with its hero, its soldiers and its strength to march; or why it can't go.</summary>
[Layout("ChooseArmyLoopScrollItem")]
public sealed class ChooseArmyLoopScrollItem : ScrollCellBase
{
    public const int ChooseArmyPanel_ChooseArmy = 2001;

    static readonly Color away = new(0.5f, 0.5f, 0.5f, 1), ready = new(1, 1, 1, 1);

    [Child("BaseHero")] SceneObject mHeroPlace = null!;
    [Child("txtName")] CText mName = null!;
    [Child("CityBtn/txtCityName")] CText mCityName = null!;
    [Child("SliderTroops")] Slider mSliderTroops = null!;
    [Child("SliderTroops/SliderText")] CText mNum = null!;
    [Child("SliderPhyPower")] Slider SliderPhyPower = null!;
    [Child("SliderPhyPower/SliderText")] CText SliderPhyPowerText = null!;
    [Child("Click")] CButton mClickBtn = null!;
    [Child("txtTimer")] CText mTimer = null!;

    HeroItem? mHero;

    public override void Init()
    {
        base.Init();
        mClickBtn.Clicked.Add(() => DispatchEvent(new BubbleEvent(ChooseArmyPanel_ChooseArmy, VarStores.Of(m_data))));
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not ArmyItem { army: var army } row || API.DataService.Get<ArmyInfoService>() is not { } armies) return;
        if (API.DataService.Get<GeneralInfoService>()?.GetGeneralByUID(army.generalUID) is not { } hero) return;
        mHero ??= API.CommonUI.PopHeroItem(mHeroPlace.Transform);
        mHero?.SetData(hero, false);
        mName.text = API.Text.GetNameString(hero.strID);
        mCityName.text = row.ArmyPos;
        mTimer.text = row.bInnerCity ? "" : row.StrTimer;
        var most = armies.GetGeneralsByArmy(army.strUID).Sum(static hero => hero.nMaxSoldiers);
        Fill(mSliderTroops, mNum, army.nSoldiers, most);
        armies.GetArmyStamina(army.strUID, out var stamina, out var limit);
        Fill(SliderPhyPower, SliderPhyPowerText, (int)stamina, limit);
        var state = StateOf(row);
        mHero?.SetTextGeneralState(state);
        mHero?.SetHeroIconColor(state.Length > 0 ? away : ready);
        mClickBtn.Interactable = state.Length == 0 && row.CanReach == FighterHelper.Reachable;
    }

    static void Fill(Slider slider, CText text, int now, int most)
    {
        slider.Value = most < 1 ? 0 : now / (float)most;
        text.text = $"{now}/{most}";
    }

    /// <summary>Why an army can't go; empty when it can.</summary>
    static string StateOf(ArmyItem row)
    {
        var move = row.army.GetMoveStatus();
        if (move != ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_NULL) return API.Text.GetUIString("ArmyDynamicStatus" + (int)move);
        // Inside the city a tired or wounded army may go as well.
        var well = row.bInnerCity || row.army.Status == ARMY_STATIC_STATUS.ARMY_STATIC_STATUS_NULL;
        return well ? "" : API.Text.GetUIString("ArmyStaticStatus" + (int)row.army.Status);
    }

    public override void Destroy()
    {
        API.CommonUI.PushHeroItem(mHero);
        mHero = null;
        base.Destroy();
    }
}
