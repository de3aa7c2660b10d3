/*
 * Borrows a card from API.CommonUI for the first General it receives, refills that same card for
 * later data, and hands it back in Destroy; a click keeps the card's default action.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>A card in the list. A tap shows its details.</summary>
[Layout("HeroCardsCell")]
public sealed class HeroDropCell : ScrollCellBase
{
    [Child("HeroItem")]
    SceneObject heroParent = null!;

    HeroItem? mHeroItem;

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not General card)
            return;
        mHeroItem ??= API.CommonUI.PopHeroItem(heroParent.Transform);
        mHeroItem?.Init();
        mHeroItem?.SetData(card, showPhotoByGained: false);
    }

    public override void Destroy()
    {
        API.CommonUI.PushHeroItem(mHeroItem);
        mHeroItem = null;
        base.Destroy();
    }
}
