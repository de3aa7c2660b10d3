namespace Ordovan.GameLogic.UI;

/// <summary>The window for forging: what can be made from an item, and what else it takes.</summary>
[Layout("EquipCompoundPanel")]
public sealed class EquipCompoundPanel : IPanel, IFollowsPurse
{
    /// <summary>Raised with the recipe when the player forges a piece.</summary>
    public const int Forge = 1001;

    /// <summary>
    /// Raised when the player forges a piece that a hero puts on immediately. Values: the recipe, the hero's uid, and
    /// the ID of the piece that the hero wears now.
    /// </summary>
    public const int ForgeWorn = 1002;

    [Child("Mask")]
    CButton mBtnMask = null!;

    [Child("UI/BtnClose")]
    CButton mCloseBtn = null!;

    [Child("UI/btnCompound")]
    CButton mCompoundBtn = null!;

    [Child("UI/TipTxt")]
    CText mTipTxt = null!;

    [Child("UI/Consume")]
    SceneObject mConsumeObj = null!;

    [Child("UI/Consume/Ways")]
    LoopHorizontalScrollRect mWays = null!;

    [Child("UI/Consume/Before/Name")]
    CText mBeforeName = null!;

    [Child("UI/Consume/Before/PropScroll")]
    LoopVerticalScrollRect mBeforeScroll = null!;

    [Child("UI/Consume/After/Name")]
    CText mName = null!;

    [Child("UI/Consume/After/PropScroll")]
    LoopVerticalScrollRect mPropScroll = null!;

    [Child("UI/Consume/Materials")]
    LoopHorizontalScrollRect mMaterials = null!;

    [Child("UI/Consume/Copper")]
    CText mCopperTxt = null!;

    [Child("UI/Consume/Silver")]
    CText mSilverTxt = null!;

    MaterialCard? mSrcMatCard;
    General? mGeneral;

    /// <summary>Whether the hero wears the item, and puts on the new piece instead.</summary>
    bool mAutoWear;
    DEquItemCompriseInfo? mSelCompriseInfo;

    public override void OnStart()
    {
        base.OnStart();
        mBtnMask.Clicked.Add(Close);
        mCloseBtn.Clicked.Add(Close);
        mCompoundBtn.Clicked.Add(OnCompound);
        mWays.SetCellClass<EquipCell>();
        mWays.On<EquipCellData>(EquipCell.ON_CLICK_ITEM, cell =>
        {
            mSelCompriseInfo = cell.About as DEquItemCompriseInfo;
            Refresh();
        });
        mMaterials.SetCellClass<EquipCell>();
        mPropScroll.SetCellClass<PieceLineCell>();
        mBeforeScroll.SetCellClass<PieceLineCell>();
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        var arguments = varStore?.Get<EquipCompoundPanelService.Arguments>();
        mSrcMatCard = arguments?.Item;
        mGeneral = arguments?.Hero;
        mAutoWear = arguments?.IsWorn == true;
        Refresh();
    }

    public void Refresh()
    {
        var recipes = mSrcMatCard is null ? [] : Tables.Get<DEquItemCompriseSer>()?.GetComWay(mSrcMatCard.strID) ?? [];
        if (!recipes.Contains(mSelCompriseInfo!))
            mSelCompriseInfo = recipes.FirstOrDefault();
        mConsumeObj.SetActive(recipes.Count > 0);
        mTipTxt.text = recipes.Count == 0 ? API.Text.GetUIString("UI_Equip13") : ""; // "Nothing can be forged from…"
        mCompoundBtn.Interactable = false;
        if (mSelCompriseInfo is not { } recipe)
            return;
        mWays.SelectedIndex = recipes.IndexOf(recipe);
        mWays.Fill(recipes.ConvertAll(static offered => new EquipCellData(offered.GetItem, Count: "", offered)));
        CompareItems(recipe);
        ShowConditions(recipe);
    }

