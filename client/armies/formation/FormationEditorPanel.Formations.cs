namespace Ordovan.GameLogic.UI;

// Formations, and the army's values in them.
public abstract partial class FormationEditorPanel
{
    [Child("UI/CreatPanel/GeneralInfo")]
    SceneObject mCreatInfo = null!;

    [Child("UI/CreatPanel/GeneralInfo/CreatBtn")]
    CButton mCreat = null!;

    [Child("UI/CreatPanel/GeneralInfo/textGeneralName")]
    CText mLeaderName = null!;

    [Child("UI/CreatPanel/GeneralInfo/FormationGrid")]
    LoopScrollRect mFormationGrid = null!;

    [Child("UI/CreatPanel/GeneralInfo/FormationShow")]
    SceneObject mCreatShowPlace = null!;

    [Child("UI/CreatPanel/GeneralInfo/ArmySpeed/txtSpeed")]
    CText mCreatSpeed = null!;

    [Child("UI/CreatPanel/GeneralInfo/FormationInfo")]
    SceneObject mCreatTexts = null!;

    [Child("UI/ShowPanel/FormationInfo/FormationShow")]
    SceneObject mShowPlace = null!;

    [Child("UI/ShowPanel/FormationInfo/FormationInfo")]
    SceneObject mTexts = null!;

    [Child("UI/ShowPanel/FormationInfo/Next")]
    CButton mNext = null!;

    [Child("UI/ShowPanel/FormationInfo/txtTroops/SliderTroops")]
    Slider mSliderTroops = null!;

    [Child("UI/ShowPanel/FormationInfo/txtTroops/SliderTroops/SliderText")]
    CText mTextTroops = null!;

    [Child("UI/ShowPanel/FormationInfo/Speed/num")]
    CText mSpeed = null!;

    [Child("UI/ShowPanel/FormationInfo/FoodConsume")]
    CButton mFoodConsume = null!;

    [Child("UI/ShowPanel/FormationInfo/ConsumeFood")]
    SceneObject mConsumeFood = null!;

    [Child("UI/ShowPanel/FormationInfo/ConsumeFood/Close")]
    CButton mCloseConsume = null!;

    [Child("UI/ShowPanel/FormationInfo/ConsumeFood/List")]
    LoopVerticalScrollRect mConsumeList = null!;

    [Child("UI/ShowPanel/FormationInfo/SiegeNum/num")]
    CText mSiege = null!;

    /// <summary>The formations that the new leader knows.</summary>
    List<DFormationInfo> known = [];
    FormationShow mMidFormationShow = null!;
    FormationShow mFormationShow_Create = null!;

    /// <summary>The army's formation; null until it has one.</summary>
    protected DFormationInfo? mCurFormation { get; private set; }

    static DFormationSer? mFormationSer => Tables.Get<DFormationSer>();

    void StartFormations()
    {
        mConsumeList.SetCellClass<ConsumeCell>();
        mFoodConsume.Clicked.Add(() =>
        {
            mConsumeFood.SetActive(true);
            ShowConsumption();
        });
        mCloseConsume.Clicked.Add(() => mConsumeFood.SetActive(false));
        (mMidFormationShow, mFormationShow_Create) = (Plan(mShowPlace), Plan(mCreatShowPlace));
        mFormationGrid.SetCellClass<CreatArmyLoopScrollItem>();
        mFormationGrid.On<DFormationInfo>(CreatArmyLoopScrollItem.FormationPanel_ChooseFormation, Choose);
        mCreat.Clicked.Add(CreatArmy);
        mNext.Clicked.Add(() =>
        {
            var formations = UsableFormations;
            if (formations.Count > 0 && mCurFormation is { } now)
                Raise(
                    CHANGE_FORMATION,
                    formations[(formations.FindIndex(one => one.ID == now.ID) + 1) % formations.Count].ID
                );
        });

        static FormationShow Plan(SceneObject place)
        {
            var plan = place.Get<FormationShow>() ?? place.Add<FormationShow>();
            plan.Init();
            return plan;
        }
    }

    public static DFormationInfo? GetFormationByFormationId(int id) => mFormationSer?.GetFormationById(id);

