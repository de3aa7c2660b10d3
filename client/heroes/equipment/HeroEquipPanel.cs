namespace Ordovan.GameLogic.UI;

/// <summary>The window with all equipment of the player, where one hero gets a piece.</summary>
[Layout("HeroEquipPanel")]
public sealed class HeroEquipPanel : IPanel, IFollowsPurse
{
    [Child("Mask")]
    CButton mBtnMask = null!;

    [Child("UI/BtnClose")]
    CButton mCloseBtn = null!;

    [Child("UI/Hero")]
    SceneObject mHeroPlace = null!;

    [Child("UI/ItemScroll")]
    LoopVerticalScrollRect mItemScroll = null!;

    [Child("UI/TipNone")]
    SceneObject mNoneTip = null!;

    [Child("UI/Detail")]
    SceneObject mDetail = null!;

    [Child("UI/Detail/Name")]
    CText mName = null!;

    [Child("UI/Detail/PropScroll")]
    LoopVerticalScrollRect mPropScroll = null!;

    [Child("UI/Detail/Worn")]
    SceneObject mWorn = null!;

    [Child("UI/Detail/Worn/Wearers")]
    LoopHorizontalScrollRect mWearers = null!;

    [Child("UI/Detail/btnCompound")]
    CButton mCompoundBtn = null!;

    [Child("UI/Detail/btnEquip")]
    CButton mEquipBtn = null!;

    General? mGeneral;

    /// <summary>The card of the hero who gets the equipment.</summary>
    HeroItem? mHeroItem;

    string mSelectID = "";

    /// <summary>
    /// The piece that the player selected last. It is selected again when it returns to the list, for example after a
    /// reconnect.
    /// </summary>
    string chosen = "";

    public General? Hero => mGeneral;

    static MaterialInfoService? Bag => API.DataService.Running<MaterialInfoService>();
    static HeroEquipDataService? Equipment => API.DataService.Running<HeroEquipDataService>();

    public override void OnStart()
    {
        base.OnStart();
        mBtnMask.Clicked.Add(Close);
        mCloseBtn.Clicked.Add(Close);
        mItemScroll.SetCellClass<EquipCell>();
        mItemScroll.On<EquipCellData>(EquipCell.ON_CLICK_ITEM, piece =>
        {
            chosen = piece.Id;
            Refresh();
        });
        mPropScroll.SetCellClass<EquipDetailCell>();
        mWearers.SetCellClass<HeroIconCell>();
        mWearers.On<General>(HeroIconCell.ON_CLICK, wearer =>
        {
            if (HeroManager.Instance.GetHeroInfoByHeroId(mSelectID) is { } piece)
                API.UIService.Open<ItemUsePanelService>(
                    new ItemUsePanelService.Arguments(new MaterialCard(piece, 1, bHandBook: true, 1, 0), wearer)
                );
        });
        mCompoundBtn.Clicked.Add(() =>
            API.UIService.Open<EquipCompoundPanelService>(
                new EquipCompoundPanelService.Arguments(Bag?.GetMaterialCard(mSelectID), mGeneral)
            )
        );
        mEquipBtn.Clicked.Add(() =>
        {
            if (mGeneral is not { } hero)
                return;
            Equipment?.SendEquipAddMsg(hero.strUID, mSelectID);
            API.Sound.PlayUIAudio(UISoundCode.DressUp);
            Close();
        });
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        mGeneral = varStore?.Get<General>();
        mHeroItem ??= API.CommonUI.PopHeroItem(mHeroPlace.Transform);
        Refresh();
    }

    public void Refresh()
    {
        // Get the hero's current object, because a new one replaces it whenever the hero changes.
        mGeneral = API.DataService.Running<GeneralInfoService>()?.GetGeneralByUID(mGeneral?.strUID) ?? mGeneral;
        if (mGeneral is not null)
            mHeroItem?.SetData(mGeneral, showPhotoByGained: true);
        var worn = Equipment?.HeroEquipCount ?? [];
        var spare = (Bag?.GetMaterialCardsByCardType([Card_Type.ITEMTYPE_EQUIPMENT]) ?? []).ToDictionary(
            static card => card.strID,
            static card => card.nAmount
        );
        var all = spare
            .Keys.Union(worn.Keys)
            .Select(static id => HeroManager.Instance.GetHeroInfoByHeroId(id))
            .OfType<HeroInfo>()
            .OrderByDescending(static piece => piece.Color)
            .Select(piece => new EquipCellData(
                piece.ID,
                CountOf(spare.GetValueOrDefault(piece.ID), worn.GetValueOrDefault(piece.ID))
            ))
            .ToList();
        mNoneTip.SetActive(all.Count == 0);
        mDetail.SetActive(all.Count > 0);
        mItemScroll.SelectedIndex = Math.Max(0, all.FindIndex(piece => piece.Id == chosen));
        mItemScroll.SetObjectsToFill(all);
        mItemScroll.RefillCells();
        if (all.Count == 0)
            return;
        mSelectID = all[mItemScroll.SelectedIndex].Id;
        if (chosen.Length == 0)
            chosen = mSelectID;
        ShowEquipDetail(mSelectID, spare.GetValueOrDefault(mSelectID));
    }

    /// <summary>
    /// Returns the number of free pieces and of all pieces as text. It is red when heroes are wearing all of them.
    /// </summary>
    static string CountOf(int spare, int worn) =>
        API.Text.GetUIString("UIFacility3", spare, spare + worn) is var count && spare > 0
            ? count
            : API.Text.GetUIString("StaticsFontColorRed2", count);

    public override void OnDestroy()
    {
        API.CommonUI.PushHeroItem(mHeroItem);
        mHeroItem = null;
        base.OnDestroy();
        API.UITools.ReleaseUnusedPictures();
    }

    void ShowEquipDetail(string id, int spare)
    {
        mName.text = API.Text.GetNameString(id);
        mPropScroll.SetObjectsToFill(EquipDetailData.About(id, mGeneral));
        mPropScroll.RefillCells();
        // The player can tap a hero in this list to take the piece off.
        var wearers = Equipment?.GetGeneralListByEquip(id) ?? [];
        mWorn.SetActive(wearers.Count > 0);
        mWearers.SetObjectsToFill(wearers);
        mWearers.RefillCells();
        mEquipBtn.Interactable =
            spare > 0 && mGeneral?.nLevel >= Tables.Get<DEquipmentEffectSer>()?.GetByID(id)?.WearLevel;
        mCompoundBtn.Owner.SetActive(EquipCompoundPanelService.CanForge(id));
        mCompoundBtn.Interactable = spare > 0;
    }
}
