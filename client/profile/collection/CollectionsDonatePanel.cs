/*
 * Lets the player pick with a slider how many copies of a medal to donate, and previews the
 * reward. OnShow takes the medal's id from the first argument, and ShowHeld then reads how many
 * are held and sets the slider. The chosen number isn't stored: Count derives it from the slider
 * and mDonateMaxAmount, for the preview as well as for the request.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>Gives copies of a medal to the alliance. One always stays with the player.</summary>
[Layout("CollectionsDonatePanel")]
public sealed class CollectionsDonatePanel() : FFBasePanel("CollectionsDonatePanel")
{
    [Child("shade")] CButton mShade = null!;
    [Child("Frame/Close")] CButton mClose = null!;
    [Child("Frame/Card")] SceneObject mCardPlace = null!;
    [Child("Frame/Desc")] CText mColle_DescText = null!;
    [Child("Frame/Num")] CText mColle_CNumText = null!;
    [Child("Frame/Slider")] Slider mColle_NumSlider = null!;
    [Child("Frame/Sure")] CButton mSure = null!;

    HeroItem? mColle_CollectionsItem;
    string mSendMatID = "";
    int mDonateMaxAmount;

    /// <summary>
    /// The cast cuts off decimals, so the small addition keeps a product such as 2.9999 from
    /// becoming 2 instead of 3.
    /// </summary>
    int Count => (int)(mDonateMaxAmount * mColle_NumSlider.Value + 0.001f);

    public override void OnStart()
    {
        base.OnStart();
        mShade.Clicked.Add(Close);
        mClose.Clicked.Add(Close);
        mColle_CollectionsItem = API.CommonUI.PopHeroItem(mCardPlace.Transform);
        mColle_NumSlider.Changed.Add(_ => ShowCount());
        mSure.Clicked.Add(() =>
        {
            API.DataService.Get<MaterialInfoService>()?.SendDonateMat(mSendMatID, Count);
            Close();
        });
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        mSendMatID = varStore?.GetCount() > 0 ? varStore.GetString(0) : "";
        // With a maximum of 0, Count is 0, so ShowHeld starts at one copy instead of keeping the
        // choice made for the previous medal.
        mDonateMaxAmount = 0;
        ShowHeld();
    }

    /// <summary>How many there are now. The choice stays as long as it can.</summary>
    public void ShowHeld()
    {
        if (API.DataService.Get<MaterialInfoService>()?.GetMaterialCard(mSendMatID) is not { } card) return;
        var chosen = Math.Max(1, Count);
        mDonateMaxAmount = Math.Max(0, card.nAmount - 1);
        mColle_CollectionsItem?.SetData(card, false);
        // With 6 held and 3 chosen, this is 3 / 5 = 0.6. If only 3 are left, 3 / 2 is capped at 1,
        // which gives 2.
        mColle_NumSlider.Value = mDonateMaxAmount == 0 ? 0 : Math.Min(1, (float)chosen / mDonateMaxAmount);
        // Count can change while the slider stays at its end, for example from 5 to 4.
        ShowCount();
    }

    /// <summary>What the alliance gets for so many, and what their giver does.</summary>
    static string Describe(DDonateAwardInfo award, int count)
    {
        var contribution = API.Text.GetUIString("UI_CollectionsContribution", Wording.Whole(award.Contribution * count));
        var things = AwardItemCellDataModel.GetDropItemCellData([award.DropID], null, combineItemNum: true)
            .Select(thing => Wording.Some(Wording.Whole(thing.ItemCount * count), API.Text.GetNameString(thing.ItemNameStr)));
        return API.Text.GetUIString("UI_CollectionsDonate", Wording.Whole(award.GuildExp * count), Wording.List(things.Prepend(contribution)));
    }

    public override void OnDestroy()
    {
        API.CommonUI.PushHeroItem(mColle_CollectionsItem);
        base.OnDestroy();
    }

    void ShowCount()
    {
        mColle_CNumText.text = Wording.Whole(Count);
        // If none can be given, the text still describes the reward for one.
        if (API.Serial.GetXmlSerializer<DDonateAwardSer>()?.GetByConfigID(mSendMatID) is { } award) mColle_DescText.text = Describe(award, Math.Max(1, Count));
        mSure.Interactable = Count > 0;
    }
}