    public static List<DFormationInfo> GetFormationByFormationId(General hero) =>
        [.. hero.nFormationIDArr.Select(GetFormationByFormationId).OfType<DFormationInfo>()];

    /// <summary>The formations that the army can use. They depend on its leader.</summary>
    List<DFormationInfo> UsableFormations => myGeneral is { } leader ? GetFormationByFormationId(leader) : [];

    // ---------- formation of a new army

    void ShowFormationDesc(General leader)
    {
        mLeaderName.text = API.Text.GetNameString(leader.strID);
        known = GetFormationByFormationId(leader);
        mFormationGrid.SetObjectsToFill(known);
        if (known.Count > 0)
            Choose(known[0]);
    }

    void Choose(DFormationInfo formation)
    {
        mCurFormation = formation;
        mFormationGrid.SelectedIndex = known.IndexOf(formation);
        mFormationGrid.RefillCells();
        mFormationShow_Create.ShowFormationInfo(formation);
        mFormationShow_Create.SetGeneral(myGeneral, 0);
        Describe(mCreatTexts, formation);
        // The leader is still alone in the new army, so the leader's soldiers determine its speed.
        var soldiers = Tables.Get<SoldierSubTypeLvSerializer>()?.GetSoldierInfoByType(myGeneral?.nSoldierLvType ?? 0);
        mCreatSpeed.text = Wording.Decimal((soldiers?.SubSpeed ?? 0) * (1 + API.Role.ArmyPace));
    }

    static void Describe(SceneObject place, DFormationInfo formation)
    {
        foreach (
            var (child, key) in ((string, string)[])
                [
                    ("title", formation.Name),
                    ("Desc", formation.Desc),
                    ("Desc/EffectDesc", formation.Effect),
                    ("Desc/RequireDesc", formation.Require),
                ]
        )
            place.Transform.Find(child)?.Owner.Get<CText>()?.text = API.Text.GetUIString(key);
    }

    // ---------- formation of an existing army

    void ShowFormationInfo()
    {
        if (mCurFormation is not { } formation)
            return;
        Describe(mTexts, formation);
        mMidFormationShow.ShowFormationInfo(formation);
        mNext.Owner.SetActive(UsableFormations.Count > 1);
        foreach (var (station, place) in formation.Arrays.Zip(mFormationGeneralInfo))
        {
            place.SetmTextSoldierPosName(API.Text.GetUIString(station.StationName));
            place.SetImageSoldier(station.SoldierType);
        }
    }

    public void ChangeFormation(int formation)
    {
        mCurFormation = GetFormationByFormationId(formation);
        ShowFormationInfo();
        UpdateArmyInfo();
    }

    void ShowSpeed() => mSpeed.text = Wording.Decimal(Army?.Speed ?? 0);

    void ShowConsumption()
    {
        const float head = 46;
        const float line = 36;
        var parts = ConsumeCell.GetRefillCost(Standing, Army?.ArmyPos == ARMY_POS.GUILD_FORT);
        if (mConsumeFood.Transform is CanvasRect box)
            box.Size = box.Size with { Y = head + line * parts.Count };
        mConsumeList.SetObjectsToFill(parts);
        mConsumeList.RefillCells();
    }

    void UpdateArmyInfo()
    {
        var heroes = Standing.ToList();
        var now = heroes.Sum(static hero => hero.nCurSoldiers);
        var most = heroes.Sum(static hero => hero.nMaxSoldiers);
        PhyPowerItem.Fill(mSliderTroops, mTextTroops, now, most);
        mConscription.LooksDisabled = now >= most;
        mFoodConsume.Owner.SetActive(now < most);
        // Update the open list of costs while heroes recover, and close it only when no soldiers are missing any more.
        if (now >= most)
            mConsumeFood.SetActive(false);
        else if (mConsumeFood.ActiveSelf)
            ShowConsumption();
        ShowSpeed();
        mSiege.text = Wording.Whole(
            Math.Max(1, heroes.Sum(static hero => (int)MathF.Ceiling(hero.SiegeRatio * hero.nCurSoldiers)))
        );
    }
}