    /// <summary>Shows the effects of the item and of what can be forged from it.</summary>
    void CompareItems(DEquItemCompriseInfo recipe)
    {
        var effects = EquipDetailData.About(mSrcMatCard!.strID, mGeneral);
        // Materials such as steel have no effects, so show their description.
        if (effects.Count == 0)
            effects = [new(TextLine.Type.Desc, HeroManager.Instance.GetDesc(mSrcMatCard))];
        ShowItem(mBeforeName, mBeforeScroll, mSrcMatCard.strID, effects);
        ShowItem(mName, mPropScroll, recipe.GetItem, EquipDetailData.About(recipe.GetItem, mGeneral));
    }

    /// <summary>Shows what the recipe takes, and whether the player can forge it now.</summary>
    void ShowConditions(DEquItemCompriseInfo recipe)
    {
        var isEraReached =
            API.DataService.Running<WorldTrendDataService>() is not { } era || (int)era.CurAgeId >= recipe.Era;
        if (!isEraReached)
            mTipTxt.text = API.Text.GetUIString(
                "UI_Equip14", // "Can be forged from the era "{0}" on."
                API.Text.GetUIString("ui_WorldTrend_ageName" + recipe.Era)
            );
        // If the hero is to wear the result, their level must be high enough.
        var level = Tables.Get<DEquipmentEffectSer>()?.GetByID(recipe.GetItem)?.WearLevel ?? 0;
        var canWear = !mAutoWear || mGeneral?.nLevel >= level;
        if (isEraReached && !canWear)
            mTipTxt.text = API.Text.GetSysString("UI_Equip10", level); // "The hero must reach level {0} to wear this."
        var hasMaterials = ShowMaterials(recipe);
        var hasMoney = ShowMoney(recipe);
        mCompoundBtn.Interactable = hasMaterials && hasMoney && isEraReached && canWear;
    }

    static void ShowItem(CText name, LoopVerticalScrollRect list, string id, List<EquipDetailData> lines)
    {
        name.text = API.Text.GetNameString(id);
        list.Fill(lines);
    }

    /// <summary>
    /// Shows the materials, and returns whether there are enough. The piece that the hero wears counts, too, if the
    /// result is to replace it.
    /// </summary>
    bool ShowMaterials(DEquItemCompriseInfo recipe)
    {
        var hasEnough = true;
        List<EquipCellData> cells = [];
        foreach (var material in recipe.MatDic)
        {
            if (material.Item.Length == 0)
                continue;
            var owned = MaterialInfoService.Count(material.Item);
            if (mAutoWear && material.Item == mSrcMatCard?.strID)
                owned++;
            if (owned < material.Num)
                hasEnough = false;
            cells.Add(new(material.Item, Wording.Cost(owned, material.Num)));
        }
        mMaterials.SelectedIndex = -1;
        mMaterials.Fill(cells);
        return hasEnough;
    }

    bool ShowMoney(DEquItemCompriseInfo recipe)
    {
        var hasCopper = ShowPrice(mCopperTxt, CapitalType.CAPITAL_COPPRE, recipe.Copper);
        var hasSilver = ShowPrice(mSilverTxt, CapitalType.CAPITAL_SILVER, recipe.Silver);
        return hasCopper && hasSilver;
        static bool ShowPrice(CText text, CapitalType kind, int amount)
        {
            var price = new II_ItemInfo { ItemName = (int)kind, ItemVaule = amount };
            text.text = amount > 0 ? HeroCosts.FormatPrice(price) : "";
            return HeroCosts.CanPay(price);
        }
    }

    void OnCompound()
    {
        if (mSelCompriseInfo is not { } recipe)
            return;
        if (mAutoWear)
            Raise(ForgeWorn, recipe, mGeneral!.strUID, mSrcMatCard!.strID);
        else
            Raise(Forge, recipe);
        API.Sound.PlayUIAudio(UISoundCode.Smelting);
        Close();
    }
}
