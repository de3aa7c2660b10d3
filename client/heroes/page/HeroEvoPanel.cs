namespace Ordovan.GameLogic.UI;

/// <summary>The window for evolving a hero. It compares the current form with the new one.</summary>
[Layout("HeroEvoPanel")]
public sealed class HeroEvoPanel : IPanel, IFollowsPurse
{
    /// <summary>Raised when the player evolves the hero. Value: the configuration of the evolution.</summary>
    public const int SEND_CSMSG_EVO_HERO = 1001;

    /// <summary>Bonuses are in ten-thousandths: one of 10,000 doubles the basic value.</summary>
    const float Whole = 10_000;

    [Child("Mask")]
    CButton mBtnMask = null!;

    [Child("UI/btnClose")]
    CButton mBtnClose = null!;

    [Child("UI/BtnEvo")]
    CButton mEvoBtn = null!;

    [Child("UI/BtnGetWay")]
    CButton mBtnGetWay = null!;

    [Child("UI/Before")]
    SceneObject mBefore = null!;

    [Child("UI/After")]
    SceneObject mAfter = null!;

    [Child("UI/Before/Open")]
    CButton mBeforeOpen = null!;

    [Child("UI/After/Open")]
    CButton mAfterOpen = null!;

    [Child("UI/Before/Skill")]
    CButton mBeforeSkill = null!;

    [Child("UI/After/Skill")]
    CButton mAfterSkill = null!;

    [Child("UI/Before/Talents")]
    CButton mBeforeTalents = null!;

    [Child("UI/After/Talents")]
    CButton mAfterTalents = null!;

    [Child("UI/PropChange")]
    SceneObject mProps = null!;

    [Child("UI/Expend/StageCond")]
    CText mStageCond = null!;

    [Child("UI/Expend/SkillCond")]
    CText mSkillCond = null!;

    [Child("UI/Expend/CostCard")]
    CText mCostCard = null!;

    [Child("UI/Expend/CostMoney")]
    CText mCostMoney = null!;

    DHeroEvoInfo? mEvoInfo;
    General? mBeforeGeneral;
    General? mAfterGeneral;

    public General? Hero => mBeforeGeneral;

    public override void OnStart()
    {
        base.OnStart();
        mBtnMask.Clicked.Add(Close);
        mBtnClose.Clicked.Add(Close);
        mBeforeOpen.Clicked.Add(() => OpenPage(mBeforeGeneral, HeroCardPhoto.Type.HERO_CARD_INFO));
        mAfterOpen.Clicked.Add(() => OpenPage(mAfterGeneral, HeroCardPhoto.Type.ILLUSTRATED));
        mBeforeSkill.Clicked.Add(() => OpenSkill(mBeforeGeneral, HeroCardPhoto.Type.HERO_CARD_INFO));
        mAfterSkill.Clicked.Add(() => OpenSkill(mAfterGeneral, HeroCardPhoto.Type.ILLUSTRATED));
        mBeforeTalents.Clicked.Add(() => OpenTalents(mBeforeGeneral));
        mAfterTalents.Clicked.Add(() => OpenTalents(mAfterGeneral));
        mBtnGetWay.Clicked.Add(() =>
            API.UIService.Open<AcquiringWayPanelService>(
                new AcquiringWayPanelService.Arguments(
                    AcquirType.HeroEvoCard,
                    API.DataService.Running<GeneralInfoService>()?.GetCard(mEvoInfo?.ConsumeCardID ?? "")
                )
            )
        );
        mEvoBtn.Clicked.Add(() =>
        {
            if (mBeforeGeneral is not { } hero || mEvoInfo is not { } row)
                return;
            Spending.Send(
                mEvoBtn.Owner,
                () => API.DataService.Running<GeneralInfoService>()?.GetGeneralByUID(hero.strUID)?.strID,
                () => Raise(SEND_CSMSG_EVO_HERO, row)
            );
        });
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        mEvoInfo = varStore?.Get<object>() switch
        {
            DHeroEvoInfo row => row,
            General card => DSerMgr.Ins.GetEvoInfoByConsumeID(card.strID),
            _ => null,
        };
        Refresh();
    }

