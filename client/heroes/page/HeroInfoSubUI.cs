namespace Ordovan.GameLogic.UI;

/// <summary>
/// The part of the hero's page with level, stamina, soldiers and skill. The items for levelling up replace it while
/// they are open.
/// </summary>
[Layout("NewHeroCardInfoPanel", "FF/RightHeroInfo")]
public sealed class HeroInfoSubUI(SceneObject go, int deep) : ISubUI(go, deep)
{
    /// <summary>Raised when the items for levelling up are opened or closed.</summary>
    public const int Growing = 1010;

    [Child("Info")]
    SceneObject mInfo = null!;

    [Child("Info/MainInfo/Level/LevelTxt")]
    CText mLevel = null!;

    [Child("Info/MainInfo/Level/SliderLevel")]
    Slider mExp = null!;

    [Child("Info/MainInfo/Level/SliderLevel/SliderText")]
    CText mExpText = null!;

    [Child("Info/MainInfo/Level/ExpBtn")]
    CButton mBtnGrow = null!;

    [Child("Info/MainInfo/Legend")]
    CText mStory = null!;

    [Child("Info/MainInfo/Stamina")]
    SceneObject mStaminaLine = null!;

    [Child("Info/MainInfo/SoldierAmount")]
    SceneObject mTroopsLine = null!;

    [Child("Info/MainInfo/Stamina/SliderStamina")]
    Slider mStamina = null!;

    [Child("Info/MainInfo/Stamina/SliderStamina/SliderText")]
    CText mStaminaText = null!;

    [Child("Info/MainInfo/SoldierAmount/SliderSoldier")]
    Slider mTroops = null!;

    [Child("Info/MainInfo/SoldierAmount/SliderSoldier/SliderText")]
    CText mTroopsText = null!;

    [Child("Info/PropInfo")]
    SceneObject mProps = null!;

    [Child("Info/Soldier/Left/SoldierFormation")]
    SceneObject mFormation = null!;

    [Child("Info/Soldier/Left/EvoSoldierEffect")]
    SceneObject mPromoted = null!;

    [Child("Info/Soldier/Left/SoldierTypeNameBG/SoldierTypeName")]
    CText mSoldierName = null!;

    [Child("Info/Soldier/Left/btnDetailArea")]
    CButton mBtnSoldiers = null!;

    [Child("Info/Soldier/Left/btnSoldierFun")]
    CButton mBtnTrainSoldiers = null!;

    [Child("Info/Soldier/Left/btnSoldierFun/redpoint")]
    SceneObject mSoldierRedPoint = null!;

    [Child("Info/Soldier/Left/btnChange")]
    CButton mBtnChangeSoldiers = null!;

    [Child("Info/Soldier/Left/btnUnLock")]
    CButton mBtnUnlockSoldiers = null!;

    [Child("Info/Soldier/RightSoldierTypeScroll")]
    LoopVerticalScrollRect mKnownSoldiers = null!;

    [Child("Info/Soldier/Left/Attack")]
    CText mSoldierAttack = null!;

    [Child("Info/Soldier/Left/Defend")]
    CText mSoldierDefence = null!;

    [Child("Info/KBG/skillbg")]
    SceneObject mSkill = null!;

    [Child("Info/KBG/skillbg/skillIcon")]
    CRawImage mSkillIcon = null!;

    [Child("Info/KBG/skillbg/skillIcon")]
    CButton mBtnSkill = null!;

    [Child("Info/KBG/skillbg/skillIcon/redpoint")]
    SceneObject mSkillRedPoint = null!;

    [Child("Info/KBG/skillbg/skillName")]
    CText mSkillName = null!;

    [Child("Info/KBG/skillbg/skillLv")]
    CText mSkillLevel = null!;

    [Child("Info/KBG/skillbg/Effect")]
    CText mSkillEffect = null!;

    [Child("Info/KBG/Equip")]
    PropItemBase mEquip = null!;

    [Child("Info/KBG/EquipNone")]
    CButton mEquipNone = null!;

    [Child("Info/KBG/EquipNone/Text")]
    CText mEquipNoneText = null!;

