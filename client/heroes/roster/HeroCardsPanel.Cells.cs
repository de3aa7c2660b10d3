/*
 * Draws one card of a list in a pooled HeroItem and turns a click on it into ON_CLICK. The cell
 * takes the HeroItem at its first card, reuses it for later ones and gives it back in Destroy.
 */
namespace Ordovan.GameLogic.UI;

public sealed partial class HeroCardsPanel
{
    /// <summary>A hero, soldiers or an item in one of the window's lists.</summary>
    [Layout("HeroCardsCell")]
    public sealed class HeroCell : ScrollCellBase
    {
        /// <summary>Raised when the player clicks the card, with the card.</summary>
        public const int ON_CLICK = 1001;

        [Child("HeroItem")]
        SceneObject heroParent = null!;

        [Child("redpoint")]
        SceneObject mRedPoint = null!;

        HeroItem? mHeroItem;

        public override void SetData(object? value)
        {
            base.SetData(value);
            if (value is not General card)
                return;
            mHeroItem ??= API.CommonUI.PopHeroItem(heroParent.Transform);
            mHeroItem?.Init(OnClick);
            mHeroItem?.SetData(card, showPhotoByGained: true);
            if (card is { InGeneralData: true, IsWounded: true })
            {
                mHeroItem?.SetTextGeneralState(API.Text.GetUIString("ArmyStaticStatus3")); // "Wounded"
                // lHurtTime is a point in server time, so the difference is what remains until
                // then: 1000 at 940 gives 60.
                mHeroItem?.SetTime(card.lHurtTime - GameTime.GetServerTimestamp);
            }
            // Set for each card, so that a reused cell doesn't keep the previous card's dot.
            mRedPoint.SetActive(card is { InGeneralData: true, InHandBook: false } && HeroUpgrades.CanImprove(card));
        }

        public override void Destroy()
        {
            API.CommonUI.PushHeroItem(mHeroItem);
            // Forget the returned item, so that a later SetData would take a new one.
            mHeroItem = null;
            base.Destroy();
        }

        void OnClick()
        {
            if (m_data is General card)
                Raise(ON_CLICK, card);
        }
    }
}
