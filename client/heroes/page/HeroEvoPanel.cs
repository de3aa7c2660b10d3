/*
 * Compares a hero with the form it evolves into and lists the conditions and the price. OnShow
 * takes the configuration row, Refresh finds the player's hero and the card of the new form, and
 * ShowForms prepares that card and fills both sides. The service calls Refresh again when the hero
 * changes, so Refresh also decides whether the window closes, stays as it is or is redrawn. The
 * evolve button raises SEND_CSMSG_EVO_HERO with the row, from which the service makes the order.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>The window for evolving a hero. It compares the current form with the new one.</summary>
[Layout("HeroEvoPanel")]
public sealed class HeroEvoPanel : IPanel, IFollowsPurse
{
    /// <summary>Raised when the player evolves the hero. Value: the configuration of the evolution.</summary>
    public const int SEND_CSMSG_EVO_HERO = 1001;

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
    /// <summary>
    /// Null until ShowForms has run once. Refresh uses this to tell a failed opening from a later
    /// gap in the data.
    /// </summary>
    General? mBeforeGeneral;
    /// <summary>
    /// The card of the new form, with the level, soldiers and talent points that follow from the
    /// old hero written into it by ShowForms.
    /// </summary>
    General? mAfterGeneral;

    public General? Hero => mBeforeGeneral;

    public override void OnStart()
    {
        base.OnStart();
        mBtnMask.Clicked.Add(Close);
        mBtnClose.Clicked.Add(Close);
        mBeforeOpen.Clicked.Add(() =>
        {
            if (mBeforeGeneral is { } hero)
                NewHeroCardInfoPanelSvr.OpenFor(hero);
        });
        mAfterOpen.Clicked.Add(() =>
        {
            if (mAfterGeneral is { } hero)
                NewHeroCardInfoPanelSvr.OpenPreview(hero);
        });
        mBeforeSkill.Clicked.Add(() => OpenSkill(mBeforeGeneral));
        mAfterSkill.Clicked.Add(() => OpenSkill(mAfterGeneral));
        mBeforeTalents.Clicked.Add(() => OpenTalents(mBeforeGeneral));
        mAfterTalents.Clicked.Add(() => OpenTalents(mAfterGeneral));
        mBtnGetWay.Clicked.Add(() => AcquiringWayPanelService.OpenForEvolution(mEvoInfo?.ConsumeCardID ?? ""));
        mEvoBtn.Clicked.Add(() =>
        {
            if (mBeforeGeneral is not { } hero || mEvoInfo is not { } row)
                return;
            // The hero keeps its strUID when it evolves, while strID names its form. The looked-up
            // strID therefore changes once the evolution has reached the stored data.
            SingleRequest.Send(
                mEvoBtn.Owner,
                () => GeneralInfoService.FindByUID(hero.strUID)?.strID,
                () => Raise(SEND_CSMSG_EVO_HERO, row)
            );
        });
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        mEvoInfo = varStore?.Get<DHeroEvoInfo>();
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
        var currentHero = GeneralInfoService.FindByUID(mBeforeGeneral?.strUID);
        // Same strUID but another strID means that the hero now has a new form. A hero that isn't
        // found doesn't count as evolved and is left to the next check.
        if (currentHero is not null && currentHero.strID != mBeforeGeneral?.strID)
        {
            Close();
            return;
        }
        if (
            mEvoInfo is not { } row
            || API.DataService.Running<GeneralInfoService>() is not { } heroes
            || heroes.GetGeneralByID(row.HeroID) is not { } oldHero
            || heroes.GetCard(row.NewHeroID) is not { } newHero
        )
        {
            // If the forms were shown before, they stay. On a first opening there is nothing to
            // keep, so the window closes, with a message if a configuration row was given.
            if (mBeforeGeneral is not null)
                return;
            if (mEvoInfo is not null)
                API.CommonUI.ShowSystemText(
                    API.Text.GetSysString("HeroEvo_Nobody", API.Text.GetNameString(mEvoInfo.HeroID))
                );
            Close();
            return;
        }
        ShowForms(oldHero, newHero, row);
    }

    void ShowForms(General oldHero, General newHero, DHeroEvoInfo row)
    {
        mBeforeGeneral = oldHero;
        mAfterGeneral = newHero;
        // From here on newHero is turned into a preview. All these values must be written before
        // the Show methods below, which read them from newHero.
        HeroManager.Instance.SetEvoHeroLv(newHero, oldHero.nLevel);
        // The hero keeps the soldiers, but loses two talent points for each star.
        newHero.nSoldierLvType = oldHero.nSoldierLvType;
        newHero.nSoldier = oldHero.nSoldier;
        newHero.nColSoldierType = oldHero.nColSoldierType;
        newHero.AllTalentPoint = EvolutionRules.TalentPoints(oldHero.AllTalentPoint, oldHero.nStage);
        // Both talent fields are equal in the preview, whatever part of the old hero's points is
        // still free.
        newHero.TalentPoint = newHero.AllTalentPoint;
        ShowHeroCardInfo(mBefore, oldHero);
        ShowHeroCardInfo(mAfter, newHero);
        ShowProps(oldHero, newHero);
        ShowCost(oldHero, row);
    }

    /// <summary>
    /// Fills either half of the window by looking up children by name, so Before and After must
    /// both contain the same names in the layout.
    /// </summary>
    static void ShowHeroCardInfo(SceneObject side, General hero)
    {
        T FindWidget<T>(string name)
            where T : class => side.Transform.Find(name)!.Owner.Get<T>()!;
        API.UITools.SetRawImage(
            FindWidget<CRawImage>("Figure"),
            ResourceDefine.Hero2048PhotoPath,
            API.UITools.Get2048HeroPath(hero.strID)
        );
        FindWidget<CText>("Name").text = API.Text.GetNameString(hero.strID);
        FindWidget<CText>("Name").Color = HeroColors.Of(hero.nColor);
        HeroManager.Instance.SetHereStar(side.Transform.Find("Stars")!, hero.nColor, hero.nStage, hero.nCardType);
        var (skill, level) = HeroManager.GetSkill(hero);
        // Set in both directions, because the method runs again on the same half at each refresh.
        // Without a skill the button is hidden, the name is emptied and the icon is left alone.
        side.Transform.Find("Skill")!.Owner.SetActive(skill is not null);
        FindWidget<CText>("SkillName").text = skill is null
            ? ""
            : Wording.Level(API.Text.GetUIString(skill.Name), level);
        if (skill is not null)
            API.UITools.SetSkillImage(FindWidget<CRawImage>("Skill/Icon"), skill.TextureName);
    }

    static void OpenSkill(General? hero)
    {
        // There is no hero until ShowForms has run, and a click then does nothing.
        if (hero is not null)
            API.UIService.Open<HeroSkillUpPanelService>(new HeroSkillUpPanelService.Arguments(hero));
    }

    static void OpenTalents(General? hero)
    {
        if (hero is not null)
            API.UIService.Open<HeroTalentTreePanelService>(new HeroTalentTreePanelService.Arguments(hero));
    }

    void ShowProps(General oldHero, General newHero)
    {
        HeroManager.Instance.GetAddProp(oldHero, out var attack, out var defence, out var develop, out var policy);
        var valuesPerLevel = HeroManager.GetPack(oldHero.nGrowthAddID);
        var newValuesPerLevel = HeroManager.GetPack(newHero.nGrowthAddID);
        // Bonuses of the old hero carry over only as far as this result says, so the bonus on the
        // After side can differ from the one on the Before side.
        var kept = HeroManager.Instance.GetBonusesKeptInEvolution(
            oldHero,
            HeroManager.Instance.GetHeroInfoByHeroId(newHero.strID)
        );
        ShowValue("Attack", "Before", oldHero.Attack, attack, valuesPerLevel?.AtkAdd);
        ShowValue("Defense", "Before", oldHero.Defense, defence, valuesPerLevel?.DefAdd);
        ShowValue("Command", "Before", oldHero.Develop, develop, valuesPerLevel?.DevelopAdd);
        ShowValue("Domestic", "Before", oldHero.Policy, policy, valuesPerLevel?.PolicyAdd);
        // The kept bonus is added here because the new form's own value comes without it. With an
        // attack of 120 and a kept bonus of 15, the text is made from 135 and 15. The Before side
        // passes the hero's value unchanged.
        ShowValue("Attack", "After", newHero.Attack + kept.Attack, kept.Attack, newValuesPerLevel?.AtkAdd);
        ShowValue("Defense", "After", newHero.Defense + kept.Defence, kept.Defence, newValuesPerLevel?.DefAdd);
        ShowValue("Command", "After", newHero.Develop + kept.Develop, kept.Develop, newValuesPerLevel?.DevelopAdd);
        ShowValue("Domestic", "After", newHero.Policy + kept.Policy, kept.Policy, newValuesPerLevel?.PolicyAdd);

        void ShowValue(string row, string side, float value, float bonus, float? perLevel)
        {
            // The path is put together from row, side and child: Attack, Before and Value give
            // Attack/textBeforeValue. Renaming one of these objects in the layout breaks the
            // lookup.
            CText FindText(string child) => mProps.Transform.Find($"{row}/text{side}{child}")!.Owner.Get<CText>()!;
            FindText("Value").text = HeroManager.FormatWithBonus(value, bonus);
            // The growth is null if the hero's growth pack wasn't found, and FormatGrowth has to
            // cope with that.
            FindText("Growth").text = HeroManager.FormatGrowth(perLevel);
        }
    }

    void ShowCost(General hero, DHeroEvoInfo row)
    {
        // Shows the present count against the required one. A hero with 3 stars whose colour
        // allows 5 passes 3 and 5.
        mStageCond.text =
            API.Text.GetUIString("HeroEvo_Stars") + "  " + Wording.Cost(hero.nStage, HeroLevels.MaxStars(hero.nColor));
        mSkillCond.text =
            API.Text.GetUIString("HeroEvo_Skill") + "  " + Wording.Cost(hero.skillLevel, EvolutionRules.SkillLevel);
        mCostCard.text =
            API.Text.GetNameString(row.ConsumeCardID)
            + "  "
            + Wording.Cost(MaterialInfoService.Count(row.ConsumeCardID), 1);
        // Each currency of the price is formatted separately. The spaces stand only between
        // entries, so a single currency has none.
        mCostMoney.text = string.Join(
            "   ",
            HeroUpgrades
                .GetEvolutionPrice(hero, row)
                .Select(static price => HeroCosts.FormatPrice(price.Key, price.Value))
        );
        // The texts above only inform the player. Whether the button works is decided by CanEvolve
        // alone, so a new condition has to go there as well as into a text.
        mEvoBtn.Interactable = HeroUpgrades.CanEvolve(hero);
    }
}
