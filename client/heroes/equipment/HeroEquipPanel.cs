/*
 * Lists the player's equipment, both free in the bag and worn by heroes, with details of one
 * selected piece. OnStart connects the controls, OnShow takes the hero from the argument, and
 * Refresh rebuilds the list and details from the current data. A tap on a piece only stores its ID
 * and calls Refresh again. The panel doesn't send the order to wear a piece itself: it raises
 * Wear, and HeroEquipPanelService turns that into the request.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>The window with all equipment of the player, where one hero gets a piece.</summary>
[Layout("HeroEquipPanel")]
public sealed class HeroEquipPanel : IPanel, IFollowsPurse
{
    /// <summary>Raised when the player lets the hero wear a piece. Values: the hero's UID and the piece's ID.</summary>
    public const int Wear = 1001;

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

    /// <summary>
    /// Null if the window was opened without a hero. The list still works then, but no piece can be
    /// equipped.
    /// </summary>
    General? mGeneral;

    /// <summary>The card of the hero who gets the equipment.</summary>
    HeroItem? mHeroItem;

    /// <summary>
    /// The piece whose details are shown, which the buttons and the list of wearers act on. It
    /// differs from lastSelectedId while that piece is missing from the list, because the first
    /// piece is shown instead.
    /// </summary>
    string mSelectID = "";

    /// <summary>
    /// The piece that the player selected last. It is selected again when it returns to the list, for example after a
    /// reconnect.
    /// </summary>
    string lastSelectedId = "";

    public General? Hero => mGeneral;

    /// <summary>
    /// Bag and Equipment can be null; Refresh and ShowEquipDetail then work with empty collections.
    /// </summary>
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
            lastSelectedId = piece.Id;
            Refresh();
        });
        mPropScroll.SetCellClass<EquipDetailCell>();
        mWearers.SetCellClass<HeroIconCell>();
        mWearers.On<General>(HeroIconCell.ON_CLICK, wearer =>
        {
            if (HeroManager.Instance.GetHeroInfoByHeroId(mSelectID) is { } piece)
                HeroEquipPanelService.ShowWorn(piece, wearer);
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
            Raise(Wear, hero.strUID, mSelectID);
            API.Sound.PlayUIAudio(UISoundCode.DressUp);
            Close();
        });
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        mGeneral = varStore?.Get<General>();
        // A second OnShow keeps the card that the panel already has. OnDestroy gives it back.
        mHeroItem ??= API.CommonUI.PopHeroItem(mHeroPlace.Transform);
        Refresh();
    }

    public void Refresh()
    {
        // Each refresh replaces the hero's object, so that the level check in ShowEquipDetail uses
        // current data.
        mGeneral = GeneralInfoService.GetLatest(mGeneral);
        if (mGeneral is not null)
            mHeroItem?.SetData(mGeneral, showPhotoByGained: true);
        var wornCounts = Equipment?.HeroEquipCount ?? [];
        // ToDictionary throws on a duplicate key, so the bag must return one card per ID.
        var freeCounts = (Bag?.GetMaterialCardsByCardType([Card_Type.ITEMTYPE_EQUIPMENT]) ?? []).ToDictionary(
            static card => card.strID,
            static card => card.nAmount
        );
        // The union also lists pieces that are only worn. With A twice in the bag and once on a
        // hero, and B only on one hero, the list has A with 2 of 3 and B with 0 of 1, in red.
        // OfType drops IDs that have no HeroInfo.
        var pieces = freeCounts
            .Keys.Union(wornCounts.Keys)
            .Select(static id => HeroManager.Instance.GetHeroInfoByHeroId(id))
            .OfType<HeroInfo>()
            .OrderByDescending(static piece => piece.Color);
        var cells = pieces
            .Select(piece => new EquipCellData(
                piece.ID,
                GetCountText(freeCounts.GetValueOrDefault(piece.ID), wornCounts.GetValueOrDefault(piece.ID))
            ))
            .ToList();
        mNoneTip.SetActive(cells.Count == 0);
        mDetail.SetActive(cells.Count > 0);
        // FindIndex returns -1 if the last selected piece isn't listed; Max turns this into 0, the
        // first piece.
        mItemScroll.SelectedIndex = Math.Max(0, cells.FindIndex(piece => piece.Id == lastSelectedId));
        mItemScroll.Fill(cells);
        if (cells.Count == 0)
            return;
        mSelectID = cells[mItemScroll.SelectedIndex].Id;
        // Only the very first display sets this without a tap. A later fallback to the first piece
        // must not overwrite the player's choice, or it couldn't be restored.
        if (lastSelectedId.Length == 0)
            lastSelectedId = mSelectID;
        ShowEquipDetail(mSelectID, freeCounts.GetValueOrDefault(mSelectID));
    }

    /// <summary>
    /// Returns the number of free pieces and of all pieces as text. It is red when heroes are wearing all of them.
    /// </summary>
    static string GetCountText(int freeCount, int wornCount)
    {
        var text = API.Text.GetUIString("UIFacility3", freeCount, freeCount + wornCount);
        return freeCount > 0 ? text : API.Text.GetUIString("StaticsFontColorRed2", text);
    }

    public override void OnDestroy()
    {
        API.CommonUI.PushHeroItem(mHeroItem);
        mHeroItem = null;
        base.OnDestroy();
        API.UITools.ReleaseUnusedPictures();
    }

    void ShowEquipDetail(string id, int freeCount)
    {
        mName.text = API.Text.GetNameString(id);
        mPropScroll.Fill(EquipDetailData.About(id, mGeneral));
        // The player can tap a hero in this list to take the piece off.
        var wearers = Equipment?.GetGeneralListByEquip(id) ?? [];
        mWorn.SetActive(wearers.Count > 0);
        mWearers.Fill(wearers);
        // A comparison with null is false, so the button is also disabled without a hero or
        // without a table row for the piece. The required level itself is enough: at 20, a hero of
        // level 20 passes and one of 19 doesn't.
        mEquipBtn.Interactable =
            freeCount > 0 && mGeneral?.nLevel >= Tables.Get<DEquipmentEffectSer>()?.GetByID(id)?.WearLevel;
        mCompoundBtn.Owner.SetActive(EquipCompoundPanelService.CanForge(id));
        // Forging from here starts with the card in the bag, so a piece that is only worn isn't
        // enough.
        mCompoundBtn.Interactable = freeCount > 0;
    }
}
