namespace Ordovan.GameLogic.UI;

// Members that nothing calls yet.
public sealed partial class CardPackSubUI
{
    /// <summary>Not in use. Shows a letter that has changed, or another one in its place.</summary>
    public void OnRefreshCardPack(PubCardPack? other)
    {
        shownLetter = other;
        if (shownLetter is not null)
            ShowLetter();
    }

    /// <summary>Not in use. Replaces the letters to choose from. The current one stays.</summary>
    public void OnRefreshArrayList(List<PubCardPack> packs) => letters = packs;
}