    /// <summary>
    /// Shows both forms, or closes the window if the player doesn't have the hero. During a reconnect the heroes are
    /// missing for a moment, so the window then stays as it is.
    /// </summary>
    public void Refresh()
    {
        // Close the window if the hero has evolved. This is also checked here because the server's answer may have been
        // lost with the connection.
        var currentHero = API.DataService.Running<GeneralInfoService>()?.GetGeneralByUID(mBeforeGeneral?.strUID);
        if (currentHero is not null && currentHero.strID != mBeforeGeneral?.strID)
        {
            Close();
            return;
        }
        if (
            mEvoInfo is not { } row
            || API.DataService.Running<GeneralInfoService>() is not { } heroes
            || heroes.GetGeneralByID(row.HeroID) is not { } before
            || heroes.GetCard(row.NewHeroID) is not { } after
        )
        {
            if (mBeforeGeneral is not null)
                return;
            if (mEvoInfo is not null)
                API.CommonUI.ShowSystemText(
                    API.Text.GetSysString("HeroEvo_Nobody", API.Text.GetNameString(mEvoInfo.HeroID))
                );
            Close();
            return;
        }
        mBeforeGeneral = before;
        mAfterGeneral = after;
        HeroManager.Instance.SetEvoHeroLv(after, before.nLevel);
        // The hero keeps the soldiers, and the talent points that didn't come from stars.
        after.nSoldierLvType = before.nSoldierLvType;
        after.nSoldier = before.nSoldier;
        after.nColSoldierType = before.nColSoldierType;
        after.AllTalentPoint = EvolutionRules.TalentPoints(before.AllTalentPoint, before.nStage);
        after.TalentPoint = after.AllTalentPoint;
        ShowHeroCardInfo(mBefore, before);
        ShowHeroCardInfo(mAfter, after);
        ShowProps(before, after);
        ShowCost(before, row);
    }

    static void ShowHeroCardInfo(SceneObject side, General hero)
    {
        T At<T>(string name)
            where T : class => side.Transform.Find(name)!.Owner.Get<T>()!;
        API.UITools.SetRawImage(
            At<CRawImage>("Figure"),
            ResourceDefine.Hero2048PhotoPath,
            API.UITools.Get2048HeroPath(hero.strID),
            "default"
        );
        At<CText>("Name").text = API.Text.GetNameString(hero.strID);
        At<CText>("Name").Color = HeroColors.Of(hero.nColor);
        HeroManager.Instance.SetHereStar(side.Transform.Find("Stars")!, hero.nColor, hero.nStage, hero.nCardType);
        var (skill, level) = HeroManager.SkillOf(hero);
        side.Transform.Find("Skill")!.Owner.SetActive(skill is not null);
        At<CText>("SkillName").text = skill is null ? "" : Wording.Level(API.Text.GetUIString(skill.Name), level);
        if (skill is not null)
            API.UITools.SetSkillImage(At<CRawImage>("Skill/Icon"), skill.TextureName);
    }

    static void OpenPage(General? hero, HeroCardPhoto.Type from)
    {
        if (hero is not null)
            API.UIService.Open<NewHeroCardInfoPanelSvr>(new NewHeroCardInfoPanelSvr.Arguments(hero, from));
    }

    static void OpenSkill(General? hero, HeroCardPhoto.Type from)
    {
        if (hero is not null)
            API.UIService.Open<HeroSkillUpPanelService>(new HeroSkillUpPanelService.Arguments(hero, from));
    }

    static void OpenTalents(General? hero)
    {
        if (hero is not null)
            API.UIService.Open<HeroTalentTreePanelService>(new HeroTalentTreePanelService.Arguments(hero));
    }

