/*
 * Shows one card with its description and, where FindPlace knows a place for it, a button that
 * goes there. OnShow keeps a copy of the card, which Refresh updates with the player's count and
 * the button reads when clicked. The HeroItem that draws it is taken from API.CommonUI and handed
 * back in OnDestroy.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>The window with a large card, its description, and a button that leads to where it is used.</summary>
[Layout("HeroCardMaterialPanel")]
public sealed class HeroCardMaterialPanel : IPanel, IFollowsPurse
{
    [Child("Bg")]
    CButton mBg = null!;

    [Child("card")]
    SceneObject mCard = null!;

    [Child("Name")]
    CText mName = null!;

    [Child("Desc")]
    CText mDesc = null!;

    [Child("BtnGo")]
    CButton mBtnGo = null!;

    HeroItem? mHeroCardPhoto;
    General? shownCard;

    public override void OnStart()
    {
        base.OnStart();
        mBg.Clicked.Add(Close);
        mBtnGo.Clicked.Add(() =>
        {
            Close();
            if (shownCard is MaterialCard card)
                ItemPlaces.FindPlace(card)?.GoThere();
        });
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        if (varStore?.Get<General>() is not { } card)
            return;
        // Refresh overwrites nAmount, so it works on a copy and leaves the caller's card alone.
        // The copy must still be a MaterialCard, or the button only closes the window.
        shownCard = card.Clone();
        mHeroCardPhoto ??= API.CommonUI.PopHeroItem(mCard.Transform);
        mHeroCardPhoto?.Init(Close);
        // Needs shownCard and mHeroCardPhoto set first, as it draws one into the other.
        Refresh();
        mName.text = HeroManager.GetName(card.strID);
        mName.Color = HeroColors.Of(card.nColor);
        var place = card is MaterialCard item ? ItemPlaces.FindPlace(item) : null;
        mDesc.text = HeroManager.Instance.GetDesc(card);
        if (place is not null)
            mDesc.text += "\n" + API.Text.GetUIString(place.Value.TextKey);
        mBtnGo.Owner.SetActive(place is not null);
    }

    /// <summary>Updates how many of these cards the player has.</summary>
    public void Refresh()
    {
        if (shownCard is not { } card)
            return;
        // Without a running MaterialInfoService, the amount already on the copy stays.
        card.nAmount = API.DataService.Running<MaterialInfoService>()?.GetMaterialCardCount(card.strID) ?? card.nAmount;
        mHeroCardPhoto?.SetData(card, showPhotoByGained: false);
    }

    public override void OnDestroy()
    {
        API.CommonUI.PushHeroItem(mHeroCardPhoto);
        base.OnDestroy();
    }

    // ---------- not in use

    /// <summary>Not in use. Shows another card in the same place.</summary>
    public void SetHeroCardPhotoData(General general) => mHeroCardPhoto?.SetData(general, showPhotoByGained: false);
}
