namespace Ordovan.GameLogic.Service;

/// <summary>A talent from a book, or a hero's slot for one.</summary>
public sealed class FreeTalentPointCellData : IRowAbout
{
    public object About => (IsOffer, pointIndex, dfreeItemInfo?.ID);

    /// <summary>Whether this is a book to learn from, and not a hero's slot.</summary>
    public bool IsOffer;

    /// <summary>The talent; null for an empty slot.</summary>
    public DFreeTalentItemInfo? dfreeItemInfo;

    public string Name => API.Text.GetNameString(dfreeItemInfo?.ID);

    /// <summary>
    /// The hero's level from which on the slot is open or, for a book, from which on a hero can learn from it.
    /// </summary>
    public int needHeroLv;
    public int heroLv;

    // ---------- only for slots

    /// <summary>The index of the hero's slot.</summary>
    public int pointIndex;

    /// <summary>
    /// Whether the player has the hero. Heroes in the card book and previews of evolved forms can't learn anything.
    /// </summary>
    public bool mayLearn;

    /// <summary>Whether to play the effect once, because the hero has just learned the talent.</summary>
    public bool showEffect;

    // ---------- only for books

    /// <summary>The quality of the book.</summary>
    public int color;

    /// <summary>The chance that an item contains this book. 0 outside of previews.</summary>
    public float weightPercent;

    /// <summary>The number of these books in the bag.</summary>
    public int couldLearntAmount;

    /// <summary>The number of these books in the bag and of those that heroes have learned.</summary>
    public int restBookAmount;

    // Whether the conditions for learning the talent are met. The strings below are the texts about them.
    public bool learnLvCond;
    public bool soldierTypeCond;
    public bool learnAmountCond;
    public bool learntSameTypeOrColor5Cond;
    public bool priceCond;

    public string learnLvCondStr = "";
    public string soldierTypeCondStr = "";
    public string learnAmountCondStr = "";
    public string learntSameTypeOrColor5CondStr = "";
    public string priceCondStr = "";

    /// <summary>Whether the hero can learn the talent, apart from its price.</summary>
    public bool couldShow => learnLvCond && soldierTypeCond && learnAmountCond && learntSameTypeOrColor5Cond;

    /// <summary>Whether the hero can learn the talent and the player can pay for it.</summary>
    public bool couldLearnCond => couldShow && priceCond;
}
