namespace Ordovan.GameLogic.UI;

/// <summary>The last look at an army before it marches: who goes, how long it takes, and whether it can win.</summary>
[Layout("ChooseArmySurePanel")]
public sealed class ChooseArmySurePanel() : IPanel("ChooseArmySurePanel")
{
    public const int ONSURECHOOSEARMY = 1006;

    [Child("UI/BGMask")] CButton mBtnCloseBG = null!;
    [Child("UI/SurePanel/CloseBtn")] CButton mBtnClose = null!;
    [Child("UI/SurePanel/BtnSureChuZheng")] CButton mSure = null!;
    [Child("UI/SurePanel/Frame/txtTitle")] CText mTitle = null!;
    [Child("UI/SurePanel/Tip")] CText mTip = null!;
    [Child("UI/SurePanel/GeneralList/{0}", From = 0, To = 4)] SceneObject[] mSlots = null!;
    [Child("UI/SurePanel/ArmyInfoLeft/FormationName/FormationName")] CText mFormationName = null!;
    [Child("UI/SurePanel/ArmyInfoLeft/ArmyNum/ArmyNum")] CText mArmyNum = null!;
    [Child("UI/SurePanel/ArmyInfoLeft/PowerCost/PowerCost")] CText mPowerCost = null!;
    [Child("UI/SurePanel/CityInfoRight/Target/Target")] CText mTarget = null!;
    [Child("UI/SurePanel/CityInfoRight/CostTime/CostTime")] CText mCostTime = null!;
    [Child("UI/SurePanel/CityInfoRight/ReachTime/ReachTime")] CText mReachTime = null!;
    [Child("UI/SurePanel/Warn")] CText mWarn = null!;

    ChooseArmySureItem[] mArmyGeneralInfo = [];

    public SceneObject MarchButton => mSure.Owner;

    public override void OnStart()
    {
        base.OnStart();
        mBtnClose.Clicked.Add(Close);
        mBtnCloseBG.Clicked.Add(Close);
        mSure.Clicked.Add(() => DispatchEvent(new BubbleEvent(ONSURECHOOSEARMY)));
        mArmyGeneralInfo = Array.ConvertAll(mSlots, static slot => new ChooseArmySureItem(slot));
    }

    public void ShowArmy(ArmyItem row, string target, ChooseArmyLogicBase order, List<General> heroes)
    {
        mTitle.text = API.Text.GetUIString(order.Title);
        var army = row.army;
        mFormationName.text = API.Text.GetUIString(API.Serial.GetXmlSerializer<DFormationSer>()?.GetFormationById(army.nFormationID)?.Name ?? "");
        mArmyNum.text = army.nSoldiers.ToString();
        mTarget.text = $"{target} ({row.TargetPos.x},{row.TargetPos.y})";
        mCostTime.text = row.StrTimer;
        ShowPower(heroes);
        var shown = heroes.OrderBy(static hero => hero.nArmyIndex).ToList();
        for (var i = 0; i < mArmyGeneralInfo.Length; i++) mArmyGeneralInfo[i].Show(i < shown.Count ? shown[i] : null);
        var stays = order.MarchT == MarchType.PURPOSE_TYPE_Defend;
        mWarn.text = API.Text.GetUIString(stays ? "UI_DefendDesc" : WarningOf(order.Troops, heroes.Sum(static hero => hero.nMaxSoldiers)));
        mTip.text = API.Text.GetUIString(stays ? "UIChooseArmy25" : "UI_ChooseArmyTip");
    }

    /// <summary>The player may think for a while: the arrival moves on.</summary>
    public void ShowArrival(long timer) => mReachTime.text = GameTime.ConvertSecsToServerDataTime(GameTime.GetServerTimestamp + timer).ToString("HH:mm:ss");

    void ShowPower(List<General> heroes)
    {
        var cost = Tolerant.Int(API.Text.GetGameConfigString("ArmyCostPower"));
        var least = (int)heroes.Select(static hero => hero.nStamina).DefaultIfEmpty().Min();
        var text = $"{cost} ({least})";
        mPowerCost.text = least < cost ? API.Text.GetUIString("StaticsFontColorRed2", text) : text;
        mSure.Enabled = least >= cost;
    }

    /// <param name="troops">Soldiers who wait there; -1 for nobody, -2 when that isn't known.</param>
    static string WarningOf(int troops, int soldiers)
    {
        if (troops < 0) return troops == -1 ? "UIChooseArmy37" : "UIChooseArmy36";
        return (soldiers / (float)troops * 100) switch
        {
            < 85 => "UIChooseArmy32",
            < 105 => "UIChooseArmy33",
            < 125 => "UIChooseArmy34",
            _ => "UIChooseArmy35",
        };
    }

    public override void OnDestroy()
    {
        foreach (var item in mArmyGeneralInfo) item.Destroy();
        base.OnDestroy();
    }
}

/// <summary>A hero of the army, or his empty place.</summary>
public sealed class ChooseArmySureItem
{
    [Child("imgFrame")] SceneObject imImgFrame = null!;
    [Child("BaseHero")] SceneObject mBaseHero = null!;
    [Child("SliderTroops")] Slider mSliderTroops = null!;
    [Child("SliderTroops/SliderText")] CText mSoldierNumTxt = null!;
    [Child("SliderPhyPower")] Slider mSliderStamina = null!;
    [Child("SliderPhyPower/SliderText")] CText mStaminaTxt = null!;

    HeroItem? card;

    public ChooseArmySureItem(SceneObject root) => Layouts.Bind(this, root);

    public void Show(General? hero)
    {
        imImgFrame.SetActive(hero is null);
        foreach (var part in (SceneObject[])[mBaseHero, mSliderTroops.Owner, mSliderStamina.Owner]) part.SetActive(hero is not null);
        if (hero is null) return;
        card ??= API.CommonUI.PopHeroItem(mBaseHero.Transform);
        card?.SetData(hero, false);
        Fill(mSliderTroops, mSoldierNumTxt, hero.nCurSoldiers, hero.nMaxSoldiers);
        Fill(mSliderStamina, mStaminaTxt, (int)hero.nStamina, hero.nMaxStamina);
    }

    static void Fill(Slider slider, CText text, int now, int most)
    {
        slider.Value = most < 1 ? 0 : now / (float)most;
        text.text = $"{now}/{most}";
    }

    public void Destroy()
    {
        API.CommonUI.PushHeroItem(card);
        card = null;
    }
}