    [Child("NewHeroUpPanel")]
    SceneObject mGrowth = null!;

    SoldierFormaSubUI mSoldierFormaSubUI = null!;
    NewHeroUpPanel? growth;
    General? mGeneral;

    /// <summary>
    /// The soldiers that the page describes: those that the hero leads, or others that the player has selected.
    /// </summary>
    int mSelSoldier;

    /// <summary>The hero of the last update, and the soldiers that were still locked then.</summary>
    (string Hero, List<int> Soldiers) lastLocked = ("", []);

    public bool IsGrowing => growth is { Status: StatusEnum.Running };

    public override void OnStart()
    {
        base.OnStart();
        mSoldierFormaSubUI = new(mFormation, UIDeep);
        mBtnGrow.Clicked.Add(Grow);
        mBtnSkill.Clicked.Add(() => Raise(NewHeroCardInfoPanel.SKILL_UP, mGeneral));
        RaiseSoldiersOnClick(mBtnSoldiers, NewHeroCardInfoPanel.SOLDIER_SHOWINFO);
        RaiseSoldiersOnClick(mBtnTrainSoldiers, NewHeroCardInfoPanel.SOLDIER_UPGRADE);
        RaiseSoldiersOnClick(mBtnChangeSoldiers, NewHeroCardInfoPanel.SOLDIER_CHANGE);
        RaiseSoldiersOnClick(mBtnUnlockSoldiers, NewHeroCardInfoPanel.SOLDIER_UNLOCK);
        RaiseValueOnClick("Attack", HeroPropDetailService.PropDetailType.Atk);
        RaiseValueOnClick("Defend", HeroPropDetailService.PropDetailType.Def);
        RaiseValueOnClick("Develop", HeroPropDetailService.PropDetailType.Develop);
        RaiseValueOnClick("Policy", HeroPropDetailService.PropDetailType.Policy);
        mEquipNone.Clicked.Add(OpenEquipment);
        mKnownSoldiers.SetCellClass<SoldierTypeCell>();
        mKnownSoldiers.On<int>(SoldierTypeCell.ON_SEL_SOLDIER, soldiers =>
        {
            mSelSoldier = soldiers;
            if (mGeneral is { } hero)
                ShowSoldiers(hero);
        });
        mKnownSoldiers.On(SoldierTypeCell.ON_LEARN_NEW_SOLDIER, () =>
        {
            if (mGeneral is { } hero)
                SoldierLearnPanelService.OpenFor(hero);
        });
    }

    void RaiseSoldiersOnClick(CButton button, int eventType) =>
        button.Clicked.Add(() =>
        {
            if (mGeneral is { } hero)
                Raise(eventType, new SoldiersOfHero(hero, mSelSoldier));
        });

    void RaiseValueOnClick(string part, HeroPropDetailService.PropDetailType value) =>
        mProps
            .Transform.Find(part)!
            .Owner.Get<CButton>()!
            .Clicked.Add(() =>
            {
                if (mGeneral is { InHandBook: false } hero)
                    Raise(NewHeroCardInfoPanel.CLICK_HERO_PROP_ICON, new HeroPropDetailService.Arguments(hero, value));
            });

    /// <summary>Shows the level, stamina, soldiers and skill of a hero.</summary>
    /// <param name="isOwn">Whether the player can improve the hero.</param>
    public void Show(General hero, bool isOwn)
    {
        if (
            mGeneral?.strUID != hero.strUID
            || mGeneral.strID != hero.strID
            || mGeneral.nSoldierLvType != hero.nSoldierLvType
        )
            mSelSoldier = hero.nSoldierLvType;
        mGeneral = hero;
        mLevel.text = hero.nLevel.ToString();
        mBtnGrow.Owner.SetActive(isOwn);
        Fill(mExp, mExpText, hero.lExp, hero.lMaxExp);
        var nextCap = isOwn ? NextCap(hero) : 0;
        if (nextCap > 0)
            mExpText.text = API.Text.GetUIString("UI_BreakthroughLv", nextCap);
        Fill(mStamina, mStaminaText, (long)hero.nStamina, hero.nMaxStamina);
        Fill(mTroops, mTroopsText, hero.nCurSoldiers, hero.nMaxSoldiers);
        // For heroes that the player doesn't have, show the story in place of stamina and soldiers.
        mStory.Owner.SetActive(!hero.InGeneralData);
        mStory.text = API.Text.GetUIString(hero.strID + "_Desc");
        mExp.Owner.SetActive(hero.lMaxExp > 0);
        mStaminaLine.SetActive(hero.nMaxStamina > 0);
        mTroopsLine.SetActive(hero.nMaxSoldiers > 0);
        ShowProps(hero);
        ShowSoldiers(hero);
        ShowSkill(hero);
        ShowEquipment(hero, isOwn);
        mSkillRedPoint.SetActive(
            isOwn && API.DataService.Running<GeneralInfoService>()?.HeroSkillCanUpgrade(hero) == true
        );
        if (!IsGrowing)
            return;
        if (isOwn)
            growth!.Show(hero);
        else
            growth!.Close();
    }

