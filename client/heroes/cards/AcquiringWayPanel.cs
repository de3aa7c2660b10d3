using static Ordovan.GameLogic.Service.AcquirGetWay;

namespace Ordovan.GameLogic.UI;

/// <summary>The window that describes a card: whether the player has ever had it, and where to get it.</summary>
[Layout("AcquiringWayPanel")]
public sealed class AcquiringWayPanel : IPanel
{
    [Child("Mask")]
    CButton mBtnMask = null!;

    [Child("Area/Close")]
    CButton mbtnClose = null!;

    [Child("Area/ShowInfo/Item")]
    PropItemBase mItem = null!;

    [Child("Area/ShowInfo/Name")]
    CText mNameTxt = null!;

    [Child("Area/ShowInfo/txtLockInfo")]
    CText mLockInfoTxt = null!;

    [Child("Area/ShowInfo/txtDesc")]
    CText mDescTxt = null!;

    [Child("Area/UnlockInfo/Text")]
    CText mGetWayTxt = null!;

    [Child("Area/UnlockInfo/BtnGo")]
    CButton mbtnGo = null!;

    AcquirGetWay mAcquirGetWay;

    /// <summary>
    /// The soldiers to search for on the map when the player clicks the button, as in the column SoldierLvType.
    /// </summary>
    int mSoldierLvType;

    static GeneralInfoService? Heroes => API.DataService.Running<GeneralInfoService>();

    static string Text(string key, params ReadOnlySpan<object?> values) => API.Text.GetUIString(key, [.. values]);

    public override void OnStart()
    {
        base.OnStart();
        mBtnMask.Clicked.Add(Close);
        mbtnClose.Clicked.Add(Close);
        mbtnGo.Clicked.Add(OnClickGo);
        // Don't open the card's details on a tap, because that window would be hidden below this one.
        mItem.Init(static () => { });
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        if (varStore?.Get<AcquiringWayPanelService.Arguments>() is not { } arguments)
            return;
        switch (arguments.Kind)
        {
            case AcquirType.Soldier:
                ShowSoldierInfo(arguments.Soldiers);
                break;
            case AcquirType.Skill:
                ShowSkill(arguments.HeroColor);
                break;
            case AcquirType.Hero:
                ShowHero(arguments.Card);
                break;
            case AcquirType.HeroEvoCard:
                ShowEvolutionCard(arguments.Card);
                break;
        }
    }

    public override void OnDestroy()
    {
        mItem?.Destroy();
        base.OnDestroy();
    }

    void ShowHero(string hero)
    {
        var isOwned = Heroes?.FindOwned(hero) is not null;
        ShowCard(
            hero,
            "UI_AcquiringWay_02", // "hero"
            // If the player already has the hero, say that the card adds a star.
            isOwned ? Text("UITavernHadHeroDesc") : GetHint("UI_AcquringWay_LockTips_1_", hero),
            PubRecruit,
            Text(GetFirstForm(hero) + "_GetWayDesc")
        );
    }

    /// <summary>
    /// Returns the hero's first form. An evolved hero still gets new stars from the cards of that form.
    /// </summary>
    static string GetFirstForm(string hero) =>
        DSerMgr.Ins.GetEvoInfoByNewHeroID(hero) is { } evolution ? GetFirstForm(evolution.HeroID) : hero;

    static bool HasEverHad(string? card) => Heroes?.IsHadByID(card) == true;

    /// <summary>Returns the text whose key ends in 1 if the player has ever had the card, otherwise in 0.</summary>
    static string GetHint(string keyWithoutNumber, string? card) => Text(keyWithoutNumber + (HasEverHad(card) ? 1 : 0));

    /// <summary>Shows a card, whether the player has ever had it, and where to get it.</summary>
    void ShowCard(string card, string kindKey, string description, AcquirGetWay way, string wayDescription)
    {
        mAcquirGetWay = way;
        mItem.SetData(card, amount: 0);
        mItem.SetOnlyShowIcon(true);
        mNameTxt.text = HeroManager.GetName(card);
        mLockInfoTxt.text = Text(
            // "Found before: {0}" / "Not found yet: {0}"
            HasEverHad(card) ? "UI_AcquringWay_LockState_0" : "UI_AcquringWay_LockState_1",
            Text(kindKey)
        );
        mDescTxt.text = description;
        mGetWayTxt.text = wayDescription;
        mbtnGo.Owner.SetActive(true);
    }

