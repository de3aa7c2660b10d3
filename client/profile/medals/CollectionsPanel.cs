namespace Ordovan.GameLogic.UI;

/// <summary>
/// The window with the lists of the player's medals and of the displayed ones. Beside them it shows either one medal in
/// detail or the effects of all displayed ones.
/// </summary>
[Layout("CollectionsPanel")]
public sealed class CollectionsPanel : FFBasePanel
{
    /// <summary>Raised when the player displays a medal, or stops displaying it. Values: the ID of the medal.</summary>
    public const int ToggleDisplay = 1001;

    [Child("close")]
    CButton mClose = null!;

    [Child("AllScroll")]
    LoopVerticalScrollRect mAllColleItemScroll = null!;

    [Child("ShownScroll")]
    LoopHorizontalScrollRect mDisplayingColleItemScroll = null!;

    [Child("None")]
    SceneObject mNoneObj = null!;

    [Child("AllNumber")]
    CText mAllCollectionsNumberTxt = null!;

    [Child("ShownNumber")]
    CText mDisplayingCollectionsNumberTxt = null!;

    [Child("Detail")]
    SceneObject mDetailObj = null!;

    [Child("Detail/Card")]
    SceneObject mCardPlace = null!;

    [Child("Detail/Name")]
    CText mName = null!;

    [Child("Detail/Desc")]
    CText mDesc = null!;

    [Child("Detail/Buff")]
    CText mBuff = null!;

    [Child("Detail/BtnShow")]
    LateButton mBtnShow = null!;

    [Child("Detail/BtnShow/Text")]
    CText mBtnShowText = null!;

    [Child("Detail/BtnGive")]
    CButton mBtnGive = null!;

    [Child("Detail/BtnDonate")]
    CButton mBtnDonate = null!;

    [Child("Total")]
    SceneObject mTotalPropObj = null!;

    [Child("Total/PropScroll")]
    LoopVerticalScrollRect mTotalPropScroll = null!;

    HeroItem? mColl_Detai_CollectionsItem;

    /// <summary>
    /// The medal that the player has clicked, or with which the window was opened. Empty if none is selected.
    /// </summary>
    string medalToSelect = "";

    /// <summary>The medal that is shown in detail. Empty if none is.</summary>
    string selectedMedal = "";

    static PlayerMedalDataService? Medals => API.DataService.Running<PlayerMedalDataService>();
    static MaterialInfoService? Cards => API.DataService.Running<MaterialInfoService>();

    /// <summary>
    /// The text key of the reason why the selected medal can't be donated, or empty if it can. Only members of an
    /// alliance can donate medals, and they must keep one copy.
    /// </summary>
    string DonationObstacle
    {
        get
        {
            if (API.Role.GuildName.Length == 0)
                return AllianceRefusals.NoAlliance;
            var copies = Cards?.GetMaterialCard(selectedMedal)?.nAmount ?? 0;
            return MedalRules.MostToDonate(copies) > 0 ? "" : MedalRules.OneStays;
        }
    }

    public override void OnStart()
    {
        base.OnStart();
        mClose.Clicked.Add(Close);
        foreach (var list in new LoopScrollRect[] { mAllColleItemScroll, mDisplayingColleItemScroll })
        {
            list.SetCellClass<CollItemScrollCell>();
            list.On<PlayerMedalData>(CollItemScrollCell.ON_CLICK_ITEM, item => Select(item.ConfigID));
        }
        mTotalPropScroll.SetCellClass<Coll_Total_PropScrollCellClass>();
        mColl_Detai_CollectionsItem = API.CommonUI.PopHeroItem(mCardPlace.Transform);
        mBtnShow.Clicked.Add(() => Raise(ToggleDisplay, selectedMedal));
        mBtnGive.Clicked.Add(() =>
            API.UIService.Open<GiveCollectionsPanelService>(new GiveCollectionsPanelService.Arguments(selectedMedal))
        );
        mBtnDonate.Clicked.Add(() =>
        {
            if (DonationObstacle is { Length: > 0 } reason)
                API.CommonUI.ShowSystemText(API.Text.GetUIString(reason));
            else
                API.UIService.Open<CollectionsDonatePanelService>(
                    new CollectionsDonatePanelService.Arguments(selectedMedal)
                );
        });
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        medalToSelect = varStore?.Get<CollectionsPanelService.Arguments>()?.Medal ?? "";
        Refresh();
    }

    public override void OnDestroy()
    {
        API.CommonUI.PushHeroItem(mColl_Detai_CollectionsItem);
        base.OnDestroy();
        API.UITools.ReleaseUnusedPictures();
    }