    /// <summary>
    /// Returns the new level cap that a seal would bring. Returns 0 before the hero has reached the current cap, and
    /// when no seal can raise it.
    /// </summary>
    public static int NextCap(General hero) =>
        hero.nLevel >= hero.BreachLevel
        && API.DataService.Running<WorldTrendDataService>() is { } era
        && hero.BreachLevel < era.MaxPlayerLevelLimit
            ? Tables.Get<HeroLevelBreachSerializer>()?.GetNewBreakLevel(hero.BreachLevel) ?? 0
            : 0;

    public override void OnDestroy()
    {
        growth?.OnDestroy();
        mSoldierFormaSubUI.OnDestroy();
        base.OnDestroy();
    }

    /// <summary>Opens the items for levelling up.</summary>
    public void Grow()
    {
        if (mGeneral is null)
            return;
        if (growth is null)
        {
            growth = new(mGrowth);
            growth.On(DispatchEventDefine.UIEVENT_CLOSE, SwitchParts);
        }
        growth.Open(null);
        growth.Show(mGeneral);
        SwitchParts();
    }

    /// <summary>Shows either the items for levelling up or the rest of the part.</summary>
    void SwitchParts()
    {
        mInfo.SetActive(!IsGrowing);
        Raise(Growing);
    }

    static void Fill(Slider bar, CText text, long now, long most)
    {
        bar.Value = most > 0 ? (float)now / most : 0;
        text.text = most > 0 ? API.Text.GetUIString("HeroCardInfoPanel_Scale", now, most) : "";
    }

    // ---------- values

    void ShowProps(General hero)
    {
        HeroManager.Instance.GetAddProp(hero, out var attack, out var defence, out var develop, out var policy);
        var growth = Tables.Get<HeroPropPackSerializer>()?.GetPackInfo(hero.nGrowthAddID);
        Show("Attack", hero.Attack, attack, growth?.AtkAdd);
        Show("Defend", hero.Defense, defence, growth?.DefAdd);
        Show("Develop", hero.Develop, develop, growth?.DevelopAdd);
        Show("Policy", hero.Policy, policy, growth?.PolicyAdd);

        void Show(string part, float value, float bonus, float? perLevel)
        {
            CText At(string name) => mProps.Transform.Find($"{part}/{name}")!.Owner.Get<CText>()!;
            At("Value").text = HeroManager.FormatWithBonus(value, bonus);
            At("Plus").text = HeroManager.FormatGrowth(perLevel);
        }
    }

    // ---------- soldiers, equipment and skill

