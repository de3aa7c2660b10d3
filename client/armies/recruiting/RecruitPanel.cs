namespace Ordovan.GameLogic.UI;

/// <summary>
/// The window where the player chooses how many soldiers each hero of an army gets. It suggests as many as possible.
/// </summary>
[Layout("RecruitPanel")]
public sealed partial class RecruitPanel : IPanel
{
    /// <summary>Raised when the player confirms the numbers, with a list of <see cref="NewSoldiers"/>.</summary>
    public const int RecruitSoldier = 10001;

    /// <summary>The height of the window with all five heroes.</summary>
    const float FullHeight = 640;

    /// <summary>The height of one hero's row.</summary>
    const float RowHeight = 76;

    static readonly Color availableColor = Colors.White;
    static readonly Color missingColor = new(1, 0.35f, 0.3f);

    [Child("Mask")]
    CButton mMask = null!;

    [Child("UI")]
    CanvasRect mFrame = null!;

    [Child("UI/Close")]
    CButton mbtnCloseRecruit = null!;

    [Child("UI/Title")]
    CText mTtile = null!;

    [Child("UI/Items/Item{0}", From = 1, To = ArmyRules.MaxHeroes)]
    SceneObject[] mRows = null!;

    /// <summary>The prices in crop, wood, metal, stone and contribution.</summary>
    [Child("UI/Consume/{0}", From = 1, To = 5)]
    SceneObject[] mCosts = null!;

    [Child("UI/RedifCountText{0}", From = 1, To = 3)]
    CText[] mReserveTexts = null!;

    [Child("UI/btnRedif")]
    CButton mUseAll = null!;

    [Child("UI/btnSureRecruit")]
    CButton mbtnSureRecruit = null!;

    RecruitItem[] mRecruitItemList = [];
    RecruitStock stock = new(new long[TroopCost.ResourceKinds.Count], new long[Recruits.Classes.Count], 0);

    /// <summary>Whether the window is changing the numbers itself. It must not react to its own changes.</summary>
    bool isUpdating;

    /// <summary>The last suggestion: the number of soldiers for each hero.</summary>
    int[] suggestedCounts = [];

    /// <summary>Whether the army lives in a fort, where soldiers also cost contribution.</summary>
    bool isInFort;

