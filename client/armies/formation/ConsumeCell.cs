namespace Ordovan.GameLogic.UI;

/// <param name="Icon">A sprite.</param>
public sealed record ConsumeCellData(string Text, string Icon);

/// <summary>A resource that soldiers ask for, and how much of it.</summary>
[Layout("ConsumeCell")]
public sealed class ConsumeCell : ScrollCellBase
{
    [Child("Icon")] CImage mIcon = null!;
    [Child("Text")] CText mText = null!;

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not ConsumeCellData part) return;
        mIcon.ChangeSprite(part.Icon);
        mText.text = part.Text;
    }

    /// <summary>What it takes to fill the ranks of these heroes.</summary>
    public static List<ConsumeCellData> ToFill(IEnumerable<General> heroes)
    {
        var cost = new TroopCost();
        foreach (var hero in heroes) cost.Add(hero, Math.Max(0, hero.nMaxSoldiers - hero.nCurSoldiers));
        (ResType Kind, long Amount)[] parts =
            [(ResType.RESOURCE_TYPE_CROP, cost.Crop), (ResType.RESOURCE_TYPE_WOOD, cost.Wood), (ResType.RESOURCE_TYPE_METAL, cost.Metal),
            (ResType.RESOURCE_TYPE_STONE, cost.Stone)];
        var stores = API.DataService.Running<ResourceInfoService>();
        return [.. parts.Where(static part => part.Amount > 0).Select(part =>
            new ConsumeCellData(Wording.Cost((long)(stores?.GetResource(part.Kind)?.lNum ?? 0), part.Amount),
                API.Text.GetUIString("UIResTypeIcon" + (int)part.Kind)))];
    }
}
