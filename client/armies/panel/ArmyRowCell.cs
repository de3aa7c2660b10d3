namespace Ordovan.GameLogic.UI;

/// <summary>An army with its soldiers as figures.</summary>
[Layout("ArmyRowCell")]
public sealed class ArmyRowCell : ArmyItemCell
{
    [Child("Squads")] SceneObject mSquads = null!;

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is ArmyItemCellData { army: { } army }) Squads.Show(mSquads, army);
    }
}
