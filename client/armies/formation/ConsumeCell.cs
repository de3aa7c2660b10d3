namespace Ordovan.GameLogic.UI;

/// <summary>One of the prices for soldiers: its amount as a text, and its icon.</summary>
/// <param name="Icon">The name of an item icon.</param>
public sealed record ConsumeCellData(string Text, string Icon);

/// <summary>A row with one of the prices for soldiers.</summary>
[Layout("ConsumeCell")]
public sealed class ConsumeCell : ScrollCellBase
{
    [Child("Icon")]
    CRawImage mIcon = null!;

    [Child("Text")]
    CText mText = null!;

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not ConsumeCellData cost)
            return;
        API.UITools.SetRawImage(mIcon, ResourceDefine.ItemIcon, cost.Icon);
        mText.text = cost.Text;
    }

    /// <summary>Returns what it costs to refill these heroes with soldiers.</summary>
    /// <param name="inFort">Whether the army is in a fort, where soldiers also cost contribution.</param>
    public static List<ConsumeCellData> GetRefillCost(IEnumerable<General> heroes, bool inFort)
    {
        var cost = new TroopCost();
        foreach (var hero in heroes)
            cost.Add(hero, Math.Max(0, hero.nMaxSoldiers - hero.nCurSoldiers));
        var cells = new List<ConsumeCellData>();
        foreach (
            var (kind, icon, price) in TroopCost.ResourceKinds.Zip(
                ["Item_Crop", "Item_Wood", "Item_Metal", "Item_Stone"],
                cost.Resources
            )
        )
            Add(icon, API.DataService.Running<ResourceInfoService>()?.Src(kind) ?? 0, price);
        if (inFort)
            Add("Item_Contribution", API.Role.Contribution, cost.Contribution);
        return cells;

        void Add(string icon, long available, long price)
        {
            if (price > 0)
                cells.Add(new(Wording.Cost(available, price), icon));
        }
    }
}
