/*
 * Compares a hero with the same hero one star higher and raises SURE_ADVANCE when the player
 * confirms. Refresh reads the hero again, fills both hero items and the card cost, and leaves the
 * price and the gains to ShowAttr. It runs from OnShow and again whenever the service sees the
 * hero change, so it must stay repeatable. The two hero items are taken from API.CommonUI in
 * OnStart and handed back in OnDestroy.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>The window for adding a star to a hero. It compares the hero before and after.</summary>
[Layout("HeroCardAdvancePanel")]
public sealed class HeroCardAdvancePanel : IPanel, IFollowsPurse
{
    /// <summary>Raised with the hero when the player confirms the next star.</summary>
    public const int SURE_ADVANCE = 1001;

    [Child("Mask")]
    CButton mBtnMask = null!;

    [Child("UI/BtnBack")]
    CButton mBtnBack = null!;

    [Child("UI/BtnSure")]
    CButton mBtnSure = null!;

    [Child("UI/BtnGetWay")]
    CButton mBtnGetWay = null!;

    [Child("UI/HeroCompare/PropChange")]
    SceneObject mProps = null!;

    [Child("UI/HeroCompare/Before")]
    SceneObject mBefore = null!;

    [Child("UI/HeroCompare/After")]
    SceneObject mAfter = null!;

    [Child("UI/ExpendName")]
    CText mExpendName = null!;

    [Child("UI/ExpendNum")]
    CText mExpendNum = null!;

    [Child("UI/CostName")]
    CText mTextCost = null!;

    HeroItem? mBeforeHeroItem;
    HeroItem? mAfterHeroItem;
    General? mGeneral;

    /// <summary>
    /// Asks for the latest data on each read, so the service sees a new star even before Refresh
    /// has updated mGeneral.
    /// </summary>
    public General? Hero => GeneralInfoService.GetLatest(mGeneral);

    /// <summary>The card that the next star costs.</summary>
    public string MaterialId { get; private set; } = "";

    public override void OnStart()
    {
        base.OnStart();
        mBtnMask.Clicked.Add(Close);
        mBtnBack.Clicked.Add(Close);
        mBtnSure.Clicked.Add(OnClickBtnSureHandler);
        mBtnGetWay.Clicked.Add(() => AcquiringWayPanelService.OpenForHero(mGeneral?.strID ?? ""));
        mBeforeHeroItem = API.CommonUI.PopHeroItem(mBefore.Transform);
        mAfterHeroItem = API.CommonUI.PopHeroItem(mAfter.Transform);
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        mGeneral = varStore?.Get<General>();
        Refresh();
    }

    /// <summary>
    /// Shows the hero's current state. After the last star it only waits for the server's answer, which closes the
    /// window.
    /// </summary>
    public void Refresh()
    {
        mGeneral = Hero;
        if (mGeneral is not { } hero)
        {
            Close();
            return;
        }
        // Set before the return below, so that the button is off after the last star while the
        // earlier comparison stays visible.
        mBtnSure.Interactable = !HeroLevels.HasAllStars(hero.nStage, hero.nColor);
        if (!mBtnSure.Interactable)
            return;
        // Only the star count of the clone is raised, and the real hero stays untouched. With
        // nStage 2, the second item shows 3. The gains in attack and the other values come from
        // the tables in ShowAttr.
        var heroAfter = hero.Clone();
        heroAfter.nStage++;
        mBeforeHeroItem?.SetData(hero, showPhotoByGained: true);
        mAfterHeroItem?.SetData(heroAfter, showPhotoByGained: true);
        if (HeroManager.Instance.GetHeroUpMatByHeroId(hero.strID) is { } card)
        {
            MaterialId = card.ID;
            mExpendName.text = HeroManager.GetName(card.ID);
            mExpendNum.text = Wording.Cost(MaterialInfoService.Count(card.ID), 1);
        }
        ShowAttr(hero);
    }

    public override void OnDestroy()
    {
        API.CommonUI.PushHeroItem(mBeforeHeroItem);
        API.CommonUI.PushHeroItem(mAfterHeroItem);
        base.OnDestroy();
    }

    void ShowAttr(General hero)
    {
        if (Tables.Get<HeroStageSerializer>()?.GetHeroStageInfo(hero.strID, hero.nStage + 1) is not { } nextStage)
            return;
        if (HeroCosts.GetPrice(nextStage.ConsumeMoney, hero.nColor) is { } price)
            mTextCost.text = HeroCosts.FormatPrice(price);
        // This changes only the look. Interactable stays true, so a click still reaches the
        // handler, which can tell the player that the card is missing.
        mBtnSure.LooksDisabled = !HeroUpgrades.CanAddStar(hero);
        var gains = HeroManager.GetPack(Tolerant.Int(nextStage.AddPropsID))?.PropList ?? [];
        ShowValue("Attack", hero.Attack, "AtkAdd");
        ShowValue("Defense", hero.Defense, "DefAdd");
        ShowValue("Command", hero.Develop, "DevelopAdd");
        ShowValue("Domestic", hero.Policy, "PolicyAdd");
        WriteValues("Talent", hero.AllTalentPoint, GetTalentPoints(hero.strID, hero.nStage + 1));

        // Adds up the entries of the pack with this name. If there are none the gain is 0, and
        // WriteValues leaves out the bracket.
        void ShowValue(string row, float value, string name) =>
            WriteValues(row, value, gains.Where(prop => prop.PropName == name).Sum(static prop => prop.PropVaule));

        void WriteValues(string row, float value, float gain)
        {
            CText FindText(string child) => mProps.Transform.Find($"{row}/{child}")!.Owner.Get<CText>()!;
            // The sum is cut to a whole number after adding. A value of 100.6 with a gain of 1.5
            // is cut to 100 before and 102 after, so the two can differ by more than the gain.
            FindText("textBeforeValue").text = Wording.FullAmount((long)value);
            FindText("textAfterValue").text =
                Wording.FullAmount((long)(value + gain)) + (gain > 0 ? $" (+{Wording.Decimal(gain)})" : "");
        }
    }

    /// <summary>Returns how many talent points a star brings.</summary>
    static int GetTalentPoints(string hero, int star)
    {
        // Takes two lookups: the star's bonus entry names a row of the point table, and the hero's
        // SuperCard flag picks the column. If either entry is missing, the star brings 0 points.
        if (
            Tables.Get<PropAffectSerializer>()?.GetPropAffectTypeType(HeroLevels.StarBonus, star) is not { } effect
            || Tables.Get<HeroPointSerializer>()?.Get(effect.Output) is not { } points
        )
            return 0;
        return HeroManager.Instance.GetHeroInfoByHeroId(hero)?.SuperCard == TableFlag.Yes
            ? points.SuperPoint
            : points.NormalPoint;
    }

    void OnClickBtnSureHandler()
    {
        if (mGeneral is not { } hero)
            return;
        // Without a card the player only gets a message. Otherwise the request is given the hero's
        // strUID together with the card count, a pair that changes when a card is used up.
        if (MaterialInfoService.Count(MaterialId) == 0)
            API.CommonUI.ShowSystemText(API.Text.GetSysString("HeroCardAdvancePanel_LackMat"));
        else
            SingleRequest.Send(
                mBtnSure.Owner,
                () => (hero.strUID, MaterialInfoService.Count(MaterialId)),
                () => Raise(SURE_ADVANCE, hero)
            );
    }
}
