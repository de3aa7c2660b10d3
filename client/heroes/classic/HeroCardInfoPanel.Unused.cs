namespace Ordovan.GameLogic.UI;

/// <summary>
/// Not in use: the classic page of a hero, with a card that can be turned over and all values beside it. The game opens
/// <see cref="NewHeroCardInfoPanel"/> instead.
/// </summary>
[Layout("HeroCardInfoPanel")]
public sealed partial class HeroCardInfoPanel : IPanel
{
    /// <summary>Raised when the player wants to raise the hero's stars. Value: the hero.</summary>
    public const int HERO_ADVANCE = 1001;

    /// <summary>Raised when the player wants to reset the hero. Value: the hero.</summary>
    public const int HERO_RESET = 1002;

    /// <summary>Raised when the player locks or unlocks the hero. Value: the hero.</summary>
    public const int HERO_LOCK = 1003;

    /// <summary>
    /// Raised when the player opens the page to raise the hero's skill. Value: that page's arguments.
    /// </summary>
    public const int SKILL_UP = 1004;

    /// <summary>Raised when the player opens the training of soldiers. Value: <see cref="SoldiersOfHero"/>.</summary>
    public const int SOLDIER_UPGRADE = 1005;

    /// <summary>
    /// Raised when the player wants to give the hero other soldiers. Value: <see cref="SoldiersOfHero"/>.
    /// </summary>
    public const int SOLDIER_CHANGE = 1006;

    /// <summary>
    /// Raised when the player wants to unlock soldiers for the hero. Value: <see cref="SoldiersOfHero"/>.
    /// </summary>
    public const int SOLDIER_UNLOCK = 1007;

    /// <summary>Raised when the player has clicked a formation. Value: the arguments of its window.</summary>
    public const int FORMATION_CLICK = 1008;

    /// <summary>
    /// Raised when the player opens the page about the selected soldiers. Value: that page's arguments.
    /// </summary>
    public const int SOLDIER_SHOWINFO = 1009;

    /// <summary>Raised when the player opens the window to raise the hero's level. Value: the hero.</summary>
    public const int LEVEL_UP = 1010;

    /// <summary>Raised when the player opens the hero's talents. Value: the arguments of their window.</summary>
    public const int TALENTTREE = 1011;

    /// <summary>Raised when the page has changed to another hero. Value: that hero.</summary>
    public const int SWITCH_HERO = 1012;

    /// <summary>
    /// Raised when the player has clicked one of the hero's values. Value: the arguments of the window that explains
    /// it.
    /// </summary>
    public const int CLICK_ICON = 1013;

    /// <summary>Raised when the player wants to see the hero's next form. Value: the id of its card.</summary>
    public const int CLICK_EVO_PREVIEW = 1014;

    /// <summary>
    /// Raised when the player opens the hero's profession, or the choice of a first one. Value: the hero.
    /// </summary>
    public const int CLICK_POLICY = 1015;

    /// <summary>Raised when the player opens the promotion of soldiers. Value: <see cref="SoldiersOfHero"/>.</summary>
    public const int SOLDIER_EVO = 1020;

    /// <summary>
    /// Raised when the page needs a talent tree from the server. Values: the hero's uid and the number of the tree.
    /// </summary>
    public const int ON_QUERY_TREE_INFO = 1311;

    /// <summary>
    /// Raised when the player asks how to get a card. Value: the arguments of the window that answers it.
    /// </summary>
    public const int GET_WAY = 1444;

    const float StepSeconds = 1;
    const float PolicyOfOfficers = 80;
    static readonly Color grey = new(0.4f, 0.4f, 0.4f);

    [Child("btnClose")]
    CButton mBtnClose = null!;

    [Child("card")]
    RotateHelper mCard = null!;

    [Child("card/Front")]
    HeroCardPhoto mHeroCardPhoto = null!;

    [Child("card/Back")]
    CButton mCardBack = null!;

    [Child("card/Back/namesuitbg/name")]
    CText mSuitName = null!;

    [Child("card/Back/Scroll/Viewport/Content")]
    SceneObject mBackContent = null!;

    [Child("BtnLeft")]
    CButton mBtnLeft = null!;

    [Child("BtnRight")]
    CButton mBtnRight = null!;

    [Child("BtnLeft/imgArrow")]
    CImage mArrowLeft = null!;

    [Child("BtnRight/imgArrow")]
    CImage mArrowRight = null!;

    [Child("Level")]
    CText mLevel = null!;

    [Child("SliderLevel")]
    Slider mSliderLevel = null!;

    [Child("SliderLevel/SliderText")]
    CText mSliderLevelText = null!;

