/*
 * Shows an army beside the singularity it is to study, and decides whether the player may send it.
 * ShowArmy does the main work: it compares each hero with the singularity's needs, fills the
 * texts, and stores the first reason against the march in the obstacle field. The click handler
 * from OnStart reads that field later, and either shows the reason or raises the event.
 * ShowArrival is separate, so that the clock can be updated without redrawing the rest. OnStart
 * has to run before ShowArmy, because it creates the hero slots.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>
/// The window in which the player confirms that an army marches to a singularity. It shows which heroes are qualified,
/// how much they study in a minute, and when the study will be finished.
/// </summary>
[Layout("SingularityArmySurePanel")]
public sealed class SingularityArmySurePanel : IPanel
{
    /// <summary>Raised when the player sends the army to study the singularity.</summary>
    public const int ONSURECHOOSEARMY = 1006;

    [Child("UI/BGMask")]
    CButton mBtnCloseBG = null!;

    [Child("UI/SurePanel/CloseBtn")]
    CButton mBtnClose = null!;

    [Child("UI/SurePanel/BtnSureStudy")]
    CButton mStudyBtn = null!;

    [Child("UI/SurePanel/GeneralList/{0}", From = 0, To = 4)]
    SceneObject[] mSlots = null!;

    [Child("UI/SurePanel/Missing/{0}", From = 0, To = 4)]
    CText[] mMissing = null!;

    [Child("UI/SurePanel/ArmyInfoLeft/FormationName/FormationName")]
    CText mFormationName = null!;

    [Child("UI/SurePanel/ArmyInfoLeft/ArmyNum/ArmyNum")]
    CText mArmyNum = null!;

    [Child("UI/SurePanel/ArmyInfoLeft/ArmySpeed/ArmySpeed")]
    CText mArmySpeed = null!;

    [Child("UI/SurePanel/ArmyInfoLeft/ArmyWeightTxt/ArmyWeightTxt")]
    CText mArmyWeight = null!;

    [Child("UI/SurePanel/CityInfoRight/PowerCost/PowerCost")]
    CText mPowerCost = null!;

    [Child("UI/SurePanel/CityInfoRight/StartPoint/StartPoint")]
    CText mStart = null!;

    [Child("UI/SurePanel/CityInfoRight/EndPoint/EndPoint")]
    CText mEnd = null!;

    [Child("UI/SurePanel/CityInfoRight/CostTime/CostTime")]
    CText mCostTime = null!;

    [Child("UI/SurePanel/CityInfoRight/ReachTime/ReachTime")]
    CText mReachTime = null!;

    [Child("UI/SurePanel/CityInfoRight/ArmyStudyVal/Value")]
    CText mStudyValue = null!;

    [Child("UI/SurePanel/CityInfoRight/StudyTime/Value")]
    CText mStudyTime = null!;

    [Child("UI/SurePanel/Warn")]
    CText mWarn = null!;

    [Child("UI/SurePanel/View/Thing")]
    CImage mThing = null!;

    /// <summary>
    /// One wrapper for each scene object in mSlots, at the same index. The array is empty until
    /// OnStart, and ShowHeroes would then draw nobody.
    /// </summary>
    ChooseArmySureItem[] mArmyGeneralInfo = [];

    /// <summary>The reason why the army can't go. Empty when it can.</summary>
    string obstacle = "";

    public SceneObject StudyButton => mStudyBtn.Owner;

    public override void OnStart()
    {
        base.OnStart();
        mBtnClose.Clicked.Add(Close);
        mBtnCloseBG.Clicked.Add(Close);
        // The button only looks disabled when there is an obstacle. It must stay clickable,
        // because the click is what tells the player the reason.
        mStudyBtn.Clicked.Add(() =>
        {
            if (obstacle.Length > 0)
                API.CommonUI.ShowSystemText(obstacle);
            else
                Raise(ONSURECHOOSEARMY);
        });
        mArmyGeneralInfo = Array.ConvertAll(mSlots, static slot => new ChooseArmySureItem(slot));
    }

    /// <summary>
    /// Can be called again whenever the army or the singularity changes; it overwrites all that an
    /// earlier call has shown, including the obstacle.
    /// </summary>
    public void ShowArmy(ArmyItem armyItem, SingularityDataService.SingularityInfo singularity)
    {
        var army = armyItem.army;
        var heroes = army.Heroes;
        mFormationName.text = API.Text.GetUIString(
            Tables.Get<DFormationSer>()?.GetFormationById(army.nFormationID)?.Name ?? ""
        );
        mArmyNum.text = Wording.FullAmount(heroes.Sum(static hero => hero.nCurSoldiers));
        mArmySpeed.text = Wording.Decimal(army.Speed);
        mArmyWeight.text = Wording.Amount(ArmyStrength.GetCapacity(heroes));
        mStart.text = $"{armyItem.ArmyPos} {army.HomePlace}";
        mEnd.text = Wording.Place(API.Text.GetUIString(singularity.nickName), singularity.x, singularity.y);
        mThing.OverrideSprite = MapSprites.GetBuilding(
            CityType.CONF_CITY_TYPE_PERSONAL_SINGULARITY,
            singularity.subType
        );
        mCostTime.text = armyItem.Way.TimeText;
        // Keyed by hero id, so that ShowHeroes can find the comparison of the hero in a slot. Two
        // heroes with the same id would make ToDictionary throw.
        var explorers = heroes.ToDictionary(static hero => hero.strID, hero => new Explorer(hero, singularity));
        // Heroes who can't help count as 0 in this sum.
        ShowStudy(explorers.Values.Sum(static hero => hero.StudyPerMinute), singularity);
        // The most tired hero decides for the whole army: with stamina 80, 15 and 60, the army has
        // 15 and can't pay a price of 20. An army without heroes counts as 0.
        var stamina = heroes.Select(static hero => hero.nStamina).DefaultIfEmpty().Min();
        var price = MarchKind.GetStaminaCost(MarchType.PURPOSE_TYPE_STUDY_SINGULARTIY);
        mPowerCost.text = MarchKind.FormatCost(price, stamina);
        ShowHeroes(heroes, explorers);
        // Cleared first, so that a reason from an earlier call doesn't outlast its cause. The
        // checks go from heroes to stamina to route, and only the first failure is shown. An army
        // without heroes fails the first one.
        obstacle = "";
        if (!explorers.Values.Any(static hero => hero.IsQualified))
            obstacle = API.Text.GetSysString(Explorers.NotQualified);
        else if (stamina < price)
            obstacle = API.Text.GetStringPlus(MarchRefusals.Tired);
        else if (!armyItem.Way.IsOpen)
            obstacle = API.Text.GetStringPlus(MarchRefusals.NoRoute);
        mWarn.text = obstacle;
        mStudyBtn.LooksDisabled = obstacle.Length > 0;
    }

    /// <summary>Updates the time of arrival, which moves on while the player decides.</summary>
    public void ShowArrival(long marchSeconds) =>
        mReachTime.text = Wording.Clock(GameTime.GetServerTimestamp + marchSeconds);

    /// <param name="armyPoints">How much the army studies in a minute.</param>
    void ShowStudy(float armyPoints, SingularityDataService.SingularityInfo singularity)
    {
        // The army's points are added to the rate at which the singularity is already being
        // studied. With 600 points left, a rate of 20 and an army that adds 10, the study takes
        // 600 / 30 * 60 = 1200 seconds.
        var pointsPerMinute = singularity.totalStudyValuePerMin + armyPoints;
        // Rounded up for display only, so 12.1 appears as 13; the time below uses the exact value.
        mStudyValue.text = Math.Ceiling(armyPoints).ToString(System.Globalization.CultureInfo.InvariantCulture);
        // Without any progress per minute there is no end to calculate, and the dash also avoids a
        // division by zero.
        mStudyTime.text =
            pointsPerMinute > 0
                ? Wording.Duration(
                    (long)(
                        (singularity.maxStudyValue - singularity.curStudyValue)
                        / pointsPerMinute
                        * TimeSpan.SecondsPerMinute
                    )
                )
                : "–";
    }

    /// <summary>
    /// Each hero in the list needs an entry in explorers, or the lookup throws.
    /// </summary>
    void ShowHeroes(List<General> heroes, Dictionary<string, Explorer> explorers)
    {
        for (var i = 0; i < mArmyGeneralInfo.Length; i++)
        {
            // nArmyIndex counts from 1 and the slots from 0, so the hero with nArmyIndex 3 appears
            // in slot 2. A position without a hero gives null, which clears the slot's text.
            var hero = heroes.Find(hero => hero.nArmyIndex == i + 1);
            mMissing[i].text = hero is null ? "" : string.Join('\n', GetMissingQualifications(explorers[hero.strID]));
            // The text just written doubles as the condition: a hero with anything listed as
            // missing is drawn as one who only watches.
            mArmyGeneralInfo[i].Show(hero, state: "", onlyWatches: mMissing[i].text.Length > 0);
        }
    }

    /// <summary>Returns what a hero lacks to study the singularity, one text for each condition.</summary>
    static IEnumerable<string> GetMissingQualifications(Explorer hero)
    {
        // Without the profession, the other conditions aren't listed.
        if (!hero.HasProfession)
            yield return API.Text.GetUIString("UI_WorklessHero");
        else
        {
            // Skills without a name in the table are left out. A line reads like "name 1/3": the
            // hero's level, then the needed one.
            foreach (var (skill, level, needed) in hero.MissingSkills)
                if (ExplorerSkills.GetName(skill) is { } name)
                    yield return $"{name} {level}/{needed}";
            if (!hero.HasPolitics)
                yield return API.Text.GetUIString("ArmyDynamicStatus_IncongruentPolicy");
        }
    }

    public override void OnDestroy()
    {
        // The panel created these items itself in OnStart, so it also has to destroy them.
        foreach (var item in mArmyGeneralInfo)
            item.Destroy();
        base.OnDestroy();
    }
}
