namespace Ordovan.GameLogic.UI;

/// <summary>An army with its squads, as they march.</summary>
[Layout("ArmyRowCell")]
public sealed class ArmyRowCell : ArmyItemCell
{
    static readonly Color missing = new(0.35f, 0.4f, 0.5f, 0.45f), present = new(1, 1, 1);

    [Child("Squads/{0}", From = 0, To = 4)] CImage[] mSquads = null!;

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not ArmyItemCellData { army: { } army }) return;
        var heroes = API.DataService.Running<ArmyInfoService>()?.GetGeneralsByArmy(army.strUID) ?? [];
        heroes.Sort((one, other) => (other.strUID == army.generalUID).CompareTo(one.strUID == army.generalUID));
        for (var i = 0; i < mSquads.Length; i++)
        {
            mSquads[i].Owner.SetActive(i < heroes.Count);
            if (i >= heroes.Count) continue;
            mSquads[i].ChangeSprite("Squad_" + (heroes[i].nSoldier + 1));
            mSquads[i].Color = heroes[i].nCurSoldiers > 0 ? present : missing;
        }
    }
}