    [Child("SliderStrength")]
    Slider mSliderStrength = null!;

    [Child("SliderStrength/SliderText")]
    CText mSliderStrengthText = null!;

    [Child("ExpBtn")]
    CButton mExpBtn = null!;

    [Child("attackbg")]
    CButton mAttack = null!;

    [Child("defendbg")]
    CButton mDefend = null!;

    [Child("speedbg")]
    CButton mSpeed = null!;

    [Child("politicsbg")]
    CButton mPolitics = null!;

    [Child("politicsbg/policyBtnShow")]
    CButton mPolicyBtnShow = null!;

    [Child("KBG/skillbg/skillIcon")]
    CButton mBtnSkill = null!;

    [Child("KBG/skillbg/skillIcon")]
    CRawImage mSkillIcon = null!;

    [Child("KBG/skillbg/skillIcon/redpoint")]
    SceneObject mSkillRedPoint = null!;

    [Child("KBG/skillbg/skillName")]
    CText mSkillName = null!;

    [Child("KBG/skillbg/skillLv")]
    CText mSkillLv = null!;

    [Child("KBG/skillbg/skillInfo")]
    CText mSkillInfo = null!;

    [Child("btnLock")]
    LateButton mBtnLock = null!;

    [Child("btnLock/Text")]
    CText mLockText = null!;

    [Child("btnReset")]
    CButton mBtnReset = null!;

    [Child("btnAdvanced")]
    CButton mBtnAdvanced = null!;

    [Child("btnAdvanced/redpoint")]
    SceneObject mAdvancedRedPoint = null!;

    [Child("btnEvo")]
    CButton mBtnEvo = null!;

    [Child("btnEvoReview")]
    CButton mBtnEvoReview = null!;

    [Child("tips/Btn")]
    CButton mBtnGetWay = null!;

    [Child("formation/ScrollRect")]
    LoopVerticalScrollRect mFormations = null!;

    [Child("Effect_UI_HeroLvlUp")]
    EffectWatcher LevelUpEffect = null!;

    [Child("Effect_UI_HeroUpgrade")]
    EffectWatcher HeroUpgradeEffect = null!;

    General? mGeneral;
    HeroCardPhoto.Type mFromType;
    List<General> generals = [];
    int nCurGeneralIndex = -1;
    string mEvoHeroStrID = "";
    HeroCardBackSubUI mHeroCardBackSubUI = null!;

    static GeneralInfoService? Heroes => API.DataService.Running<GeneralInfoService>();

    /// <summary>Whether the player can improve the hero on this page.</summary>
    bool IsOwn => mFromType == HeroCardPhoto.Type.HERO_CARD_INFO && mGeneral is { InGeneralData: true };

    public override void OnStart()
    {
        base.OnStart();
        mHeroCardPhoto.Init();
        mHeroCardPhoto.OnClickPhotoEvent.Add(() => Turn(toBack: true));
        mCardBack.Clicked.Add(() => Turn(toBack: false));
        mCard.mRectFront = mHeroCardPhoto.Transform;
        mCard.mRectBack = mCardBack.Transform;
        mCard.InitRectAngle(false);
        mHeroCardBackSubUI = new(mBackContent);
        mBtnClose.Clicked.Add(Close);
        mBtnLeft.Clicked.Add(() => Step(mBtnLeft, -1));
        mBtnRight.Clicked.Add(() => Step(mBtnRight, 1));
        RaiseOnClick(mExpBtn, LEVEL_UP, static hero => hero);
        RaiseOnClick(mBtnAdvanced, HERO_ADVANCE, static hero => hero);
        RaiseOnClick(mBtnReset, HERO_RESET, static hero => hero);
        // Guards against a double-click, which would unlock the hero again.
        mBtnLock.Clicked.Add(() =>
        {
            if (mGeneral is { } hero)
                SingleRequest.Send(
                    mBtnLock.Owner,
                    () => Heroes?.GetGeneralByUID(hero.strUID)?.ProtectState,
                    () => Raise(HERO_LOCK, hero)
                );
        });
        RaiseOnClick(mBtnEvoReview, CLICK_EVO_PREVIEW, _ => mEvoHeroStrID);
        RaiseOnClick(mBtnSkill, SKILL_UP, hero => new HeroSkillUpPanelService.Arguments(
            hero,
            IsOwn ? HeroCardPhoto.Type.HERO_CARD_INFO : mFromType
        ));
        RaiseOnClick(mBtnGetWay, GET_WAY, static hero =>
            FindEvolutionCard(hero) is { } card
                ? new AcquiringWayPanelService.Arguments(AcquirType.HeroEvoCard, card.strID)
                : new AcquiringWayPanelService.Arguments(AcquirType.Hero, hero.strID)
        );
        RaiseValueOnClick(mAttack, HeroPropDetailService.PropDetailType.Atk);
        RaiseValueOnClick(mDefend, HeroPropDetailService.PropDetailType.Def);
        RaiseValueOnClick(mSpeed, HeroPropDetailService.PropDetailType.Develop);
        RaiseValueOnClick(mPolitics, HeroPropDetailService.PropDetailType.Policy);
        RaiseOnClick(mPolicyBtnShow, CLICK_POLICY, static hero => hero);
        mBtnEvo.Clicked.Add(OnEvolution);
        mFormations.SetCellClass<HeroCardInfoCell>();
        mFormations.On<DFormationInfo>(HeroCardInfoCell.HeroCardInfoCell_Selected, formation =>
        {
            if (mGeneral is { } hero)
                Raise(FORMATION_CLICK, new HeroFormationInfoPanelService.Arguments(formation, hero));
        });
        StartSoldiers();
        StartTalents();
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        if (varStore?.Get<NewHeroCardInfoPanelSvr.Arguments>() is not { } arguments)
            return;
        var hasArrows = arguments.From is HeroCardPhoto.Type.HERO_CARD_INFO or HeroCardPhoto.Type.ILLUSTRATED;
        generals = hasArrows ? arguments.Heroes ?? Heroes?.GetGeneralAll() ?? [] : [];
        nCurGeneralIndex = generals.FindIndex(other => other.strID == arguments.Hero.strID);
        ShowHero(arguments.Hero, arguments.From);
    }

