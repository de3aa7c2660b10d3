/*
 * Shows one card enlarged, with its name in the colour of its quality and its description. OnShow
 * keeps a clone of the card it is given, and Refresh puts the current count on that clone and
 * draws it.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>One card, large, with what it is for.</summary>
[Layout("HeroCardMaterialPanel")]
public sealed class HeroCardMaterialPanel() : IPanel("HeroCardMaterialPanel"), IFollowsPurse
{
    [Child("Bg")] CButton mBg = null!;
    [Child("card")] SceneObject mCard = null!;
    [Child("Name")] CText mName = null!;
    [Child("Desc")] CText mDesc = null!;

    HeroItem? mHeroCardPhoto;
    General? shown;

    public override void OnStart()
    {
        base.OnStart();
        mBg.Clicked.Add(Close);
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        if (varStore?.GetObject(0) is not General card) return;
        // Refresh overwrites nAmount, so it works on a clone instead of the caller's card.
        shown = card.Clone();
        mHeroCardPhoto ??= API.CommonUI.PopHeroItem(mCard.Transform);
        mHeroCardPhoto?.Init(Close);
        Refresh();
        mName.text = HeroManager.Instance.GetEvoCardName(card.strID);
        mName.Color = HeroColors.Of(card.nColor);
        mDesc.text = HeroManager.Instance.GetDesc(card);
    }

    /// <summary>How many the player has by now.</summary>
    public void Refresh()
    {
        if (shown is not { } card) return;
        // While the material service isn't running, the amount that came with the card stays.
        card.nAmount = API.DataService.Running<MaterialInfoService>()?.GetMaterialCardCount(card.strID) ?? card.nAmount;
        mHeroCardPhoto?.SetData(card, false);
    }

    public override void OnDestroy()
    {
        API.CommonUI.PushHeroItem(mHeroCardPhoto);
        base.OnDestroy();
    }
}
