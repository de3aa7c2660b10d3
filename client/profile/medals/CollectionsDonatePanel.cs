namespace Ordovan.GameLogic.UI;

/// <summary>The window in which the player donates copies of a medal to the alliance. One copy must remain.</summary>
[Layout("CollectionsDonatePanel")]
public sealed class CollectionsDonatePanel : FFBasePanel
{
    /// <summary>
    /// Raised when the player donates copies of the medal. Values: the ID of the medal, and the number of copies.
    /// </summary>
    public const int Donate = 1001;

    const string ContributionItem = "AllianceContribution";

    /// <summary>Added before rounding down, because the slider's value can be slightly too low.</summary>
    const float RoundingTolerance = 0.001f;

    [Child("shade")]
    CButton mShade = null!;

    [Child("Frame/Close")]
    CButton mClose = null!;

    [Child("Frame/Card")]
    SceneObject mCardPlace = null!;

    [Child("Frame/Desc")]
    CText mColle_DescText = null!;

    [Child("Frame/Num")]
    CText mColle_CNumText = null!;

    [Child("Frame/Slider")]
    Slider mColle_NumSlider = null!;

    [Child("Frame/Rewards")]
    LoopHorizontalScrollRect mPlayerRewardScroll = null!;

    [Child("Frame/Sure")]
    CButton mSure = null!;

    [Child("Frame/Cancel")]
    CButton mCancel = null!;

    HeroItem? mColle_CollectionsItem;
    string mSendMatID = "";
    int mDonateMaxAmount;

    /// <summary>The chosen number of copies. The slider's value is their part of the maximum.</summary>
    int Count => (int)(mDonateMaxAmount * mColle_NumSlider.Value + RoundingTolerance);

    public override void OnStart()
    {
        base.OnStart();
        mShade.Clicked.Add(Close);
        mClose.Clicked.Add(Close);
        mCancel.Clicked.Add(Close);
        mColle_CollectionsItem = API.CommonUI.PopHeroItem(mCardPlace.Transform);
        mPlayerRewardScroll.SetCellClass<PropItemCellClass2>();
        mColle_NumSlider.Changed.Add(_ => ShowCount());
        mSure.Clicked.Add(() =>
        {
            Raise(Donate, mSendMatID, Count);
            Close();
        });
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        mSendMatID = varStore?.Get<CollectionsDonatePanelService.Arguments>()?.Medal ?? "";
        mDonateMaxAmount = 0;
        ShowOwnedCopies();
        if (Tables.Get<DDonateAwardSer>()?.GetByConfigID(mSendMatID) is { } award)
            ShowAward(award);
    }

    /// <summary>Shows how many copies the player has now, and keeps the chosen amount if possible.</summary>
    public void ShowOwnedCopies()
    {
        if (API.DataService.Running<MaterialInfoService>()?.GetMaterialCard(mSendMatID) is not { } card)
            return;
        var selectedCount = Math.Max(1, Count);
        mDonateMaxAmount = MedalRules.MostToDonate(card.nAmount);
        mColle_CollectionsItem?.SetData(card, showPhotoByGained: false);
        mColle_NumSlider.Value = mDonateMaxAmount == 0 ? 0 : Math.Min(1, (float)selectedCount / mDonateMaxAmount);
        ShowCount();
    }

    /// <summary>Shows what each copy gives the alliance and the player.</summary>
    void ShowAward(DDonateAwardInfo award)
    {
        mColle_DescText.text = API.Text.GetUIString("UI_CollectionsDonate", award.GuildExp);
        var rewards = RewardItems.OfDrops(award.DropID);
        mPlayerRewardScroll.Fill(
            (List<PropItemCellClass2.ItemData>)
                [
                    new(ContributionItem, award.Contribution),
                    .. rewards.Select(static reward => new PropItemCellClass2.ItemData(
                        reward.ItemID,
                        reward.ItemCount
                    )),
                ]
        );
    }

    public override void OnDestroy()
    {
        API.CommonUI.PushHeroItem(mColle_CollectionsItem);
        base.OnDestroy();
    }

    void ShowCount()
    {
        mColle_CNumText.text = Wording.FullAmount(Count);
        mSure.Interactable = Count > 0;
    }
}