    /// <summary>Shows a hero. The arrows still step through the same heroes as before.</summary>
    public void ShowHero(General hero, HeroCardPhoto.Type source)
    {
        mFromType = source;
        SetBtnColor();
        UpdateGeneral(Heroes?.GetGeneralByUID(hero.strUID) ?? hero);
    }

    /// <summary>Shows another hero, or the new state of the same one, with an effect for a new level or star.</summary>
    public void UpdateGeneral(General general)
    {
        // Heroes that the player doesn't have are shown with the values that they would start with.
        if (!general.InGeneralData)
        {
            general = general.Clone();
            ResetHeroInfo(general);
        }
        var isSameHero = mGeneral?.strID == general.strID && mGeneral.strUID == general.strUID;
        var oldHero = isSameHero ? mGeneral : null;
        mGeneral = general;
        mHeroCardPhoto.SetData(general, HeroCardPhoto.Type.HERO_CARD_INFO);
        if (oldHero is null)
        {
            mCard.InitRectAngle(false);
            InitSoldierType(general);
            mSuitName.text = API.Text.GetNameString("HeroSuit_" + general.nCharacterSuitID);
            mHeroCardBackSubUI.Show(general);
            if (general.InGeneralData)
                API.DataService.Running<HeroEquipDataService>()?.QueryHeroEquipRecordData(general.objIndex);
        }
        else
        {
            if (oldHero.nLevel < general.nLevel)
                PlayEffect(LevelUpEffect, "UI_HeroLvlUp");
            if (oldHero.nStage < general.nStage)
            {
                Turn(toBack: false);
                PlayEffect(HeroUpgradeEffect, "UI_Hero_Upgrade");
            }
        }
        InitHeroCardInfo(general);
        SetSoldierState(general.nSoldierLvType);
        RefreshEquip();
        if (IsOwn)
            QueryAllTreeInfo();
        UpdateRedpoint(false);
    }

    /// <summary>Updates the button that locks the hero if the state is 0, and unlocks them otherwise.</summary>
    public void SetHeroLockState(int state)
    {
        mLockText.text = API.Text.GetUIString(state == 0 ? "HeroCardInfoPanel_Lock" : "HeroCardInfoPanel_UnLock");
        mBtnLock.Meaning = (mGeneral?.strUID, state);
    }

    public void SetHeroStageLevel(Card_Type cardType, int stage) => mHeroCardPhoto.SetHeroStageLevel(cardType, stage);

    /// <summary>Shows the hero's formations again, and marks the new one if it differs from the old one.</summary>
    public void ShowFormationChangeEffect(int oldFormation, int newFormation)
    {
        if (mGeneral is not { } hero)
            return;
        var rows = Tables.Get<DFormationSer>();
        mFormations.Fill(
            hero.nFormationIDArr.Select(id => rows?.GetFormationById(id))
                .OfType<DFormationInfo>()
                .Select(formation => new HeroFormationCellClass(
                    formation,
                    oldFormation != newFormation && formation.ID == newFormation
                ))
                .ToList()
        );
    }