    /// <summary>Shows a card with which a hero evolves. Players read "crown".</summary>
    void ShowEvolutionCard(string card)
    {
        ShowCard(
            card,
            "UI_AcquiringWay_05", // "crown"
            // The text says whether the player has ever had the evolved hero, not the card for evolving.
            GetHint("UI_AcquringWay_LockTips_4_", DSerMgr.Ins.GetEvoInfoByConsumeID(card)?.NewHeroID),
            ExploitShop,
            Text($"HeroEvoCard{HeroManager.Instance.GetHeroInfoByHeroId(card)?.Color}_GetWayDesc")
        );
        ShowUnlockEra(card);
    }

    /// <summary>
    /// Names the era in which shops begin to sell the card for evolving (the "crown"), if that era is still to
    /// come.
    /// </summary>
    void ShowUnlockEra(string card)
    {
        var neededWorldType = EvolutionRules.WorldTypeOfCards(DSerMgr.Ins.GetHeroEvoStage(card));
        if (API.Role.WorldType >= neededWorldType)
            return;
        mGetWayTxt.text +=
            "\n"
            + Text(
                "UI_SoldierEvoBtn2", // "From the era "{0}" on"
                API.DataService.Running<WorldTrendDataService>()?.GetTrendName(WorldTypes.EraOf(neededWorldType))
            );
        mbtnGo.Owner.SetActive(false);
    }

    /// <summary>Shows the treatise that raises the skill of heroes of this quality.</summary>
    void ShowSkill(int color)
    {
        if (HeroManager.Instance.GetSkillUpMatByColor(color) is not { } card)
            return;
        ShowCard(
            card.ID,
            "UI_AcquiringWay_04", // "treatise"
            Text("UI_AcquringWay_LockTips_3_0"), // "Raises your hero's skill."
            ExploitShop,
            Text("UI_AcquringWay_GetWay_3") // "Found in chests, and sold for merit."
        );
    }

    /// <summary>
    /// Shows where to get a soldier card. Promoted soldiers have a card of their own. Cards that aren't found on the
    /// map are sold in shops.
    /// </summary>
    void ShowSoldierInfo(int levelType)
    {
        if (Tables.Get<SoldierSubTypeLvSerializer>()?.GetSoldierInfoByType(levelType) is not { } soldiers)
            return;
        var promotionCard = Tables
            .Get<DSoldierEvoSer>()
            ?.GetByTargetSoldierLvType(levelType)
            ?.ConsumeItem.FirstOrDefault()
            ?.ItemName;
        var card = promotionCard ?? soldiers.ConsumeItem;
        (var land, mSoldierLvType) = FindLand(card, levelType);
        var shop = soldiers.Color == HeroQuality.Great ? NationShop : ExploitShop;
        ShowCard(
            card,
            promotionCard is null ? "UI_AcquiringWay_03" : "UI_AcquiringWay_06", // "manual for soldiers" / "commission"
            promotionCard is null ? GetHint("UI_AcquringWay_LockTips_2_", card) : HeroManager.Instance.GetDesc(card),
            land is null ? shop : Map,
            land is not null
                ? Text("UI_AcquringWay_GetWay_2_1", Text(land.Remark)) // "Found on the map: {0}"
                : Text(shop == NationShop ? "ArmEvolutionCard1_GetWayDesc" : card + "_GetWayDesc")
        );
    }

    /// <summary>
    /// Returns the land where the player can get a card for these soldiers, or null, and the soldiers by which the
    /// search finds that land. If a promotion takes two cards and only the second one is found on the map, it is the
    /// land for the second one.
    /// </summary>
    static (ResourcesblockInfo? Land, int Soldiers) FindLand(string card, int soldiers)
    {
        var lands = Tables.Get<ResourcesBlockSerializer>();
        if (lands?.GetRscByCard(card) is { } land)
            return (land, soldiers);
        var promotion = Tables
            .Get<DSoldierEvoSer>()
            ?.mArrays?.FirstOrDefault(row => row.ConsumeItem is [var firstCard, _, ..] && firstCard.ItemName == card);
        return promotion is not null && lands?.GetRscByCard(promotion.ConsumeItem[1].ItemName) is { } secondLand
            ? (secondLand, promotion.SoldierLvType)
            : (null, soldiers);
    }

    void OnClickGo()
    {
        switch (mAcquirGetWay)
        {
            case PubRecruit:
                PubRecruitPanelService.GoThere();
                break;
            case Map:
                API.GoToTools.GoToWindow<ResearchPanelService>(
                    VarStores.Of(
                        new ResearchPanelService.Arguments(ResearchPanelService.SoldierCardGroup, mSoldierLvType)
                    )
                );
                break;
            case NationShop:
                if (CountryShopPanelService.CheckAccess())
                    API.GoToTools.GoToWindow<CountryShopPanelService>();
                break;
            case ExploitShop:
                API.GoToTools.GoToWindow<ExploitShopPanelService>();
                break;
        }
    }
}