    public SceneObject SureButton => mbtnSureRecruit.Owner;

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        mbtnCloseRecruit.Clicked.Add(Close);
        mRecruitItemList = Array.ConvertAll(mRows, row => new RecruitItem(row, UpdateCosts));
        mUseAll.Clicked.Add(OnUseAll);
        mbtnSureRecruit.Clicked.Add(OnSureRecruit);
        mbtnSureRecruit.Interactable = false;
    }

    public override void OnShow(VarStore? varStore)
    {
        var arguments = varStore?.Get<RecruitPanelService.Arguments>();
        if (API.DataService.Running<ArmyInfoService>()?.GetArmyInfoByUID(arguments?.Army) is { } army)
        {
            isInFort = army.ArmyPos == ARMY_POS.GUILD_FORT;
            mTtile.text = GetTitle(army, arguments!.City);
        }
        mCosts[^1].SetActive(isInFort);
        base.OnShow(varStore);
    }

    /// <summary>Returns the name of the place where the army lives.</summary>
    static string GetTitle(ArmyInfo army, string city)
    {
        var name = army.strPosCityName;
        if (army.ArmyPos is ARMY_POS.GUILD_BARRACKS or ARMY_POS.GUILD_FORT)
            return API.Text.GetUIString("UIRecruitBuild", name, ArmyInfo.GetHomeName(army.ArmyPos));
        var isMainCity = API.DataService.Running<CityInfoService>()?.GetCityByUID(city)?.nMainCity != false;
        return API.UITools.GetDefaultCityName(name, isMainCity) ?? name;
    }

    public override void OnDestroy()
    {
        foreach (var row in mRecruitItemList)
            row.OnDestroy();
        base.OnDestroy();
    }

    /// <summary>
    /// Shows how many soldiers the heroes can get, and suggests as many as possible. Numbers that the player has
    /// changed are kept, unless soldiers have joined.
    /// </summary>
    public void ShowRecruitInfo(RecruitStock stock, List<General> heroes)
    {
        this.stock = stock;
        var isUnchanged = true;
        isUpdating = true;
        foreach (var row in mRecruitItemList)
            isUnchanged &= row.ShowGeneral(heroes.Find(hero => hero.nArmyIndex == row.Position));
        isUpdating = false;
        mFrame.Size = mFrame.Size with { Y = FullHeight - RowHeight * (mRows.Length - heroes.Count) };
        if (isUnchanged && !ChosenCounts.SequenceEqual(suggestedCounts))
            UpdateCosts();
        else
            OnUseAll();
    }

    /// <summary>
    /// Sets the chosen number for each hero as high as possible. Heroes without any soldiers come first, because they
    /// are useless in a fight.
    /// </summary>
    void OnUseAll()
    {
        isUpdating = true;
        foreach (var row in mRecruitItemList)
            row.Count = 0;
        foreach (var row in mRecruitItemList.OrderBy(static row => row.mGeneral?.nCurSoldiers > 0))
            row.Count = GetMaxCanRedifCount(row);
        isUpdating = false;
        UpdateCosts();
        suggestedCounts = ChosenCounts;
    }

    /// <summary>The chosen number of soldiers for each hero.</summary>
    int[] ChosenCounts => Array.ConvertAll(mRecruitItemList, static row => row.Count);

    /// <summary>Returns how many soldiers a hero can get if the numbers of the others stay the same.</summary>
    int GetMaxCanRedifCount(RecruitItem row)
    {
        if (row.mGeneral is not { } hero || !Enum.IsDefined((SoldierClass)hero.nSoldier))
            return 0;
        var others = GetCost(mRecruitItemList.Where(other => other != row));
        var paidByContribution = Recruits.PaidBy(stock.Contribution, isInFort ? TroopCost.ContributionPerSoldier : 0);
        return (int)
            Recruits.MaxJoining(
                Math.Min(hero.nMaxSoldiers - hero.nCurSoldiers, paidByContribution - others.Reserves.Sum()),
                stock.Reserves[hero.nSoldier] - others.Reserves[hero.nSoldier],
                stock
                    .Resources.Zip(others.Resources, static (available, used) => available - used)
                    .Zip(TroopCost.GetResourcesOfOne(hero.nSoldierLvType))
            );
    }

    static TroopCost GetCost(IEnumerable<RecruitItem> rows)
    {
        var cost = new TroopCost();
        foreach (var row in rows)
            if (row.mGeneral is { } hero)
                cost.Add(hero, row.Count);
        return cost;
    }

    /// <summary>Reduces the numbers to what is available, and shows the costs and the remaining reserves.</summary>
    /// <param name="changedRow">The row with the number that the player has just changed, or null.</param>
    void UpdateCosts(RecruitItem? changedRow = null)
    {
        if (isUpdating)
            return;
        isUpdating = true;
        // Limit the changed number first. Otherwise it would take soldiers away from the heroes above.
        foreach (var row in mRecruitItemList.OrderByDescending(row => row == changedRow))
            row.Count = Math.Min(row.Count, GetMaxCanRedifCount(row));
        foreach (var row in mRecruitItemList)
            row.ShowCount(GetMaxCanRedifCount(row));
        isUpdating = false;
        var cost = GetCost(mRecruitItemList);
        foreach (
            var (widget, available, price) in mCosts.Zip(
                stock.Resources.Append(stock.Contribution),
                cost.Resources.Append(cost.Contribution)
            )
        )
            widget.Transform.Find("Num")?.Owner.Get<CText>()?.text = Wording.Cost(available, price);
        for (var i = 0; i < mReserveTexts.Length; i++)
        {
            var remaining = stock.Reserves[i] - cost.Reserves[i];
            mReserveTexts[i].text = API.Text.GetUIString("UIRedifNum" + i, remaining);
            // Red means that a hero needs soldiers of this kind and there are no reserves. If the chosen numbers use up
            // all reserves, nothing is missing.
            mReserveTexts[i].Color =
                stock.Reserves[i] > 0 || !Array.Exists(mRecruitItemList, row => row.NeedsSoldiers(i))
                    ? availableColor
                    : missingColor;
        }
        mbtnSureRecruit.Interactable = true;
        mbtnSureRecruit.LooksDisabled = cost.Reserves.Sum() == 0;
    }

    /// <summary>
    /// Returns the message for a player who has chosen no soldiers: a request to choose some, or the reason why none
    /// can join the army.
    /// </summary>
    string GetObstacle()
    {
        if (Array.Exists(mRecruitItemList, row => GetMaxCanRedifCount(row) > 0))
            return API.Text.GetUIString("UIRecruitPanel001"); // "Choose how many soldiers to take."
        var waitingHeroes = mRecruitItemList
            .Select(static row => row.mGeneral)
            .OfType<General>()
            .Where(hero =>
                hero.nCurSoldiers < hero.nMaxSoldiers
                && Enum.IsDefined((SoldierClass)hero.nSoldier)
                && stock.Reserves[hero.nSoldier] > 0
            )
            .ToList();
        foreach (var hero in waitingHeroes)
        foreach (var (index, costOfOne) in TroopCost.GetResourcesOfOne(hero.nSoldierLvType).Index())
            if (costOfOne > stock.Resources[index])
                return TroopCost.GetShortageText(index);
        if (isInFort && waitingHeroes.Count > 0)
            return API.Text.GetUIString("UIRecruitPanel006"); // "Not enough contribution."
        // A fort doesn't train any reserves: they must be transported there.
        return isInFort
            ? API.Text.GetUIString(Recruits.FortHasNoReserves)
            : API.Text.GetSysString(Recruits.NobodyCanJoin);
    }

    void OnSureRecruit()
    {
        if (mbtnSureRecruit.LooksDisabled)
        {
            API.CommonUI.ShowSystemText(GetObstacle());
            return;
        }
        List<NewSoldiers> heroes =
        [
            .. mRecruitItemList
                .Where(static row => row.Count > 0)
                .Select(static row => new NewSoldiers { Hero = row.mGeneral!.strUID, Count = row.Count }),
        ];
        Raise(RecruitSoldier, heroes);
    }
}
