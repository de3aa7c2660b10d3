namespace Ordovan.GameLogic.UI;

/// <summary>Something that makes a hero grow: experience, or a seal that lifts his level cap.</summary>
/// <param name="index">As the table lists them.</param>
public sealed record HeroItemData(int index, string ItemID, General mGeneral) : IRowAbout
{
    object IRowAbout.About => ItemID;

    public enum UseState { CanUse = 0, Error1 = 1, Error2 = 2, Error3 = 3 }

    /// <summary>The reward that lists them all.</summary>
    const string All = "9500851";

    /// <summary>The level where he stops. A server without seals sets none: there the era does.</summary>
    public static int CapOf(General hero) =>
        hero.BreachLevel > 0 ? hero.BreachLevel : API.DataService.Running<WorldTrendDataService>()?.MaxPlayerLevelLimit ?? 0;

    /// <summary>Until his experience is full on the highest level that he may have.</summary>
    public static bool CanLearn(General hero) => hero.nLevel < CapOf(hero) || hero.lExp < hero.lMaxExp;

    /// <summary>Up to a full bar at his level cap.</summary>
    static long Room(General hero) => (API.Serial.GetSerializer<HeroLevelSerializer>()?.GetHeroLeveUP(CapOf(hero), hero.nLevel) ?? 0) - hero.lExp;

    /// <summary>The last experience before the cap may be less than any book holds.</summary>
    public static bool SomeBookFits(General hero) =>
        API.Serial.GetSerializer<CardExpSerializer>()?.mArrays is { Length: > 0 } books && books.Min(static book => book.Exp) <= Room(hero);

    /// <summary>What keeps him from rising further than his level cap.</summary>
    public static string LimitOf(General hero)
    {
        var (cap, era) = (CapOf(hero), API.DataService.Running<WorldTrendDataService>());
        return cap < era?.MaxPlayerLevelLimit ? API.Text.GetUIString("UIHeroLevelUp_Sealed", cap)
            : era?.GetNextTrendName() is { Length: > 0 } next ? API.Text.GetUIString("UIHeroLevelUp_Era", cap, next)
            : API.Text.GetUIString("TrainGeneral_Done", cap);
    }

    /// <summary>The one that lifts his cap, now or later; empty when nothing does.</summary>
    public static string SealOf(General hero) => API.Serial.GetXmlSerializer<HeroLevelBreachSerializer>()?.GetBreakItemID(hero.BreachLevel) ?? "";

    /// <summary>Null for a seal.</summary>
    public CardexpInfo? Experience { get; } = HeroManager.Instance.GetHeroInfoByHeroId(ItemID)?.ItemType == (int)HeroManager.Card_Type.HeroExpUp
        ? API.Serial.GetSerializer<CardExpSerializer>()?.GetCardexpInfo(ItemID) : null;

    public int ItemCount => API.DataService.Running<MaterialInfoService>()?.GetMaterialCardCount(ItemID) ?? 0;

    /// <summary>How many can be used now. No card is offered that would lead beyond a full bar at the level cap.</summary>
    public int Usable => CanUse() != UseState.CanUse ? 0 : Experience is not { Exp: > 0 } row ? ItemCount
        : (int)Math.Clamp(Room(mGeneral) / row.Exp, 0, ItemCount);

    /// <summary>It lifts the hero's cap now.</summary>
    public bool Lifts => Experience is null && CanUse() == UseState.CanUse;

    /// <summary>Those that are of use now stand first, before all the seal that lifts his cap.</summary>
    public static List<HeroItemData> For(General hero)
    {
        var items = AwardItemCellDataModel.GetAwardItemCellData([All], null, combineItemNum: false);
        return [.. items.Select((item, i) => new HeroItemData(i, item.ItemID, hero))
            .OrderBy(static item => item.CanUse() != UseState.CanUse).ThenBy(static item => !item.Lifts)];
    }

    /// <summary>Experience is of use until the bar at the cap is full, a seal at the cap: the one for this cap, while the era allows more.</summary>
    public UseState CanUse()
    {
        if (Experience is not null) return CanLearn(mGeneral) ? UseState.CanUse : UseState.Error3;
        if (mGeneral.nLevel != mGeneral.BreachLevel) return UseState.Error1;
        if (API.DataService.Running<WorldTrendDataService>() is not { } era) return UseState.Error3;
        return mGeneral.BreachLevel >= era.MaxPlayerLevelLimit || SealOf(mGeneral) != ItemID ? UseState.Error2 : UseState.CanUse;
    }
}

/// <summary>It is dim while it is of no use.</summary>
[Layout("NewHeroItemScrollItem")]
public sealed class NewHeroItemScrollItem : ScrollCellBase
{
    public const int GETBUTTONCLICK = 20001;

    [Child("PropItem")] PropItemBase mPropItem = null!;
    [Child("CDesText")] CText mDescText = null!;
    [Child("Count")] CText mCount = null!;
    [Child("Checkmark")] SceneObject mCheckMark = null!;
    [Child("Mask")] SceneObject mMask = null!;

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not HeroItemData item) return;
        mPropItem.Init(() => Raise(GETBUTTONCLICK, index));
        mPropItem.SetData(item.ItemID, 0);
        mPropItem.SetOnlyShowIcon(true);
        mCount.text = Wording.Whole(item.ItemCount);
        mDescText.text = item.Experience is { } card ? API.Text.GetUIString("UIHeroLevelUp010", card.Exp) : "";
        mCheckMark.SetActive(Selected);
        mMask.SetActive(item.CanUse() != HeroItemData.UseState.CanUse || item is { Experience: not null, ItemCount: > 0, Usable: 0 });
    }

    public override void Destroy()
    {
        mPropItem.Destroy();
        base.Destroy();
    }
}
