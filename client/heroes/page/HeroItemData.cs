namespace Ordovan.GameLogic.UI;

/// <summary>An item for levelling up a hero: experience, or a seal that raises the level cap.</summary>
/// <param name="index">The index in the configuration's list of these items.</param>
public sealed record HeroItemData(int index, string ItemID, General mGeneral) : IRowAbout
{
    object IRowAbout.About => ItemID;

    /// <summary>Whether the hero can use an item now, or why not. The player isn't told the reason.</summary>
    public enum UseState
    {
        /// <summary>The hero can use the item.</summary>
        CanUse = 0,

        /// <summary>The hero hasn't reached the level cap yet, so no seal can raise it.</summary>
        Error1 = 1,

        /// <summary>The hero needs another seal, or the era allows no higher cap.</summary>
        Error2 = 2,

        /// <summary>The hero can't gain more experience.</summary>
        Error3 = 3,
    }

    /// <summary>The ID of the reward that lists all items for levelling up heroes.</summary>
    const string RewardWithAllItems = "9500851";

    /// <summary>The experience that the item brings; null for a seal.</summary>
    public CardexpInfo? Experience { get; } =
        HeroManager.Instance.GetHeroInfoByHeroId(ItemID)?.ItemType == (int)Card_Type.HeroExpUp
            ? Tables.Get<CardExpSerializer>()?.GetCardexpInfo(ItemID)
            : null;

    /// <summary>How many of these items the player has.</summary>
    public int ItemCount => MaterialInfoService.Count(ItemID);

    /// <summary>
    /// How many of the items can be used now. A card isn't offered if a part of its experience would be lost at the
    /// level cap.
    /// </summary>
    public int Usable
    {
        get
        {
            if (CanUse() != UseState.CanUse)
                return 0;
            return Experience is { Exp: > 0 } row
                ? (int)Math.Clamp(HeroLevelCap.GetMissingExperience(mGeneral) / row.Exp, 0, ItemCount)
                : ItemCount;
        }
    }

    /// <summary>Whether the item is the seal that the hero needs now. The player may have none of them.</summary>
    public bool CanRaiseCap => Experience is null && CanUse() == UseState.CanUse;

    /// <summary>
    /// Returns all items for levelling up. Those that can be used now come first, beginning with the seal that raises
    /// the cap.
    /// </summary>
    public static List<HeroItemData> GetAll(General hero)
    {
        var items = RewardItems.Of(RewardWithAllItems);
        return
        [
            .. items
                .Select((item, i) => new HeroItemData(i, item.ItemID, hero))
                .OrderBy(static item => item.CanUse() != UseState.CanUse)
                .ThenBy(static item => !item.CanRaiseCap),
        ];
    }

    /// <summary>
    /// Returns whether the hero can use the item now, or why not. Experience can be used until the bar is full at the
    /// level cap. A seal can be used when the hero has reached the cap that it raises, if the era allows a higher one.
    /// </summary>
    public UseState CanUse()
    {
        if (Experience is not null)
            return HeroLevelCap.CanGainExperience(mGeneral) ? UseState.CanUse : UseState.Error3;
        if (mGeneral.nLevel < mGeneral.BreachLevel)
            return UseState.Error1;
        return HeroLevelCap.GetNext(mGeneral) > 0 && HeroLevelCap.GetSeal(mGeneral) == ItemID
            ? UseState.CanUse
            : UseState.Error2;
    }
}

/// <summary>An item for levelling up in the list. It is greyed out while it can't be used.</summary>
[Layout("NewHeroItemScrollItem")]
public sealed class NewHeroItemScrollItem : ScrollCellBase
{
    /// <summary>Raised with the row's index when the player clicks the item.</summary>
    public const int GETBUTTONCLICK = 20001;

    [Child("PropItem")]
    PropItemBase mPropItem = null!;

    [Child("CDesText")]
    CText mDescText = null!;

    [Child("Count")]
    CText mCount = null!;

    [Child("Checkmark")]
    SceneObject mCheckMark = null!;

    [Child("Mask")]
    SceneObject mMask = null!;

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not HeroItemData item)
            return;
        mPropItem.Init(() => Raise(GETBUTTONCLICK, index));
        mPropItem.SetData(item.ItemID, amount: 0);
        mPropItem.SetOnlyShowIcon(true);
        mCount.text = Wording.FullAmount(item.ItemCount);
        mDescText.text = item.Experience is { } card ? API.Text.GetUIString("UIHeroLevelUp010", card.Exp) : "";
        mCheckMark.SetActive(Selected);
        mMask.SetActive(
            item.CanUse() != HeroItemData.UseState.CanUse || item is { Experience: not null, ItemCount: > 0, Usable: 0 }
        );
    }

    public override void Destroy()
    {
        mPropItem.Destroy();
        base.Destroy();
    }
}