    void ShowProps(General before, General after)
    {
        HeroManager.Instance.GetAddProp(before, out var attack, out var defence, out var develop, out var policy);
        HeroManager.Instance.GetEvoHeroAddProp(
            before,
            out var attackStays,
            out var defenceStays,
            out var developStays,
            out var policyStays
        );
        var growth = HeroManager.Pack(before.nGrowthAddID);
        var growthThen = HeroManager.Pack(after.nGrowthAddID);
        // Bonuses from stars and talent points are lost. Those from books and equipment, and those for all heroes of
        // the player, are kept.
        var talents = API.DataService.Running<HeroTalentDataService>();
        var card = HeroManager.Instance.GetHeroInfoByHeroId(after.strID);
        var stars = HeroManager.Instance.GetStagePropDetail(before);
        var points = talents?.GetTalentProp(before.objIndex);
        attackStays +=
            GetOtherBonuses(before.AtkAdd, growth?.AtkAdd, attackStays, "AtkAdd")
            + (card?.AtkInit ?? 0) * before.AtkMul / Whole;
        defenceStays +=
            GetOtherBonuses(before.DefAdd, growth?.DefAdd, defenceStays, "DefAdd")
            + (card?.DefInit ?? 0) * before.DefMul / Whole;
        developStays += GetOtherBonuses(before.DevelopAdd, growth?.DevelopAdd, developStays, "DevelopAdd");
        policyStays += GetOtherBonuses(before.PolicyAdd, growth?.PolicyAdd, policyStays, "PolicyAdd");
        Show("Attack", "Before", before.Attack, attack, growth?.AtkAdd);
        Show("Defense", "Before", before.Defense, defence, growth?.DefAdd);
        Show("Command", "Before", before.Develop, develop, growth?.DevelopAdd);
        Show("Domestic", "Before", before.Policy, policy, growth?.PolicyAdd);
        Show("Attack", "After", after.Attack + attackStays, attackStays, growthThen?.AtkAdd);
        Show("Defense", "After", after.Defense + defenceStays, defenceStays, growthThen?.DefAdd);
        Show("Command", "After", after.Develop + developStays, developStays, growthThen?.DevelopAdd);
        Show("Domestic", "After", after.Policy + policyStays, policyStays, growthThen?.PolicyAdd);

        // Returns the bonuses from all other sources, without rounding errors.
        float GetOtherBonuses(float added, float? perLevel, float known, string name) =>
            Math.Max(
                0,
                MathF.Floor(
                    added
                        - (perLevel ?? 0) * (before.nLevel - 1)
                        - known
                        - (stars?.GetValueOrDefault(name) ?? 0)
                        - (points?.GetValueOrDefault(name) ?? 0)
                        + 0.01f
                )
            );

        void Show(string part, string side, float value, float bonus, float? perLevel)
        {
            CText At(string which) => mProps.Transform.Find($"{part}/text{side}{which}")!.Owner.Get<CText>()!;
            At("Value").text = HeroManager.FormatWithBonus(value, bonus);
            At("Growth").text = HeroManager.FormatGrowth(perLevel);
        }
    }

    void ShowCost(General hero, DHeroEvoInfo row)
    {
        mStageCond.text = API.Text.GetUIString("HeroEvo_Stars") + "  " + Wording.Cost(hero.nStage, hero.nColor);
        mSkillCond.text =
            API.Text.GetUIString("HeroEvo_Skill") + "  " + Wording.Cost(hero.skillLevel, EvolutionRules.SkillLevel);
        mCostCard.text =
            API.Text.GetNameString(row.ConsumeCardID)
            + "  "
            + Wording.Cost(
                API.DataService.Running<MaterialInfoService>()?.GetMaterialCardCount(row.ConsumeCardID) ?? 0,
                1
            );
        mCostMoney.text = string.Join(
            "   ",
            HeroManager.EvolutionPrice(hero, row).Select(static price => HeroCosts.Price(price.Key, price.Value))
        );
        mEvoBtn.Interactable = HeroManager.Instance.CalculateHeroEvoCost(hero, row);
    }
}
