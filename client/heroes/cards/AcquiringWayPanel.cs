using static Ordovan.GameLogic.Service.AcquirGetWay;

namespace Ordovan.GameLogic.UI;

/// <summary>The window that describes a card: whether the player has ever had it, and where to get it.</summary>
[Layout("AcquiringWayPanel")]
public sealed class AcquiringWayPanel : IPanel
{
    const int SearchForSoldiers = 4;
    const int GreatSoldiers = 5;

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
                ShowSkill(arguments.Color);
                break;
            case AcquirType.Hero when arguments.Hero is { } hero:
                ShowCard(
                    hero.strID,
                    "UI_AcquiringWay_02", // "hero"
                    "UI_AcquringWay_LockTips_1_",
                    PubRecruit,
                    Text(GetFirstForm(hero.strID) + "_GetWayDesc")
                );
                // If the player already has the hero, say that the card adds a star.
                if (API.DataService.Running<GeneralInfoService>()?.FindOwned(hero.strID) is not null)
                    mDescTxt.text = Text("UITavernHadHeroDesc");
                break;
            case AcquirType.HeroEvoCard when arguments.Hero is { } card:
                ShowCard(
                    card.strID,
                    "UI_AcquiringWay_05", // "crown"
                    "UI_AcquringWay_LockTips_4_",
                    ExploitShop,
                    Text($"HeroEvoCard{card.nColor}_GetWayDesc")
                );
                ShowUnlockEra(card.strID);
                // The text says whether the player has ever had the evolved hero, not whether they have the card for
                // evolving.
                var hasEverEvolved = API
                    .DataService.Running<GeneralInfoService>()
                    ?.IsHadByID(DSerMgr.Ins.GetEvoInfoByConsumeID(card.strID)?.NewHeroID ?? "");
                mDescTxt.text = Text("UI_AcquringWay_LockTips_4_" + (hasEverEvolved == true ? 1 : 0));
                break;
        }
    }

    public override void OnDestroy()
    {
        mItem?.Destroy();
        base.OnDestroy();
    }

    /// <summary>
    /// Returns the hero's first form. An evolved hero still gets new stars from the cards of that form.
    /// </summary>
    static string GetFirstForm(string hero) =>
        DSerMgr.Ins.GetEvoInfoByNewHeroID(hero) is { } evolution ? GetFirstForm(evolution.HeroID) : hero;

    /// <summary>Shows a card, whether the player has ever had it, and where to get it.</summary>
    /// <param name="hintKey">The beginning of a text key. It ends with 0 if the player has never had the card, and with
    /// 1 if they have.</param>
    void ShowCard(string card, string kindKey, string hintKey, AcquirGetWay way, string description)
    {
        var hasEverHad = API.DataService.Running<GeneralInfoService>()?.IsHadByID(card) == true;
        mAcquirGetWay = way;
        mItem.SetData(card, 0);
        mItem.SetOnlyShowIcon(true);
        mNameTxt.text = HeroManager.GetName(card);
        mLockInfoTxt.text = Text(
            // "Found before: {0}" / "Not found yet: {0}"
            hasEverHad ? "UI_AcquringWay_LockState_0" : "UI_AcquringWay_LockState_1",
            Text(kindKey)
        );
        mDescTxt.text = Text(hintKey + (hasEverHad ? 1 : 0));
        mGetWayTxt.text = description;
        mbtnGo.Owner.SetActive(true);
    }

    /// <summary>
    /// Names the era in which shops begin to sell the card for evolving (the "crown"), if that era is still to
    /// come.
    /// </summary>
    void ShowUnlockEra(string card)
    {
        var evolution = DSerMgr.Ins.GetHeroEvoStage(card);
        if (evolution == 0 || WorldTypes.CanEvolve(API.Role.WorldType, evolution))
            return;
        mGetWayTxt.text +=
            "\n"
            + Text(
                "UI_SoldierEvoBtn2", // "This opens in the era "{0}"."
                API.DataService.Running<WorldTrendDataService>()?.GetTrendName(WorldTypes.EraOf(evolution + 1))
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
            "UI_AcquringWay_LockTips_2_",
            ExploitShop,
            Text("UI_AcquringWay_GetWay_3") // "Found in chests, and sold for merit."
        );
        mDescTxt.text = Text("UI_AcquringWay_LockTips_3_0"); // "Raises your hero's skill."
    }

    /// <summary>
    /// Shows where to get a soldier card. Promoted soldiers have a card of their own. Cards that aren't found on the
    /// map are sold in shops.
    /// </summary>
    void ShowSoldierInfo(int levelType)
    {
        var evolution = Tables.Get<DSoldierEvoSer>();
        var land = Tables.Get<ResourcesBlockSerializer>();
        if (Tables.Get<SoldierSubTypeLvSerializer>()?.GetSoldierInfoByType(levelType) is not { } soldiers)
            return;
        var promotionCard = evolution?.GetByTargetSoldierLvType(levelType)?.ConsumeItem.FirstOrDefault()?.ItemName;
        var card = promotionCard ?? soldiers.ConsumeItem;
        mSoldierLvType = levelType;
        var field = land?.GetRscByCard(card);
        if (
            field is null
            && evolution?.mArrays?.FirstOrDefault(row =>
                row.ConsumeItem is [var firstCard, _, ..] && firstCard.ItemName == card
            )
                is { } promotion
            && land?.GetRscByCard(promotion.ConsumeItem[1].ItemName) is { } secondField
        )
        {
            field = secondField;
            mSoldierLvType = promotion.SoldierLvType;
        }
        var way =
            field is not null ? Map
            : soldiers.Color == GreatSoldiers ? NationShop
            : ExploitShop;
        ShowCard(
            card,
            promotionCard is null ? "UI_AcquiringWay_03" : "UI_AcquiringWay_06", // "manual for soldiers" / "commission"
            "UI_AcquringWay_LockTips_2_",
            way,
            field is not null
                ? Text("UI_AcquringWay_GetWay_2_1", Text(field.Remark)) // "Found on the map: {0}"
                : Text(way == NationShop ? "ArmEvolutionCard1_GetWayDesc" : card + "_GetWayDesc")
        );
        mNameTxt.text = HeroSoldierChangeBase.GetCardName(card);
        if (promotionCard is not null)
            mDescTxt.text = HeroManager.Instance.GetDesc(card);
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
                    VarStores.Of(new ResearchPanelService.Arguments(SearchForSoldiers, mSoldierLvType))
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