    /// <summary>
    /// Shows a medal in detail. If it is already shown, lists the effects of the displayed medals instead, if there are
    /// any.
    /// </summary>
    void Select(string medal)
    {
        medalToSelect = selectedMedal == medal && mTotalPropScroll.totalCount > 0 ? "" : medal;
        Refresh();
    }

    public void Refresh()
    {
        var allMedals = (Medals?.playerMedalRecord?.Data ?? [])
            .Where(static medal => Cards?.GetMaterialCard(medal.ConfigID) is not null)
            .OrderByDescending(static medal => Cards!.GetMaterialCard(medal.ConfigID)!.nColor)
            .ToList();
        var displayedMedals = allMedals.FindAll(static medal => medal.IsDisplayed);
        // The selected medal may be gone, because the player has given away the last copy. If no medal is displayed,
        // select the first one, because there are no effects to list.
        if (allMedals.Exists(medal => medal.ConfigID == medalToSelect))
            selectedMedal = medalToSelect;
        else
            selectedMedal = displayedMedals.Count == 0 ? allMedals.FirstOrDefault()?.ConfigID ?? "" : "";
        Fill(mAllColleItemScroll, allMedals);
        Fill(mDisplayingColleItemScroll, displayedMedals);
        mNoneObj.SetActive(allMedals.Count == 0);
        mAllCollectionsNumberTxt.text = API.Text.GetUIString("UI_AllCollections", allMedals.Count);
        mDisplayingCollectionsNumberTxt.text = API.Text.GetUIString(
            "UI_NumberOfCollections",
            API.Role.MedalCur,
            API.Role.MedalMax
        );

        var medalInDetail = allMedals.Find(medal => medal.ConfigID == selectedMedal);
        mDetailObj.SetActive(medalInDetail is not null);
        mTotalPropObj.SetActive(medalInDetail is null && allMedals.Count > 0);
        if (medalInDetail is not null)
            ShowDetail(medalInDetail);
        mTotalPropScroll.Fill(
            displayedMedals.ConvertAll(static medal => new CollectionsPropData(
                medal.ConfigID,
                TextLine.Type.Desc,
                HeroManager.GetMedalEffect(medal.ConfigID)
            ))
        );
    }

    void Fill(LoopScrollRect list, List<PlayerMedalData> medals)
    {
        list.SelectedIndex = medals.FindIndex(medal => medal.ConfigID == selectedMedal);
        list.Fill(medals);
    }

    void ShowDetail(PlayerMedalData medal)
    {
        var card = Cards!.GetMaterialCard(medal.ConfigID)!;
        mColl_Detai_CollectionsItem?.SetData(card, showPhotoByGained: false);
        mName.text = API.Text.GetNameString(medal.ConfigID);
        mDesc.text = API.Text.GetUIString(Tables.Get<DMedalInfoSer>()?.GetByConfigID(medal.ConfigID)?.Desc ?? "");
        mBuff.text = HeroManager.GetMedalEffect(medal.ConfigID);
        mBtnShow.Meaning = medal.IsShow;
        mBtnShowText.text = API.Text.GetUIString(
            medal.IsDisplayed ? "UI_CancelDisplayCollections" : "UI_DisplayCollections"
        );
        mBtnGive.Interactable =
            DSerMgr.Ins.SuperItemSer.GetHeroInfoByHeroId(medal.ConfigID)?.CanBeGive == TableFlag.Yes;
        mBtnDonate.LooksDisabled = DonationObstacle.Length > 0;
    }
}

/// <summary>A medal in a list.</summary>
[Layout("CollItemScrollCell")]
public sealed class CollItemScrollCell : ScrollCellBase
{
    /// <summary>Raised with the medal that was clicked.</summary>
    public const int ON_CLICK_ITEM = 12345;

    [Child("HeroItem")]
    SceneObject mPlace = null!;

    [Child("Shimmer")]
    SceneObject mShimmer = null!;

    [Child("Chosen")]
    SceneObject mChosenImg = null!;

    HeroItem? mCollectionsItem;

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not PlayerMedalData medal)
            return;
        mCollectionsItem ??= API.CommonUI.PopHeroItem(mPlace.Transform);
        mCollectionsItem?.Init(() => Raise(ON_CLICK_ITEM, m_data));
        if (API.DataService.Running<MaterialInfoService>()?.GetMaterialCard(medal.ConfigID) is { } card)
            mCollectionsItem?.SetData(card, showPhotoByGained: false, (_, _) => mShimmer.SetActive(true));
        mChosenImg.SetActive(Selected);
    }

    public override void Destroy()
    {
        API.CommonUI.PushHeroItem(mCollectionsItem);
        base.Destroy();
    }
}