    void ShowSoldiers(General hero)
    {
        var service = hero.InGeneralData ? API.DataService.Running<HeroSoldierDataService>() : null;
        var known = service?.GetSoldierTypeByHeropos(hero.objIndex) ?? [];
        var locked = service?.GetLockedSoldiers(hero) ?? [];
        // If the selected soldiers have gained a level, select the new level of the same line.
        if (known.Count > 0 && !known.Contains(mSelSoldier) && !locked.Contains(mSelSoldier))
            mSelSoldier = known.Find(type =>
                type / SoldierRules.LevelsPerLine == mSelSoldier / SoldierRules.LevelsPerLine
            );
        if (mSelSoldier == 0)
            mSelSoldier = hero.nSoldierLvType;
        ShowSoldierList(hero, known, locked);
        var isKnown = known.Contains(mSelSoldier);
        mBtnTrainSoldiers.Owner.SetActive(isKnown);
        mBtnUnlockSoldiers.Owner.SetActive(locked.Contains(mSelSoldier));
        mBtnChangeSoldiers.Owner.SetActive(isKnown && mSelSoldier != hero.nSoldierLvType);
        mSoldierRedPoint.SetActive(
            isKnown && API.DataService.Running<GeneralInfoService>()?.SoldierCanUpgradeOrEvo(hero, mSelSoldier) == true
        );
        mPromoted.SetActive(Tables.Get<DSoldierEvoSer>()?.GetUpgradeByTargetSoldierLvType(mSelSoldier) is not null);
        if (Tables.Get<SoldierSubTypeLvSerializer>()?.GetSoldierInfoByType(mSelSoldier) is not { } row)
            return;
        if (mSoldierFormaSubUI.SubSoldierType != row.SubType)
            mSoldierFormaSubUI.Open(VarStores.Of(row.SubType));
        mSoldierName.text = Wording.Level(API.Text.GetNameString("SoldierUpgrade" + row.SubType), row.Level);
        mSoldierAttack.text = API.Text.GetUIString(
            "HeroSoldierUnLockPanel_Attack",
            MathF.Floor(row.SubAttack + hero.SubAttackAdd)
        );
        mSoldierDefence.text = API.Text.GetUIString(
            "HeroSoldierUnLockPanel_Defend",
            MathF.Floor(row.SubDef + hero.SubDefAdd)
        );
    }

    void ShowSoldierList(General hero, List<int> known, List<int> locked)
    {
        // For heroes that the player doesn't have, show the soldiers from the card.
        var soldiers = hero.InGeneralData ? known.Concat(locked) : hero.nChangeType;
        var wereLocked = lastLocked.Hero == hero.strUID ? lastLocked.Soldiers : [];
        var cells = soldiers
            .Select(type => new SoldierTypeCellData(
                type,
                Chosen: type == mSelSoldier,
                Led: type == hero.nSoldierLvType,
                Locked: locked.Contains(type),
                Learned: hero.InGeneralData && !HeroSoldierDataService.IsNative(hero, type),
                Fresh: wereLocked.Contains(type) && !locked.Contains(type)
            ))
            .ToList();
        lastLocked = (hero.strUID, locked);
        if (hero.InGeneralData && API.DataService.Running<HeroSoldierDataService>()?.CanLearn(hero) == true)
            cells.Add(new(LevelType: 0, Chosen: false, Led: false, Locked: false));
        mKnownSoldiers.Owner.SetActive(cells.Count > 1);
        mKnownSoldiers.SetObjectsToFill(cells);
        mKnownSoldiers.RefillCells();
    }

    void ShowEquipment(General hero, bool isOwn)
    {
        var worn = isOwn
            ? API
                .DataService.Running<HeroEquipDataService>()
                ?.GetEquipRecord(hero.objIndex)
                ?.Data.FirstOrDefault()
                ?.EquipID
            : null;
        mEquipNone.Owner.SetActive(isOwn && worn is null);
        mEquipNoneText.text = HeroEquipPanelService.GetNoEquipmentText(hero);
        mEquip.Owner.SetActive(worn is not null);
        if (worn is null)
            return;
        mEquip.Init(OpenEquipment);
        mEquip.SetData(worn, 0);
    }

    void OpenEquipment()
    {
        if (mGeneral is { } hero)
            HeroEquipPanelService.OpenFor(hero);
    }

    void ShowSkill(General hero)
    {
        var (skill, level) = HeroManager.SkillOf(hero);
        mSkill.SetActive(skill is not null);
        if (skill is null)
            return;
        API.UITools.SetSkillImage(mSkillIcon, skill.TextureName);
        mSkillName.text = API.Text.GetUIString(skill.Name);
        mSkillLevel.text = level.ToString();
        mSkillEffect.text = API.UITools.GetSkillLevelDesc(skill, level);
    }
}
