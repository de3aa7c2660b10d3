/*
 * Shows the formation of the army and the numbers that follow from its heroes: soldiers, speed,
 * siege value and refill cost. StartFormations has to run first, because it creates the view that
 * ShowFormationInfo draws on. A click on the next button only raises CHANGE_FORMATION; the display
 * follows when ChangeFormation is called. ShowArmyGeneral refreshes both formation and numbers,
 * while a change of heroes refreshes just the numbers through UpdateArmyInfo. The current
 * formation is shared with the creation of a new army, where ChooseFormation sets it and
 * SendAddGeneral sends its ID along with the leader.
 */
namespace Ordovan.GameLogic.UI;

// The army's formation, and the values that depend on it.
public abstract partial class FormationEditorPanel
{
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

    FormationShow mMidFormationShow = null!;

    /// <summary>The army's formation; null until it has one.</summary>
    protected DFormationInfo? mCurFormation { get; private set; }

    /// <summary>
    /// Looked up again at each access. While the table is null, every formation ID resolves to
    /// null.
    /// </summary>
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
        mMidFormationShow = GetFormationShow(mShowPlace);
        mNext.Clicked.Add(ChooseNextFormation);
    }

    /// <summary>
    /// Reuses the component if the object already has one, and initializes it in both cases. The
    /// view for a new army is obtained here too.
    /// </summary>
    static FormationShow GetFormationShow(SceneObject parent)
    {
        var show = parent.Get<FormationShow>() ?? parent.Add<FormationShow>();
        show.Init();
        return show;
    }

    /// <summary>
    /// Requests the formation after the current one and wraps around at the end: with three
    /// formations, index 2 leads to (2 + 1) % 3 = 0. If the leader doesn't know the current
    /// formation, FindIndex returns -1 and the first one is requested.
    /// </summary>
    void ChooseNextFormation()
    {
        var formations = UsableFormations;
        // Without this check, an empty list would cause a division by zero in the remainder below.
        if (formations.Count == 0 || mCurFormation is not { } current)
            return;
        var currentIndex = formations.FindIndex(formation => formation.ID == current.ID);
        Raise(CHANGE_FORMATION, formations[(currentIndex + 1) % formations.Count].ID);
    }

    /// <summary>Returns the formation with this ID.</summary>
    public static DFormationInfo? GetFormationByFormationId(int id) => mFormationSer?.GetFormationById(id);

    /// <summary>Returns all formations that the hero knows.</summary>
    public static List<DFormationInfo> GetFormationByFormationId(General hero) =>
        [.. hero.nFormationIDArr.Select(GetFormationByFormationId).OfType<DFormationInfo>()];

    /// <summary>The formations that the army can use. They depend on its leader.</summary>
    List<DFormationInfo> UsableFormations => myGeneral is { } leader ? GetFormationByFormationId(leader) : [];

    /// <summary>
    /// The names are paths below the parent, so the same code serves the existing and the new army.
    /// A text that the layout lacks is skipped.
    /// </summary>
    static void ShowDescription(SceneObject parent, DFormationInfo formation)
    {
        foreach (
            var (child, key) in new (string, string)[]
            {
                ("title", formation.Name),
                ("Desc", formation.Desc),
                ("Desc/EffectDesc", formation.Effect),
                ("Desc/RequireDesc", formation.Require),
            }
        )
            parent.Transform.Find(child)?.Owner.Get<CText>()?.text = API.Text.GetUIString(key);
    }

    void ShowFormationInfo()
    {
        if (mCurFormation is not { } formation)
            return;
        ShowDescription(mTexts, formation);
        mMidFormationShow.ShowFormationInfo(formation);
        // Depends on the leader, so myGeneral must be set before this method runs.
        mNext.Owner.SetActive(UsableFormations.Count > 1);
        // Pairs the formation's first position with slot 1, and so on. Zip stops at the shorter
        // list, so surplus slots keep their labels.
        foreach (var (position, slot) in formation.Arrays.Zip(mFormationGeneralInfo))
        {
            slot.SetmTextSoldierPosName(API.Text.GetUIString(position.StationName));
            slot.SetImageSoldier(position.SoldierType);
        }
    }

    /// <summary>Shows another formation of the army. The server has already changed it.</summary>
    public void ChangeFormation(int formation)
    {
        mCurFormation = GetFormationByFormationId(formation);
        ShowFormationInfo();
        UpdateArmyInfo();
    }

    void ShowSpeed() => mSpeed.text = Wording.Decimal(Army?.Speed ?? 0);

    /// <summary>Shows what the missing soldiers cost. The height of the list depends on its number of lines.</summary>
    void ShowConsumption()
    {
        const float titleHeight = 46;
        const float lineHeight = 36;
        // Prices of zero are left out, so the number of lines varies: three costs give a height of
        // 46 + 36 * 3 = 154.
        var costs = ConsumeCell.GetRefillCost(Members, Army?.ArmyPos == ARMY_POS.GUILD_FORT);
        if (mConsumeFood.Transform is CanvasRect box)
            box.Size = box.Size with { Y = titleHeight + lineHeight * costs.Count };
        mConsumeList.Fill(costs);
    }

    void UpdateArmyInfo()
    {
        var heroes = Members.ToList();
        var soldiers = heroes.Sum(static hero => hero.nCurSoldiers);
        var maxSoldiers = heroes.Sum(static hero => hero.nMaxSoldiers);
        // An army without heroes counts as full (0 >= 0), which also hides the button for the
        // costs.
        var isFull = soldiers >= maxSoldiers;
        PhyPowerItem.Fill(mSliderTroops, mTextTroops, soldiers, maxSoldiers);
        mConscription.LooksDisabled = isFull;
        mFoodConsume.Owner.SetActive(!isFull);
        // If the list of costs is open, close it only when the army is full. Until then update it, because the numbers
        // can change.
        if (isFull)
            mConsumeFood.SetActive(false);
        else if (mConsumeFood.ActiveSelf)
            ShowConsumption();
        ShowSpeed();
        // Adds up the heroes' shares from their current soldiers, and shows at least 1 even if the
        // sum is 0.
        mSiege.text = Wording.FullAmount(
            Math.Max(1, heroes.Sum(static hero => SoldierRules.Total(hero.SiegeRatio, hero.nCurSoldiers)))
        );
    }
}