    /// <summary>Updates the red points for talents, soldiers, skill and stars.</summary>
    /// <param name="showRedPointByFreeTalent">Whether the hero can learn a talent from a book.</param>
    public void UpdateRedpoint(bool showRedPointByFreeTalent)
    {
        var hero = mGeneral!;
        var heroes = IsOwn ? Heroes : null;
        mTalentRedPoint.SetActive(
            heroes is not null && (showRedPointByFreeTalent || heroes.NormalTalentPointCanUse(hero))
        );
        mSoldierRedPoint.SetActive(heroes?.SoldierCanUpgradeOrEvo(hero) == true);
        mSkillRedPoint.SetActive(heroes?.HeroSkillCanUpgrade(hero) == true);
        UpdateUpStageRedPoint();
    }

    /// <summary>Updates the red point that says whether the hero can get another star.</summary>
    public void UpdateUpStageRedPoint() =>
        mAdvancedRedPoint.SetActive(IsOwn && Heroes?.HeroCanPromote(mGeneral) == true);

    public override void OnHide()
    {
        mGeneral = null;
        base.OnHide();
    }

    public override void OnDestroy()
    {
        mHeroCardBackSubUI.OnDestroy();
        mSoldierFormaSubUI.OnDestroy();
        base.OnDestroy();
    }

    /// <summary>Makes a button raise an event for the hero on the page.</summary>
    /// <param name="getData">Returns the data of the event for the hero on the page.</param>
    void RaiseOnClick(CButton button, int eventType, Func<General, object> getData) =>
        button.Clicked.Add(() =>
        {
            if (mGeneral is { } hero)
                Raise(eventType, getData(hero));
        });

    void RaiseValueOnClick(CButton button, HeroPropDetailService.PropDetailType value) =>
        button.Clicked.Add(() =>
        {
            if (mGeneral is { InHandBook: false } hero)
                Raise(CLICK_ICON, new HeroPropDetailService.Arguments(hero, value));
        });

    // ---------- the card

    void Turn(bool toBack)
    {
        if (mCard.Rotating || mCard.Rotated == toBack)
            return;
        if (toBack)
            mCard.PlayForward();
        else
            mCard.PlayReverse();
        API.Sound.PlayUIAudio("ButtonClick");
    }

    static void PlayEffect(EffectWatcher effect, string sound)
    {
        effect.PlayOnce();
        API.Sound.PlayUIAudio(sound);
    }

    void SetBtnColor()
    {
        mArrowLeft.Color = nCurGeneralIndex > 0 ? Colors.White : grey;
        mArrowRight.Color = nCurGeneralIndex >= 0 && nCurGeneralIndex < generals.Count - 1 ? Colors.White : grey;
    }

    /// <summary>
    /// Shows the hero who is this many places further in the list, unless the arrow was only just clicked.
    /// </summary>
    void Step(CButton arrow, int offset)
    {
        if (nCurGeneralIndex < 0 || generals.ElementAtOrDefault(nCurGeneralIndex + offset) is not { } listedHero)
            return;
        if (!API.ButtonCool.Click(arrow.Owner, StepSeconds))
            return;
        nCurGeneralIndex += offset;
        SetBtnColor();
        // The hero may have changed or left the player since the list was filled.
        var newHero =
            mFromType == HeroCardPhoto.Type.HERO_CARD_INFO ? Heroes?.GetGeneralByUID(listedHero.strUID) : listedHero;
        if (newHero is null)
            return;
        UpdateGeneral(newHero);
        Raise(SWITCH_HERO, newHero);
    }

    /// <summary>Returns the card that another hero needs to evolve to this one, or null.</summary>
    static General? FindEvolutionCard(General hero) =>
        DSerMgr.Ins.GetEvoInfoByNewHeroID(hero.strID) is { } row ? Heroes?.GetCard(row.ConsumeCardID) : null;

    void OnEvolution()
    {
        if (DSerMgr.Ins.GetEvoInfoByHeroID(mGeneral?.strID) is not { } row)
            return;
        API.UIService.Open<HeroEvoPanelService>(row);
        Close();
    }

    // ---------- values

    static void ResetHeroInfo(General copy)
    {
        const int stamina = 100;
        const int troops = 200;
        copy.nLevel = 1;
        copy.lExp = 0;
        copy.lMaxExp = Tables.Get<HeroLevelSerializer>()?.GetHeroLevelInfo(1)?.Exp ?? 0;
        copy.nStamina = stamina;
        copy.nMaxStamina = stamina;
        copy.nCurSoldiers = 1;
        copy.nMaxSoldiers = troops;
    }

