/*
 * Passes its flags on to ItemContents, which finds the cards; only the method for stars changes
 * the result afterwards.
 */
namespace Ordovan.GameLogic.Manager;

// Other names for members of ItemContents.
public sealed partial class HeroManager
{
    public List<MaterialCard> GetDropPercentData(string? strItemID, bool bCollectAll, out string strNotice) =>
        ItemContents.Find(strItemID, out strNotice, includesSecondGroup: bCollectAll);

    public List<MaterialCard> GetDropPercentData(int dropID, bool bNotSetPubPercent) =>
        ItemContents.FindInGroup(dropID, isChoice: bNotSetPubPercent);

    public List<MaterialCard>? GetSpecailHeroUpgradeFragmentDrop(
        bool stars6,
        out bool hasEnoughHero,
        bool bNotSetPubPercent
    )
    {
        var cards = ItemContents.FindStars(stars6 ? HeroQuality.Best : HeroQuality.Great, out hasEnoughHero);
        // FindStars is not told about the flag, so the chances are cleared here, on the same card
        // objects that the caller receives.
        if (bNotSetPubPercent)
            foreach (var card in cards)
                card.pubPercent = 0;
        return cards;
    }
}
