namespace Ordovan.GameLogic.UI;

/// <summary>The window for forging: what can be made from an item, and what else it takes.</summary>
[Layout("EquipCompoundPanel")]
public sealed class EquipCompoundPanel : IPanel, IFollowsPurse
{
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
    bool mAutoWear;
    DEquItemCompriseInfo? mSelCompriseInfo;

    public override void OnStart()
    {
        base.OnStart();
        mBtnMask.Clicked.Add(Close);
        mCloseBtn.Clicked.Add(Close);
        mCompoundBtn.Clicked.Add(OnCompound);
        mWays.SetCellClass<EquipCell>();
        mWays.On<EquipCellData>(EquipCell.ON_CLICK_ITEM, way =>
        {
            mSelCompriseInfo = way.About as DEquItemCompriseInfo;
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
        mAutoWear = arguments is { Hero: not null, WearsResult: true };
        Refresh();
    }

    public void Refresh()
    {
        var ways = mSrcMatCard is null ? [] : Tables.Get<DEquItemCompriseSer>()?.GetComWay(mSrcMatCard.strID) ?? [];
        if (!ways.Contains(mSelCompriseInfo!))
            mSelCompriseInfo = ways.FirstOrDefault();
        mConsumeObj.SetActive(ways.Count > 0);
        mTipTxt.text = ways.Count == 0 ? API.Text.GetUIString("UI_Equip13") : "";
        mCompoundBtn.Interactable = false;
        if (mSelCompriseInfo is not { } recipe)
            return;
        mWays.SelectedIndex = ways.IndexOf(recipe);
        mWays.SetObjectsToFill(ways.ConvertAll(static way => new EquipCellData(way.GetItem, "", way)));
        mWays.RefillCells();
        // Materials such as steel have no effects, so show their description.
        Describe(
            mBeforeName,
            mBeforeScroll,
            mSrcMatCard!.strID,
            EquipDetailData.About(mSrcMatCard.strID, mGeneral) is { Count: > 0 } effects
                ? effects
                : [new(TextLine.Type.Desc, HeroManager.Instance.GetDesc(mSrcMatCard))]
        );
        Describe(mName, mPropScroll, recipe.GetItem, EquipDetailData.About(recipe.GetItem, mGeneral));
        var isKnown =
            API.DataService.Running<WorldTrendDataService>() is not { } era || (int)era.CurAgeId >= recipe.Era;
        if (!isKnown)
            mTipTxt.text = API.Text.GetUIString(
                "UI_Equip14",
                API.Text.GetUIString("ui_WorldTrend_ageName" + recipe.Era)
            );
        // If the hero is to wear the result, their level must be high enough.
        var level = Tables.Get<DEquipmentEffectSer>()?.GetByID(recipe.GetItem)?.WearLevel ?? 0;
        var canWear = !mAutoWear || mGeneral?.nLevel >= level;
        if (isKnown && !canWear)
            mTipTxt.text = API.Text.GetSysString("UI_Equip10", level);
        mCompoundBtn.Interactable = ShowMaterials(recipe) & ShowMoney(recipe) & isKnown & canWear;
    }

    static void Describe(CText name, LoopVerticalScrollRect list, string id, List<EquipDetailData> lines)
    {
        name.text = API.Text.GetNameString(id);
        list.SetObjectsToFill(lines);
        list.RefillCells();
    }

    /// <summary>
    /// Shows the materials, and returns whether there are enough. The piece that the hero wears counts, too, if the
    /// result is to replace it.
    /// </summary>
    bool ShowMaterials(DEquItemCompriseInfo recipe)
    {
        var hasEnough = true;
        var cells = recipe
            .MatDic.Where(static part => part.Item.Length > 0)
            .Select(part =>
            {
                var owned =
                    (API.DataService.Running<MaterialInfoService>()?.GetMaterialCardCount(part.Item) ?? 0)
                    + (mAutoWear && part.Item == mSrcMatCard?.strID ? 1 : 0);
                hasEnough &= owned >= part.Num;
                return new EquipCellData(part.Item, Wording.Cost(owned, part.Num));
            })
            .ToList();
        mMaterials.SelectedIndex = -1;
        mMaterials.SetObjectsToFill(cells);
        mMaterials.RefillCells();
        return hasEnough;
    }

    bool ShowMoney(DEquItemCompriseInfo recipe)
    {
        return Show(mCopperTxt, CapitalType.CAPITAL_COPPRE, recipe.Copper)
            & Show(mSilverTxt, CapitalType.CAPITAL_SILVER, recipe.Silver);

        static bool Show(CText text, CapitalType kind, int amount)
        {
            var price = new II_ItemInfo { ItemName = (int)kind, ItemVaule = amount };
            text.text = amount > 0 ? HeroCosts.FormatPrice(price) : "";
            return HeroCosts.CanPay(price);
        }
    }

    void OnCompound()
    {
        if (mSelCompriseInfo is not { } recipe || API.DataService.Running<HeroEquipDataService>() is not { } equipment)
            return;
        if (mAutoWear)
            equipment.SendEquipCompoundMsg(recipe.ID, recipe.GetItem, mGeneral!.strUID, mSrcMatCard!.strID);
        else
            equipment.SendEquipCompoundMsg(recipe.ID, recipe.GetItem);
        API.Sound.PlayUIAudio(UISoundCode.Smelting);
        Close();
    }
}