    void InitHeroCardInfo(General hero)
    {
        var isOwn = IsOwn;
        var allStars = HeroLevels.HasAllStars(hero.nStage, hero.nColor);
        ShowValues(hero);
        ShowSkill(hero);
        mLevel.text = API.Text.GetUIString("HeroCardInfoPanel_Level", hero.nLevel);
        ShowBar(mSliderLevel, mSliderLevelText, hero.lExp, hero.lMaxExp);
        ShowBar(mSliderStrength, mSliderStrengthText, (long)hero.nStamina, hero.nMaxStamina);
        ShowBar(mSoldierValue, mSoldierValueText, hero.nCurSoldiers, hero.nMaxSoldiers);
        var nextLevelCap = HeroLevelCap.GetNext(hero);
        if (isOwn && nextLevelCap > 0)
            mSliderLevelText.text = API.Text.GetUIString("UI_BreakthroughLv", nextLevelCap);
        SetHeroLockState(hero.ProtectState);
        mExpBtn.Owner.SetActive(isOwn);
        mBtnLock.Owner.SetActive(isOwn);
        mBtnReset.Owner.SetActive(isOwn && hero.nLevel > 1);
        mBtnAdvanced.Owner.SetActive(isOwn && !allStars);
        mBtnEvo.Owner.SetActive(isOwn && allStars && HeroManager.Instance.HeroCanEvo(hero.strID));
        mPolicyBtnShow.Owner.SetActive(
            isOwn && hero.Policy >= PolicyOfOfficers && hero.AssistJob == HeroAssistDef.AssistJobType.AJT_NONE
        );
        mEvoHeroStrID = "";
        if (mFromType == HeroCardPhoto.Type.ILLUSTRATED && API.Role.IsNewWorld)
            mEvoHeroStrID = DSerMgr.Ins.GetEvoInfoByHeroID(hero.strID)?.NewHeroID ?? "";
        mBtnEvoReview.Owner.SetActive(mEvoHeroStrID.Length > 0);
        ShowFormationChangeEffect(0, 0);
    }

    static void ShowBar(Slider bar, CText text, long value, long maxValue)
    {
        bar.Value = maxValue > 0 ? (float)value / maxValue : 0;
        text.text = API.Text.GetUIString("HeroCardInfoPanel_Scale", value, maxValue);
    }

    void ShowValues(General hero)
    {
        if (Tables.Get<HeroPropPackSerializer>()?.GetPackInfo(hero.nGrowthAddID) is not { } valuesPerLevel)
        {
            LogHelper.LogError("HeroCardInfoPanel: no growth pack ", hero.nGrowthAddID, " for ", hero.strID);
            return;
        }
        HeroManager.Instance.GetAddProp(hero, out var attack, out var defence, out var develop, out var policy);
        ShowValue(mAttack, "attack", hero.Attack, attack, valuesPerLevel.AtkAdd);
        ShowValue(mDefend, "defend", hero.Defense, defence, valuesPerLevel.DefAdd);
        ShowValue(mSpeed, "speed", hero.Develop, develop, valuesPerLevel.DevelopAdd);
        ShowValue(mPolitics, "politics", hero.Policy, policy, valuesPerLevel.PolicyAdd);

        static void ShowValue(CButton button, string name, float value, float bonus, float perLevel)
        {
            var ownValue = Wording.FullAmount((long)MathF.Ceiling(bonus > 0 ? value - bonus : value));
            FindText("Value").text = bonus > 0 ? $"{ownValue}+{Wording.Decimal(bonus)}" : ownValue;
            FindText("plus").text = API.Text.GetUIString("UIHeroBoardPanel10", perLevel); // "+{0} per level"
            CText FindText(string child) => button.Transform.Find(name + child)!.Owner.Get<CText>()!;
        }
    }

    void ShowSkill(General hero)
    {
        var (skill, level) = HeroManager.GetSkill(hero);
        mBtnSkill.Owner.SetActive(skill is not null);
        mSkillName.text = skill is null
            ? API.Text.GetSysString("HeroCardInfoPanel_SkillInfoNull")
            : API.Text.GetUIString(skill.Name);
        mSkillLv.text = skill is null ? "" : API.Text.GetUIString("HeroCardInfoPanel_SkillLevel", level);
        mSkillInfo.text = skill is null ? "" : API.UITools.GetSkillLevelDesc(skill, level);
        if (skill is not null)
            API.UITools.SetSkillImage(mSkillIcon, skill.TextureName);
    }
}
